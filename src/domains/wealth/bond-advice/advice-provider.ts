/*
 * Carries a customer's decision on advised bond orders, with the state of the visit kept in
 * `AdviceRoad`. Loading the talks begins the road. The chosen or sole reference then selects the
 * orders, and fetching them renews it. Methods for the view mostly wrap a reading of that state in
 * `road.live`, while taps change it through `road.set`. Calls to the bank go through
 * `AdvisedBonds`, and their handlers return short words such as 'one', 'care' or 'received' that
 * name the outcome. Approval and rejection share one `decision` object, so they meet in `decide`.
 */
import { inject } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import { accountLabel, fillIn, joined } from '#base/text';
import { onlyOne } from '#base/told';
import { FeatureLinks } from '#business/feature-links';
import { ManagerChat } from '#core/app/manager-chat';
import { BridgeService } from '#core/bridge/bridge-service';
import type { CallFailure } from '#core/calls/failure';
import { StepUpDenied } from '#core/step-up/step-up';
import type { Plan } from '#core/step-up/submission';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView } from '#lumora/providers/views';
import { BondPapers, BondReviews, termsKey, warningsOf } from '../bond-detail/public';
import { statusOf } from '../bond-orders/public';
import { answerOf, questionOf, questionsIn } from '../bonds/public';
import { showBondDay } from '../shared/bond-days';
import { ChosenInvestor } from '../shared/chosen-investor';
import { RiskSummaries } from '../shared/risk-summaries';
import { isEdited, isReviewed, type Lack, type Obstacle, obstacleTo, settlementsOf } from './advice';
import { AdvisedBonds } from './advised-bonds';
import type { AdvisedOrder, Decided, SummaryEntry } from './records';
import { AdviceRoad } from './road';
import {
  adviceText,
  cautionText,
  decidedText,
  orderText,
  questionsText,
  refusalText,
  statusText,
} from './texts';
import { calling, careNeeded, refusalIn } from './told';

/**
 * Merges an optional flag into the global rules. `obstacle` compares it with `true`, so a missing
 * flag leaves the check of the risk profile on.
 */
declare module '#core/stores/global-config' {
  interface EbondsRules {
    /** Whoever has talked to his adviser may look at the orders with an expired risk profile. */
    readonly doNotCheckCustomerValidationExpiration?: boolean;
  }
}

/** The bonds that customers have talked over with their advisers, and what they decide. */
export class EBondsFdm extends LumoraProviderBase {
  private readonly managerChat = inject(ManagerChat);
  private readonly advised = inject(AdvisedBonds);
  private readonly investor = inject(ChosenInvestor);
  private readonly papers = inject(BondPapers);
  private readonly reviews = inject(BondReviews);
  private readonly features = inject(FeatureLinks);
  private readonly phone = inject(BridgeService);
  private readonly risks = inject(RiskSummaries);
  private readonly road = inject(AdviceRoad);
  /**
   * Some keys are put together at run time from `Txt_`, `Btn_` or `Lbl_` and a lack or a side of
   * the order. A new `Lack` therefore needs both a `Txt_` and a `Btn_` entry here.
   */
  private readonly text = this.texts(adviceText);
  private readonly orderText = this.texts(orderText);
  private readonly cautionText = this.texts(cautionText);
  private readonly refusalText = this.texts(refusalText);
  private readonly decidedText = this.texts(decidedText);
  private readonly questionsText = this.texts(questionsText);
  private readonly statusText = this.texts(statusText);
  private readonly money = this.appUtils.formatCurrencyHelper;

  /** The screen for them would end the road, with all that he has changed of his orders. */
  questions = () =>
    questionsIn(this.questionsText).map((one) => ({ question: questionOf(one), answer: answerOf(one) }));

  // Which orders

