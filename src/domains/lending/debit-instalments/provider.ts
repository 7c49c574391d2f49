/*
 * Leads the customer from his purchases to a booked plan and keeps what he has chosen on the way.
 * The state in `road` begins anew when the purchases load and when one is picked, and is then
 * filled step by step: plans, plan, review, consent, order. Methods that call the bank store their
 * result first and then answer with the key of the next page. The views read the same state, so
 * they need the earlier steps to have been taken.
 */
import { inject } from '@angular/core';
import { finalize } from 'rxjs';
import { showDay } from '#base/days';
import { type BankAmount, decimalsOf } from '#base/money';
import { session } from '#base/session';
import { accountLabel, fillIn, joined } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { AppService } from '#core/app/app-service';
import type { CallFailure } from '#core/calls/failure';
import { StorageService } from '#core/device/storage-service';
import { Submission } from '#core/step-up/submission';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, type Line, refused } from '#lumora/providers/views';
import type { LoanOffer } from '#lumora/widgets/choices/tandrill/tandrill';
import { Agreements } from '../shared/agreements';
import type { BookedLoan, ReviewedCardLoan } from '../shared/card-loans';
import type { RepaymentPlan } from '../shared/loans';
import { DebitInstalments, type DebitPurchase } from './debit-instalments';
import { planBooked, planChosen } from './tags';
import { text } from './texts';

/**
 * What is known so far. The fields are filled roughly in this order, and a missing one means that
 * its step is still to come. `hasAgreed` is either true or absent, never false.
 */
interface Road {
  readonly order: Submission<BookedLoan>;
  readonly all?: readonly DebitPurchase[];
  readonly purchase?: DebitPurchase;
  readonly plans?: readonly RepaymentPlan[];
  readonly plan?: RepaymentPlan;
  readonly review?: ReviewedCardLoan;
  readonly hasAgreed?: true;
}

/** In local storage, for whoever uses this phone. */
const OPEN_DEBITEPP_FLAG = 'OPEN_DEBITEPP_FLAG';

const instalments = 'LUMORA_INSTALMENTS';

/** Milliseconds until the customer is asked how he likes the app. */
const pause = 1000;

