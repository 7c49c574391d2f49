import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export type OfferStatus = 'INTERESTED' | 'DECLINED';

@Injectable({ providedIn: 'root' })
export class CustUpgradeService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /** Tells the bank the customer's answer to the offer of a campaign's wave. */
  updateCopsOfferStatus(
    campaignId: string,
    waveId: string,
    offerStatus: OfferStatus,
    reasonCode: string,
    reasonText: string,
    whereToLook: string,
  ): Plan {
    return this.steps
      .given({ campaignId, waveId, offerStatus, reasonCode, reasonText })
      .request((body) => this.bank.call('copsOffers/offersStatus', { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}
