import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import type { RecurringMerchant } from '#business/cards/trans-service';
import { appConstants } from '#core/analytics/app-constants';
import { AppController } from '#core/calls/app-controller';
import type { ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** All that cards earn has decimals, or only what is as good as money. */
    isDecimalValueSupported: boolean;
    isDecimalValueSupportedBasedCurrency: boolean;
  }
}

/** A card as the sign-on lists it. */
export interface SignOnCard {
  readonly cardId: string;
  readonly cardlogo: string;
  readonly orgCode: string;
  readonly cardNumber: string;
  readonly accountName: string;
}

/** What a card earns. How much that is, only an inquiry tells. */
export interface RewardAccount extends Omit<SignOnCard, 'cardNumber'> {
  readonly displayCardNumber: string;
  readonly availablePointBalance: string;
  readonly rewardCategoryCode: string;
  readonly lastStatementPointBalance: string;
  readonly pointsEarned: string;
  readonly isReward: boolean;
}

const asGoodAsMoney: ReadonlySet<string> = new Set([
  appConstants.REWARDCURRENCY_CASHBACK,
  appConstants.REWARDCURRENCY_CASHBACK_FULL,
  appConstants.REWARDCURRENCY_SMRT,
  appConstants.REWARDCURRENCY_SMRT_FULL,
  appConstants.REWARDCURRENCY_M1REBATE,
  appConstants.REWARDCURRENCY_M1REBATE_FULL,
]);

/** The points of a card pay by themselves at shops that its holder has chosen. */
@Injectable({ providedIn: 'root' })
export class PayWithPointsService {
  private readonly bank = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);

  /** The card whose shops the customer looks at. Forgotten as soon as he turns to another one. */
  get selectedEnrollmentCardId(): string | undefined {
    return this.store.getCustStore('selectedEnrollmentCardId');
  }

  set selectedEnrollmentCardId(cardId: string | undefined) {
    if (cardId !== this.selectedEnrollmentCardId) this.store.addCustStore('payWithPointsMerchantDetails');
    this.store.addCustStore('selectedEnrollmentCardId', cardId);
  }

  /** False where the bank can't say. */
  getMerchants(): Observable<readonly RecurringMerchant[] | false> {
    const cardId = this.selectedEnrollmentCardId;
    type Reply = ServiceReply<{ readonly merchantDetails?: readonly RecurringMerchant[] }>;
    return this.bank
      .post<Reply>('rewardsRedeem', 'recurringPWPMerchantList', null, { uriParam: [cardId ?? ''] })
      .pipe(
        map((reply) => {
          const merchants = reply?.rs?.success === true && reply.rs.rsData.merchantDetails;
          if (!merchants) return false;
          // The customer may look at another card by now.
          if (cardId === this.selectedEnrollmentCardId)
            this.store.addCustStore('payWithPointsMerchantDetails', merchants);
          return merchants;
        }),
        catchError(() => of(false as const)),
      );
  }

  /** False: the bank has refused. Fails with false when it can't be reached. */
  delEnrollment(merchantName: string): Observable<'success' | false> {
    const cardId = this.selectedEnrollmentCardId || this.store.getCustStore('selectedCardId');
    return this.bank
      .post<ServiceReply>('rewardsRedeem', 'recurringPWPDeenrollment', { cardId, merchantName })
      .pipe(
        map((reply) => reply?.rs?.success === true && 'success'),
        catchError(() => throwError(() => false)),
      );
  }

  cloneRewardsAccountFrmSignOn(cards: readonly SignOnCard[]): readonly RewardAccount[] {
    return cards.map(({ cardId, cardlogo, orgCode, cardNumber, accountName }) => ({
      cardId,
      cardlogo,
      orgCode,
      displayCardNumber: cardNumber,
      availablePointBalance: '',
      rewardCategoryCode: '',
      lastStatementPointBalance: '',
      pointsEarned: '',
      isReward: false,
      accountName,
    }));
  }

  /** What the card earns is counted with decimals. */
  isNonGRCard(rewardCategoryCode: string): boolean {
    if (this.common.getFeatureRuleByKey('isDecimalValueSupported')) return true;
    return (
      this.common.getFeatureRuleByKey('isDecimalValueSupportedBasedCurrency') === true &&
      asGoodAsMoney.has(rewardCategoryCode)
    );
  }
}
