import { entered } from "./enter.ts"
import type { Lesson } from "./model.ts"

import.meta.glob(["./lessons/*.ts", "!./lessons/*.test.ts"], { eager: true })

/** The order of the lists. A lesson that isn't named here stands last in its own. */
const ORDER = `
  count fingers plus bridge10 minus minus10 countup doubles skip times share place nine
  body_heart body_senses body_bones body_breath body_food body_brain body_stomach body_liver body_kidney
  body_gut body_fart body_boygirl body_boy body_girl body_private body_baby body_breasts
  body_heart2 body_breath2 body_brain2 body_digest2 body_immune body_puberty
  an_groups an_babies an_butterfly an_food an_records an_survive an_habitat an_ocean an_sweden an_dino
  an_extinct an_super an_evolution an_compare an_mammal2 an_bird2 an_reptile2 an_fish2 an_insect2
  sp_sun sp_planets sp_moon sp_daynight sp_stars sp_starlife sp_blackhole sp_rocket
  sc_gravity sc_weight sc_law sc_inertia sc_centrifugal sc_orbit sc_magnet sc_water sc_light sc_electric
  sc_newton sc_atoms sc_gravity2
  te_engine te_car te_machines te_vehicles te_plane te_power te_plants te_grid te_battery
  te_engine4 te_emotor2 te_energy te_ev te_buoy`
  .trim()
  .split(/\s+/)

const place = ({ id }: Lesson) => (ORDER.includes(id) ? ORDER.indexOf(id) : ORDER.length)

export const LD_LESSONS: readonly Lesson[] = [...entered].sort((a, b) => place(a) - place(b))

/** The headings of the maths lessons. */
export const LD_GROUPS = [1, 2, 3].map(id => ({ id, key: `ld_g${id}` }))
