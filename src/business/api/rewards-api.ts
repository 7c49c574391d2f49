import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, type MonoTypeOperatorFunction, type Observable, of, tap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { perVisit } from '#base/session';
import { type Having, isSet, listedOrNone, numberIn } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import { listed } from '#core/calls/reply';
import { accountsIn, categories, knownBy } from '#core/stores/customer-profile';
import { ApiBase } from './api-base';

/** What one card has earned. */
export interface RewardAccount {
  readonly cardId: string;
  readonly accountName?: string;
  /** Its last digits. */
  readonly displayCardNumber?: string;
  readonly rewardCategoryCode?: string;
  readonly availablePointBalance_number?: number;
  /** Its points can pay purchases. */
  readonly payWithPointsEligibleFlag: boolean | undefined;
  /** The partners who have got points of this card, with the customer's number there. */
  readonly partnerList?: readonly { readonly partnerCode: string; readonly partnerCustomerId: string }[];
  /** On what terms the points become cash. */
  readonly programDetails?: {
    /** What one point brings, if the bank says so. */
    readonly conversionRate?: Decimal;
    readonly minimumRedemptionAmount: Decimal;
  };
}

export interface RewardAccounts {
  readonly rewardAccounts: readonly RewardAccount[];
}

/** What marketing has put into one container. */
export type Promotions = Reply<'rewardsMarketing/rewardsPromotions'>;

/** Values as the promotions take them. */
export const carouselItems = (values: Readonly<Record<string, string>>) => [
  {
    carouselParameters: Object.entries(values).map(([parameterName, parameterValue]) => ({
      parameterName,
      parameterValue,
    })),
  },
];

/** The other way round. */
export const valuesIn = ({ carousels = [] }: Promotions): readonly Readonly<Record<string, string>>[] =>
  carousels
    .flatMap(({ carouselItems: items = [] }) => items)
    .map(({ carouselParameters = [] }) =>
      Object.fromEntries(
        carouselParameters.map(({ parameterName = '', parameterValue = '' }) => [
          parameterName,
          parameterValue,
        ]),
      ),
    );

/** What the customer's cards earn, and what the bank gives for it. */
@Injectable({ providedIn: 'root' })
export class RewardsApi extends ApiBase {
  private readonly bridge = inject(BridgeService);
  /** After the phone's own screens he finds there what he has done with it. */
  private readonly last = perVisit((): { cardId?: string } => ({}));

  /** One account for each card that earns something. Whoever spends points says so by `spendsPoints`. */
  getRewardsAccountsData(): Observable<RewardAccounts | null> {
    return this.once('rewardAccounts', () => {
      const cards = accountsIn(this.appStore.getCustomerProfile(), categories.cards);
      return this.call('rewardsRedeem/rewardsInquiry', {
        body: { cardIds: cards.map(({ cloakedAccountNo }) => cloakedAccountNo) },
      }).pipe(
        map(({ rewardAccounts }) => ({
          rewardAccounts: listed('cardId', rewardAccounts).map(rewardAccountIn),
        })),
      );
    });
  }

  /** Before he has chosen one here, it is the one that he has looked at last, or had chosen earlier in his visit. */
  get chosenCardId(): string | undefined {
    const { cardId = this.appStore.getCustStore('selectedCardId') ?? this.last().cardId } =
      this.appStore.getCustStore('selectedCardDetails') ?? {};
    return cardId;
  }

  chooseCard(cardId: string, title: string): void {
    this.appStore.addCustStore('selectedCardDetails', { cardId, title, cardName: title });
    this.last().cardId = cardId;
  }

  /** What is asked from now on is as the bank has it now: it pays with points by itself, too. */
  renewAccounts(): void {
    this.advStore.dropObservable('rewardAccounts');
  }

  /** The phone renews its own copy once a session. Nobody has to know how that ends. */
  refreshRewardsData(): Observable<true | null> {
    return this.advStore.cachedObservable('refreshRewardsData', () =>
      defer(() => this.bridge.refreshRewardsData()).pipe(
        catchError(() => of(null)),
        map(() => true as const),
      ),
    );
  }

  /**
   * For a request that spends points. However it ends, a lost answer included, whoever asks for them from then on
   * gets what is left, also in the phone's own screens. The card is then the chosen one: he finds there what they have
   * paid.
   * @param cardId nothing where the bank doesn't say whose points they are.
   */
  spendsPoints<Reply>(cardId: string | undefined): MonoTypeOperatorFunction<Reply> {
    if (cardId) this.chooseCard(cardId, knownBy(this.appStore.getCustomerProfile(), cardId).accountName);
    const renew = () => {
      // Whoever has few of them left is not offered to pay with them.
      this.appStore.addCustStore('nboRefreshRequired', true);
      this.renewAccounts();
      this.advStore.dropObservable('refreshRewardsData');
      this.refreshRewardsData().subscribe();
    };
    return tap({ next: renew, error: renew });
  }
}

type Earned = Having<'cardId', EntryOf<Reply<'rewardsRedeem/rewardsInquiry'>['rewardAccounts']>>;

function rewardAccountIn({
  partnerList,
  programDetails,
  payWithPointsEligibleFlag: eligible,
  ...told
}: Earned): RewardAccount {
  return {
    ...told,
    cardId: String(told.cardId),
    availablePointBalance_number: numberIn(told.availablePointBalance_number),
    // Only a no closes the way to the purchases.
    payWithPointsEligibleFlag: isSet(eligible),
    partnerList: listedOrNone('partnerCode', partnerList).map(({ partnerCode, partnerCustomerId = '' }) => ({
      partnerCode,
      partnerCustomerId,
    })),
    programDetails: programDetails && {
      conversionRate: readDecimal(programDetails.conversionRate),
      minimumRedemptionAmount: readDecimal(programDetails.minimumRedemptionAmount) ?? ('0' as Decimal),
    },
  };
}
