import { type Day, today } from '#base/days';
import type { Customer } from './books/customers';
import { remember } from './sessions';

/** When somebody can call. */
export interface CallTime {
  readonly day: Day;
  /** Such as "9:00–12:00". */
  readonly time: string;
}

const promises = remember((_: Customer): { call?: CallTime } => ({}));

/** The call for which a customer waits, until its day is over. */
export function promisedCallOf(customer: Customer): CallTime | undefined {
  const { call } = promises(customer);
  return call && call.day >= today() ? call : undefined;
}

/** Only the last one counts. */
export const promiseCall = (customer: Customer, call: CallTime): void =>
  void (promises(customer).call = call);