/** Gives the customer back what he has paid with his debit card, and takes it month by month. */
export class DebitEppFdm extends LumoraProviderBase {
  private readonly bank = inject(DebitInstalments);
  private readonly storage = inject(StorageService);
  private readonly agreements = inject(Agreements);
  private readonly app = inject(AppService);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(text);
  /**
   * The function gives the starting state, which holds nothing but an order that hasn't been sent.
   */
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope) }));

  hasPurchase = () => this.road.has('purchase');
  hasPlans = () => this.road.has('plans');
  hasPlan = () => this.road.has('plan');
  hasReview = () => this.road.has('review');
  takesAgreement = () => this.road.live(({ review }) => Boolean(review?.userAgreement));
  /**
   * Consent counts just where there is an agreement: a review without one can be booked at once,
   * one with an agreement waits for the box, and without a review nothing can be booked.
   */
  canBook = () =>
    this.road.live(
      ({ review, hasAgreed = false }) => review !== undefined && (!review.userAgreement || hasAgreed),
    );
  isBooked = () => this.road.live(({ order }) => order.isDone);

  /** Whoever comes from the phone's own screens sees a picture of these until the page has something to show. */
  getPurchases() {
    // `finalize` runs however the loading ends, so the picture is taken away after a failure or
    // when loading is broken off, too.
    return this.load(this.bank.getPurchases(), {
      ok: (all) => {
        // Stored even when the list is empty, so nothing of an earlier visit stays behind.
        this.road.begin({ all });
        return all.length > 0 ? 'shown' : 'none';
      },
      failed: () => 'unavailable',
    }).pipe(finalize(() => this.app.screenLoaded().subscribe()));
  }

  /**
   * Each row carries its whole purchase as payload, which `openDebiteppPage` gets back on the tap.
   * The purchase is also passed to `money`, because none is chosen yet.
   */
  purchaseRows = () =>
    this.road.state.all?.map((purchase) => ({
      title: purchase.transactionDescription,
      note: joined(', ', showDay(purchase.transactionDate), accountLabel(purchase)),
      value: this.money(purchase.transactionAmount, purchase),
      payload: purchase,
    }));

  /** Who has never seen what this is reads it first. */
  openDebiteppPage({ payload: purchase }: Tap<DebitPurchase>) {
    // The list is carried over because the state begins anew here. Plans, review and consent that
    // belong to another purchase are dropped with it.
    const { all } = this.road.state;
    this.road.begin({ all, purchase });
    // Anything but a stored `true` counts as not seen.
    if (this.storage.getItemLocalStorage(OPEN_DEBITEPP_FLAG) === true) return 'debitepp-200';
    // Set when the intro is opened and not when it is left, so whoever turns back there goes
    // straight to the plans next time.
    this.storage.setItemLocalStorage(OPEN_DEBITEPP_FLAG, true);
    return 'debitepp-100';
  }

  getPlans() {
    return this.load(this.bank.getRepaymentPlans(this.road.need('purchase').transactionId), {
      ok: (plans) => {
        // An answer without plans is a success for the call but a dead end for the customer, so it
        // is refused with a reason of its own, and the plans page doesn't open.
        if (plans.length === 0) return { key: 'refused', args: { reason: this.text.Txt_NoPlans } } as const;
        this.road.set({ plans });
        return 'plans';
      },
      failed: (why) => this.refuse(why),
    });
  }

  purchaseName = () => {
    const { transactionDescription: shop, transactionAmount: amount } = this.road.need('purchase');
    // Without an amount `joined` gets undefined in its place, and `money` isn't called.
    return joined(', ', shop, amount && this.money(amount));
  };

  /**
   * The tenor serves as the value of an option, and the same value marks the one selected. Until a
   * plan is chosen `selectedTxn` is undefined.
   */
  planOptions = () =>
    this.road.live(({ plans = [], plan }) => ({
      options: plans.map((one): LoanOffer => ({
        title: this.months(one),
        text: fillIn(this.text.Txt_Plan, {
          instalment: this.money(one.installmentAmount),
          interest: this.money(one.totalInterestAmount),
        }),
        value: one.tenor,
      })),
      selectedTxn: plan?.tenor,
    }));

  choosePlan({ payload: { value } }: Tap<{ readonly value: string }>): void {
    // Looks the plan up by its tenor, so the tenors must differ: of two alike the first is taken.
    // A value that fits none leaves no plan, and the button is disabled again.
    this.road.set({ plan: this.road.state.plans?.find(({ tenor }) => tenor === value) });
  }

  reviewPlan() {
    const purchase = this.road.need('purchase');
    return this.load(this.bank.review(purchase, this.road.need('plan')), {
      ok: (review) => {
        // Consent is taken back with each new review, because it was given to the agreement of the
        // one before.
        this.road.set({ review, hasAgreed: undefined });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * Serves both the review and the result, so the customer sees the same figures before and after
   * booking. It needs a purchase and a review.
   */
  summary = (): readonly Line[] => {
    const purchase = this.road.need('purchase');
    const review = this.road.need('review');
    // Shown with as many decimals as the rate itself has, so 4.25 keeps both of its own. A missing
    // rate is passed on as undefined.
    const { annualRate } = review;
    return [
      { title: purchase.transactionDescription, value: this.money(purchase.transactionAmount) },
      { title: this.text.Lbl_Account, value: accountLabel(purchase) },
      { title: this.text.Lbl_Tenor, value: this.months(review) },
      { title: this.text.Lbl_Instalment, value: this.money(review.installmentAmount) },
      { title: this.text.Lbl_FirstDue, value: showDay(review.firstInstallmentDate) },
      {
        title: this.text.Lbl_Rate,
        value: fillIn(this.text.Txt_Rate, {
          rate: this.appUtils.formatAmount(annualRate, annualRate && decimalsOf(annualRate)),
        }),
      },
      { title: this.text.Lbl_Total, value: this.money(review.totalRepaymentAmount) },
    ];
  };

  agreement = () => this.road.live(({ hasAgreed = false }) => consentView(this.text.Txt_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    // Unticking stores undefined instead of false, as `Road` demands; `canBook` and `agreement`
    // read that as not agreed.
    this.road.set({ hasAgreed: checked || undefined });
  }

  openAgreement(): void {
    this.agreements.show(this.road.need('review').userAgreement, this.text);
  }

  book() {
    // Read before sending, so the purchase marked afterwards is the one that was booked, whatever
    // the state holds by then.
    const purchase = this.road.need('purchase');
    return this.send(this.bank.booking(this.road.need('review')), {
      once: this.road.state.order,
      ok: () => {
        // Marked before the result shows, so a list loaded from then on leaves it out even if the
        // bank still offers it.
        this.bank.markConverted(purchase);
        return 'booked';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /** On the way out he is asked how he likes it. */
  clickSuccessDone(): void {
    // Tied to the session and not to the page, because the page is left right after this and the
    // question comes a second later.
    session.scope.after(pause, () => this.app.invokeAppRating('DEBIT_EPP_OFFER_AND_CONVERSION'));
  }

  hasInstalments = () => this.features.isOffered(instalments);

  openInstalments = () => this.features.open(instalments);

  /**
   * Worked out at the tap, when both the plan and the purchase are certain to be chosen.
   */
  getDebitepp200NextSiteCatalyst = () => {
    const { installmentAmount, tenor } = this.road.need('plan');
    return planChosen({
      transation_amount: this.money(this.road.need('purchase').transactionAmount),
      calculated_payment: this.money(installmentAmount),
      calculated_month: tenor,
    });
  };

  /**
   * Reads the same order that `book` sends; without a reply the reference is empty.
   */
  getDebiteppConfirmationSiteCatalyst = () =>
    planBooked(this.road.state.order.reply?.bookLoanReferenceId ?? '');

  /**
   * Asks for no more than a tenor, so a plan and a review will both do.
   */
  private months({ tenor }: Pick<RepaymentPlan, 'tenor'>): string {
    return fillIn(this.text.Txt_Months, { count: tenor });
  }

  private refuse(why: CallFailure) {
    return refused(why, this.text, this.text.Txt_Refused);
  }

  /**
   * Without a second argument the currency is that of the chosen purchase, looked up at each call.
   * Before one is chosen the caller must pass the currency himself, as `purchaseRows` does.
   */
  private money(amount: BankAmount, { currencyCode } = this.road.need('purchase')): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }
}
