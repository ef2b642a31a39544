import { expect, test, vi } from "vitest"
import { type Activity, type Room, register, rooms } from "./activity.ts"
import { onScreen } from "./screens.ts"

test("activities stop in their order before a screen is drawn, and one that throws holds up nobody", () => {
  const reported = vi.spyOn(console, "error").mockImplementation(() => {})
  const done: string[] = []
  const toy = (code: string): Activity => {
    const room: Room = {
      stop() {
        done.push(`stop ${code}`)
        if (code === "top") throw new Error("stuck")
      },
      screens: { [`${code}home`]: () => done.push(`draw ${code}`) },
    }
    rooms.set(code, room)
    return { code, side: "both", open: async () => ({ room }) }
  }
  register([toy("kite"), toy("ball"), toy("top")], {
    stop: ["top", "unbuilt", "ball", "kite"],
    complete: [],
    read: [],
    wire: [],
    tiles: [],
  })
  onScreen("ballhome")
  expect(done).toEqual(["stop top", "stop ball", "stop kite", "draw ball"])
  expect(reported).toHaveBeenCalledOnce()
})
