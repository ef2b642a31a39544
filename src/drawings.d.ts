/** The SVG markup of one drawing of the flat emoji set. */
declare module "drawing:*" {
  const markup: string
  export default markup
}

/** What the `tile` of that activity's made.ts gives: the drawing data of its tile. */
declare module "tile:*" {
  const data: unknown
  export default data
}

/** The doors of all activities, found by the build. */
declare module "doors:all" {
  const doors: unknown[]
  export default doors
}
