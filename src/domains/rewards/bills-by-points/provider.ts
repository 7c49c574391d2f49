/*
 * Lists the customer's enrolments, splits them into bills that can be paid and the rest, and pays
 * one with points. getEnrolments loads what the lists are made from; chooseBill then stores one
 * due bill, which the summary, the check of points and the payment all read. The submission in the
 * shared state holds the bank's reply, so a single summary serves both before and after paying.
 */
import { map } from 'rxjs';
import { inject } from '@angular/core';
import { RewardsApi } from '#business/api/rewards-api';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { numberIn, onlyOne } from '#base/told';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { RewardCards } from '../shared/reward-cards';
import {
  type Bill,
  type Enrolments,
  getFAQListFromResp,
  type PointsCard,
  QuadrelleMerchantService,
  type WithCards,
} from './merchants';
import { text } from './texts';

/**
 * Takes the merchant and the account along, so the payment pages needn't find the enrolment again.
 */
interface DueBill extends Bill {
  readonly merchantDescription: string;
  readonly accountNumber: string;
  /** Whose points pay, where the bank says so: it knows from when the customer has added the bill. */
  readonly card?: PointsCard;
}

/**
 * Either value may be missing from the reply, and its row is then left out of the summary.
 */
interface Receipt {
  readonly reference?: string;
  readonly pointsLeft?: number;
}

/**
 * The submission is there from the start, while the enrolments come with getEnrolments and the
 * bill with chooseBill.
 */
interface Paying {
  readonly order: Submission<Receipt>;
  readonly enrolments?: WithCards<Enrolments>;
  readonly bill?: DueBill;
}

/** The bills of the merchants that the customer has enrolled with. */
export class QuadrelleFdm extends LumoraProviderBase {
  private readonly merchants = inject(QuadrelleMerchantService);
  private readonly rewards = inject(RewardsApi);
  private readonly rewardCards = inject(RewardCards);
  private readonly text = this.texts(text);
  private readonly inWords = earnedWordsOf(this.texts(earnedText));
  private readonly road = this.pageRoad((scope): Paying => ({ order: new Submission(scope) }));

  hasBill = () => this.road.has('bill');
  isPaid = () => this.road.live(({ order }) => order.isDone);

  getEnrolments() {
    return this.load(this.merchants.getEnrolments(), {
      ok: (enrolments) => {
        this.road.begin({ enrolments });
        // Comes before the look at the enrolments: without a card, the outcome is 'noCard' even if
        // there are none.
        if (enrolments.cards.length === 0) return 'noCard';
        // Only a list that is known to be empty means 'new'. A missing one gives undefined here,
        // which is not 0, and areUntold reports it on the page.
        return enrolments.enrolled?.length === 0 ? 'new' : 'enrolled';
      },
    });
  }

  cardPoints = () =>
    this.road.need('enrolments').cards.map((card, index) => ({
      sectionTitle: index === 0 ? this.text.Lbl_Points : undefined,
      title: card.title,
      value: this.points(card.points, card),
    }));

  dueBills() {
    const { cards, enrolled = [] } = this.road.need('enrolments');
    return enrolled.flatMap((one) => {
      // A card that the bank names is looked up by its id. Where it names none, the card is known
      // only if the customer has just one.
      const card = one.cardId ? this.rewardCards.namedIn(cards, one.cardId) : onlyOne(cards);
      // A bill whose named card is gone is skipped here and turns up in otherBills. One that names
      // no card stays, even if the card remains undefined.
      if (!one.bill || (one.cardId && !card)) return [];
      const { merchantDescription, utilityAccountNumberFirst: accountNumber, bill } = one;
      const day = showDay(bill.dueOn);
      return {
        title: merchantDescription,
        note: fillIn(this.text.Txt_Due, { account: accountNumber, day }),
        value: this.points(bill.points, card),
        payload: { ...bill, merchantDescription, accountNumber, card },
      };
    });
  }

  areUntold = () => !this.road.need('enrolments').enrolled;
  hasDueBills = () => this.dueBills().length > 0;

