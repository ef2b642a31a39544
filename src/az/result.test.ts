import { expect, test, vi } from "vitest"
import { S } from "../shell/settings.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { azDlg } from "./dialog.ts"
import { azResultSheet } from "./result.ts"
import { AzGame } from "./rules.ts"

vi.mock("./dialog.ts", () => ({ azDlg: vi.fn() }))

test.each([
  [[1, 0, 0], true],
  [[1, 1, 0], true],
  [[1, 1, 1], false],
])("of three seats with equal scores and %j complete rows, the rows decide: %s", (rows, decided) => {
  S.az = AZ_DEFAULTS
  const game = new AzGame(["A", "B", "C"])
  game.score.fill(20)
  game.final = rows.map(done => [done, 0, 0, 2 * done])
  for (const [seat, done] of rows.entries()) game.wall[seat].fill(0, 0, 5 * done)
  azResultSheet(game, () => {})
  expect(String(vi.mocked(azDlg).mock.lastCall![1]).includes("r_tiebreak")).toBe(decided)
})
