/** The partner insurer's own site. The token by which it knows a customer is good for one visit. */
import { randomUUID } from 'node:crypto';
import type { Customer } from './books/customers';
import { claimsIn, signToken } from './signed-tokens';

/** Who is on his way there, by the token's id. */
const expected = new Map<unknown, Visitor>();

interface Visitor {
  readonly customer: Customer;
  /** Takes out what he has come for, and gives the policy's number. */
  readonly takeOut: () => string;
  readonly offer: string;
}

export function tokenFor(visitor: Visitor, audience: string, organisation: string): string {
  const jti = randomUUID();
  expected.set(jti, visitor);
  return signToken({ iss: 'quenlo', aud: audience, org: organisation, sub: visitor.customer.number, jti });
}

/** Nobody where the token is not the bank's, too old, or has been used. */
export function visitorWith(token: string): Visitor | undefined {
  const jti = claimsIn(token)?.['jti'];
  const visitor = expected.get(jti);
  expected.delete(jti);
  return visitor;
}
