import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import type { Scope } from '#base/scope';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { type Caller, Callers } from './callers';
import type { CardEntry, Purpose, SortedCards } from './cards';
import type { CardResults, Delivery } from './records';

/** What the customer does at each address. Others know these screens by "reportlost" and "replacecard" in it. */
export const steps = {
  report: {
    choose: 'postlogin/managecard/reportlost_200',
    review: 'postlogin/managecard/reportlost_400',
    result: 'postlogin/managecard/reportlost_900',
  },
  replace: {
    choose: 'postlogin/managecard/replacecard_100',
    review: 'postlogin/managecard/replacecard_400',
    result: 'postlogin/managecard/replacecard_500',
  },
} as const;

/** Of the review's entry in the history. Otherwise he was sent there, and what lies behind is no step of this road. */
export const afterList = { isAfterList: true };

interface Visit {
  caller: Caller;
  /** Ids of the cards. */
  chosen: readonly string[];
  /** As the bank had them when they were listed. */
  cards?: readonly CardEntry[];
  /** What the bank has said of the cards that were chosen then. */
  delivery?: Delivery;
  readonly order: Submission<CardResults>;
  /** Of the cards that were sent, whatever has been chosen while the bank was busy. */
  results?: SortedCards;
}

const begin = (scope: Scope): Visit => ({ caller: {}, chosen: [], order: new Submission(scope) });

export const roads: Readonly<Record<Purpose, Road<Visit>>> = {
  report: new Road(begin, steps.report.choose),
  replace: new Road(begin, steps.replace.choose),
};

/** Without those that turn out not to be his to choose. */
export const chosenIn = ({ cards = [], chosen }: Pick<Visit, 'cards' | 'chosen'>): readonly CardEntry[] =>
  cards.filter(({ cardCloakNumber, hindrance }) => !hindrance && chosen.includes(cardCloakNumber));

/** Another visit, for the same caller unless somebody else has sent the customer. */
export function beginAgain(purpose: Purpose, handedOver?: ReturnType<Callers['take']>): void {
  const road = roads[purpose];
  const { caller } = road.state;
  road.end();
  Object.assign(road.state, handedOver ?? { caller });
}

/** Whoever is sent here finds the cards of his caller chosen. Who comes back from an order begins another one. */
export const beginAnew =
  (purpose: Purpose): CanActivateFn =>
  () => {
    const handedOver = inject(Callers).take();
    if (handedOver || roads[purpose].state.order.isSpent) beginAgain(purpose, handedOver);
    return true;
  };
