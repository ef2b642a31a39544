/** The first of these formats that the device records; empty when it knows none of them. */
export const recordableType = (types: readonly string[]): string =>
  types.find(type => {
    try {
      return MediaRecorder.isTypeSupported(type)
    } catch {
      return false
    }
  }) ?? ""
