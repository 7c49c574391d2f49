interface AmountSigns {
  readonly thousands: string;
  readonly decimal: string;
  /** How many decimals may be typed. */
  readonly decimals: number;
}

/** What the customer has typed so far, grouped; all that can't stand in an amount is dropped. */
function typedAmount(text: string, { thousands, decimal, decimals }: AmountSigns): string {
  const [whole = '', ...rest] = text.split(decimal);
  const digits = whole.replace(/\D/g, '').replace(/^0+(?=\d)/, '');
  const grouped = digits.replace(/\B(?=(\d{3})+$)/g, thousands);
  if (rest.length === 0 || decimals === 0) return grouped;
  return `${grouped || '0'}${decimal}${rest.join('').replace(/\D/g, '').slice(0, decimals)}`;
}

/**
 * Brings the box's text into that form while the customer types, the caret staying between the same digits.
 * The phone's keyboard offers the decimal sign of the phone's region, whatever the market's is: either counts.
 */
export function typeAmount(box: HTMLInputElement, typed: string | null, signs: AmountSigns): void {
  const caret = box.selectionStart ?? box.value.length;
  let before = box.value.slice(0, caret);
  const after = box.value.slice(caret);
  if (typed === '.' || typed === ',') before = before.slice(0, -1) + signs.decimal;
  box.value = typedAmount(before + after, signs);

  const isDigit = (character: string) => character !== signs.thousands;
  let behind = [...after].filter(isDigit).length;
  let place = box.value.length;
  while (behind > 0 && place > 0) if (isDigit(box.value.charAt(--place))) behind--;
  // Behind a separator the delete key would find nothing to delete.
  if (place > 0 && !isDigit(box.value.charAt(place - 1))) place--;
  box.setSelectionRange(place, place);
}
