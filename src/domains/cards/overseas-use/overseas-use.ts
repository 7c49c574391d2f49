import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import type { EntryOf, StepReply } from '#bank/calls';
import { addDays, type Day, readDay, showDay } from '#base/days';
import type { FlowKey, FormReply } from '#base/flow';
import { perSession } from '#base/session';
import { listedOrNone, numberIn, unlessTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { DebitCardChecks } from '../shared/debit-card-checks';

/** A card as its flow has listed it, with the key of the flow. */
interface ListedCard extends FlowKey {
  readonly cardUUID: string;
  readonly cardType: string;
}

interface DaysAbroad {
  readonly first: Day;
  readonly last: Day;
}

/** On which days a card pays out cash abroad. The bank may not say so. */
export interface UseAbroad {
  /** How long the days can last, where the bank says so. */
  readonly maxDays?: number;
  readonly from?: Day;
  readonly to?: Day;
}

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
export class OverseasUse extends ApiBase {
  private readonly checks = inject(DebitCardChecks);
  private readonly steps = inject(Steps);
  /** What the bank has taken, by card: its list may not say it. */
  private readonly taken = perSession(() => new Map<string, DaysAbroad>());

  /** By the list alone: to look changes nothing. */
  getUse(cardId: string): Observable<UseAbroad> {
    return this.checks.getDebitCardsForActivation().pipe(
      map(({ cardList }) => {
        const told = useIn(cardIn(cardList, cardId));
        const isTold = Object.values(told).some((one) => one !== undefined);
        const { first: from, last: to }: Stay = this.taken().get(cardId) ?? {};
        return isTold ? told : { from, to };
      }),
    );
  }

  /** Walks the bank's flow from its start, so that it can be sent again after a refusal. */
  schedule(cardId: string, days: DaysAbroad, whereToLook: string): Plan<FormReply & UseAbroad> {
    return this.steps
      .given({ cardId, days })
      .stepUp('ktro_crda_actOrdeactCard', { group: 'debit_cardactivation' })
      .ask((stay) => this.listed(stay.cardId))
      .form((stay) => this.overseasAtmWithdrawalLimit(stay, stay.days), {
        whereToLook: { text: whereToLook },
        afterwards: ({ from = days.first, to = days.last }) =>
          of(this.taken().set(cardId, { first: from, last: to })),
      });
  }

  /** From then on the card pays out cash abroad on these days. Comes after the step-up. */
  private overseasAtmWithdrawalLimit(
    { cardUUID, cardType, ...key }: ListedCard,
    { first, last }: DaysAbroad,
  ) {
    const form = {
      cardNo: cardUUID,
      status: 'A',
      cardType,
      startDateSet: showDay(first, dayForm),
      endDateSet: showDay(last, dayForm),
    } as const;
    return this.step('debit_cardactivation/ktro_crda_actOrdeactCard', 'overseasRecap', form, key).pipe(
      map(({ maxDays, ...reply }): FormReply & UseAbroad => ({ ...reply, ...useIn({ ...reply, maxDays }) })),
    );
  }

  private listed(cardId: string): Observable<ListedCard> {
    return this.checks.getDebitCardsForActivation().pipe(
      map(({ cardList, fek, fekName }) => {
        const { cardType } = cardIn(cardList, cardId);
        return { cardUUID: cardId, cardType: unlessTold(cardType, 'DEBIT'), fek, fekName };
      }),
    );
  }
}

const dayForm = 'DD/MM/YYYY';

type StayTold = StepReply<'debit_cardactivation/ktro_crda_actOrdeactCard', 'overseasRecap'>;

const useIn = ({ deStartDate, deEndDate, maxDays }: Partial<StayTold>): UseAbroad => ({
  maxDays: numberIn(maxDays),
  from: readDay(deStartDate, dayForm),
  to: readDay(deEndDate, dayForm),
});

type Listed = StepReply<'debit_cardactivation/ktro_crda_landingPage', ''>['cardList'];

/** The bank may list only those that wait to be activated. */
const cardIn = (cards: Listed, cardId: string): Partial<EntryOf<Listed>> =>
  listedOrNone('cardUUID', cards).find(({ cardUUID }) => cardUUID === cardId) ?? {};
