/** Messages and notes can hold anything else. */
export const hasEmoji = (text: string): boolean => /[\p{Emoji_Presentation}\uFE0F]/u.test(text);
