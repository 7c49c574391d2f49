import type { DebitCardState } from '#domains/cards/manage-cards/public';
import type { Content } from './texts';
import type postlogin from './texts/postlogin.en.json';

/**
 * What customers most often need. The market's rules say by these keys who finds what, and in which order. A key that
 * begins with "FAQ_" leads to questions, and names their topic.
 */
export type ActionKey = keyof (typeof postlogin)['HelpQuickActions'] | `FAQ_${string}`;

type SubGroupId = Content['FAQ']['GroupList'][number]['SubGroupList'][number]['SubGrpId'];
type Table<Row> = Readonly<Partial<Record<ActionKey, Row>>>;

interface Tile {
  readonly iconName: string;
  readonly FAQGroupId: string;
}

/** How an action shows, and which questions are about it. */
const tiles: Table<Tile & { readonly FAQGroupId: SubGroupId }> = {
  'LOCK/UNLOCK': { iconName: 'c-lock', FAQGroupId: 'lost-cards' },
  LOCK_UNLOCK_FLASH: { iconName: 'c-lock', FAQGroupId: 'lost-cards' },
  CARDACTIVATION: { iconName: 'c-check', FAQGroupId: 'using-cards' },
  PAYMENTSTATUS: { iconName: 'c-search', FAQGroupId: 'lost-cards' },
  CARDSDASHBOARD: { iconName: 'c-card', FAQGroupId: 'using-cards' },
  MCL: { iconName: 'c-chart', FAQGroupId: 'card-limits' },
  CLI: { iconName: 'c-trend-up', FAQGroupId: 'card-limits' },
  INVEST_INSURANCE: { iconName: 'c-portfolio', FAQGroupId: 'investing' },
  RESETPIN: { iconName: 'c-key', FAQGroupId: 'using-cards' },
  ATM: { iconName: 'c-location', FAQGroupId: 'using-cards' },
  fxRates: { iconName: 'c-exchange', FAQGroupId: 'using-cards' },
  REWARDS: { iconName: 'c-rewards', FAQGroupId: 'using-cards' },
  REPORTLOST_KESL: { iconName: 'c-shield', FAQGroupId: 'lost-cards' },
  PAYQRCODE_KESL: { iconName: 'c-qr', FAQGroupId: 'using-cards' },
  REWARDS_KESL: { iconName: 'c-rewards', FAQGroupId: 'using-cards' },
  PRODUCTS_KESL: { iconName: 'c-offer', FAQGroupId: 'using-cards' },
  REQUISITS: { iconName: 'c-bank', FAQGroupId: 'using-cards' },
};

const topic = 'FAQ_';

export const isQuestion = (key: ActionKey): key is `FAQ_${string}` => key.startsWith(topic);

export const tileOf = (key: ActionKey): Tile | undefined =>
  isQuestion(key) ? { iconName: 'c-question', FAQGroupId: key.slice(topic.length) } : tiles[key];

/** Here the customer first says more closely what he wants. */
export const optionsOf: Table<readonly ActionKey[]> = {
  CARDACTIVATION: ['CREDITCARDACTIVATION', 'DEBITCARDACTIVATION'],
  MCL: ['PCLI', 'TCLI', 'PCLD'],
  CLI: ['PCLI', 'TCLI'],
  INVEST_INSURANCE: ['INVESTMENTS', 'INSURANCE'],
};

interface CardTask {
  readonly kind: 'credit' | 'debit';
  /** Cards in another state don't need it. */
  readonly states?: readonly DebitCardState[];
  readonly leadsTo: 'settings' | 'dashboard' | 'transactions' | 'raise' | 'decrease' | 'lock';
}

const activation: CardTask = { kind: 'credit', states: ['INACTIVE', 'REISSUE'], leadsTo: 'settings' };

/** Here he chooses a card. */
export const cardTasks: Table<CardTask> = {
  'LOCK/UNLOCK': { kind: 'credit', states: ['ACTIVE', 'LOCK'], leadsTo: 'settings' },
  LOCK_UNLOCK_FLASH: { kind: 'debit', states: ['ACTIVE', 'LOCK', 'UNKNOWN'], leadsTo: 'lock' },
  CARDACTIVATION: activation,
  CREDITCARDACTIVATION: activation,
  PAYMENTSTATUS: { kind: 'credit', leadsTo: 'transactions' },
  CARDSDASHBOARD: { kind: 'credit', leadsTo: 'dashboard' },
  PCLI: { kind: 'credit', states: ['ACTIVE'], leadsTo: 'raise' },
  PCLD: { kind: 'credit', states: ['ACTIVE'], leadsTo: 'decrease' },
};

/** Pages of the bank's site, whose addresses stand in the texts. */
export const webPages: Table<keyof (typeof postlogin)['HelpSupportMenu_Lumora_200']> = {
  REPORTLOST_KESL: 'Reportlost_link',
  PAYQRCODE_KESL: 'PayQRCode_link',
  REWARDS_KESL: 'Rewards_link',
  PRODUCTS_KESL: 'Products_link',
  REQUISITS: 'Requisits_link',
};

/** Whoever has nothing but cards activates those alone. */
export function getTriagePageDynamicConfig(key: ActionKey, customerType: string | undefined) {
  if (optionsOf[key] && !(cardTasks[key] && customerType === 'CARDONLY')) return 'Options';
  return cardTasks[key] ? 'CardListing' : 'default';
}

/** Two rows. What the customer can't use keeps its place, so that nothing else moves up to the first. */
export const inRows = <Option extends { readonly disable: boolean }>(options: readonly Option[]) => {
  const enabled = (some: readonly Option[]) => some.filter(({ disable }) => !disable);
  return { optionsArray1: enabled(options.slice(0, 3)), optionsArray2: enabled(options.slice(3)) };
};
