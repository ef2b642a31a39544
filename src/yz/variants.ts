const STANDARD = { dice: 5, forced: false, reverse: false, maxi: false, american: false, rolls: 3 }

export const YZ_VARIANTS: Record<string, typeof STANDARD> = {
  standard: STANDARD,
  topdown: { ...STANDARD, forced: true },
  bottomup: { ...STANDARD, forced: true, reverse: true },
  lightning: { ...STANDARD, rolls: 1 },
  maxi: { ...STANDARD, dice: 6, maxi: true },
  american: { ...STANDARD, american: true },
}

export const YZ_ORDER = Object.keys(YZ_VARIANTS)

/** Only where there are several rolls can one be left unused. */
export const yzMaySave = (variant: string): boolean => YZ_VARIANTS[variant].rolls > 1

export const YZ_MOST_PLAYERS = 6

export function yzBonusRule(variant: string): { threshold: number; bonus: number } {
  const { maxi, american } = YZ_VARIANTS[variant]
  return maxi ? { threshold: 84, bonus: 100 } : { threshold: 63, bonus: american ? 35 : 50 }
}
