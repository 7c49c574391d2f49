/** The browser hands the number to whatever places calls on this computer. */
export const dial = (number: string): void => location.assign(`tel:${number}`);
