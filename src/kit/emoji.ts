/** One emoji as a reader sees it: a flag, a keycap, or a picture with all that belongs to it. */
export const EMOJI =
  /[\u{1F1E6}-\u{1F1FF}]{2}|[0-9#*]\uFE0F?\u20E3|\p{Extended_Pictographic}\p{Emoji_Modifier}?\uFE0F?(?:\u200D\p{Extended_Pictographic}\p{Emoji_Modifier}?\uFE0F?)*/gu

/** The same emoji with and without the sign that asks for a coloured picture has one name. */
export const emojiKey = (emoji: string): string => emoji.replaceAll("\uFE0F", "")
