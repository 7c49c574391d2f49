/** Letter case makes no other user. */
export const isSameUser = (one: string, other: string): boolean => one.toLowerCase() === other.toLowerCase();
