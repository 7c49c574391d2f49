/** What the home sheet is made of. */
import type { Given } from '#bank/fields';
import type { profileAccount } from '#bank/records/profile';
import { currencyDecimals, type MoneyFormat, showAmount } from '#base/money';
import { type Group, groups, type Way } from '../../way';
import type { Customer } from '../bank';
import { element } from '../sheet';

/**
 * Strings go in as text nodes, so markup in a name shows as written.
 */
export function holder(tag: keyof HTMLElementTagNameMap, className: string, ...content: (Node | string)[]) {
  const made: HTMLElement = element(tag, { className });
  made.append(...content);
  return made;
}

export const button = (textContent: string, className: string, onclick: () => void): HTMLElement =>
  element('button', { type: 'button', textContent, className, onclick });

/**
 * A code without an entry here leaves the heading's name empty, through the default in line.
 */
const clusterNames: Readonly<Record<string, string>> = {
  1: 'Accounts',
  2: 'Investments',
  3: 'Loans',
  4: 'Cards',
};

/** A total for each kind of account, with the accounts folded away under all but the first. */
export function balances({ profile, money }: Customer): HTMLElement {
  const clusters = (profile.accountClusters ?? []).map((cluster, index) => {
    const { catagoryCode, totalDescription, totalBalance = '', objAccountInfoTab = [] } = cluster;
    const folder = element('details', { open: index === 0 });
    folder.append(
      line('summary', clusterNames[String(catagoryCode)], totalDescription, totalBalance),
      ...objAccountInfoTab.map((one) => line('p', one.accountName, one.accountNumber, balance(one, money))),
    );
    return folder;
  });
  return holder('div', 'card balances', ...clusters);
}

const line = (tag: 'summary' | 'p', name = '', note = '', amount: string) =>
  holder(tag, '', holder('span', '', name, holder('small', '', note)), holder('span', 'amount', amount));

/**
 * Only the first balance counts. Without one, the currency comes from the customer's money format,
 * and showAmount has to cope with an undefined value. The decimals follow the currency that is
 * shown, which may differ from the customer's own.
 */
function balance({ balInfo: [main] = [] }: Given<typeof profileAccount>, money: MoneyFormat): string {
  const currency = main?.balanceCurrency ?? money.currency;
  return `${currency} ${showAmount(main?.balanceValue, money, currencyDecimals(currency))}`;
}

/** A section for each group that has ways. */
export function waysByGroup(ways: readonly Way[], open: (way: Way) => void) {
  const sections = new Map<Group | undefined, HTMLElement>();
  // Sorting works in place, so it is done on a copy and leaves the caller's list alone.
  const sorted = [...ways].sort((one, other) => one.label.localeCompare(other.label));
  // The order of groups sets the order of the sections, as a Map hands out its values in the order
  // of insertion. A way whose group is not in the list gets no tile, and a group without ways has
  // no entry to be found.
  for (const group of groups) {
    const tiles = sorted.filter((way) => way.group === group).map((way) => tile(way, () => open(way)));
    if (tiles.length > 0) sections.set(group, holder('section', '', holder('h2', '', group), ...tiles));
  }
  return sections;
}

function tile({ label, taps, customer }: Way, open: () => void): HTMLElement {
  // The outer quotes close what join leaves open: the taps Pay and Next give: Then tap “Pay”,
  // “Next”.
  const hints = [customer && `Sign on as ${customer}`, taps && `Then tap “${taps.join('”, “')}”`];
  // A way without a customer or taps yields undefined here, which flattens away to no note.
  const notes = hints.flatMap((hint) => (hint ? holder('small', '', hint) : []));
  return holder('div', 'card way', button(label, '', open), ...notes);
}
