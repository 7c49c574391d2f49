import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { FundHolding } from '../shared/fund-sales';

/** A fund that can take the place of another. */
export interface SwitchTarget {
  readonly fundCode: string;
  readonly fundName: string;
  /** Such as "Bonds". */
  readonly fundAssetTypeName: string;
  readonly currencyCode: string;
  /** From "1", the most careful, to "6". */
  readonly productRiskLevel: string;
  /** Of one unit. */
  readonly latestPrice: Decimal;
}

export interface SwitchPreconfirmation {
  readonly controlFlowId: string;
  readonly orderDate: Day;
  /** One of the funds is dealt in later: until then the order waits. */
  readonly orderApplicableInNextCycleFlag: boolean;
  /** At today's prices. */
  readonly switchInUnits: Decimal;
}

export interface SwitchedFund {
  readonly orderReferenceId?: string;
}

const group = 'mutualFund';

/** Switches what investors hold of one fund into another. */
@Injectable({ providedIn: 'root' })
export class FundSwitchOrderService extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of one kind after the other. */
  getTargets(fundCode: string): Observable<ServiceReply<{ readonly funds: readonly SwitchTarget[] }> | null> {
    return this.request(group, 'getSwitchInFunds', {}, { queryParam: { fundCode } });
  }

  /** Changes nothing yet. */
  preconfirm(
    { mfAccountId, fundCode }: FundHolding,
    { fundCode: switchInFundCode }: SwitchTarget,
    unitsToSwitch: Decimal,
  ): Observable<ServiceReply<SwitchPreconfirmation> | null> {
    return this.request(group, 'switchPreprocess', {
      ...{ mfAccountId, fundCode, switchInFundCode, unitsToSwitch },
    });
  }

  confirmTransaction({ controlFlowId }: SwitchPreconfirmation): Plan<SwitchedFund> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('mutualFundSwitch')
      .request((order) => this.request<SwitchedFund>(group, 'switchConfirm', order), {
        whereToLook: 'accounts',
      });
  }
}
