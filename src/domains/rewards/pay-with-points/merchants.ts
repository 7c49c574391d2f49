/** The merchants whose bills points can pay, and what the bank says of the customer's own bills. */
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import { dataOrFailure } from '#business/api/answers';
import { RewardsApi } from '#business/api/rewards-api';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import type { ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import type { CustomerValues } from '#core/stores/values';

/**
 * Merged into the shared interface, so that the setting is typed where it is read. It is optional:
 * without it the merchant list uses the country code of the common service.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Takes the country's place in the locale of rewards. */
    isRewardLocaleOverwirte?: string;
  }
}

/**
 * The type below is drawn from this list, so a kind added here is at once allowed for a merchant.
 */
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
  /**
   * Stands at 0 where the reward account comes without a balance.
   */
  readonly points: number;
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
  // Questions and answers arrive in one flat list and are told apart by name alone.
  // 'Txt_QuadrelleQ1' is a question and 'Txt_QuadrelleQ1A' its answer; a name that ends in "A" is
  // never taken for a question. The questions keep the order of the reply.
  const tiles = carouselItems.map(({ tile }) => tile);
  return tiles
    .filter(({ tileDisplayName: name }) => name.includes('Txt_QuadrelleQ') && !name.endsWith('A'))
    .flatMap(({ tileDisplayName, tileDisplayDescription: question }) => {
      // Compares the whole name, so that the first question cannot pick up the answer to the
      // eleventh, 'Txt_QuadrelleQ11A'.
      const answer = tiles.find((tile) => tile.tileDisplayName === `${tileDisplayName}A`);
      return answer ? [{ question, answer: answer.tileDisplayDescription }] : [];
    });
}

/** With the cards that can pay. */
export type WithCards<Data> = Data & { readonly cards: readonly PointsCard[] };

/**
 * Fetches the merchants, the enrolments and the common questions. The first two go through
 * withCards, which adds the customer's cards to the reply; the questions need no cards and are
 * passed on as they come.
 */
@Injectable({ providedIn: 'root' })
export class QuadrelleMerchantService {
  private readonly controller = inject(AppController);
  private readonly rewards = inject(RewardsApi);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  getRewardsQuadrelleMerchantList() {
    // The common service's country steps in only where the setting is undefined. With a locale of
    // 'en' and a setting of 'XX' the query asks for 'en_XX', whatever that service says.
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

  /**
   * Both calls run side by side, and forkJoin emits only when both have completed. If either
   * fails, the whole fails, so a screen never gets merchants or enrolments without the cards to
   * pay with.
   */
  private withCards<Data extends object>(
    service: string,
    body?: object,
    parameters?: RequestParameters,
  ): Observable<ServiceReply<WithCards<Data>>> {
    return forkJoin([
      this.controller
        .post<ServiceReply<Data>>('rewardsQuadrelle', service, body, parameters)
        .pipe(dataOrFailure()),
      this.rewards.getRewardsAccountsData(),
    ]).pipe(
      map(([data, rewards]) => {
        // Missing rewards data counts as a failure too; otherwise it would look like a customer
        // who has no cards.
        if (!rewards) throw new CallFailure(null, '');
        // Put back into the form of a service reply, so that callers treat it like any other. The
        // cards come last in the spread and would win over a field of the same name in the data.
        return { rs: { success: true, rsData: { ...data, cards: this.cardsIn(rewards) } } };
      }),
    );
  }

  /**
   * Goes by the reward accounts, not by the cards of the profile: a card without such an account
   * is left out. The profile only lends the title, found by the cloaked number that the reward
   * account uses as its cardId.
   */
  private cardsIn({ rewardAccounts }: CustomerValues['rewardAccountsData']): readonly PointsCard[] {
    const cards = accountsIn(this.store.getCustomerProfile(), categories.cards);
    return rewardAccounts.map(({ cardId, availablePointBalance_number: points = 0 }) => {
      const card = cards.find(({ cloakedAccountNo }) => cloakedAccountNo === cardId);
      return { cardId, title: `${card?.accountName} ${card?.accountNumber}`, points };
    });
  }
}
