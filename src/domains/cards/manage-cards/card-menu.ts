import type { CardState } from '#domains/cards/shared/card-state';
import type { ManagedCard } from './debit-cards';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** By link key: false takes an entry out of the menu of debit cards. */
    debitCardMenu: Readonly<Partial<Record<CardLink, boolean>>>;
  }
}

/** Roads that begin at a card, by the link key of their first page. It gets the `cardId`. */
const cardLinks = {
  details: 'LUMORA_CARDPAGE',
  activate: 'LUMORA_CARDACTIVATION',
  lock: 'LUMORA_CARDLOCK',
  unlock: 'LUMORA_CARDLOCK',
  dailyLimits: 'LUMORA_DAILYLIMITS',
  functions: 'LUMORA_CARDFUNCTIONS',
  overseas: 'LUMORA_OVERSEASUSE',
  merchants: 'LUMORA_TRUSTEDMERCHANTS',
  wallet: 'LUMORA_CARDWALLET',
} as const;

export type LinkedEntry = keyof typeof cardLinks;
export type CardLink = (typeof cardLinks)[LinkedEntry];

interface Entry {
  readonly icon: string;
  readonly states: readonly CardState[];
  /** Not for cards that pay in no shop. */
  readonly isForShops?: true;
}

/** In the order in which customers find them. */
const entries = {
  activate: { icon: 'c-check', states: ['INACTIVE'] },
  details: { icon: 'c-card', states: ['ACTIVE', 'LOCK', 'INACTIVE'] },
  lock: { icon: 'c-lock', states: ['ACTIVE'] },
  unlock: { icon: 'c-unlock', states: ['LOCK'] },
  pin: { icon: 'c-key', states: ['ACTIVE'] },
  onlinePin: { icon: 'c-shopping', states: ['ACTIVE'], isForShops: true },
  account: { icon: 'c-transfer', states: ['ACTIVE'] },
  dailyLimits: { icon: 'c-chart', states: ['ACTIVE'] },
  functions: { icon: 'c-settings', states: ['ACTIVE'] },
  overseas: { icon: 'c-globe', states: ['ACTIVE'] },
  merchants: { icon: 'c-shopping', states: ['ACTIVE'], isForShops: true },
  wallet: { icon: 'c-phone', states: ['ACTIVE'], isForShops: true },
  reportLost: { icon: 'c-shield', states: ['ACTIVE', 'LOCK', 'INACTIVE'] },
  replace: { icon: 'c-refresh', states: ['ACTIVE', 'LOCK', 'INACTIVE', 'BLOCK'] },
} as const satisfies Readonly<Record<string, Entry>>;

export type MenuEntry = keyof typeof entries;

export const linkOf = (entry: MenuEntry): CardLink | undefined =>
  entry in cardLinks ? cardLinks[entry as LinkedEntry] : undefined;

export const allLinks: readonly CardLink[] = [...new Set(Object.values(cardLinks))];

/** What the card's state lets the customer do with it. */
export const entriesFor = ({ state, isAtmCard }: ManagedCard) =>
  (Object.entries(entries) as [MenuEntry, Entry][])
    .filter(([, { states, isForShops }]) => states.includes(state) && !(isForShops && isAtmCard))
    .map(([name, { icon }]) => ({ name, icon }));
