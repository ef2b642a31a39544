import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { mStop } from "./flow.ts"
import { mRenderSetup } from "./home.ts"
import { mWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("deva", { back: "mBack", title: "mSetTitle", box: "mSetup" }) + markup,
  wire: mWire,
  stop: mStop,
  screens: { devahome: mRenderSetup },
  dialogs: ["mDlg"],
}
