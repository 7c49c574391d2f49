/** Orders for bonds that customers have talked over with their advisers, and can still change. */
import Big from 'big.js';
import { addDays, saturday, today, weekdayOf } from '#base/days';
import { Refusal } from '../refusal';
import { largest, sum } from './amounts';
import {
  type BondDraft,
  type BondOrder,
  checkBondOrder,
  placeBondOrder,
  sellableNominal,
  settled,
} from './bond-orders';
import { askOf, bidOf, type Bond, bondOf } from './bonds';
import type { Books } from './books';
import { exchange } from './prices';
import type { Account } from './records';

export interface AdvisedBond {
  readonly id: string;
  /** As the adviser has suggested it. */
  readonly advised: BondDraft;
  /** As the customer wants it: the same, until he changes it. */
  draft: BondDraft;
}

/** A part of what the customer has, in the steps in which the bond is dealt in. */
const partOf = ({ minimum, increment }: Bond, all: Big, part: number): Big =>
  largest(minimum, all.times(part).div(increment).round(0, Big.roundDown).times(increment));

/** To change half of one bond for another: both, or neither. */
export function adviseOn(books: Books, account: Account): readonly AdvisedBond[] {
  const [savings] = books.accounts('savings');
  const [old, better] = [bondOf('CITY31'), bondOf('NORD30')];
  const proceeds = books.accounts('savings').find(({ currency }) => currency === old.currency) ?? savings;
  if (!savings || !proceeds) return [];
  const inAWeek = [7, 8, 9].map((days) => addDays(today(), days));
  const common = {
    account,
    goodTill: inAWeek.find((day) => weekdayOf(day) < saturday) ?? today(),
    isNightOrder: false,
    isAdvised: true,
  };
  const money = exchange(books.available(savings), savings.currency, better.currency);
  const drafts: readonly BondDraft[] = [
    {
      ...common,
      bond: old,
      side: 'SELL',
      price: bidOf(old),
      cash: proceeds,
      nominal: partOf(old, sellableNominal(books, account, old), 0.5),
    },
    {
      ...common,
      bond: better,
      side: 'BUY',
      price: askOf(better),
      cash: savings,
      nominal: partOf(better, money, 0.1),
    },
  ];
  return drafts.every((draft) => wouldPass(books, draft))
    ? drafts.map((draft) => ({ id: books.newId(), advised: draft, draft }))
    : [];
}

function wouldPass(books: Books, draft: BondDraft): boolean {
  try {
    checkBondOrder(books, draft);
    return true;
  } catch (error) {
    if (error instanceof Refusal) return false;
    throw error;
  }
}

/** All of them, or none. Each may fit by itself where the money is too little for all. */
export function placeTogether(books: Books, drafts: readonly BondDraft[]): readonly BondOrder[] {
  for (const draft of drafts) checkBondOrder(books, draft);
  const bought = drafts.filter(({ side }) => side === 'BUY');
  for (const payer of new Set(bought.map(({ cash }) => cash)))
    books.checkFunds(payer, sum(bought.filter(({ cash }) => cash === payer).map(settled)));
  return drafts.map((draft) => placeBondOrder(books, draft));
}