  /** Whoever has talked once only needs no list. */
  getDiscussionSummaries() {
    // The reference is filled in only for a single talk: one summary gives its number and 'one',
    // two give `undefined` and 'several', and an empty list gives 'none'.
    return this.load(this.advised.getDiscussionSummaries(), {
      ok: (summaries) => {
        const [first, ...others] = summaries;
        const reference = others.length > 0 ? undefined : first?.transactionCornerReferenceNumber;
        this.road.begin({ summaries, reference });
        if (!first) return 'none';
        return reference ? 'one' : 'several';
      },
    });
  }

  /**
   * A talk without a description has an empty string there, hence `||` to fall back on its
   * reference. The payload is what `chooseSummary` takes.
   */
  summaryRows = () =>
    this.road.state.summaries?.map((talk) => ({
      title: talk.description || this.referenceOf(talk.transactionCornerReferenceNumber),
      note: this.deadlineOf(talk),
      payload: talk.transactionCornerReferenceNumber,
    }));

  /**
   * With `summary` emptied, `obstacle` is undefined and `canDecide` false until
   * `getDiscussionSummaryDetails` has brought the new orders.
   */
  chooseSummary({ payload: reference }: Tap<string>): void {
    // The terms and the notice that he has read were those of other bonds.
    this.road.set({ reference, summary: undefined, hasOpenedTerms: false, hasOpenedNotice: false });
  }

  /** Each visit begins with what the adviser has suggested. */
  getDiscussionSummaryDetails() {
    const { reference } = this.road.state;
    // Several talks leave the reference empty until one is chosen, so there is nothing to load
    // before that.
    if (!reference) return 'lost' as const;
    // The reset undoes the customer's changes at the bank before the orders are read again, so
    // calling this after an edit discards the edit. The road must be renewed before `obstacle` is
    // asked, because that getter reads the summary from it.
    return this.load(this.advised.editResetDSorder({ transactionReferenceId: reference }), {
      ok: (summary) => {
        this.road.renew(summary);
        if (this.obstacle === 'care') return 'care';
        return this.obstacle ? 'hindered' : 'GET_DS_SUCCESS';
      },
      failed: () => 'GET_DS_FAILED',
    });
  }

  // Who can't decide yet

  isHindered = () => this.road.live(() => this.obstacle !== undefined);

  careText = () => careNeeded(this.orderText, this.refusalText);

  /**
   * Empty for 'care' too, which `lack` leaves out and `careText` has the words for.
   */
  obstacleText = () => this.road.live(() => this.lack && this.text[`Txt_${this.lack}`]);

  /**
   * A list of one button or none. Its payload comes back to `putRight`.
   */
  remedy = () =>
    this.road.live(() => {
      const { lack } = this;
      return lack ? [{ title: this.text[`Btn_${lack}`], imageIcon: 'c-portfolio', payload: lack }] : [];
    });

  /** To pages where the market has them, else to the screens for it. */
  async putRight({ payload: lack }: Tap<Lack>) {
    // `undefined` means that no screen of this flow has to follow. The lack itself is returned
    // only where `openPages` answers 'screens', and it then names the screen.
    if (lack === 'assessment') {
      await this.features.open('LUMORA_SPECIALCARE');
      return undefined;
    }
    const link = lack === 'profile' ? 'LUMORA_IRPFNA' : 'LUMORA_IRPKNE';
    if (this.risks.openPages(link, this.relationship()) !== 'screens') return undefined;
    return lack;
  }

  relationship = () => ({ cloakedRelNo: this.road.need('summary').relationshipId });

  /**
   * Special care is the one obstacle that the customer can't put right himself, so it gets neither
   * a text nor a button here.
   */
  private get lack(): Lack | undefined {
    return this.obstacle === 'care' ? undefined : this.obstacle;
  }

  /**
   * Worked out anew at each reading and stored nowhere, so it follows the summary as soon as the
   * road is renewed. Before there is a summary, nothing is in the way.
   */
  private get obstacle(): Obstacle | undefined {
    const { summary } = this.road.state;
    const { ebonds } = this.appStore.getGlobalConfig().functionsEligible;
    return (
      summary &&
      obstacleTo(summary, {
        // One warning is enough to make a bond complex: a buyer with `vcStatus` 'Y' gets 'care' if
        // any bond he buys has one, and no obstacle if none has.
        isComplex: ({ bond }) => warningsOf(bond).length > 0,
        skipsProfile: ebonds?.doNotCheckCustomerValidationExpiration === true,
      })
    );
  }

