import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  BookedDeposit,
  DepositOffer,
  DepositOverview,
  DepositRates,
  DepositRecord,
  DepositWish,
  Instructions,
  Simulation,
} from './records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

const group = 'timeDeposit';

/** The bank's side of time deposits. */
@Injectable({ providedIn: 'root' })
export class TimeDeposits extends ApiBase {
  private readonly steps = inject(Steps);

  getOverview(): Reply<DepositOverview> {
    return this.request(group, 'overview');
  }

  /** For a deposit in this currency that the account pays for. */
  getRates(accountId: string, currencyCode: string): Reply<DepositRates> {
    return this.request(group, 'rates', { accountId, currencyCode });
  }

  getOffers(): Reply<{ readonly offerDetails: readonly DepositOffer[] }> {
    return this.request(group, 'offers');
  }

  /** "SOFT_WARNING_THREE": he may need special care. "NO_BLOCK": nothing speaks against it. */
  evaluateCustomerEligibility(): Reply<{ readonly result: string }> {
    return this.request(group, 'evaluateCustomerEligibility', { productName: 'DEPOSIT' });
  }

  /** Changes nothing yet. */
  simulate(wish: DepositWish): Reply<Simulation> {
    return this.request(group, 'simulate', wish);
  }

  book({ controlFlowId }: Simulation, instructions: Instructions): Plan<BookedDeposit> {
    return this.steps
      .given({ controlFlowId, ...instructions })
      .stepUp('timeDeposit')
      .request((order) => this.request<BookedDeposit>(group, 'book', order), {
        whereToLook: 'accounts',
      });
  }

  updateInstructions(
    { depositId }: DepositRecord,
    instructions: Instructions,
  ): Reply<{ readonly deposit: DepositRecord }> {
    return this.request(group, 'updateInstructions', { depositId, ...instructions });
  }
}
