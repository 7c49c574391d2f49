/** The vouchers that points buy: what the bank says of them, what a list shows, and how they are bought. */
import { inject, Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { RewardsApi } from '#business/api/rewards-api';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export interface Voucher {
  readonly itemId: string;
  /** The kind of shop, as the customer reads it. */
  readonly category: string;
  readonly merchantName: string;
  readonly offer: string;
  readonly points: number;
  readonly imgSrc: string;
  readonly termsAndConditions: string;
  /** So many can be bought at a time. */
  readonly maxQuantity: number;
  readonly isSelectedForYou: boolean;
}

export interface Catalogue {
  /** Those that most customers want. */
  readonly withPointsSection: {
    readonly carouselList: readonly {
      readonly itemId: string;
      readonly tileDisplayDescription: string;
      readonly tileAdditionalDescription: string;
      readonly imgSrc: string;
      readonly buttonText: string;
    }[];
  };
  /** The most popular first. */
  readonly voucherList: readonly Voucher[];
}

export interface ReviewedVouchers {
  readonly controlFlowId: string;
  /** For all of them. */
  readonly points: number;
  readonly pointsLeft: number;
  /** The customer has to prove first that it is he. */
  readonly isOTPNeed: boolean;
}

export interface Redeemed extends Partial<Pick<ReviewedVouchers, 'pointsLeft'>> {
  /** As the card's history has it. */
  readonly reference?: string;
}

/** By list, who stands on it. */
const lists = {
  VoucherList: () => true,
  EnoughPointsList: ({ points }: Voucher, balance: number) => points <= balance,
  SelectedForYouList: ({ isSelectedForYou }: Voucher) => isSelectedForYou,
};

export type ListPage = keyof typeof lists;

/** In the order of the sheet. */
const orders = {
  Popular: () => 0,
  Fewest: (one: Voucher, other: Voucher) => one.points - other.points,
  Most: (one: Voucher, other: Voucher) => other.points - one.points,
};

export type SortingRule = keyof typeof orders;
export const sortingRules = Object.keys(orders) as SortingRule[];

export const listed = ({ voucherList }: Catalogue, page: ListPage, balance: number): readonly Voucher[] =>
  voucherList.filter((voucher) => lists[page](voucher, balance));

export const sorted = (vouchers: readonly Voucher[], rule: SortingRule): readonly Voucher[] =>
  vouchers.toSorted(orders[rule]);

@Injectable({ providedIn: 'root' })
export class RedemptionCatalogue extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly rewards = inject(RewardsApi);

  getCatalogue(cardId: string): Observable<ServiceReply<Catalogue> | null> {
    return this.requestWithoutRow('rewardsCatalogue', 'getCatalogue', { cardId });
  }

  reviewVouchers(order: {
    readonly cardId: string;
    readonly itemId: string;
    readonly quantity: number;
  }): Observable<ServiceReply<ReviewedVouchers> | null> {
    return this.requestWithoutRow('rewardsCatalogue', 'reviewVouchers', order);
  }

  /** @param whereToLook for a customer who can't be told whether he has them. */
  redeemVouchers({ controlFlowId, isOTPNeed }: ReviewedVouchers, whereToLook: string): Plan<Redeemed> {
    const draft = this.steps.given({ controlFlowId });
    const renewPocket = () => this.advStore.dropObservable('promotions:YOURVOUCHERS');
    return (isOTPNeed ? draft.stepUp('voucherRedemption') : draft).request(
      (order) =>
        this.requestWithoutRow<Redeemed>('rewardsCatalogue', 'redeemVouchers', order).pipe(
          this.rewards.spendsPoints(),
          tap({ next: renewPocket, error: renewPocket }),
        ),
      { whereToLook: { text: whereToLook } },
    );
  }
}
