/** What debit cards earn in shops: points, more of them in programmes that the customer has chosen, and money back. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { type Books, isInUse } from './books';
import { fromFirstDay } from './first-day';
import { isMoneyBack, isShop, type MoneyBack, moneyBackFor, type ShopKind, shops } from './money-back';
import { isPurchase, pointsFor, pointWorth, type Redemption } from './points';
import { exchange } from './prices';
import type { Account, DebitCard, Posting } from './records';

/** Cards that pay in shops, and are in the customer's hands. */
export const earningCards = ({ debitCards }: Books): readonly DebitCard[] =>
  debitCards.filter((card) => !card.isAtmCard && isInUse(card));

export function earningCard(books: Books, id: unknown): DebitCard {
  const card = books.debitCard(id);
  if (!earningCards(books).includes(card)) throw new Refusal('NOT_ACTIVE', 'This card earns nothing.');
  return card;
}

interface Programme {
  readonly code: string;
  readonly description: string;
  readonly kind: ShopKind;
  /** Of the points that a purchase earns without it. */
  readonly times: number;
  /** Until it ends, or since it had ended, when the bank started. */
  readonly days: number;
  /** Since when the customers' everyday cards had been in it when the bank started. */
  readonly joinedFor?: number;
}

const programmes: readonly Programme[] = [
  {
    code: 'GROCERIES',
    description: 'Three times the points for groceries',
    kind: 'groceries',
    times: 3,
    days: 66,
    joinedFor: 80,
  },
  {
    code: 'EATING-OUT',
    description: 'Five times the points in cafés and restaurants',
    kind: 'eatingOut',
    times: 5,
    days: 41,
  },
  {
    code: 'HEALTH',
    description: 'Four times the points in pharmacies',
    kind: 'health',
    times: 4,
    days: 97,
  },
  {
    code: 'GOING-OUT',
    description: 'Ten times the points at the cinema',
    kind: 'goingOut',
    times: 10,
    days: 20,
  },
  {
    code: 'BOOKS',
    description: 'Double points for books',
    kind: 'books',
    times: 2,
    days: -17,
    joinedFor: 85,
  },
];

/** In so many at once. */
const mostProgrammes = 3;

type Turned = Omit<Redemption, 'detail'>;

interface Earned {
  /** Since when the card is in a programme, by the code of that. */
  readonly joined: Map<string, Day>;
  /** What it has paid in shops, and what has come back for that. The earliest first. */
  readonly postings: Posting[];
  /** Points that have become money. The earliest first. */
  readonly turned: Turned[];
  /** What it had earned when the books began. */
  pointsBefore: number;
}

/** It stays with the card, also when that draws on another account from then on. */
const earnedWith = remember((_: DebitCard): Earned => ({
  joined: new Map(),
  postings: [],
  turned: [],
  pointsBefore: 0,
}));

const endOf = ({ days }: Programme): Day => fromFirstDay(days);

export function programmesOf(card: DebitCard) {
  const { joined } = earnedWith(card);
  const all = programmes.map((programme) => ({
    code: programme.code,
    description: programme.description,
    endDate: endOf(programme),
    isJoined: joined.has(programme.code),
    isOver: endOf(programme) < today(),
  }));
  const active = all.filter(({ isJoined, isOver }) => isJoined && !isOver);
  const open = all.filter(({ isJoined, isOver }) => !isJoined && !isOver);
  return {
    active,
    open,
    past: all.filter(({ isJoined, isOver }) => isJoined && isOver),
    /** How many more the card can join. */
    left: Math.min(mostProgrammes - active.length, open.length),
  };
}

/** All of them, or none. What he has bought today counts. */
export function joinProgrammes(
  books: Books,
  card: DebitCard,
  market: Market,
  codes: readonly string[],
): void {
  const { open, left } = programmesOf(card);
  const isOpen = codes.every((code) => open.some((one) => one.code === code));
  if (!isOpen || codes.length === 0 || new Set(codes).size < codes.length || codes.length > left)
    throw new Refusal('enrollmentFailed', 'The card cannot join these programmes.');
  for (const code of codes) earnedWith(card).joined.set(code, today());
  turnBundles(books, card, market);
}

