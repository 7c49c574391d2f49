/** From which of his accounts a customer will pay for funds. He links them with the account that holds the funds. */
import { foremost } from '#base/told';
import { isFromAbroad } from './fund-accounts';
import type { FundIndicator, FundRecord, LinkableAccount } from './fund-records';

interface Terms {
  /** Among several accounts in one currency: the first, that with the most money, or savings at a high rate. */
  readonly proposes: 'first' | 'richest' | 'savings';
  /** Accounts in other currencies are linked in any case, and not only if he wants it. */
  readonly linksAll?: boolean;
  /** Two accounts at most, as digital wealth in Hong Kong has it. */
  readonly linksTwo?: boolean;
}

/** @param linksAll the market's rule for digital wealth in Hong Kong. */
export function termsIn(country: string, isKrqFlow: boolean, linksAll = false): Terms {
  const linksTwo = country === 'HK' && isKrqFlow;
  if (linksTwo && linksAll) return { proposes: 'savings', linksAll, linksTwo };
  return { proposes: country === 'SG' ? 'first' : 'richest', linksTwo };
}

/** Where the market tells funds from abroad from others, it has an indicator. */
type Bought = Pick<FundRecord, 'fundCurrencyCode' | 'fundIndicator'>;

/** @param fund for which the account is opened. */
export function linksAmong<Account extends LinkableAccount>(
  accounts: readonly Account[],
  localCurrency: string,
  terms: Terms,
  { fundIndicator, fundCurrencyCode }: Bought = { fundCurrencyCode: localCurrency },
): Link<Account>[] {
  if (fundIndicator) return linksForFund(accounts, localCurrency, { fundIndicator, fundCurrencyCode });
  return terms.linksTwo
    ? linksInDigitalWealth(accounts, localCurrency, fundCurrencyCode, terms)
    : linksFor(accounts, localCurrency, terms);
}

/** Those that will pay, the main one first: in digital wealth, that in the fund's currency. */
export const linkedFor = <Account extends LinkableAccount>(
  links: readonly Link<Account>[],
  isKrqFlow: boolean,
  fund?: Bought,
): readonly Account[] =>
  fund?.fundIndicator
    ? linkedIn(links).toReversed()
    : linkedIn(links, isKrqFlow ? fund?.fundCurrencyCode : undefined);

/**
 * Those that will pay, in the order in which the bank takes them: the first is the main one.
 *
 * @param fundCurrency in digital wealth: the account in this currency is the main one.
 */
export function linkedIn<Account extends LinkableAccount>(
  links: readonly Link<Account>[],
  fundCurrency?: string,
): readonly Account[] {
  const linked = links.filter(({ isLinked }) => isLinked).map(({ chosen }) => chosen);
  const main = foremost(linked);
  if (!fundCurrency) return main?.isUmbrella ? [main] : linked;
  const rank = ({ currencyCode }: Account) => Number(currencyCode === fundCurrency);
  return linked.toSorted((one, other) => rank(other) - rank(one));
}

/** His accounts in one currency. */
export interface Link<Account extends LinkableAccount> {
  readonly currencyCode: string;
  readonly accounts: readonly Account[];
  /** He has no say in whether there is one, only in which. */
  readonly isFixed: boolean;
  isLinked: boolean;
  chosen: Account;
  /** Chosen as long as he chooses no other. */
  readonly proposed?: Account;
}

/** The market's own currency comes first. Without an account in it, none can be opened. */
export function linksFor<Account extends LinkableAccount>(
  accounts: readonly Account[],
  localCurrency: string,
  { proposes, linksAll = false }: Terms,
): Link<Account>[] {
  if (!accounts.some(({ currencyCode }) => currencyCode === localCurrency)) return [];
  const currencies = new Set([localCurrency, ...accounts.map(({ currencyCode }) => currencyCode)]);
  return [...currencies].flatMap((currencyCode) => {
    const ofCurrency = accounts.filter((account) => account.currencyCode === currencyCode);
    return linkIn(ofCurrency, proposedBy(ofCurrency, proposes), linksAll || currencyCode === localCurrency);
  });
}

