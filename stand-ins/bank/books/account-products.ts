/** The accounts that customers can open beside those that they have, and what the bank gives for it. */
import Big from 'big.js';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import type { Customer } from './customers';
import type { AccountKind } from './records';

/** Refuses who can't open an account in the app. */
export function checkEligible({ books, childhood }: Customer): void {
  if (childhood)
    throw new Refusal(
      'TOO_YOUNG',
      'You can open accounts of your own once you are of age and have taken over your account.',
    );
  if (books.accounts('current', 'savings').length === 0)
    throw new Refusal(
      'NO_ACCOUNT_YET',
      'Your first account has to be opened at a branch. We look forward to your visit.',
    );
}

interface AccountProduct {
  readonly code: string;
  readonly name: string;
  readonly about: string;
  readonly kind: AccountKind;
  /** Percent a year. */
  readonly rate: string;
}

export const accountProducts: readonly AccountProduct[] = [
  {
    code: 'QUILB',
    name: 'Quillon Everyday Account',
    about: 'For what comes in and goes out each day. It costs nothing.',
    kind: 'current',
    rate: '0.05',
  },
  {
    code: 'HYSAC',
    name: 'High Yield Savings',
    about: 'Our best rate for money that can stay for a while.',
    kind: 'savings',
    rate: '2.40',
  },
  {
    code: 'TRACB',
    name: 'Wealth Builder Account',
    about: 'For money on its way into investments, and back from them.',
    kind: 'savings',
    rate: '1.20',
  },
  {
    code: 'S$EDU',
    name: 'Benvora Education Savings',
    about: 'Put something aside for school and studies, as much as you like.',
    kind: 'savings',
    rate: '1.80',
  },
];

interface AccountType {
  readonly name: 'Solvane' | 'Velgrave' | 'Pellander' | 'ZorvKRQ';
  /** For a new account, at the first market's prices. */
  readonly reward: number;
}

/** By segment. */
const accountTypes: Readonly<Record<string, AccountType>> = {
  VELGRAVE: { name: 'Velgrave', reward: 20_000 },
  PELLANDER: { name: 'Pellander', reward: 50_000 },
  ZORV_KRQ: { name: 'ZorvKRQ', reward: 10_000 },
};
const usualType: AccountType = { name: 'Solvane', reward: 5000 };

const typeOf = ({ segment }: Customer) => accountTypes[segment] ?? usualType;

/** What the bank calls the customer's relationship where accounts are opened. */
export const accountTypeOf = (customer: Customer) => typeOf(customer).name;

export const rewardFor = (customer: Customer, { priceLevel }: Market): Big =>
  new Big(typeOf(customer).reward).times(priceLevel);
