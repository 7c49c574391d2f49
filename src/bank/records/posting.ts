import { amount, flag, text, word } from '../fields';

/** One of several cards that draw on the same account. */
export const cardOnAccount = {
  cardId: text,
  /** Masked. */
  cardNumber: text,
  cardMember: text,
};

/** A movement on an account, or one that is still to come, as the legacy pages get it. */
export const posting = {
  refNo: text,
  tranDesc: text,
  /** Who has paid, or was paid. */
  counterpart: text,
  /** Below zero when money leaves the account. */
  tranAmt: amount,
  tranCurrency: text,
  trnPostDate: text,
  /** What kind of movement it is, as the search names them. */
  tranType: text,
  isPending: flag,
  /** It was paid by cheque, of which the bank has a picture. */
  chequeNumber: text,
  /** It can still be paid in instalments. */
  isConvertible: flag,
  /** Of one that is still to come. Missing: it is the only one. */
  repeats: word('weekly', 'monthly', 'yearly'),
  /** The card that has paid, where there are several. */
  ...cardOnAccount,
};