const earns = (posting: Posting): boolean => isPurchase(posting) && isShop(posting.counterpart);

const isEarning = (posting: Posting): boolean => earns(posting) || isMoneyBack(posting.description);

/** The latest first. */
export const moneyBackOf = (card: DebitCard, kind: MoneyBack): readonly Posting[] =>
  earnedWith(card)
    .postings.filter(({ description }) => description === kind)
    .reverse();

/** What it has paid in shops, the earliest first. */
export const purchasesWith = (card: DebitCard): readonly Posting[] => earnedWith(card).postings.filter(earns);

/** The latest first. */
export const earningsOf = (card: DebitCard, market: Market) =>
  purchasesWith(card)
    .toReversed()
    .map(({ reference, date, counterpart, amount, account: { currency } }) => {
      const programme = programmes.find((one) => {
        const since = earnedWith(card).joined.get(one.code);
        return (
          isShop(counterpart) &&
          one.kind === shops[counterpart] &&
          since &&
          date >= since &&
          date <= endOf(one)
        );
      });
      const times = programme?.times ?? 1;
      return {
        reference,
        date,
        shop: counterpart,
        times,
        points: pointsFor(amount.neg(), currency, market).times(times).toNumber(),
      };
    });

/** So many of them become money by themselves. */
export const bundle = 2000;
export const bundleWorth = (market: Market, { currency }: Account): Big =>
  exchange(pointWorth(market).times(bundle), market.currency, currency);

const turnedInto = 'Points turned into money';

/** The latest first. */
export const debitRedemptions = (card: DebitCard): readonly Turned[] => earnedWith(card).turned.toReversed();

export const pointBalance = (card: DebitCard, market: Market): number =>
  earningsOf(card, market).reduce((all, { points }) => all + points, earnedWith(card).pointsBefore) -
  earnedWith(card).turned.length * bundle;

/** Whoever has lost a card finds its points and programmes again with the next one. */
export function goOnFrom(lost: DebitCard, card: DebitCard, market: Market): void {
  const [before, earned] = [earnedWith(lost), earnedWith(card)];
  earned.pointsBefore = pointBalance(lost, market) + before.turned.length * bundle;
  earned.turned.push(...before.turned);
  for (const [code, since] of before.joined) earned.joined.set(code, since);
}

function turnBundles(books: Books, card: DebitCard, market: Market): void {
  const { account } = card;
  while (pointBalance(card, market) >= bundle) {
    const worth = { amount: bundleWorth(market, account), description: turnedInto };
    const reference = books.post({ ...worth, from: 'Quenlo Rewards', to: account });
    earnedWith(card).turned.push({ reference, day: today(), description: turnedInto, points: bundle });
  }
}

/** The customers' everyday cards had been in use for long when the books began. */
function rememberPast(books: Books, card: DebitCard): void {
  const { account } = card;
  const earned = earnedWith(card);
  earned.postings.push(...books.postings(account).filter(isEarning).reverse());
  if (account.name !== 'Everyday Account') return;
  for (const { code, joinedFor } of programmes)
    if (joinedFor) earned.joined.set(code, addDays(today(), -joinedFor));
  for (const daysAgo of [266, 118]) {
    const reference = `D${account.number.slice(-4)}${daysAgo}`;
    earned.turned.push({
      reference,
      day: addDays(today(), -daysAgo),
      description: turnedInto,
      points: bundle,
    });
  }
  earned.pointsBefore = earned.turned.length * bundle + 1480;
}

/** From now on, whenever the customer pays in a shop. */
export function earnByPaying(books: Books, market: Market): void {
  for (const card of books.debitCards) rememberPast(books, card);
  for (const card of earningCards(books)) turnBundles(books, card, market);
  books.followers.push((posting) => {
    const { account, counterpart, amount } = posting;
    const card = earningCards(books).find((one) => one.account === account && one.status === 'active');
    if (!card || !isEarning(posting)) return;
    earnedWith(card).postings.push(posting);
    if (!earns(posting)) return;
    const back = moneyBackFor(counterpart, amount.neg(), account.currency);
    if (back) books.post({ ...back, to: account });
    turnBundles(books, card, market);
  });
}