  /** Those whose card can't pay any more, and those without a bill: whether these are paid, the bank doesn't say. */
  otherBills() {
    // Starts from the result of dueBills, so a bill that its rules turn away moves to the other
    // list instead of vanishing.
    const due = this.dueBills().map(({ payload }) => payload.billId);
    const { enrolled = [] } = this.road.need('enrolments');
    return enrolled
      .filter(({ bill }) => !bill || !due.includes(bill.billId))
      .map(({ merchantDescription, utilityAccountNumberFirst, bill, cardId }) => ({
        title: merchantDescription,
        note: utilityAccountNumberFirst,
        value: bill && cardId && this.text.Txt_CardGone,
      }));
  }

  hasOtherBills = () => this.otherBills().length > 0;

  chooseBill({ payload: bill }: Tap<DueBill>): void {
    this.road.set({ bill });
  }

  billSummary() {
    const { merchantDescription, accountNumber, amount, points, card } = this.road.need('bill');
    // Before the payment there is no reply, so both values are undefined and the filter at the end
    // drops their rows. Zero points left is still shown, because it is compared with undefined and
    // turned into words.
    const { reference, pointsLeft } = this.road.state.order.reply ?? {};
    const currency = this.appUtils.getLocalCurrency();
    return [
      { title: this.text.Lbl_Merchant, value: merchantDescription },
      { title: this.text.Lbl_AccountNumber, value: accountNumber },
      { title: this.text.Lbl_Amount, value: this.appUtils.formatCurrencyHelper(currency, amount) },
      { title: this.text.Lbl_Cost, value: this.points(points, card) },
      { title: this.text.Lbl_Card, value: card?.title ?? this.text.Txt_ChosenCard },
      {
        title: this.text.Lbl_Left,
        value: pointsLeft === undefined ? undefined : this.points(pointsLeft, card),
      },
      { title: this.text.Lbl_Reference, value: reference },
    ].filter(({ value }) => value);
  }

  /** What its card lacks for the bill, and one that has enough. Nothing where the bank hasn't told what the card has. */
  missing(): string | undefined {
    const { points, card } = this.road.need('bill');
    // A bill of 5000 points and a card with 3200 leave 1800 lacking; with exactly 5000 nothing is.
    // An unknown balance counts as nothing lacking, so it doesn't block the payment.
    const lacks = card?.points === undefined ? 0 : points - card.points;
    if (lacks <= 0) return undefined;
    const { cards } = this.road.need('enrolments');
    // The first card in the list that has enough, by a balance that is known. It can't be the
    // bill's own card, which has just been found short.
    const other = cards.find((one) => one.points !== undefined && one.points >= points);
    return joined(
      ' ',
      fillIn(this.text.Txt_Missing, { earned: this.points(lacks, card) }),
      other && fillIn(this.text.Txt_OtherCard, { card: other.title }),
    );
  }

  canPay = () => this.missing() === undefined;

  payBill() {
    const { billId, points, card } = this.road.need('bill');
    // The request is made from the bill's id and its points. The card is not among them: it only
    // tells spendsPoints whose points go, and may be undefined.
    const plan = this.steps.given({ billId, points }).request(
      (bill) =>
        this.bankService.call('rewardsQuadrelle/payBill', { body: bill }).pipe(
          this.rewards.spendsPoints(card?.cardId),
          map(({ reference, pointsLeft }): Receipt => ({ reference, pointsLeft: numberIn(pointsLeft) })),
        ),
      { whereToLook: 'accounts' },
    );
    // The same submission that isPaid and billSummary read, so the receipt depends on passing it
    // here.
    return this.send(plan, {
      once: this.road.state.order,
      ok: () => 'paid',
      failed: (why) => refused(why, this.text),
    });
  }

  getFAQList() {
    // A reply without a single answered question makes getFAQListFromResp throw instead of giving
    // an empty list.
    return this.load(this.merchants.getQuestions(), { ok: getFAQListFromResp });
  }

  /** Where any of the cards may be meant, what they earn has one name only if all of them earn the same. */
  private points(points: number | undefined, card?: PointsCard): string {
    // The set removes repeats first, so two cards with the same category still count as one kind.
    // With different categories, no single one is passed on.
    const all = this.road.need('enrolments').cards.map(({ rewardCategoryCode }) => rewardCategoryCode);
    return this.inWords(points, card?.rewardCategoryCode ?? onlyOne([...new Set(all)]));
  }
}
