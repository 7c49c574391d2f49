/*
 * Wraps the customer's answer to an offer in a Plan, which the caller hands to a submission's
 * send. The answer becomes the request's body as given; whereToLook stays out of it and travels as
 * an option beside it.
 */
import { inject, Injectable } from '@angular/core';
import type { BodyOf } from '#bank/calls';
import { BankService } from '#core/calls/bank-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export type OfferStatus = 'INTERESTED' | 'DECLINED';

@Injectable({ providedIn: 'root' })
export class CustUpgradeService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /** Tells the bank the customer's answer to the offer of a campaign's wave. */
  updateCopsOfferStatus(answer: BodyOf<'copsOffers/offersStatus'>, whereToLook: string): Plan {
    return this.steps.given(answer).request((body) => this.bank.call('copsOffers/offersStatus', { body }), {
      whereToLook: { text: whereToLook },
    });
  }
}
