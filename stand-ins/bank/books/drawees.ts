/** The accounts that customers have at other banks. */
import Big from 'big.js';
import type { Call } from '../answer';
import { remember } from '../sessions';
import { type Bank, banks, mostFromOtherBanks } from './banks';
import { type Customer, isNewcomer } from './customers';
import type { Account } from './records';

export interface Drawee {
  readonly id: string;
  readonly name: string;
  readonly number: string;
  readonly bank: Bank;
}

interface Kept {
  readonly all: Drawee[];
  preferred?: Drawee;
}

export const drawees = remember((customer: Customer): Kept => {
  if (isNewcomer(customer)) return { all: [] };
  const { books } = customer;
  const salary = { id: books.newId(), name: 'Salary', number: '40817500318', bank: banks.fernhill };
  const travel = { id: books.newId(), name: 'Travel fund', number: '42301100874', bank: banks.tidewater };
  return { all: [salary, travel], preferred: salary };
});

export function removeDrawee(customer: Customer, drawee: Drawee): void {
  const kept = drawees(customer);
  kept.all.splice(kept.all.indexOf(drawee), 1);
  if (kept.preferred === drawee) kept.preferred = undefined;
}

/**
 * What customers have at other banks, for payments that know accounts only. What is there is not for this bank to know:
 * each has a limit instead.
 */
export const accountsElsewhere = ({
  customer,
  market,
}: Pick<Call, 'customer' | 'market'>): readonly Account[] =>
  drawees(customer).all.map(({ id, name, number, bank }) => ({
    id,
    kind: 'current',
    name: `${name}, ${bank.name}`,
    number,
    currency: market.currency,
    relationship: customer.books.relationships[0],
    limit: new Big(mostFromOtherBanks(market)),
    status: 'active',
    points: 0,
    ordered: new Map(),
  }));
