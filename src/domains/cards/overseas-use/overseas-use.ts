import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import type { EntryOf, StepReply } from '#bank/calls';
import { addDays, type Day } from '#base/days';
import { perSession } from '#base/session';
import { unlessTold, listedOrNone } from '#base/told';
import { CardsApi, type DaysAbroad, type ListedCard, type UseAbroad, useIn } from '#business/api/cards-api';
import { type FormReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** The stay as far as it has been chosen. */
export type Stay = Partial<DaysAbroad>;

/** The last day that can follow on this first one. Nothing where the bank sets no bound. */
export const latestAfter = (first: Day, maxDays: number | undefined): Day | undefined =>
  maxDays === undefined ? undefined : addDays(first, maxDays);

/** A last day that no longer fits is to be chosen anew. */
export function stayFrom(first: Day, { last }: Stay, maxDays: number | undefined): Stay {
  const fits = last !== undefined && last >= first && last <= (latestAfter(first, maxDays) ?? last);
  return { first, last: fits ? last : undefined };
}

/** Debit cards that pay out cash abroad on the days that their holders have chosen. */
@Injectable({ providedIn: 'root' })
export class OverseasUse {
  private readonly cards = inject(CardsApi);
  private readonly steps = inject(Steps);
  /** What the bank has taken, by card: its list may not say it. */
  private readonly taken = perSession(() => new Map<string, DaysAbroad>());

  /** By the list alone: to look changes nothing. */
  getUse(cardId: string): Observable<FormReply & UseAbroad> {
    return this.cards.getDebitCardsForActivation().pipe(
      map(({ cardList, ...reply }) => {
        const told = useIn(cardIn(cardList, cardId));
        const isTold = Object.values(told).some((one) => one !== undefined);
        const { first: from, last: to }: Stay = this.taken().get(cardId) ?? {};
        return { ...reply, ...(isTold ? told : { from, to }) };
      }),
    );
  }

  /** Walks the bank's flow from its start, so that it can be sent again after a refusal. */
  schedule(cardId: string, days: DaysAbroad, whereToLook: string): Plan<FormReply & UseAbroad> {
    return this.steps
      .given({ cardId, days })
      .stepUp('ktro_crda_actOrdeactCard', { group: 'debit_cardactivation' })
      .ask((stay) => this.listed(stay.cardId))
      .form((stay) => this.cards.overseasAtmWithdrawalLimit(stay, stay.days), {
        whereToLook: { text: whereToLook },
        afterwards: ({ from = days.first, to = days.last }) =>
          of(this.taken().set(cardId, { first: from, last: to })),
      });
  }

  private listed(cardId: string): Observable<ListedCard> {
    return this.cards.getDebitCardsForActivation().pipe(
      map(({ cardList, fek, fekName }) => {
        const { cardType } = cardIn(cardList, cardId);
        return { cardUUID: cardId, cardType: unlessTold(cardType, 'DEBIT'), fek, fekName };
      }),
    );
  }
}

type Listed = StepReply<'debit_cardactivation/ktro_crda_landingPage', ''>['cardList'];

/** The bank may list only those that wait to be activated. */
const cardIn = (cards: Listed, cardId: string): Partial<EntryOf<Listed>> =>
  listedOrNone('cardUUID', cards).find(({ cardUUID }) => cardUUID === cardId) ?? {};
