/** By what the Faster Payment System knows payees: a mobile number, an e-mail address or an identifier. */
import { lookUp } from '#base/words';
import { phoneContactsIn } from '../shared/contacts';

export interface Proxy {
  /** "MobileNo", "emailAddress" or "fpsIdentifier". Payees can also be saved by what the app doesn't know. */
  readonly regType: string;
  /** A mobile number may bring its country's code along. */
  readonly regNo: string;
  /** Of a mobile number that is written without it. Where both are missing, it is one of the bank's own country. */
  readonly countryCode: string;
}

/** A payee as the bank is told of him. */
export const proxyIn = ({ regType, regNo, countryCode }: Proxy): Proxy => ({ regType, regNo, countryCode });

/** The code of a country belongs to numbers that don't bring it along. */
export const shownNumber = ({ regType, regNo, countryCode }: Proxy): string =>
  countryCode && regType === 'MobileNo' && !regNo.startsWith('+') ? `+${countryCode} ${regNo}` : regNo;

/** What the texts call such a payee's number or address. */
export const kindOf = (
  { regType }: Pick<Proxy, 'regType'>,
  names: Readonly<Record<'emailaddress' | 'mobileno' | 'fpsidentifier', string>>,
): string => lookUp(names, regType.toLowerCase(), regType);

interface KindTexts {
  readonly Txt_FPS_Contacts_100_EmailAddress: string;
  readonly Txt_FPS_Contacts_100_MobileNumber: string;
  readonly Txt_FPS_Contacts_100_FPSID: string;
}

/** What a payee's number or address is called where payees are chosen. */
export const listedKindOf = (proxy: Pick<Proxy, 'regType'>, texts: KindTexts): string =>
  kindOf(proxy, {
    emailaddress: texts.Txt_FPS_Contacts_100_EmailAddress,
    mobileno: texts.Txt_FPS_Contacts_100_MobileNumber,
    fpsidentifier: texts.Txt_FPS_Contacts_100_FPSID,
  });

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
    ...(isMobile ? [{ regType: 'MobileNo', regNo: number, countryCode }] : []),
    ...(isIdentifier ? [{ regType: 'fpsIdentifier', regNo: number, countryCode: '' }] : []),
  ];
}

/** Somebody on the phone, and the best way to pay him: by his number, else his address, else his identifier. */
export interface Contact {
  readonly name: string;
  readonly proxy: Proxy;
}

/** Those who can be paid: somebody without any of the three can't. */
export const contactsIn = (answer: unknown): readonly Contact[] =>
  phoneContactsIn(answer).flatMap(({ name, number, email, fpsTransferDTO }) => {
    const { phoneNo, emailAddress, fpsNo, countryCode } = fpsTransferDTO;
    const proxies: readonly Proxy[] = [
      { regType: 'MobileNo', regNo: phoneNo, countryCode },
      { regType: 'emailAddress', regNo: emailAddress, countryCode },
      { regType: 'fpsIdentifier', regNo: fpsNo, countryCode },
      // What the phone alone knows may be unknown to the payment system.
      { regType: 'MobileNo', regNo: number, countryCode },
      { regType: 'emailAddress', regNo: email, countryCode },
    ];
    const proxy = proxies.find(({ regNo }) => regNo);
    return proxy ? [{ name, proxy }] : [];
  });

/** Numbers are written with blanks or without. */
export const holdsNumber = (number: string, typed: string): boolean => {
  const digits = typed.replace(/\D/g, '');
  return digits !== '' && number.replace(/\D/g, '').includes(digits);
};
