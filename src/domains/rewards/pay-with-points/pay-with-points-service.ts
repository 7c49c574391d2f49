import { type Having, numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { RewardsApi } from '#business/api/rewards-api';
import { listed, needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { isAsGoodAsMoney } from '../shared/currencies';
import type { RewardCard } from '../shared/reward-cards';
import { type Choice, type PaidPart, type Purchase, type Terms } from './payment';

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

export interface PointsReceipt {
  /** References of those that could not be paid any more. Their points are still there. */
  readonly failedTransactions: readonly string[];
}

interface Redemption {
  readonly cardId: string;
  /** What the card earns. */
  readonly rewardCategoryCode?: string;
  readonly parts: readonly PaidPart[];
  readonly receipt: PointsReceipt;
}

/** A shop at which points can pay by themselves. */
export interface RecurringMerchant {
  readonly merchantName: string;
  readonly merchantEnrollmentOption: readonly EnrollmentOption[];
  /** Where they do: the most that they pay of a purchase, and the last day. */
  readonly pwpEnrolledAmount?: Decimal;
  readonly endDate?: Day;
}

/** The customer chooses the most that they may pay, and for how long. */
export interface EnrollmentOption {
  readonly pwpMerchantAmount: Decimal;
  /** In the bank's words. */
  readonly periods: readonly string[];
}

/** From this amount on it stands for any. */
const anyAmount = 999_999_999;
export const isAnyAmount = (amount: Decimal): boolean => Number(amount) >= anyAmount;

/** Whether points pay as much there as this option says. */
export const isEnrolledFor = (
  { pwpEnrolledAmount: enrolled }: Pick<RecurringMerchant, 'pwpEnrolledAmount'>,
  { pwpMerchantAmount: most }: Pick<EnrollmentOption, 'pwpMerchantAmount'>,
): boolean =>
  !!enrolled && (Number(most) === Number(enrolled) || (isAnyAmount(most) && isAnyAmount(enrolled)));

/** The points of a card pay what was bought with it: when its holder asks for it, and by themselves at some shops. */
@Injectable({ providedIn: 'root' })
export class PayWithPointsService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly rewards = inject(RewardsApi);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  get terms(): Terms {
    const rule = (
      key: 'commonRule_enablePartialPWP' | 'commonRule_isPartialPWPEnabled' | 'partialPWPInDecimal',
    ) => this.common.getFeatureRuleByKey(key) === true;
    const config = this.store.getGlobalConfig();
    const { TWCOToggle = false } = config.functionsEligible;
    return {
      most:
        config.functionsEligible.payWithPointsMaxSelectionCount ??
        (config.getPaywithPointsMaxSelectionCount() || 5),
      isPartAllowed: rule('commonRule_enablePartialPWP') || rule('commonRule_isPartialPWPEnabled'),
      step: rule('partialPWPInDecimal') && !TWCOToggle ? config.getPartialPWPValueFactor() : 1,
      isPartWhole: TWCOToggle,
    };
  }

  /** Those for travelling alone, or all. */
  selectAndCreditEligibleTransactions(
    card: RewardCard,
    isForTravel = false,
  ): Observable<readonly Purchase[]> {
    const body = { cardId: card.cardId, isForTravel };
    return this.bank
      .call('rewardsRedeem/eligibleTransactions', { body })
      .pipe(
        map(({ transactions }) =>
          listed((one) => purchaseIn(one, card), listed('transactionReferenceId', transactions)),
        ),
      );
  }

  payment(cardId: string, { parts }: Choice): Plan<PointsReceipt> {
    const transactions = parts.map(({ transaction: { transactionReferenceId }, amount, isWhole }) => ({
      transactionReferenceId,
      partialTransactionAmount: isWhole ? undefined : amount,
    }));
    return this.steps.given({ cardId, transactions }).request(
      (body) =>
        this.bank.call('rewardsRedeem/payWithPoints', { body }).pipe(
          this.rewards.spendsPoints(cardId),
          map(({ failedTxnList }) => ({
            failedTransactions: failedOf(
              parts.map(({ transaction }) => transaction),
              failedTxnList,
            ),
          })),
        ),
      { whereToLook: 'accounts' },
    );
  }

  getMerchants(cardId: string): Observable<readonly RecurringMerchant[]> {
    return this.bank
      .call('rewardsRedeem/recurringPWPMerchantList', { uri: [cardId] })
      .pipe(map(({ merchantDetails }) => listed('merchantName', merchantDetails).map(merchantIn)));
  }

  /** From now on, or otherwise than before. */
  enrollment(
    cardId: string,
    merchantName: string,
    terms: { readonly pwpMerchantAmount: Decimal; readonly periodOption?: string },
  ): Plan {
    return this.steps
      .given({ cardId, merchantName, ...terms })
      .request((body) => this.bank.call('rewardsRedeem/recurringPWPEnrollment', { body }), {
        whereToLook: 'settings',
      });
  }

  delEnrollment(cardId: string, merchantName: string): Plan {
    return this.steps
      .given({ cardId, merchantName })
      .request((body) => this.bank.call('rewardsRedeem/recurringPWPDeenrollment', { body }), {
        whereToLook: 'settings',
      });
  }
}

type Failed = EntryOf<Reply<'rewardsRedeem/payWithPoints'>['failedTxnList']>;

/**
 * Which purchases were not paid. As many without a reference as were to be paid are all of them, however the bank writes
 * their days. Where it names one that was not to be paid, nobody knows what has become of all.
 */
export function failedOf(purchases: readonly Purchase[], told: ArrayLike<Failed> = []): readonly string[] {
  const isNamed = Array.from(told).some((failed) => failed.transactionReferenceId !== undefined);
  if (!isNamed && told.length === purchases.length)
    return purchases.map(({ transactionReferenceId }) => transactionReferenceId);
  const left = new Set(purchases);
  return Array.from(told, (failed) => {
    const purchase = needed([...left].find((one) => isOf(one, failed)));
    left.delete(purchase);
    return purchase.transactionReferenceId;
  });
}

const isOf = (purchase: Purchase, { transactionReferenceId: reference, ...failed }: Failed): boolean =>
  reference === undefined
    ? purchase.transactionDescription === failed.transactionDescription &&
      purchase.transactionDateFormatted === failed.transactionDateFormatted &&
      Number(purchase.transactionAmount) === numberIn(failed.transactionAmount)
    : purchase.transactionReferenceId === String(reference);

type Told = Having<
  'transactionReferenceId',
  EntryOf<Reply<'rewardsRedeem/eligibleTransactions'>['transactions']>
>;

/** One without an amount says nothing, and nobody can pay one without a price in points. */
function purchaseIn(told: Told, { currency, rewardCategoryCode }: RewardCard): readonly Purchase[] {
  const { transactionReferenceId, transactionDescription = '', transactionDateFormatted } = told;
  const transactionAmount = readDecimal(told.transactionAmount);
  const pointsToRedeem = numberIn(told.pointsToRedeem);
  const programConversionRate = readDecimal(told.programConversionRate);
  if (!transactionAmount || (pointsToRedeem ?? programConversionRate) === undefined) return [];
  return [
    {
      transactionReferenceId: String(transactionReferenceId),
      transactionDescription,
      transactionDateFormatted,
      transactionAmount,
      currencyCode: currency,
      isPaidInCents: isAsGoodAsMoney(rewardCategoryCode),
      pointsToRedeem,
      programConversionRate,
      minimumRedemptionAmount: readDecimal(told.minimumRedemptionAmount),
    },
  ];
}

type Shop = Having<
  'merchantName',
  EntryOf<Reply<'rewardsRedeem/recurringPWPMerchantList'>['merchantDetails']>
>;

function merchantIn({
  merchantName,
  merchantEnrollmentOption = [],
  pwpEnrolledAmount,
  pwpEnrolledEndDate,
}: Shop): RecurringMerchant {
  const enrolled = readDecimal(pwpEnrolledAmount);
  return {
    merchantName,
    merchantEnrollmentOption: merchantEnrollmentOption.flatMap((option) => {
      const pwpMerchantAmount = readDecimal(option.pwpMerchantAmount);
      return pwpMerchantAmount ? [{ pwpMerchantAmount, periods: [option.periodOption ?? []].flat() }] : [];
    }),
    pwpEnrolledAmount: Number(enrolled) > 0 ? enrolled : undefined,
    endDate: pwpEnrolledEndDate,
  };
}
