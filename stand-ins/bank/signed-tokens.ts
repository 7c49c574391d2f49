/** The bank signs a token for each visit of a customer to a partner, by which the partner knows him. */
import { generateKeyPairSync, sign, verify } from 'node:crypto';

const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const dsaEncoding = 'ieee-p1363';
const minutes = 5;

type Claims = Readonly<Record<string, unknown>>;

const coded = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** It is good for a few minutes. */
export function signToken(claims: Claims): string {
  const exp = Math.floor(Date.now() / 1000) + minutes * 60;
  const content = `${coded({ alg: 'ES256', typ: 'JWT' })}.${coded({ ...claims, exp })}`;
  const signature = sign('sha256', Buffer.from(content), { key: privateKey, dsaEncoding });
  return `${content}.${signature.toString('base64url')}`;
}

/** Nothing where the token is not the bank's, or too old. */
export function claimsIn(token: string): Claims | undefined {
  const [head = '', body = '', signature = ''] = token.split('.');
  const key = { key: publicKey, dsaEncoding } as const;
  if (!verify('sha256', Buffer.from(`${head}.${body}`), key, Buffer.from(signature, 'base64url')))
    return undefined;
  const claims = JSON.parse(Buffer.from(body, 'base64url').toString()) as Claims;
  return Number(claims['exp']) * 1000 > Date.now() ? claims : undefined;
}
