import "@fontsource-variable/nunito"
import "./shell/style.css"
import { ACTIVITIES, ORDERS } from "./activities.ts"
import { register } from "./shell/activity.ts"
import { init } from "./shell/start.ts"
import "./shell/rooms.css"

register(ACTIVITIES, ORDERS)
init()
