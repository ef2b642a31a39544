import { clamp } from "../../kit/numbers.ts"
import type { MediaRef } from "../model/description.ts"
import { type Mixer, nominalLength, type SoundChannel, speedWithinBounds, XvSound } from "./sound.ts"

/** The speeds that the reader's buttons step through, in percent. */
export const XV_SPEED_STEPS = [50, 60, 70, 80, 90, 100, 110, 125, 150, 175, 200]

export const XV_MAX_FX = 10

/** Three channels, each with its volume, and the one clock by which all sounds keep time. */
export class XvEngine implements Mixer {
  vol = { speech: 100, music: 50, fx: 80 }
  /** Of speech alone, in percent. */
  speed = 100
  openSounds: XvSound[] = []

  constructor(
    readonly clock = (): number => performance.now(),
    readonly silent = false,
  ) {}

  setVolume(channel: SoundChannel, percent: number): void {
    this.vol[channel] = clamp(Math.trunc(percent) || 0, 0, 100)
    for (const sound of this.on(channel)) sound.setVolume()
  }

  setSpeed(percent: number): void {
    this.speed = speedWithinBounds(percent)
    for (const sound of this.on("speech")) sound.setSpeed(this.speed)
  }

  /** The caller plays it and closes it. */
  open(ref: MediaRef | null, channel: SoundChannel, loop = false, level = 100): XvSound {
    const sound = new XvSound(this, ref, channel, loop, level)
    if (channel === "speech") sound.setSpeed(this.speed)
    this.openSounds.push(sound)
    return sound
  }

  lengthOf(ref: MediaRef | null): number {
    return nominalLength(ref)
  }

  /** An effect that closes by itself. When too many sound, the oldest gives way. */
  playFx(ref: MediaRef | null, level = 100): XvSound | null {
    if (!ref) return null
    for (const old of this.on("fx").slice(0, 1 - XV_MAX_FX)) this.close(old)
    const sound = this.open(ref, "fx", false, level)
    sound.play()
    return sound
  }

  close(sound: XvSound | null): void {
    if (!sound) return
    sound.close()
    this.openSounds = this.openSounds.filter(other => other !== sound)
  }

  tick(): void {
    for (const sound of this.openSounds) if (sound.done && sound.channel === "fx") this.close(sound)
  }

  stopAll(): void {
    for (const sound of this.openSounds) this.close(sound)
  }

  private on(channel: SoundChannel): XvSound[] {
    return this.openSounds.filter(sound => sound.channel === channel)
  }
}
