/** What is printed on every card besides its number, and the PIN that comes with it: a longer one with a partner's card. */
export const cardPrint = { cvv: '123', expiry: '2029-08', pin: '4826', partnerPin: '482615' };

/** The card that takes the place of one with this number has another. */
export function nextNumber(number: string): string {
  const next = (Number(number.slice(-4)) + 1373) % 10_000;
  return number.slice(0, -4) + String(next).padStart(4, '0');
}
