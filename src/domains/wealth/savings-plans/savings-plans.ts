import { inject, Injectable } from '@angular/core';
import { addDays, addMonths, type Day, readDay, today } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { having, readBy } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { fundAccountIn } from '../shared/fund-readers';
import type { FundAccount } from '../shared/fund-records';
import { LostFundOrder } from '../shared/lost-fund-order';

export interface PlanDates {
  /** When it buys next. Empty where the bank doesn't say it. */
  readonly rspNextDebitDate: Day;
  /** Without it, until the customer cancels it. */
  readonly rspEndDate?: Day;
}

/** It buys a fund each month. */
export interface SavingsPlanRecord extends PlanDates {
  readonly rspReferenceNumber: string;
  /** Holds what it buys. */
  readonly accountId: string;
  readonly fundName: string;
  readonly currencyCode?: string;
  readonly rspAmount?: Decimal;
  readonly settlementAccount?: FundAccount;
}

type Changed = Pick<SavingsPlanRecord, 'rspReferenceNumber' | 'accountId'>;

/** The savings plans of fund accounts. `MutualFundApiService` starts new ones. */
@Injectable({ providedIn: 'root' })
export class SavingsPlans extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly lostOrder = inject(LostFundOrder);

  getPlans(accountId: string) {
    const profile = this.appStore.getCustomerProfile();
    return this.call('mutualFund/getRegularSavingsPlans', { query: { accountId } }).pipe(
      readBy(({ plans }) => ({
        plans: having('rspReferenceNumber', plans).map(
          ({ rspReferenceNumber, ...plan }): SavingsPlanRecord => ({
            rspReferenceNumber,
            accountId,
            fundName: plan.fundName ?? rspReferenceNumber,
            currencyCode: plan.currencyCode,
            rspAmount: readDecimal(plan.rspAmount),
            rspNextDebitDate: readDay(plan.rspNextDebitDate) ?? '',
            rspEndDate: this.endIn(plan.rspEndDate),
            settlementAccount: plan.settlementAccountId
              ? fundAccountIn(profile, plan.settlementAccountId)
              : undefined,
          }),
        ),
      })),
    );
  }

  update({ rspReferenceNumber, accountId, ...dates }: Changed & PlanDates): Plan {
    const { rspNextDebitDate, rspEndDate = this.openEnd } = dates;
    return this.steps
      .given({ rspReferenceNumber, rspNextDebitDate: rspNextDebitDate || undefined, rspEndDate })
      .stepUp('mutualFundPlan')
      .request(
        (body) => this.call('mutualFund/updateRegularSavingsPlan', { body }),
        this.lostOrder.endingFor({ monthly: accountId }),
      );
  }

  cancel({ rspReferenceNumber, accountId }: SavingsPlanRecord): Plan {
    return this.steps
      .given({ rspReferenceNumber })
      .stepUp('mutualFundPlan')
      .request(
        (body) => this.call('mutualFund/cancelRegularSavingsPlan', { body }),
        this.lostOrder.endingFor({ monthly: accountId }),
      );
  }

  private endIn(told: string | undefined): Day | undefined {
    const day = readDay(told);
    return day === readDay(this.openEnd) ? undefined : day;
  }

  /** The day that stands for a plan without an end, where the market has one. */
  private get openEnd(): Day | undefined {
    return this.appStore.getGlobalConfig().getLumoraRules().functionsEligible?.rspUntilCancelledDate;
  }
}

/** What becomes of the plan's end when it is to have one, or none. */
export function withEnd(hasEnd: boolean, edited: PlanDates, { rspEndDate: before }: PlanDates): PlanDates {
  const { rspNextDebitDate } = edited;
  if (!hasEnd) return { rspNextDebitDate };
  // A second tap on the same choice leaves the day that he has picked.
  if (edited.rspEndDate) return edited;
  const isLater = before !== undefined && before > rspNextDebitDate;
  return { rspNextDebitDate, rspEndDate: isLater ? before : addDays(rspNextDebitDate || today(), 1) };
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
