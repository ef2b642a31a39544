/** Runs on the audio engine's own thread, and posts the microphone's samples in blocks of 1,024. */
class XvRecProc extends AudioWorkletProcessor {
  block = new Float32Array(1024)
  filled = 0

  process(inputs) {
    const samples = inputs[0]?.[0] ?? []
    for (let i = 0; i < samples.length; i++) {
      this.block[this.filled++] = samples[i]
      if (this.filled < this.block.length) continue
      this.port.postMessage(this.block.slice())
      this.filled = 0
    }
    return true
  }
}

registerProcessor("xv-rec", XvRecProc)
