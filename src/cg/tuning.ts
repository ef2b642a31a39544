/** The values that change how long the computer players think; tests set them. */
export const TUNING = {
  /** Every time budget is multiplied by it. At 0 a choice takes as few worlds as it may. */
  ROLLOUT_BUDGET_SCALE: 1.0,
  /** Worlds between two halvings of the candidates. */
  ROLLOUT_HALVE: 6,
}
