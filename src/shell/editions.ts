export type Edition = "all" | "kids" | "games" | "kidsweb" | "xavel"

/** Whom an activity is for. */
export type Side = "children" | "table" | "both"

/** Does the edition show that activity? The book edition is the shelf alone, without a hub. */
export function inEdition(edition: string, { code, side }: { code: string; side: Side }): boolean {
  if (edition === "xavel") return code === "xv"
  if (edition === "games") return side !== "children"
  if (edition === "kids") return side !== "table"
  if (edition === "kidsweb") return side !== "table" && code !== "xv"
  return true
}
