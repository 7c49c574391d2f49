import { Injectable } from '@angular/core';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { BondCosts, BondDocument, BondRecord } from '../shared/bond-records';
import type { AdvisedOrder, AdvisedTerms, Decided, DiscussionSummary, Heeded, SummaryEntry } from './records';
import type { Told } from './told';

/** How long an order waits for its price: for one day of dealing, or until a day of his choice. */
export type WatchingType = 'DAY' | 'GTD';

export interface Edit extends AdvisedTerms {
  /** Missing where nobody has said it yet. */
  readonly watchingType?: WatchingType;
  /** Until which an order can wait. */
  readonly days: readonly Day[];
}

/** What stands in a field. */
export interface Entered {
  readonly typed: string;
  readonly value?: Decimal;
  /** What is still being typed isn't wrong yet. */
  readonly hasLeft?: boolean;
}

/** An amount and a price that he tries out. */
interface Trial {
  /** At the market's price of now. */
  readonly bond: BondRecord;
  readonly quantity: Entered;
  readonly customerPrice: Entered;
  readonly costs?: BondCosts;
}

interface Road {
  readonly decision: Submission<Decided>;
  readonly end?: 'received' | 'cancelled';
  readonly summaries?: readonly SummaryEntry[];
  /** Of the orders at which he looks. */
  readonly reference?: string;
  readonly summary?: DiscussionSummary;
  /** One of them. */
  readonly orderId?: string;
  /** What there is to read of its bond. */
  readonly documents: readonly BondDocument[];
  readonly heeded: Heeded;
  /** To the terms. */
  readonly hasAgreed: boolean;
  readonly hasOpenedTerms: boolean;
  /** He has read the notice for whoever has been warned of something. */
  readonly knowsRisks: boolean;
  readonly hasOpenedNotice: boolean;
  readonly edit?: Edit;
  readonly trial?: Trial;
  /** Why the bank hasn't done what he wanted last. */
  readonly refusal?: Told;
  /** Of that refusal, by the bank's code. */
  readonly refusedFor?: string;
  /** By that refusal, there is nothing left to decide. */
  readonly isOver?: boolean;
}

/** From the bonds that the adviser has put together to the customer's decision. */
@Injectable({ providedIn: 'root' })
export class AdviceRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      decision: new Submission(scope),
      documents: [],
      heeded: {},
      hasAgreed: false,
      hasOpenedTerms: false,
      knowsRisks: false,
      hasOpenedNotice: false,
    }));
  }

  get order(): AdvisedOrder | undefined {
    const { summary, orderId } = this.state;
    return summary?.orders.find((one) => one.orderId === orderId);
  }

  /** The one at which he looks; the entry of its pages has seen to it. */
  get known(): AdvisedOrder {
    const { order } = this;
    if (!order) throw new Error('No order is chosen');
    return order;
  }

  refuse({ customCode }: CallFailure, refusal: Told) {
    this.set({
      refusal,
      refusedFor: customCode,
      isOver: customCode === 'ALREADY_DECIDED',
    });
    return 'refused' as const;
  }

  /** As the bank has them now. What has changed is reviewed anew: one order, or all. */
  renew(summary: DiscussionSummary, changedId?: string): void {
    const kept = Object.entries(this.state.heeded).filter(([id]) => changedId && id !== changedId);
    this.set({ summary, heeded: Object.fromEntries(kept), hasAgreed: false, knowsRisks: false });
  }
}
