/** By what money finds a customer instead of his account number. All banks of a market share one directory. */
import type { Call } from '../answer';
import { countryOf } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { type Bank, banks } from './banks';
import { cashAccounts } from './cash-accounts';
import { contactDetailsOf, type ContactNumber } from './contact-details';
import { type Customer, isNewcomer } from './customers';
import { identityNumberOf } from './my-info';
import type { Account } from './records';
import { behindMask } from '#base/text';

/** A further account to which the customer can turn the money. A suspended one gets none. */
export interface FurtherAccount {
  readonly account: Account;
  readonly isSuspended: boolean;
}

export interface AccountLink {
  readonly account: Account;
  readonly nickname?: string;
  readonly further?: readonly FurtherAccount[];
  /** Where several banks can have a link: money that names none of them comes to this one. */
  readonly isDefault?: boolean;
  /** It gets no money until the customer wakes it. */
  readonly isAsleep?: boolean;
}

export interface Proxy {
  readonly id: string;
  /** The scheme's own number is one that a bank has given the customer. */
  readonly kind: 'mobile' | 'identity' | 'email' | 'schemeNumber';
  readonly value: string;
  /** Where its money goes: to an account here, or to another bank. */
  link?: AccountLink | { readonly bank: Bank };
  /** Where several banks can have a link: the others. The first gets the money that names none, unless this one does. */
  otherBanks?: readonly Bank[];
  /** The directory still has it under the customer's old particulars. */
  isOutdated?: boolean;
}

/** By their values: a number stays linked when the customer has another one by now. */
const known = remember((_: Customer) => new Map<string, Proxy>());

type Owner = Pick<Call, 'customer' | 'market'>;

const mobilesIn = (numbers: Iterable<ContactNumber>): readonly string[] =>
  [...numbers]
    .filter(({ contactType, phoneNumber }) => contactType === 'Mobile' && phoneNumber)
    .map(
      ({ phoneCountryCode, areaCode = '', phoneNumber }) => `+${phoneCountryCode} ${areaCode}${phoneNumber}`,
    );

/** What the customer could link, and whatever is linked already. */
export function proxiesOf({ customer, market }: Owner): readonly Proxy[] {
  const { numbers, firstNumbers } = contactDetailsOf(customer, market);
  const own = new Map<string, Proxy['kind']>(mobilesIn(numbers.values()).map((mobile) => [mobile, 'mobile']));
  if (['AE', 'HK'].includes(countryOf(market))) own.set(customer.contact.email, 'email');
  if (market.name !== 'AE') own.set(identityNumberOf(customer), 'identity');

  const all = known(customer);
  const earlier = all.size === 0 ? linkedBefore({ customer, market }, mobilesIn(firstNumbers)) : [];
  for (const proxy of earlier) all.set(proxy.value, { id: customer.books.newId(), ...proxy });
  for (const [value, kind] of own)
    if (!all.has(value)) all.set(value, { id: customer.books.newId(), kind, value });
  for (const proxy of all.values()) {
    const link = linkOf(proxy);
    if (link) proxy.link = withoutClosed(link);
  }
  return [...new Set([...own.keys(), ...all.keys()])].flatMap((value) => {
    const proxy = all.get(value);
    return proxy && (own.has(value) || proxy.link) ? proxy : [];
  });
}

/** What the directory has of him when the bank first looks. */
function linkedBefore(owner: Owner, mobiles: readonly string[]): readonly Omit<Proxy, 'id'>[] {
  if (countryOf(owner.market) !== 'HK')
    return mobiles.slice(1).map((value) => ({ kind: 'mobile', value, link: { bank: banks.tidewater } }));
  const otherBanks = [banks.tidewater, banks.market];
  const elsewhere = mobiles.map((value) => ({ kind: 'mobile', value, otherBanks }) as const);
  const [account] = proxyAccountsOf(owner);
  const { customer } = owner;
  if (!account || isNewcomer(customer)) return elsewhere;
  const link = { account, isDefault: true };
  return [
    ...elsewhere,
    { kind: 'identity', value: identityNumberOf(customer), link, isOutdated: true },
    { kind: 'schemeNumber', value: `16${customer.taxNumber}`, link: { ...link, isAsleep: true } },
  ];
}

/** When its account is closed, the money goes to the next one that may get it. */
function withoutClosed(link: AccountLink): AccountLink | undefined {
  const further = link.further?.filter(({ account }) => account.status !== 'closed');
  if (link.account.status !== 'closed') return { ...link, further };
  const next = further?.find(({ isSuspended }) => !isSuspended);
  return next && { ...link, account: next.account, further: further?.filter((one) => one !== next) };
}

/** Where money can go that comes by a proxy. */
export const proxyAccountsOf = (owner: Owner) => cashAccounts(owner);

/** The link to an account of the customer's here. */
export const linkOf = ({ link }: Proxy): AccountLink | undefined =>
  link && 'account' in link ? link : undefined;

/** An identity number is never shown whole. */
export const shownValue = ({ kind, value }: Proxy): string =>
  kind === 'identity' ? behindMask(value.slice(-4)) : value;

/** One of the customer's, or a refusal. */
export function proxyOf(call: Call, id: unknown): Proxy {
  const proxy = proxiesOf(call).find((one) => one.id === id);
  if (!proxy) throw new Refusal('NO_SUCH_PROXY', 'This number is not yours.');
  return proxy;
}
