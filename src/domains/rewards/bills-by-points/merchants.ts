/** The merchants whose bills points can pay, and what the bank says of the customer's own bills. */
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { RewardCards } from '../shared/reward-cards';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Takes the country's place in the locale of rewards. */
    isRewardLocaleOverwirte?: string;
  }
}

export const merchantTypes = ['Telco', 'Town Council'] as const;
export type MerchantType = (typeof merchantTypes)[number];

export interface Merchant {
  readonly merchantNumber: string;
  readonly merchantDescription: string;
  readonly merchantType: MerchantType;
  /** How many digits its account numbers have. */
  readonly accountDigits: number;
}

export interface PointsCard {
  readonly cardId: string;
  readonly title: string;
  readonly points?: number;
  /** What its points are: miles, for some cards. */
  readonly rewardCategoryCode: string;
}

export interface Bill {
  readonly billId: string;
  readonly amount: Decimal;
  readonly points: number;
  readonly dueOn: string;
}

interface MerchantList {
  readonly merchantList: readonly Merchant[];
}

interface Enrolment {
  readonly merchantNumber: string;
  readonly merchantDescription: string;
  readonly utilityAccountNumberFirst: string;
  readonly cardId: string;
  /** Waits to be paid. */
  readonly bill?: Bill;
}

export interface Enrolments {
  readonly enrollmentDetails: readonly Enrolment[];
}

/** A record without a merchant stands for an enrolment that has ended. */
export const buildEnrolledMerchantOptions = ({ enrollmentDetails }: Enrolments): readonly Enrolment[] =>
  enrollmentDetails.filter(({ merchantNumber }) => merchantNumber !== '0');

export interface FaqReply {
  readonly carouselItems: readonly {
    readonly tile: { readonly tileDisplayName: string; readonly tileDisplayDescription: string };
  }[];
}

/** The answer to a question stands under the question's name and an "A". A question without one is left out. */
export function getFAQListFromResp({ carouselItems }: FaqReply) {
  const tiles = carouselItems.map(({ tile }) => tile);
  return tiles
    .filter(({ tileDisplayName: name }) => name.includes('Txt_QuadrelleQ') && !name.endsWith('A'))
    .flatMap(({ tileDisplayName, tileDisplayDescription: question }) => {
      const answer = tiles.find((tile) => tile.tileDisplayName === `${tileDisplayName}A`);
      return answer ? [{ question, answer: answer.tileDisplayDescription }] : [];
    });
}

/** With the cards that can pay. */
export type WithCards<Data> = Data & { readonly cards: readonly PointsCard[] };

@Injectable({ providedIn: 'root' })
export class QuadrelleMerchantService {
  private readonly controller = inject(AppController);
  private readonly rewardCards = inject(RewardCards);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  getRewardsQuadrelleMerchantList() {
    const { isRewardLocaleOverwirte: country = this.common.countryCode } =
      this.store.getGlobalConfig().functionsEligible;
    return this.withCards<MerchantList>(
      'getQuadrelleMerchantList',
      { merchantType: 'QUADRELLE_MERCHANT', merchantStatus: 'ACTIVE' },
      { queryParam: { locale: `${this.common.getCurrentLocale()}_${country}`, listOrder: 'ASCENDING' } },
    );
  }

  getEnrolments() {
    return this.withCards<Enrolments>('enrolments');
  }

  getQuestions() {
    return this.controller.post<ServiceReply<FaqReply>>('rewardsQuadrelle', 'questions');
  }

  private withCards<Data extends object>(
    service: string,
    body?: object,
    parameters?: RequestParameters,
  ): Observable<ServiceReply<WithCards<Data>>> {
    this.rewardCards.renew();
    return forkJoin([
      this.controller
        .post<ServiceReply<Data>>('rewardsQuadrelle', service, body, parameters)
        .pipe(map(rsData)),
      this.rewardCards.getCards(),
    ]).pipe(
      map(([data, known]) => {
        if (!known) throw new CallFailure(null, '');
        const cards = known.map(({ cardId, title, number, balance, rewardCategoryCode }) => ({
          cardId,
          title: `${title} ${number}`,
          points: balance,
          rewardCategoryCode,
        }));
        return { rs: { success: true, rsData: { ...data, cards } } };
      }),
    );
  }
}
