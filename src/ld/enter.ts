import type { Lesson, Practice, Subject, TriLangText } from "./model.ts"

/** The lessons as their files were read. `LD_LESSONS` has all of them, in order. */
export const entered: Lesson[] = []

type About = [icon: string, name: TriLangText, practice: Practice, make: Lesson["make"]]

const about = (...[icon, name, practice, make]: About) => ({ icon, name, practice, make })

/** A maths lesson, which draws new examples. */
export function ldLesson(id: string, grp: number, age: string, ...rest: About): void {
  entered.push({ id, grp, age, ...about(...rest) })
}

/** An easy lesson whose steps are always the same. */
export function ldSub(sec: Subject, id: string, age: string, ...rest: About): void {
  entered.push({ id, sec, grp: 0, age, ...about(...rest), static: true })
}

/** An advanced one; `parent` may be empty. */
export function ldAdv(sec: Subject, parent: string, id: string, age: string, ...rest: About): void {
  entered.push({ id, sec, parent, lvl: 2, grp: 0, age, ...about(...rest), static: true })
}