  // The orders

  canDecide = () =>
    this.road.live(({ summary, decision }) => summary !== undefined && !this.obstacle && !decision.isSpent);

  description = () =>
    this.road.live(({ summaries, reference }) => {
      const talk = summaries?.find((one) => one.transactionCornerReferenceNumber === reference);
      const words = talk && joined('. ', talk.description, this.deadlineOf(talk));
      // `joined` puts '. ' only between the parts, so 'A' and 'B' become 'A. B' and the last full
      // stop is added here.
      return words && `${words}.`;
    });

  /**
   * An order without warnings still shows as to be reviewed until `heeded` has an entry for it,
   * even an empty one.
   */
  orderRows = () =>
    this.road.live(({ summary, heeded }) =>
      summary?.orders.map((order) => ({
        title: this.nameOf(order),
        note: joined(
          ' · ',
          this.money(order.bond.securityCurrencyCode, order.totalAmount),
          isReviewed(order, heeded) ? this.text.Txt_Reviewed : this.text.Txt_ToReview,
          isEdited(order) && this.text.Txt_Edited,
        ),
        payload: order.orderId,
      })),
    );

  /**
   * The documents are emptied along with the choice, so that those of the order before don't stand
   * under this one.
   */
  chooseOrder({ payload: orderId }: Tap<string>): void {
    this.road.set({ orderId, documents: [] });
  }

  /**
   * Inside the arrow, the bare `isEdited` is the imported rule for one order, not this member.
   */
  isEdited = () => this.road.live(({ summary }) => summary?.orders.some(isEdited) === true);

