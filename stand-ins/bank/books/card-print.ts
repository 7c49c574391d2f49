/** What is printed on every card besides its number, and the PIN that comes with it. */
export const cardPrint = { cvv: '123', expiry: '2029-08', pin: '4826' };
