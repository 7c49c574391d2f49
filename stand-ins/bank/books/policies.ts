/** Insurance that customers have taken out, from whichever page. Partners insure, the bank collects the premiums. */
import type Big from 'big.js';
import { addMonths, type Day } from '#base/days';
import { remember } from '../sessions';
import { notYours, referenceFrom } from './books';
import type { Customer } from './customers';
import type { Account } from './records';

export interface Cover {
  readonly productCode: string;
  /** As customers read it. */
  readonly productName: string;
  readonly insurer: string;
  readonly insuredPersons: readonly string[];
  readonly sumAssured: Big;
  readonly currency: string;
  readonly premium: Big;
  readonly frequency: 'once' | 'monthly' | 'yearly';
  readonly startsOn: Day;
  readonly endsOn: Day;
}

export interface Policy extends Cover {
  /** Also its number. */
  readonly id: string;
  readonly paidFrom: Account;
}

const known = remember((_: Customer): Policy[] => []);

/** The latest first. */
export const policiesOf = (customer: Customer): readonly Policy[] => known(customer).toReversed();

export function policyWith(customer: Customer, id: unknown): Policy {
  const policy = known(customer).find((one) => one.id === id);
  if (!policy) throw notYours();
  return policy;
}

/** Takes the first premium, or nothing comes of it. Those that follow are collected as they fall due. */
export function takeOut(customer: Customer, cover: Cover, paidFrom: Account): Policy {
  const { books } = customer;
  const { insurer, premium, productName, frequency, startsOn, endsOn } = cover;
  const payment = { to: insurer, from: paidFrom, amount: premium.toFixed(), description: productName };
  books.post(payment);
  const policy = { ...cover, id: referenceFrom('QP', books.newId()), paidFrom };
  known(customer).push(policy);
  const date = addMonths(startsOn, frequency === 'yearly' ? 12 : 1);
  if (frequency !== 'once' && date < endsOn)
    books.scheduled.push({
      ...payment,
      id: books.newId(),
      amount: premium,
      date,
      ...(frequency === 'monthly' && { repeats: 'monthly' }),
      isOfService: true,
    });
  return policy;
}
