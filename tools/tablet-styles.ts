type Sheet = { walkRules(visit: (rule: { selector: string }) => void): void }

/**
 * In every style sheet, `.tablet` means a tablet that has room: a phone that unfolds, or on which "Tablet" was
 * chosen, is `.cramped` too (`src/shell/device.ts`) and keeps the phone's rules. `:where` leaves a rule's weight
 * as it is.
 */
export const tabletStyles = {
  postcssPlugin: "tablet-styles",
  Once(sheet: Sheet): void {
    sheet.walkRules(rule => {
      rule.selector = rule.selector.replace(/\.tablet(?![\w-])/g, ".tablet:where(:not(.cramped))")
    })
  },
}
