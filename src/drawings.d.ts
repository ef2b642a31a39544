/** The SVG markup of one drawing of the flat emoji set. */
declare module "drawing:*" {
  const markup: string
  export default markup
}

/** The doors of all activities, found by the build. */
declare module "doors:all" {
  const doors: unknown[]
  export default doors
}
