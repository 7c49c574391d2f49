/** What customers declare of their taxes: the form W-8BEN, and where they are tax residents. */
import type { Answer } from '#bank/calls';
import { remember } from '../sessions';
import type { Books } from './books';
import type { Customer } from './customers';
import { hadInvested } from './investment-history';
import type { Account } from './records';

/** Without the form, nobody buys securities from the United States. Who invests already has signed it when he began. */
export const taxForms = remember((books: Books) => ({
  isSigned: hadInvested(books),
  /** Securities accounts that are to trade there, with what will pay for it. */
  waiting: new Map<Account, Account>(),
}));

export function signTaxForm(books: Books): void {
  const form = taxForms(books);
  form.isSigned = true;
  for (const [account, cash] of form.waiting) account.settlement = { ...account.settlement, US: cash };
  form.waiting.clear();
}

export const certificationsOf = remember(
  (_: Customer): { last?: Answer<'taxCertification/open'>['last'] } => ({}),
);