  /**
   * The plain reference, without a bar and an order's id, resets all orders of the talk. The reset
   * may have worked even if reading the orders afterwards fails, and `whereToLook` has the words
   * for such an unknown outcome.
   */
  editResetConfirm() {
    return this.send(this.advised.editResetDSorder({ transactionReferenceId: this.road.need('reference') }), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: (summary) => {
        this.road.renew(summary);
        return 'success';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * One row for each side and account: purchases of 0.10 and 0.20 from one account show as 0.30.
   * If the bank leaves out one amount, the row stays but has no value. A sum of '0.00' is a
   * non-empty string and is still shown.
   */
  getSettlementDetails = () =>
    this.road.live(({ summary }) =>
      settlementsOf(summary?.orders ?? []).map(({ transactionType, account, amount }) => ({
        title: this.text[`Lbl_${transactionType ?? 'OTHER'}`],
        value: amount && this.money(account.currencyCode, amount),
        note: accountLabel(account),
      })),
    );

  // What he agrees to

  /** Whoever agrees to terms that he has not opened yet gets to see them. */
  reviewDisclaimerCheckBox({ payload: { checked: hasAgreed } }: BoxTap): void {
    // The flag turns true only once the terms have arrived, so after a failed load the next change
    // of the box fetches them again.
    if (!this.road.state.hasOpenedTerms) this.openTCPDF();
    this.road.set({ hasAgreed });
  }

  /** They are the same for all bonds. */
  openTCPDF(): void {
    const { orders } = this.road.need('summary');
    // Reviews are noted bond by bond, so the one document is noted for each bond of the talk.
    this.withLoader(this.papers.getTnC()).subscribe({
      next: (terms) => {
        for (const { bond } of orders) this.reviews.note(bond, termsKey);
        this.road.set({ hasOpenedTerms: true });
        this.papers.open(terms);
      },
      error: (why: CallFailure) => this.appUtils.notifyError(why),
    });
  }

  termsConsent = () => this.road.live(({ hasAgreed }) => consentView(this.text.Txt_TermsRead, hasAgreed));

  /**
   * Decides whether the tick for the notice counts: without cautions, `canApprove` doesn't ask for
   * `knowsRisks`.
   */
  isWarned = () => this.road.live(() => this.hasCautions);

  noticeConsent = () => this.road.live(({ knowsRisks }) => consentView(this.text.Txt_NoticeRead, knowsRisks));

  /** The notice comes before the tick. */
  reviewWarningDisclaimerCheckBox({ payload: { checked } }: BoxTap) {
    // Read before it is set, as the old value decides. The first tap gives `knowsRisks` false even
    // when ticked, and returns 'sepcialTransaction'. A second tap with the box ticked gives true
    // and 'success'.
    const { hasOpenedNotice } = this.road.state;
    this.road.set({ hasOpenedNotice: true, knowsRisks: hasOpenedNotice && checked });
    return hasOpenedNotice ? 'success' : 'sepcialTransaction';
  }

  /**
   * Looks at the warnings that the orders carry, not at those still unheeded, so accepting them
   * all doesn't make the notice needless.
   */
  private get hasCautions(): boolean {
    return this.road.state.summary?.orders.some(({ warningDetails }) => warningDetails.length > 0) === true;
  }

  // The decision

  /** What is still missing before he can approve. */
  hint = () =>
    this.road.live(({ summary, heeded }) =>
      summary?.orders.every((order) => isReviewed(order, heeded)) ? undefined : this.text.Txt_LookFirst,
    );

  /**
   * With two orders of which one has been looked at, this stays false whatever is ticked.
   */
  canApprove = () =>
    this.road.live(
      ({ summary, heeded, hasAgreed, knowsRisks }) =>
        // Without orders there is nothing to approve.
        Boolean(summary?.orders.length) &&
        summary?.orders.every((order) => isReviewed(order, heeded)) === true &&
        hasAgreed &&
        (knowsRisks || !this.hasCautions),
    );

  /**
   * Goes with the answer 'late' of `whenToApprove`. One late order is enough for that, since
   * approval covers all orders together.
   */
  lateText = () =>
    joined(
      ' ',
      this.text.Txt_eBondsDS_PostCutOff_body1,
      calling(
        this.text.Txt_eBondsDS_PostCutOff_body2,
        this.text.Txt_eBondsDS_HotLine,
        this.text.Txt_eBondsDS_PostCutOff_body3,
      ),
    );

  /** The dealers may have gone home. */
  whenToApprove = () => (this.road.need('summary').orders.some(({ isLate }) => isLate) ? 'late' : 'now');

  approve() {
    const { controlFlowId } = this.road.need('summary');
    // The warnings go to the bank as the customer accepted them, listed by order id.
    const { heeded: validationWarnings, hasAgreed: termsAndConditionAgreementFlag } = this.road.state;
    const approval = { controlFlowId, validationWarnings, termsAndConditionAgreementFlag };
    const plan = this.advised.approve(approval, this.text.Txt_LookForApproved);
    this.investor.choose(this.placedIn());
    // A denied step-up is kept apart from a refusal: it skips `refuse`, so no reason is put on the
    // road.
    return this.decide(plan, 'received', (why) =>
      why instanceof StepUpDenied ? 'denied' : this.refuse(why),
    );
  }

  /**
   * Unlike approval, the plan for this has no step-up. `refuse` can be handed over bare because it
   * is an arrow function and keeps its `this`.
   */
  reject = () =>
    this.decide(
      this.advised.reject(this.road.need('reference'), this.text.Txt_WhereToLook),
      'cancelled',
      this.refuse,
    );

  /**
   * The type parameters keep the literal words, so that callers see exactly which outcomes can
   * come back.
   */
  private decide<End extends 'received' | 'cancelled', Refused extends string>(
    plan: Plan<Decided>,
    end: End,
    failed: (why: CallFailure) => Refused,
  ) {
    // Approval and rejection hand over the same `decision`, and `canDecide` turns false once that
    // is spent.
    return this.send(plan, {
      once: this.road.state.decision,
      ok: () => {
        this.road.set({ end });
        // Runs after a rejection as well, since both endings come through here. The flags are
        // strings, not booleans.
        this.phone.setAccountRefresh({ refreshCustInfo: 'true', refreshBalanceInfo: 'true' });
        return end;
      },
      failed,
    });
  }

  private refuse = (why: CallFailure) =>
    this.road.refuse(why, refusalIn(why, this.refusalText, this.cautionText));

  /**
   * An empty title becomes `undefined`, so the view gets either words or nothing.
   */
  refusalTitle = () => this.road.live(({ refusal }) => refusal?.title || undefined);

  refusalReason = () => this.road.live(({ refusal }) => refusal?.text);

  /** He can let it wait until a later day. */
  isTooLate = () => this.isRefusedFor('1182');

  lacksMoney = () => this.isRefusedFor('INSUFFICIENT_FUNDS');

  /**
   * A refusal without a code counts as an empty one and lands here, so exactly one of `isTooLate`,
   * `lacksMoney` and this is true at a time.
   */
  isOtherwiseRefused = () =>
    this.road.live(({ refusedFor = '' }) => !['1182', 'INSUFFICIENT_FUNDS'].includes(refusedFor));

  /** The market has words of its own for whoever lacks money. */
  asksAboutMoney = () => this.asks(this.lacksMoney());

  /**
   * The plain opposite of `lacksMoney`, so it also covers '1182'.
   */
  asksOtherwise = () => this.asks(this.lacksMoney().pipe(map((lacks) => !lacks)));

  /**
   * Emits nothing until both sources have spoken, and then again whenever either changes.
   */
  private asks(isAbout: Observable<boolean>) {
    return combineLatest([this.isTalvaneSupported(), isAbout]).pipe(
      map(([isThere, isMeant]) => isThere && isMeant),
    );
  }

  private isRefusedFor(code: string) {
    return this.road.live(({ refusedFor }) => refusedFor === code);
  }

  /** Nobody stays with orders that are over. */
  closeRefusal = () => (this.road.state.isOver ? 'over' : 'again');

  // What has come of it

  isReceived = () => this.road.live(({ end }) => end === 'received');

  isCancelled = () => this.road.live(({ end }) => end === 'cancelled');

  /**
   * Reads the state once instead of following it. Orders are matched with the reply by id, and one
   * that the reply doesn't name gets no reference. That holds for all of them after a rejection,
   * which brings back an empty result.
   */
  placedLines = () => {
    const { decision, summary } = this.road.state;
    const orders = summary?.orders ?? [];
    return orders.map((order) => {
      const placed = decision.reply?.orders?.find(({ orderId }) => orderId === order.orderId);
      const reference = placed?.orderReferenceId;
      return {
        title: this.nameOf(order),
        value: statusOf(placed ?? {}, this.statusText) || undefined,
        note: joined(' · ', accountLabel(order.account), reference && this.referenceOf(reference)),
      };
    });
  };

  /** To the other orders that wait for him, if there are any. */
  whereNext = () => ((this.road.state.summaries ?? []).length > 1 ? 'others' : 'out');

  /** Where the bonds of a talk go to several accounts, he chooses one there. */
  placedIn = () => {
    // The set drops repeats: orders into A and A leave one account, A and B leave two. It counts
    // the accounts that hold the bonds, not those that pay.
    const accounts = new Set(this.road.need('summary').orders.map(({ account }) => account.accountId));
    return { accountId: onlyOne([...accounts]) };
  };

  /** Somebody answers there. */
  isTalvaneSupported = () => this.managerChat.isThere$;

  private referenceOf(reference: string): string {
    return fillIn(this.decidedText.Txt_Reference, { reference });
  }

  private deadlineOf({ lastDay }: SummaryEntry): string {
    return fillIn(this.text.Txt_DecideUntil, { date: showBondDay(lastDay) });
  }

  /**
   * A side that couldn't be read takes the 'OTHER' text. `securityName` is renamed because the
   * text is filled in by the name `bond`.
   */
  private nameOf({ transactionType, bond: { securityName: bond } }: AdvisedOrder): string {
    return fillIn(this.text[`Txt_${transactionType ?? 'OTHER'}`], { bond });
  }
}
