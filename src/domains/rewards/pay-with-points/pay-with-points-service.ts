import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { RewardsApi } from '#business/api/rewards-api';
import type { CardTransaction } from '#business/cards/records';
import { AppController } from '#core/calls/app-controller';
import type { CallFailure } from '#core/calls/failure';
import { readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { type PaidPart, pointsOf, type Terms } from './payment';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    commonRule_enablePayWithPoints: boolean;
    /** Points may pay a part of a transaction. Markets know the rule by either name. */
    commonRule_enablePartialPWP: boolean;
    commonRule_isPartialPWPEnabled: boolean;
    /** Such a part need not be a whole amount. */
    partialPWPInDecimal: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** So many purchases are paid at once. */
    payWithPointsMaxSelectionCount?: number;
  }
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** What points have paid last, for the screen that says so. */
    paidWithPoints: Redemption;
  }
}

/** What the points of a card can pay. */
export interface Payable {
  /** The latest first. */
  readonly transactions: readonly CardTransaction[];
  readonly availablePointBalance: number;
}

export interface PointsReceipt {
  readonly pointsRedeemed: number;
  readonly availablePointBalance?: number;
  /** References of those that could not be paid any more. Their points are still there. */
  readonly failedTransactions: readonly string[];
}

export interface Redemption {
  readonly cardId: string;
  /** What the card earns. */
  readonly rewardCategoryCode?: string;
  readonly parts: readonly PaidPart[];
  readonly receipt: PointsReceipt;
}

/** A shop at which points can pay by themselves. */
export interface RecurringMerchant {
  readonly merchantName: string;
  /** The most that they may pay of a purchase there: the customer chooses one. */
  readonly merchantEnrollmentOption: readonly { readonly pwpMerchantAmount: Decimal }[];
  /** Months. */
  readonly periodOptions: readonly number[];
  /** Where they do: the most that they pay, for how many months, and the last day on which they do. */
  readonly enrollment?: {
    readonly pwpEnrolledAmount: Decimal;
    readonly months: number;
    readonly endDate: Day;
  };
}

/** Each change of them answers with all as they are now. */
export interface RecurringMerchants {
  readonly merchantDetails?: readonly RecurringMerchant[];
}

/** The purchases or the points are no longer as the customer has seen them. */
export const isOutdated = ({ customCode }: CallFailure): boolean =>
  ['NOT_PAYABLE', 'NOT_ENOUGH_POINTS'].includes(customCode);

/** From this amount on it stands for any. */
const anyAmount = 999_999_999;
export const isAnyAmount = (amount: Decimal): boolean => Number(amount) >= anyAmount;

/** The points of a card pay what was bought with it: when its holder asks for it, and by themselves at some shops. */
@Injectable({ providedIn: 'root' })
export class PayWithPointsService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);
  private readonly rewards = inject(RewardsApi);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  get terms(): Terms {
    const rule = (
      key: 'commonRule_enablePartialPWP' | 'commonRule_isPartialPWPEnabled' | 'partialPWPInDecimal',
    ) => this.common.getFeatureRuleByKey(key) === true;
    const config = this.store.getGlobalConfig();
    return {
      most:
        config.functionsEligible.payWithPointsMaxSelectionCount ??
        (config.getPaywithPointsMaxSelectionCount() || 5),
      isPartAllowed: rule('commonRule_enablePartialPWP') || rule('commonRule_isPartialPWPEnabled'),
      step: rule('partialPWPInDecimal') ? config.getPartialPWPValueFactor() : 1,
    };
  }

  /** Those for travelling alone, or all. */
  selectAndCreditEligibleTransactions(cardId: string, isForTravel = false): Observable<Payable> {
    return this.bank
      .post<ServiceReply<Payable>>('rewardsRedeem', 'eligibleTransactions', { cardId, isForTravel })
      .pipe(map(rsData));
  }

  payment(cardId: string, parts: readonly PaidPart[]): Plan<PointsReceipt> {
    const transactions = parts.map(({ transaction: { transactionReferenceId }, amount }) => ({
      transactionReferenceId,
      amount,
    }));
    return this.steps.given({ cardId, transactions }).request(
      (payment) =>
        this.bank.post<ServiceReply<Partial<PointsReceipt>>>('rewardsRedeem', 'payWithPoints', payment).pipe(
          this.rewards.spendsPoints(),
          readBy((receipt) => ({ pointsRedeemed: pointsOf(parts), failedTransactions: [], ...receipt })),
        ),
      { whereToLook: 'accounts' },
    );
  }

  getMerchants(cardId: string): Observable<RecurringMerchants> {
    return this.bank
      .post<ServiceReply<RecurringMerchants>>('rewardsRedeem', 'recurringPWPMerchantList', null, {
        uriParam: [cardId],
      })
      .pipe(map(rsData));
  }

  /** From now on, or otherwise than before. */
  enrollment(
    cardId: string,
    merchantName: string,
    terms: { readonly pwpMerchantAmount: Decimal; readonly months: number },
  ): Plan<RecurringMerchants> {
    return this.change('recurringPWPEnrollment', { cardId, merchantName, ...terms });
  }

  delEnrollment(cardId: string, merchantName: string): Plan<RecurringMerchants> {
    return this.change('recurringPWPDeenrollment', { cardId, merchantName });
  }

  private change(operation: string, body: object): Plan<RecurringMerchants> {
    return this.steps
      .given(body)
      .request(
        (given) => this.bank.post<ServiceReply<RecurringMerchants>>('rewardsRedeem', operation, given),
        { whereToLook: 'settings' },
      );
  }
}
