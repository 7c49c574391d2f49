import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { addDays, addMonths, type Day, readDay, today } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { fundAccountIn } from '../shared/fund-readers';
import type { FundAccount } from '../shared/fund-records';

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
  /** With which day the bank says that it has no end, if with any. */
  readonly openEnd?: Day;
}

/** The savings plans of fund accounts. `FundOrdersApi` starts new ones. */
@Injectable({ providedIn: 'root' })
export class SavingsPlans extends ApiBase {
  private readonly steps = inject(Steps);

  getPlans(accountId: string) {
    const profile = this.appStore.getCustomerProfile();
    return this.call('mutualFund/getRegularSavingsPlans', { query: { accountId } }).pipe(
      map(({ plans }) => ({
        plans: listed('rspReferenceNumber', plans).map(
          ({ rspReferenceNumber, ...plan }): SavingsPlanRecord => {
            const end = readDay(plan.rspEndDate);
            return {
              rspReferenceNumber,
              accountId,
              fundName: plan.fundName ?? rspReferenceNumber,
              currencyCode: plan.currencyCode,
              rspAmount: readDecimal(plan.rspAmount),
              rspNextDebitDate: readDay(plan.rspNextDebitDate) ?? '',
              ...(end === readDay(this.openEnd) ? { openEnd: end } : { rspEndDate: end }),
              settlementAccount: plan.settlementAccountId
                ? fundAccountIn({ profile }, plan.settlementAccountId)
                : undefined,
            };
          },
        ),
      })),
    );
  }

  /**
   * What the bank hasn't told, and nobody has changed, stays as it is.
   *
   * @param text says where to look when nobody knows whether it is done.
   */
  update(plan: SavingsPlanRecord, { rspNextDebitDate, ...edited }: PlanDates, text: string): Plan {
    const { rspReferenceNumber } = plan;
    const rspEndDate = edited.rspEndDate ?? (plan.rspEndDate ? this.openEnd : plan.openEnd);
    return this.steps
      .given({ rspReferenceNumber, rspNextDebitDate: rspNextDebitDate || undefined, rspEndDate })
      .stepUp('mutualFundPlan')
      .request((body) => this.call('mutualFund/updateRegularSavingsPlan', { body }), {
        whereToLook: { text },
      });
  }

  cancel({ rspReferenceNumber }: SavingsPlanRecord, text: string): Plan {
    return this.steps
      .given({ rspReferenceNumber })
      .stepUp('mutualFundPlan')
      .request((body) => this.call('mutualFund/cancelRegularSavingsPlan', { body }), {
        whereToLook: { text },
      });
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
  // It buys within a month, whenever that is.
  const next = rspNextDebitDate || addMonths(today(), 1);
  return { rspNextDebitDate, rspEndDate: isLater ? before : addDays(next, 1) };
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
