/** By what the Faster Payment System knows payees: a mobile number, an e-mail address or an identifier. */
import * as v from 'valibot';

export type RegType = 'MobileNo' | 'emailAddress' | 'fpsIdentifier';

export interface Proxy {
  readonly regType: RegType;
  /** A mobile number may bring its country's code along. */
  readonly regNo: string;
  /** Of a mobile number that is written without it. Where both are missing, it is one of the bank's own country. */
  readonly countryCode: string;
}

/** A payee as the bank is told of him. */
export const proxyIn = ({ regType, regNo, countryCode }: Proxy): Proxy => ({ regType, regNo, countryCode });

export const shownNumber = ({ regNo, countryCode }: Proxy): string =>
  countryCode ? `+${countryCode} ${regNo}` : regNo;

/** However it is written. */
const plain = (proxy: Proxy): string =>
  proxy.regType === 'emailAddress'
    ? proxy.regNo.toLowerCase()
    : `${proxy.regType} ${shownNumber(proxy).replace(/[^\d+]/g, '')}`;

export const isSame = (one: Proxy, other: Proxy): boolean => plain(one) === plain(other);

const hongKong = '852';

/** What a text that somebody types can be, once it is complete. Seven digits or nine may be an identifier. */
export function proxiesIn(typed: string, countryCode: string): readonly Proxy[] {
  const text = typed.trim();
  if (/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text))
    return [{ regType: 'emailAddress', regNo: text, countryCode: '' }];
  const number = text.replace(/[\s()-]/g, '');
  if (/^\+\d{8,15}$/.test(number)) return [{ regType: 'MobileNo', regNo: number, countryCode: '' }];
  const isMobile = (countryCode === hongKong ? /^\d{8}$/ : /^\d{7,12}$/).test(number);
  const isIdentifier = /^\d{7}(\d\d)?$/.test(number);
  return [
    ...(isMobile ? [{ regType: 'MobileNo', regNo: number, countryCode } as const] : []),
    ...(isIdentifier ? [{ regType: 'fpsIdentifier', regNo: number, countryCode: '' } as const] : []),
  ];
}

/** As the phone knows him. */
export interface Contact {
  readonly name: string;
  readonly number: string;
  readonly email: string;
}

const text = v.fallback(v.string(), '');
const contacts = v.fallback(v.array(v.object({ name: text, number: text, email: text })), []);

/** Those who can be paid: somebody without number and address can't. */
export const contactsIn = (answer: unknown): readonly Contact[] =>
  v.parse(contacts, answer).filter(({ number, email }) => number || email);

export const proxyOf = ({ number, email }: Contact): Proxy =>
  number
    ? { regType: 'MobileNo', regNo: number, countryCode: '' }
    : { regType: 'emailAddress', regNo: email, countryCode: '' };

/** Numbers are written with blanks or without. */
export const holdsNumber = (number: string, typed: string): boolean => {
  const digits = typed.replace(/\D/g, '');
  return digits !== '' && number.replace(/\D/g, '').includes(digits);
};
