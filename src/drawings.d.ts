/** The SVG markup of one drawing of the flat emoji set. */
declare module "drawing:*" {
  const markup: string
  export default markup
}
