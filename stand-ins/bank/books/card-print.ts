/** What is printed on every card besides its number, and the PIN that comes with it: a longer one with a partner's card. */
export const cardPrint = { cvv: '123', expiry: '2029-08', pin: '4826', partnerPin: '482615' };
