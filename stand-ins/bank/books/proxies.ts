/** By what money finds a customer instead of his account number. All banks of a market share one directory. */
import type { Call } from '../answer';
import { masked } from '../profile';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { type Bank, banks } from './banks';
import { contactDetailsOf } from './contact-details';
import type { Customer } from './customers';
import { identityNumberOf } from './my-info';
import type { Account } from './records';

/** A further account to which the customer can turn the money. A suspended one gets none. */
export interface FurtherAccount {
  readonly account: Account;
  readonly isSuspended: boolean;
}

interface AccountLink {
  readonly account: Account;
  readonly nickname?: string;
  readonly further?: readonly FurtherAccount[];
}

export interface Proxy {
  readonly id: string;
  readonly kind: 'mobile' | 'identity' | 'email';
  readonly value: string;
  /** Where its money goes: to an account here, or to another bank. */
  link?: AccountLink | { readonly bank: Bank };
}

/** By their values: a number stays linked when the customer has another one by now. */
const known = remember((_: Customer) => new Map<string, Proxy>());

/** What the customer could link, and whatever is linked already. */
export function proxiesOf({ customer, market }: Pick<Call, 'customer' | 'market'>): readonly Proxy[] {
  const mobiles = [...contactDetailsOf(customer, market).numbers.values()]
    .filter(({ contactType, phoneNumber }) => contactType === 'Mobile' && phoneNumber)
    .map(
      ({ phoneCountryCode, areaCode = '', phoneNumber }) => `+${phoneCountryCode} ${areaCode}${phoneNumber}`,
    );
  const own = new Map<string, Proxy['kind']>([
    ...mobiles.map((mobile) => [mobile, 'mobile'] as const),
    market.name === 'AE' ? [customer.contact.email, 'email'] : [identityNumberOf(customer), 'identity'],
  ]);
  const all = known(customer);
  // His second number has long been with another bank.
  const elsewhere = all.size === 0 ? mobiles.slice(1) : [];
  for (const [value, kind] of own) {
    const link = elsewhere.includes(value) ? { bank: banks.tidewater } : undefined;
    if (!all.has(value)) all.set(value, { id: customer.books.newId(), kind, value, link });
  }
  for (const proxy of all.values())
    if (proxy.link && 'account' in proxy.link) proxy.link = withoutClosed(proxy.link);
  return [...all.values()].filter(({ value, link }) => own.has(value) || link);
}

/** When its account is closed, the money goes to the next one that may get it. */
function withoutClosed(link: AccountLink): AccountLink | undefined {
  const further = link.further?.filter(({ account }) => account.status !== 'closed');
  if (link.account.status !== 'closed') return { ...link, further };
  const next = further?.find(({ isSuspended }) => !isSuspended);
  return next && { ...link, account: next.account, further: further?.filter((one) => one !== next) };
}

/** Where money can go that comes by a proxy. */
export const proxyAccountsOf = ({ customer, market }: Pick<Call, 'customer' | 'market'>) =>
  customer.books
    .accounts('current', 'savings')
    .filter(({ status, currency }) => status === 'active' && currency === market.currency);

export const proxyAccountView = (account: Account) => ({
  accId: account.id,
  accountName: account.name,
  displayAccountNumber: masked(account),
});

/** One of the customer's, or a refusal. */
export function proxyOf(call: Call, id: unknown): Proxy {
  const proxy = proxiesOf(call).find((one) => one.id === id);
  if (!proxy) throw new Refusal('NO_SUCH_PROXY', 'This number is not yours.');
  return proxy;
}
