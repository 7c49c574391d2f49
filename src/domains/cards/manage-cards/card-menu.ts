import type { LumoraRules } from '#core/stores/global-config';
import type { DebitCardState } from '#domains/cards/shared/card-state';
import type { ManagedCard } from './debit-cards';

/** Roads of other features that begin at a card. The entry of the first page gets its `cardId`. */
export const cardLinks = [
  'LUMORA_CARDPAGE',
  'LUMORA_CARDACTIVATION',
  'LUMORA_CARDLOCK',
  'LUMORA_DAILYLIMITS',
  'LUMORA_CARDFUNCTIONS',
  'LUMORA_OVERSEASUSE',
  'LUMORA_TRUSTEDMERCHANTS',
  'LUMORA_CARDWALLET',
  'DEBITREWARDS',
  'LUMORA_DEBITCASHBACK',
] as const;

export type CardLink = (typeof cardLinks)[number];

/** Roads that the menu's page knows by itself. */
const ownEntries = ['pin', 'onlinePin', 'account', 'reportLost', 'replace'] as const;
export type OwnEntry = (typeof ownEntries)[number];

export const isOwnEntry = (target: string): target is OwnEntry =>
  (ownEntries as readonly string[]).includes(target);

interface Entry {
  readonly icon: string;
  /** Of the feature that it leads to, before any road of the page's own. */
  readonly link?: CardLink;
  readonly states: readonly DebitCardState[];
  /** Not for cards that pay in no shop. */
  readonly isForShops?: true;
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** What the menu of a debit card has, in this order. Missing, or without a known name: all that there is. */
    readonly manageDebitCard?: readonly string[];
  }
}

/** In the order in which customers find them where the market has none of its own. */
const entries = {
  activate: { icon: 'c-check', link: 'LUMORA_CARDACTIVATION', states: ['INACTIVE'] },
  details: { icon: 'c-card', link: 'LUMORA_CARDPAGE', states: ['ACTIVE', 'LOCK', 'INACTIVE', 'UNKNOWN'] },
  lock: { icon: 'c-lock', link: 'LUMORA_CARDLOCK', states: ['ACTIVE', 'UNKNOWN'] },
  unlock: { icon: 'c-unlock', link: 'LUMORA_CARDLOCK', states: ['LOCK', 'UNKNOWN'] },
  pin: { icon: 'c-key', states: ['ACTIVE'] },
  onlinePin: { icon: 'c-shopping', states: ['ACTIVE'], isForShops: true },
  account: { icon: 'c-transfer', states: ['ACTIVE'] },
  dailyLimits: { icon: 'c-chart', link: 'LUMORA_DAILYLIMITS', states: ['ACTIVE'] },
  functions: { icon: 'c-settings', link: 'LUMORA_CARDFUNCTIONS', states: ['ACTIVE'] },
  overseas: { icon: 'c-globe', link: 'LUMORA_OVERSEASUSE', states: ['ACTIVE'] },
  merchants: { icon: 'c-shopping', link: 'LUMORA_TRUSTEDMERCHANTS', states: ['ACTIVE'], isForShops: true },
  wallet: { icon: 'c-phone', link: 'LUMORA_CARDWALLET', states: ['ACTIVE'], isForShops: true },
  rewards: { icon: 'c-rewards', link: 'DEBITREWARDS', states: ['ACTIVE', 'LOCK'], isForShops: true },
  cashback: { icon: 'c-coins', link: 'LUMORA_DEBITCASHBACK', states: ['ACTIVE', 'LOCK'], isForShops: true },
  reportLost: { icon: 'c-shield', states: ['ACTIVE', 'LOCK', 'INACTIVE', 'UNKNOWN'] },
  replace: { icon: 'c-refresh', states: ['ACTIVE', 'LOCK', 'INACTIVE', 'BLOCK', 'UNKNOWN'] },
} as const satisfies Readonly<Record<string, Entry>>;

type MenuEntry = keyof typeof entries;

type Listed = LumoraRules['manageDebitCard'];

const isEntry = (name: string): name is MenuEntry => Object.hasOwn(entries, name);
const all = Object.keys(entries).filter(isEntry);

function menuOf(listed: Listed = all): readonly (readonly [MenuEntry, Entry])[] {
  const known = listed.filter(isEntry);
  const names = listed.length > 0 && known.length === 0 ? all : known;
  return names.map((name) => [name, entries[name]] as const);
}

/** The market's menu leads there. */
export const isInMenu = (link: CardLink, listed: Listed): boolean =>
  menuOf(listed).some(([, entry]) => entry.link === link);

/** What the card's state lets the customer do with it. Anybody can lock it, but only who settles it unlocks it. */
export const entriesFor = ({ state, isAtmCard, settledBy }: ManagedCard, listed: Listed) =>
  menuOf(listed)
    .filter(([, { states, isForShops }]) => states.includes(state) && !(isForShops && isAtmCard))
    .filter(([name]) => name !== 'unlock' || !settledBy)
    .map(([name, { icon, link }]) => ({ name, icon, link }));
