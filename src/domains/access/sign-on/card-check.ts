/** What can be said of a card by its number. Errors are the keys of their texts. */

interface Rule {
  readonly length: number;
  readonly error: 'ErrInvCard_Msg1' | 'ErrInvCard_Msg2';
  /** Its verification value can stand for the expiry date. */
  readonly takesCvv: boolean;
}

const usual: Rule = { length: 16, error: 'ErrInvCard_Msg2', takesCvv: true };

/** By the first digit. The bank issues no others. */
const rules: Readonly<Record<string, Rule>> = {
  2: { ...usual, takesCvv: false },
  3: { length: 15, error: 'ErrInvCard_Msg1', takesCvv: true },
  4: usual,
  5: usual,
  6: usual,
};

const ruleFor = (cardNo: string): Rule | undefined => rules[cardNo.charAt(0)];

export const cvvLength = 3;

/** Nothing: the number can be right. */
export function cardError(cardNo: string): Rule['error'] | 'ErrInvBIN' | undefined {
  const rule = ruleFor(cardNo);
  if (!rule) return 'ErrInvBIN';
  return cardNo.length === rule.length ? undefined : rule.error;
}

export const takesCvv = (cardNo: string): boolean => ruleFor(cardNo)?.takesCvv ?? false;

export const isCvvComplete = (cardNo: string, cvv: string): boolean =>
  takesCvv(cardNo) && cvv.length === cvvLength;
