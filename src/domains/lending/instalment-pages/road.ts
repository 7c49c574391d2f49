import { Injectable } from '@angular/core';
import type { Card, CardTransaction, Statement } from '#business/cards/records';
import { Submission } from '#core/step-up/submission';
import type {
  Booking,
  Conversion,
  EppPlan,
  Review,
  ScheduleRow,
} from '#domains/lending/card-instalments/public';
import type { Entry } from '#lumora/providers/calls';
import { PageRoad } from '#lumora/providers/page-road';

interface Road {
  readonly order: Submission<Booking>;
  /** With what he has come: a link names the card. */
  readonly asked?: Entry['params'];
  readonly card?: Card;
  readonly statement?: Statement;
  /** How much of the statement is to be converted. */
  readonly typed?: string;
  readonly settled: readonly CardTransaction[];
  readonly pending: readonly CardTransaction[];
  readonly showsPending: boolean;
  readonly selected: readonly CardTransaction[];
  /** What plans can be had for. */
  readonly conversion?: Conversion;
  readonly plans?: readonly EppPlan[];
  readonly plan?: EppPlan;
  /** He wants to know what the figures of the plans mean. */
  readonly asksForMeaning?: boolean;
  readonly schedule?: readonly ScheduleRow[];
  readonly review?: Review;
  readonly hasAgreed?: true;
}

/** What the pages share from what is to be converted to the plan that is booked. */
@Injectable({ providedIn: 'root' })
export class EppRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      settled: [],
      pending: [],
      showsPending: false,
      selected: [],
    }));
  }
}

export const nameOf = ({ cardName, cardNumber }: Card) => `${cardName} ${cardNumber}`;
