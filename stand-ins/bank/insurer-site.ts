/**
 * The partner insurer's own site. The bank signs a token for each visit of a customer, by which the site knows him;
 * it is good for one visit, and for a few minutes.
 */
import { generateKeyPairSync, randomUUID, sign, verify } from 'node:crypto';
import type { Customer } from './books/customers';

const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const dsaEncoding = 'ieee-p1363';
const minutes = 5;

/** Who is on his way there, by the token's id. */
const expected = new Map<unknown, Visitor>();

interface Visitor {
  readonly customer: Customer;
  /** Takes out what he has come for, and gives the policy's number. */
  readonly takeOut: () => string;
  readonly offer: string;
}

const coded = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

export function tokenFor(visitor: Visitor, audience: string, organisation: string): string {
  const id = randomUUID();
  expected.set(id, visitor);
  const claims = {
    iss: 'quenlo',
    aud: audience,
    org: organisation,
    sub: visitor.customer.number,
    exp: Math.floor(Date.now() / 1000) + minutes * 60,
    jti: id,
  };
  const content = `${coded({ alg: 'ES256', typ: 'JWT' })}.${coded(claims)}`;
  const signature = sign('sha256', Buffer.from(content), { key: privateKey, dsaEncoding });
  return `${content}.${signature.toString('base64url')}`;
}

/** Nobody where the token is not the bank's, too old, or has been used. */
export function visitorWith(token: string): Visitor | undefined {
  const [head = '', body = '', signature = ''] = token.split('.');
  const key = { key: publicKey, dsaEncoding } as const;
  if (!verify('sha256', Buffer.from(`${head}.${body}`), key, Buffer.from(signature, 'base64url')))
    return undefined;
  const { exp, jti } = JSON.parse(Buffer.from(body, 'base64url').toString()) as { exp: number; jti: string };
  const visitor = exp * 1000 > Date.now() ? expected.get(jti) : undefined;
  expected.delete(jti);
  return visitor;
}
