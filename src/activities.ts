import doors from "doors:all"
import type { Activity } from "./shell/activity.ts"

/** Every activity of the app: the `door` of each folder's index.ts. */
export const ACTIVITIES = doors as Activity[]

const codes = (list: string) => list.split(" ")

/** The orders in which activities take their turn; one that isn't built is simply absent. */
export const ORDERS = {
  complete: codes("rd cr yz c4 nt rk hr az lv cg pk tk mm sd sc ld sl wu su wr xv lu deva"),
  read: codes("cr yz pk cg comp tk mm ld sc sd sl c4 hr az lv rk nt wu su xv wr lu deva"),
  wire: codes("memory rd deva lu cr wr su wu c4 nt rk lv az hr yz tk mm sd sc ld sl pk cg comp xv"),
  stop: codes("ld rd deva lu cr wr su wu c4 nt rk lv az hr yz tk mm sd sc sl pk xv cg"),
  tiles: codes("ld sc memory rd cr wr su xv wu c4 nt rk lv az hr yz cg pk tk mm sl sd lu deva comp"),
}
