import { amount, flag, id, text, word } from '../fields';

/** One of several cards that draw on the same account. */
export const cardOnAccount = {
  cardId: id,
  /** Masked. */
  cardNumber: text,
  cardMember: text,
};

/** A movement on an account, or one that is still to come, as all legacy pages get it. */
export const movement = {
  refNo: text,
  tranDesc: text,
  /** Who pays, or is paid. */
  counterpart: text,
  /** Below zero when money leaves the account. */
  tranAmt: amount,
  tranCurrency: text,
  trnPostDate: text,
};

/** One with all that the account's own pages tell of it. */
export const posting = {
  ...movement,
  /** What kind of movement it is, as the search names them. */
  tranType: text,
  isPending: flag,
  /** It was paid by cheque, of which the bank has a picture. */
  chequeNumber: text,
  /** It can still be paid in instalments. */
  isConvertible: flag,
  /** Of one that is still to come. */
  repeats: word('once', 'weekly', 'monthly', 'yearly'),
  /** The card that has paid, where there are several. */
  ...cardOnAccount,
  cardId: text,
};
