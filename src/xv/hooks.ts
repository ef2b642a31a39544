import type { XvBook } from "./model/book.ts"
import { type BookRecord, storedBook } from "./sources.ts"

/** Where the book maker and the library add to the player's screens. They fill it when they are wired. */
export const XV_HOOKS = {
  /** Run at every drawing of the shelf, to show their own buttons and rows. */
  shelf: [] as (() => void)[],
  /** Opens a stored book in the maker. Without it no book has the edit badge. */
  editBook: null as ((id: string) => void) | null,
  /**
   * Replaces or removes a stored book: the maker lets the write wait for its own changes. When the store refuses
   * those, the book isn't replaced; a removed one keeps them.
   */
  overwrite: (_id: string, write: () => Promise<unknown>, _removes?: boolean): Promise<unknown> => write(),
  /** The books whose last changes the store has refused. */
  held: (): [id: string, record: Partial<BookRecord> & Pick<BookRecord, "data" | "files">][] => [],
  /** Is the maker still changing that book? */
  changing: (_id: string): boolean => false,
  /** A stored book with every change that was asked for. */
  latest: storedBook as (id: string) => Promise<Partial<BookRecord> | undefined>,
  /** The library's sending to the owner, which the maker offers too. An empty id ticks no book. */
  sending: null as { available(): boolean; start(id: string): void } | null,
  /** Add other ways than a file to the buttons of the replace sheet. */
  replaceChoices: [] as ((buttons: HTMLElement, book: XvBook) => void)[],
  /** Add rows to the settings sheet. */
  settingsRows: [] as ((body: HTMLElement) => void)[],
  /** Run when the menu language was changed in that sheet. */
  language: [] as (() => void)[],
}
