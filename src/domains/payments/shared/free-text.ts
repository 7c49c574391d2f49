/** The bank takes no other characters in notes and nicknames. */
export const isFreeText = (text: string): boolean => /^[A-Za-z\d .,@#&*()'/-]*$/.test(text);
