/** A peg's colour is its place in this list. */
export const MM_COLORS = [
  ["#E53935", "Red"],
  ["#43A047", "Green"],
  ["#1E88E5", "Blue"],
  ["#FDD835", "Yellow"],
  ["#8E24AA", "Purple"],
  ["#00ACC1", "Cyan"],
  ["#FB8C00", "Orange"],
  ["#6D4C41", "Brown"],
  ["#F06292", "Pink"],
  ["#546E7A", "Grey"],
  ["#FFFFFF", "White"],
  ["#212121", "Black"],
] as const
