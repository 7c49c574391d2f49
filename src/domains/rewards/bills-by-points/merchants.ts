/** The merchants whose bills points can pay, and what the bank says of the customer's own bills. */
import { numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import type { Reply } from '#bank/calls';
import type { UnreadAmount } from '#base/money';
import { CallFailure } from '#core/calls/failure';
import { listed, needed } from '#core/calls/reply';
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
  /** Missing where the bank doesn't say it, or has a word for it that the app doesn't know. */
  readonly merchantType?: MerchantType;
  /** How many digits its account numbers have, where the bank says so. */
  readonly accountDigits?: number;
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
  readonly amount?: UnreadAmount;
  readonly points: number;
  readonly dueOn?: string;
}

interface Enrolment {
  /** The bank may write it in another way than in its list of merchants: it is a number. */
  readonly merchantNumber?: number;
  readonly merchantDescription: string;
  readonly utilityAccountNumberFirst: string;
  readonly cardId?: string;
  /** Waits to be paid. */
  readonly bill?: Bill;
}

/** A bill that is to be enrolled. */
interface Wanted {
  readonly merchantNumber: string;
  readonly utilityAccountNumberFirst: string;
}

export interface Enrolments {
  /** Nothing where the bank doesn't list them: others can be added all the same. */
  readonly enrolled?: readonly Enrolment[];
}

/** A record without a merchant stands for an enrolment that has ended. */
const buildEnrolledMerchantOptions = ({
  enrollmentDetails,
}: Reply<'rewardsQuadrelle/enrolments'>): readonly Enrolment[] | undefined =>
  enrollmentDetails
    ?.filter(({ merchantNumber }) => String(merchantNumber) !== '0')
    .map(({ merchantNumber, merchantDescription = '', utilityAccountNumberFirst = '', cardId, bill }) => ({
      merchantNumber: numberIn(merchantNumber),
      merchantDescription,
      utilityAccountNumberFirst,
      cardId,
      bill: billIn(bill),
    }));

/** Nobody can pay one whose price in points isn't known. */
function billIn(
  bill: NonNullable<Reply<'rewardsQuadrelle/enrolments'>['enrollmentDetails']>[number]['bill'],
): Bill | undefined {
  const points = numberIn(bill?.points);
  return bill?.billId && points !== undefined ? { ...bill, billId: bill.billId, points } : undefined;
}

/** The answer to a question stands under the question's name and an "A". A question without one is left out. */
export function getFAQListFromResp({ carouselItems }: Reply<'rewardsQuadrelle/questions'>) {
  const tiles = needed(carouselItems).map(
    ({ tile: { tileDisplayName = '', tileDisplayDescription = '' } = {} }) => ({
      name: tileDisplayName,
      words: tileDisplayDescription,
    }),
  );
  return listed(({ name, words: question }) => {
    const isQuestion = name.includes('Txt_QuadrelleQ') && !name.endsWith('A');
    const answer = isQuestion && tiles.find((tile) => tile.name === `${name}A`);
    return answer ? [{ question, answer: answer.words }] : [];
  }, tiles);
}

/** With the cards that can pay. */
export type WithCards<Data> = Data & { readonly cards: readonly PointsCard[] };

@Injectable({ providedIn: 'root' })
export class QuadrelleMerchantService {
  private readonly bank = inject(BankService);
  private readonly rewardCards = inject(RewardCards);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  getRewardsQuadrelleMerchantList() {
    const { isRewardLocaleOverwirte: country = this.common.countryCode } =
      this.store.getGlobalConfig().functionsEligible;
    return this.withCards(
      this.bank
        .call('rewardsQuadrelle/getQuadrelleMerchantList', {
          query: { locale: `${this.common.getCurrentLocale()}_${country}`, listOrder: 'ASCENDING' },
          body: { merchantType: 'QUADRELLE_MERCHANT', merchantStatus: 'ACTIVE' },
        })
        .pipe(map((reply) => ({ merchantList: merchantsIn(reply) }))),
    );
  }

  getEnrolments() {
    return this.withCards(
      this.bank
        .call('rewardsQuadrelle/enrolments')
        .pipe(map((reply): Enrolments => ({ enrolled: buildEnrolledMerchantOptions(reply) }))),
    );
  }

  enrol(cardId: string, merchants: readonly Wanted[]) {
    return this.bank.call('rewardsQuadrelle/enrol', { body: { cardId, merchants } });
  }

  getQuestions() {
    return this.bank.call('rewardsQuadrelle/questions');
  }

  private withCards<Data extends object>(request: Observable<Data>): Observable<WithCards<Data>> {
    this.rewardCards.renew();
    return forkJoin([request, this.rewardCards.getCards()]).pipe(
      map(([data, known]) => {
        if (!known) throw new CallFailure(null, '');
        const cards = known.map(({ cardId, title, number, balance, rewardCategoryCode }) => ({
          cardId,
          title: `${title} ${number}`,
          points: balance,
          rewardCategoryCode,
        }));
        return { ...data, cards };
      }),
    );
  }
}

type MerchantList = Reply<'rewardsQuadrelle/getQuadrelleMerchantList'>;

export const merchantsIn = ({ merchantList }: MerchantList): readonly Merchant[] =>
  listed('merchantNumber', merchantList).map(
    ({ merchantNumber, merchantDescription = merchantNumber, ...told }) => ({
      merchantNumber,
      merchantDescription,
      merchantType: merchantTypes.find((type) => told.merchantType?.includes(type)),
      accountDigits: numberIn(told.accountDigits),
    }),
  );
