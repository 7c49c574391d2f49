import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { addDays, addMonths, type Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { FundAccount } from '../shared/fund-records';

export interface PlanDates {
  /** When it buys next. */
  readonly rspNextDebitDate: Day;
  /** Without it, until the customer cancels it. */
  readonly rspEndDate?: Day;
}

/** It buys a fund each month. */
export interface SavingsPlanRecord extends PlanDates {
  readonly rspReferenceNumber: string;
  readonly fundName: string;
  readonly currencyCode: string;
  readonly rspAmount: Decimal;
  readonly settlementAccount: FundAccount;
}

type Changed = Pick<SavingsPlanRecord, 'rspReferenceNumber'>;

const group = 'mutualFund';

/** The savings plans of fund accounts. `MutualFundApiService` starts new ones. */
@Injectable({ providedIn: 'root' })
export class SavingsPlans extends ApiBase {
  private readonly steps = inject(Steps);

  getPlans(
    accountId: string,
  ): Observable<ServiceReply<{ readonly plans: readonly SavingsPlanRecord[] }> | null> {
    return this.request(group, 'getRegularSavingsPlans', {}, { queryParam: { accountId } });
  }

  update(change: Changed & PlanDates): Plan {
    return this.send('updateRegularSavingsPlan', change);
  }

  cancel({ rspReferenceNumber }: SavingsPlanRecord): Plan {
    return this.send('cancelRegularSavingsPlan', { rspReferenceNumber });
  }

  private send(operation: string, change: Changed): Plan {
    return this.steps
      .given(change)
      .stepUp('mutualFundPlan')
      .request((all) => this.request(group, operation, all), {
        whereToLook: 'accounts',
      });
  }
}

/** What becomes of the plan's end when it is to have one, or none. */
export function withEnd(hasEnd: boolean, edited: PlanDates, { rspEndDate: before }: PlanDates): PlanDates {
  const { rspNextDebitDate } = edited;
  if (!hasEnd) return { rspNextDebitDate };
  // A second tap on the same choice leaves the day that he has picked.
  if (edited.rspEndDate) return edited;
  const isLater = before !== undefined && before > rspNextDebitDate;
  return { rspNextDebitDate, rspEndDate: isLater ? before : addDays(rspNextDebitDate, 1) };
}

/** A plan never ends before it buys. Where plans run for three years, they do so from the new day on. */
export function withNextDebit(
  rspNextDebitDate: Day,
  { rspEndDate }: PlanDates,
  runsThreeYears: boolean,
): PlanDates {
  if (runsThreeYears) return { rspNextDebitDate, rspEndDate: addDays(addMonths(rspNextDebitDate, 36), -1) };
  const isTooEarly = rspEndDate !== undefined && rspEndDate <= rspNextDebitDate;
  return { rspNextDebitDate, rspEndDate: isTooEarly ? addDays(rspNextDebitDate, 1) : rspEndDate };
}