/** Nothing where he has no such account. One that isn't fixed is linked if he wants it. */
const linkIn = <Account extends LinkableAccount>(
  accounts: readonly Account[],
  chosen: Account | undefined,
  isFixed: boolean,
): Link<Account> | readonly [] =>
  chosen
    ? {
        currencyCode: chosen.currencyCode,
        accounts,
        isFixed,
        isLinked: isFixed,
        chosen,
        proposed: chosen,
      }
    : [];

/**
 * Digital wealth in Hong Kong links two accounts at most: one in the market's own currency, and one for several currencies.
 * For a fund in another currency, an account in just that one can stand in for the latter. That for the fund comes first,
 * and he says whether he wants the other.
 */
export function linksInDigitalWealth<Account extends LinkableAccount>(
  accounts: readonly Account[],
  localCurrency: string,
  fundCurrency: string,
  { proposes, linksAll = false }: Terms,
): Link<Account>[] {
  const isForeign = fundCurrency !== localCurrency;
  const inCurrency = (currency: string) =>
    accounts.filter(({ currencyCode, isUmbrella }) => currencyCode === currency && !isUmbrella);
  const managers = accounts.filter(({ isUmbrella }) => isUmbrella);
  const own = inCurrency(localCurrency);
  if (own.length + managers.length === 0) return [];
  const others = managers.length > 0 || !isForeign ? managers : inCurrency(fundCurrency);
  return (isForeign ? [others, own] : [own, others])
    .filter(({ length }) => length > 0)
    .flatMap((group, place) => linkIn(group, proposedBy(group, proposes), linksAll || place === 0));
}

/** For a fund whose kind the market tells: an account for it holds no others. */
interface FundToHold extends Pick<FundRecord, 'fundCurrencyCode'> {
  readonly fundIndicator: FundIndicator;
}

/** In which he needs an account to pay from. */
export const neededCurrency = (localCurrency: string, fund?: Bought): string =>
  fund && isFromAbroad(fund.fundIndicator) ? fund.fundCurrencyCode : localCurrency;

/**
 * A fund from here is paid from one account in the market's own currency. One from abroad is paid from an account in its
 * own, and those that come later may be from another.
 */
export function linksForFund<Account extends LinkableAccount>(
  accounts: readonly Account[],
  localCurrency: string,
  fund: FundToHold,
): Link<Account>[] {
  const isAbroad = isFromAbroad(fund.fundIndicator);
  const needed = neededCurrency(localCurrency, fund);
  const further = accounts.find(({ currencyCode }) => ![needed, localCurrency].includes(currencyCode));
  const currencies = isAbroad ? [needed, further?.currencyCode] : [needed];
  const links = currencies.flatMap((currencyCode, place) => {
    const ofCurrency = accounts.filter((account) => account.currencyCode === currencyCode);
    const umbrella = isAbroad ? undefined : ofCurrency.find(({ isUmbrella }) => isUmbrella);
    if (!currencyCode) return [];
    return linkIn(ofCurrency, umbrella ?? proposedBy(ofCurrency, 'richest'), place === 0);
  });
  return links[0]?.isFixed ? links.map((link) => ({ ...link, isLinked: true })) : [];
}

function proposedBy<Account extends LinkableAccount>(
  accounts: readonly Account[],
  proposes: Terms['proposes'],
): Account | undefined {
  if (proposes === 'first') return foremost(accounts);
  const savings = accounts.filter(({ productCode }) => proposes === 'savings' && productCode === 'HYSA');
  // Of equals, the first stays in front.
  const worth = ({ availableBalance }: Account) => Number(availableBalance) || 0;
  return (savings.length ? savings : accounts).toSorted((one, other) => worth(other) - worth(one))[0];
}
