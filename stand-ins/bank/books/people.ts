/** Who banks here. */
import type { Product } from './past';

/** Everybody's, until he changes it. */
export const demoPassword = 'Quenlo2026';

/**
 * The shape of a row in `people`. The optional fields are left out, not set to false or empty,
 * where they don't apply; `age` and `parent` come together, on the two children. `parent` is a
 * plain string, so the compiler does not notice when the user id it names is changed or removed:
 * rename 'demo-parent' and both children must follow by hand.
 */
interface Person {
  readonly firstName: string;
  readonly lastName: string;
  /** What he is there for. */
  readonly story: string;
  /**
   * Names from `Product`, so a misspelled one does not compile. Readonly matters here, because
   * several people hold the very same array, and a change made through one would reach the others.
   */
  readonly products: readonly Product[];
  /** His figures are this many times those of `demo`. */
  readonly means: number;
  /**
   * Set for four people and absent for the rest, so readers have to expect undefined. Any string
   * compiles, and a typing error in it goes unnoticed.
   */
  readonly segment?: string;
  /** He has no password before he registers. */
  readonly isNew?: true;
  /** Of a child. */
  readonly age?: number;
  /** Of a child: the user id of the customer who looks after his account. */
  readonly parent?: string;
}

/**
 * The usual full set. Five people, `demo` among them, share this array as it is, while
 * 'demo-wealth' and 'demo-services' spread it into longer lists of their own. A product added here
 * therefore reaches all seven. It has to stand above `people`, which reads it while the module
 * loads.
 */
const everything: readonly Product[] = [
  'everyday',
  'savings',
  'dollars',
  'deposit',
  'platinum',
  'cashback',
  'loan',
  'investments',
];

/** By user id. */
export const people = {
  demo: {
    firstName: 'Robin',
    lastName: 'Sample',
    story: 'accounts, cards, a loan and investments',
    products: everything,
    means: 1,
  },
  'demo-cards': {
    firstName: 'Casey',
    lastName: 'Marlow',
    story: 'two cards only, one not activated',
    products: ['platinum', 'newCard'],
    means: 0.6,
  },
  'demo-credit': {
    firstName: 'Morgan',
    lastName: 'Ellery',
    story: 'a credit line only',
    products: ['creditLine'],
    means: 0.8,
  },
  'demo-accounts': {
    firstName: 'Alex',
    lastName: 'Linden',
    story: 'one account with its debit card, and a message to read',
    products: ['everyday'],
    means: 0.7,
  },
  'demo-wealth': {
    firstName: 'Jordan',
    lastName: 'Ashby',
    story: 'wealth, alone and with a partner',
    products: [...everything, 'jointInvestments'],
    means: 8,
    segment: 'ZORV_KRQ',
  },
  'demo-in-use': {
    firstName: 'Sam',
    lastName: 'Whitlock',
    story: 'is signed on at another device',
    products: everything,
    means: 1.2,
  },
  'demo-terms': {
    firstName: 'Taylor',
    lastName: 'Brook',
    story: 'has new terms to accept',
    products: everything,
    means: 0.9,
  },
  'demo-renew': {
    firstName: 'Jamie',
    lastName: 'Fenwick',
    story: 'needs a new password',
    products: everything,
    means: 1.1,
  },
  'demo-balances': {
    firstName: 'Drew',
    lastName: 'Hollis',
    story: 'is offered balances without a sign-on',
    products: everything,
    means: 1.3,
  },
  'demo-services': {
    firstName: 'Avery',
    lastName: 'Quill',
    story: 'has a new card, a sleeping one, a second debit card and a blocked account',
    products: [...everything, 'household', 'pension', 'newCard', 'sleepingCard'],
    means: 0.9,
  },
  'demo-new': {
    firstName: 'Riley',
    lastName: 'Thorne',
    story: 'two cards to activate, and no password before he registers',
    products: ['partnerCard', 'partnerCardForTwo'],
    means: 0.5,
    isNew: true,
  },
  'demo-later': {
    firstName: 'Quinn',
    lastName: 'Farrow',
    story: 'buys now and pays later, is behind with a payment, and needs a new password soon',
    products: ['everyday', 'payLater'],
    means: 0.8,
  },
  'demo-later-new': {
    firstName: 'Hayden',
    lastName: 'Pryce',
    story: 'a new pay-later card to set up',
    products: ['everyday', 'newPayLater'],
    means: 0.7,
  },
  'demo-back': {
    firstName: 'Ellis',
    lastName: 'Wren',
    story: 'is back after two years, and has accounts that sleep',
    products: ['everyday', 'sleepingHousehold', 'sleepingSavings', 'sleepingDollars'],
    means: 0.8,
  },
  'demo-overpaid': {
    firstName: 'Emery',
    lastName: 'Vance',
    story: 'has paid a card more than is owed on it',
    products: ['everyday', 'savings', 'dollars', 'platinum', 'overpaid'],
    means: 0.9,
  },
  'demo-new-debit': {
    firstName: 'Rowan',
    lastName: 'Tate',
    story: 'has a second account, whose debit card has just come by post',
    products: ['everyday', 'pocket'],
    means: 0.8,
  },
  'demo-premium': {
    firstName: 'Reese',
    lastName: 'Calloway',
    story: 'is invited to the lounge, and has a relationship manager',
    products: ['everyday', 'savings', 'platinum'],
    means: 4,
    segment: 'VELGRAVE',
  },
  'demo-private': {
    firstName: 'Sasha',
    lastName: 'Merrow',
    story: 'is a private client, and invited to the lounge, too',
    products: ['everyday', 'dollars'],
    means: 12,
    segment: 'PELLANDER',
  },
  'demo-parent': {
    firstName: 'Blake',
    lastName: 'Ferrin',
    story: 'has two children with accounts of their own',
    products: ['everyday', 'savings', 'platinum'],
    means: 1,
  },
  'demo-child': {
    firstName: 'Mia',
    lastName: 'Ferrin',
    story: 'is 15, and has a card that a parent looks after',
    products: ['junior'],
    means: 1,
    age: 15,
    parent: 'demo-parent',
  },
  'demo-grown-up': {
    firstName: 'Noah',
    lastName: 'Ferrin',
    story: 'turns 18 this year, and can take over the account',
    products: ['junior'],
    means: 1.4,
    age: 18,
    parent: 'demo-parent',
  },
  'demo-research': {
    firstName: 'Parker',
    lastName: 'Ives',
    story: 'is among the wealthiest, and has research made for them',
    products: ['everyday', 'dollars', 'investments'],
    means: 40,
    segment: 'ZORV_ZJQ',
  },
  'demo-digital': {
    firstName: 'Kendall',
    lastName: 'Moss',
    story: 'pays with the number of a new card, which has just come by post',
    products: ['everyday', 'digitalCard'],
    means: 0.8,
  },
} satisfies Record<string, Person>;

/**
 * The exact ids, not just string. That works because `people` is checked with `satisfies`, which
 * keeps its keys; annotated as a `Record<string, Person>` it would make this type accept any
 * string. A new row joins the type by itself.
 */
export type UserId = keyof typeof people;

/**
 * Pairs of user id and person, in the order written above, with `demo` first. `Object.entries`
 * types its keys as string, so the cast brings back `UserId`; it checks nothing at run time and
 * holds because the keys are those of `people` itself. The `Person` type argument lets callers
 * read fields such as `segment` or `isNew` on anybody, though few rows have them. The persons are
 * the same objects as in `people`, not copies.
 */
export const everybody = Object.entries<Person>(people) as readonly (readonly [UserId, Person])[];
