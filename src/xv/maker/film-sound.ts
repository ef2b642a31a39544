import {
  BlobSource,
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacketSink,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
} from "mediabunny"

/**
 * An iPad films into an MP4 of many fragments, and its own decoder refuses the sound in them. It takes the same sound
 * from an MP4 in one piece. Fails for a film of another kind, and for one without sound.
 */
export async function bareSound(film: Blob): Promise<ArrayBuffer> {
  const input = new Input({ source: new BlobSource(film), formats: [MP4] })
  const track = (await input.getPrimaryAudioTrack())!
  const output = new Output({ format: new Mp4OutputFormat(), target: new BufferTarget() })
  const sound = new EncodedAudioPacketSource((await track.getCodec())!)
  output.addAudioTrack(sound)
  await output.start()
  const about = { decoderConfig: (await track.getDecoderConfig())! }
  for await (const packet of new EncodedPacketSink(track).packets()) await sound.add(packet, about)
  await output.finalize()
  return output.target.buffer!
}
