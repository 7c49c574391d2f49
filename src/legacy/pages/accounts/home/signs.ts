/** The small drawings by which customers tell their products apart, as strokes on a square of 24. */
import { accountKind } from '#base/account-states';
import type { Account } from '#legacy/runtime/profile/profile';

const wallet =
  'M17 8V6a1 1 0 0 0-1-1H6a2 2 0 0 0 0 4h12a1 1 0 0 1 1 1v8a1 1 0 0 1-1 1H6a2 2 0 0 1-2-2V7M15.5 14v.01';
const banknote = 'M3.5 7h17v10h-17zM12 9.7a2.3 2.3 0 1 0 0 4.6 2.3 2.3 0 0 0 0-4.6M6.5 10v.01M17.5 14v.01';
const padlock = 'M6 11h12v9H6zM8.5 11V8a3.5 3.5 0 0 1 7 0v3';

/** By product. None: a card, which is drawn as one. */
const signs: Readonly<Record<string, string>> = {
  SAVINGS:
    'M5 7c0 1.4 3.1 2.5 7 2.5S19 8.4 19 7s-3.1-2.5-7-2.5S5 5.6 5 7v10c0 1.4 3.1 2.5 7 2.5s7-1.1 7-2.5V7M5 12c0 1.4 3.1 2.5 7 2.5s7-1.1 7-2.5',
  TIME_DEPOSIT: 'M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16M12 8v4l2.5 2',
  INVESTMENT: 'm4 17 5-5 4 3 7-8M15.5 7H20v4.5',
  LOAN: banknote,
  CREDIT_LINE: banknote,
  CREDIT_CARD: '',
};

export const signOf = (account: Account): string =>
  account.inLineMsgNoDetailsContentId ? padlock : (signs[accountKind(account)] ?? wallet);
