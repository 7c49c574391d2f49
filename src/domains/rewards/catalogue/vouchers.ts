/** The vouchers that points buy: what the bank says of them, what its lists hold, and how they are bought. */
import { inject, Injectable } from '@angular/core';
import { map, tap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Having, isNo, isYes, listedIfTold, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { RewardsApi } from '#business/api/rewards-api';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Choices, choicesIn } from '../shared/choices';

export interface Voucher {
  readonly itemId: string;
  readonly merchantName: string;
  readonly offer: string;
  readonly points: number;
  readonly imgSrc?: string;
  readonly termsAndConditions: string;
  /** So many can be bought at a time, if the bank sets a limit. */
  readonly maxQuantity?: number;
  readonly isSelectedForYou: boolean;
}

export interface Tile {
  /** Nothing where the bank doesn't say which voucher it is. */
  readonly voucher?: Voucher;
  readonly tileDisplayDescription: string;
  readonly tileAdditionalDescription: string;
  readonly imgSrc?: string;
  readonly buttonText?: string;
}

export interface Catalogue {
  /** Those that most customers want. */
  readonly carouselList: readonly Tile[];
  /** Nothing where the bank names them only in its lists. */
  readonly voucherList?: readonly Voucher[];
}

export interface VoucherList extends Choices {
  readonly headerText?: string;
  readonly vouchers: readonly Voucher[];
}

export interface ReviewedVouchers {
  readonly controlFlowId: string;
  /** For all of them. */
  readonly points?: number;
  readonly pointsLeft?: number;
  /** The customer has to prove first that it is he. */
  readonly isOTPNeed: boolean | undefined;
}

export type Redeemed = Reply<'rewardsCatalogue/redeemVouchers'>;

/** By list, who stands on it. */
const lists = {
  VoucherList: () => true,
  EnoughPointsList: ({ points }: Voucher, balance = 0) => points <= balance,
  SelectedForYouList: ({ isSelectedForYou }: Voucher) => isSelectedForYou,
};

export type ListPage = keyof typeof lists;

/** Nothing where the catalogue has none, though the list may, nor where nobody knows for which of them the card has enough. */
export const countOn = (
  { voucherList = [] }: Catalogue,
  page: ListPage,
  balance: number | undefined,
): number | undefined =>
  voucherList.length === 0 || (page === 'EnoughPointsList' && balance === undefined)
    ? undefined
    : voucherList.filter((voucher) => lists[page](voucher, balance)).length;

interface Wanted {
  readonly cardId: string;
  readonly listPage: ListPage;
  readonly sortingRule?: string;
  readonly filterUrl?: string;
}

@Injectable({ providedIn: 'root' })
export class RedemptionCatalogue extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly rewards = inject(RewardsApi);

  getCatalogue(cardId: string) {
    return this.call('rewardsCatalogue/getCatalogue', { body: { cardId } }).pipe(map(catalogueIn));
  }

  /** The bank sorts and filters. */
  getVoucherList(wanted: Wanted) {
    return this.call('rewardsCatalogue/getVoucherList', { body: wanted }).pipe(map(listIn));
  }

  reviewVouchers(order: { readonly cardId: string; readonly itemId: string; readonly quantity: number }) {
    return this.call('rewardsCatalogue/reviewVouchers', { body: order }).pipe(
      map(({ controlFlowId, points, pointsLeft, isOTPNeed }): ReviewedVouchers => ({
        controlFlowId: needed(controlFlowId),
        points: numberIn(points),
        pointsLeft: numberIn(pointsLeft),
        isOTPNeed: !isNo(isOTPNeed),
      })),
    );
  }

  /** @param whereToLook for a customer who can't be told whether he has them. */
  redeemVouchers(
    { controlFlowId, isOTPNeed }: ReviewedVouchers,
    cardId: string,
    whereToLook: string,
  ): Plan<Redeemed> {
    const draft = this.steps.given({ controlFlowId });
    const renewPocket = () => this.advStore.dropObservable('promotions:YOURVOUCHERS');
    // Where the review doesn't say, the step-up asks the bank whether it wants a proof.
    const proven = isOTPNeed === false ? draft : draft.stepUp('voucherRedemption', { hearsOfLoss: true });
    return proven.request(
      (body) =>
        this.call('rewardsCatalogue/redeemVouchers', { body }).pipe(
          this.rewards.spendsPoints(cardId),
          tap({ next: renewPocket, error: renewPocket }),
        ),
      { whereToLook: { text: whereToLook } },
    );
  }
}

type Told = Having<'itemId', EntryOf<Reply<'rewardsCatalogue/getCatalogue'>['voucherList']>>;

/** Nobody can buy one whose price is missing. */
function voucherIn({ itemId, merchantName = '', offer = merchantName, ...told }: Told): readonly Voucher[] {
  const points = numberIn(told.points);
  if (points === undefined) return [];
  return [
    {
      itemId,
      merchantName,
      offer,
      points,
      imgSrc: told.imgSrc,
      termsAndConditions: told.termsAndConditions ?? '',
      // None at a time is no limit: the bank offers it.
      maxQuantity: numberIn(told.maxQuantity) || undefined,
      isSelectedForYou: isYes(told.isSelectedForYou),
    },
  ];
}

function catalogueIn({ withPointsSection, voucherList }: Reply<'rewardsCatalogue/getCatalogue'>): Catalogue {
  const vouchers = listedIfTold('points', listedIfTold('itemId', voucherList))?.flatMap(voucherIn);
  return {
    voucherList: vouchers,
    carouselList: (withPointsSection?.carouselList ?? []).map((tile) => ({
      voucher: vouchers?.find(({ itemId }) => itemId === tile.itemId),
      tileDisplayDescription: tile.tileDisplayDescription ?? '',
      tileAdditionalDescription: tile.tileAdditionalDescription ?? '',
      imgSrc: tile.imgSrc,
      buttonText: tile.buttonText,
    })),
  };
}

const listIn = ({
  headerText,
  voucherList,
  ...told
}: Reply<'rewardsCatalogue/getVoucherList'>): VoucherList => ({
  headerText,
  vouchers: listed(voucherIn, listed('itemId', voucherList)),
  ...choicesIn(told),
});
