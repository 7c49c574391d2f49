/** Codes by which customers confirm their phone numbers and addresses: each is good for one value of one part. */
import { isSame } from '#base/same';
import type { Call, ServiceCall } from './answer';
import { writeTo } from './books/customers';
import { isSent } from './code-by-message';
import { Refusal } from './refusal';
import { remember } from './sessions';

interface NewValue {
  readonly profileUpdatePart: string;
  readonly value: unknown;
}

const allowedFailures = 3;

const codes = remember(
  (): { sent?: NewValue; failures: number; readonly confirmed: Map<string, unknown> } => ({
    failures: 0,
    confirmed: new Map(),
  }),
);

/** One that was sent before is worth nothing any longer, and neither is what it confirmed of this part. */
export function sendCode({ session }: Call, change: NewValue): void {
  const own = codes(session.visit);
  own.sent = change;
  own.failures = 0;
  own.confirmed.delete(change.profileUpdatePart);
}

/** Sends the code to the address that is to be confirmed. */
export function sendCodeTo(call: Call, address: string, change: NewValue): void {
  sendCode(call, change);
  writeTo(call.customer, address, 'CONFIRMATION_CODE');
}

export function takeCode({ session }: Call, change: NewValue, code: string): void {
  const own = codes(session.visit);
  if (!isSame(own.sent, change))
    throw new Refusal('NO_CODE', 'This code is no longer good. Please ask for a new one.');
  if (!isSent(code)) {
    if (++own.failures < allowedFailures)
      throw new Refusal('WRONG_CODE', 'This is not the code. Please try again.');
    own.sent = undefined;
    throw new Refusal('TOO_MANY_CODES', 'You have tried too often. Please ask for a new code.');
  }
  own.sent = undefined;
  own.confirmed.set(change.profileUpdatePart, change.value);
}

/** The customer has confirmed this value, which spends it. */
export function isConfirmed({ session }: ServiceCall, { profileUpdatePart, value }: NewValue): boolean {
  const { confirmed } = codes(session.visit);
  const is = confirmed.has(profileUpdatePart) && isSame(confirmed.get(profileUpdatePart), value);
  confirmed.delete(profileUpdatePart);
  return is;
}
