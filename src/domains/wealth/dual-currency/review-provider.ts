/*
 * Carries a reviewed deposit through the reason for a concentration, the two declarations, the
 * order and its result. The pages' shared state lies in DealRoad: views read it, mostly through
 * road.live, and handlers write it back with road.set. The review has to be there first, then a
 * reason where the bank lists some, then the declarations, and confirm sends the order last. The
 * order's own state then closes the review and opens the result.
 */
import { inject } from '@angular/core';
import { defer, map, of, takeWhile, tap, timer } from 'rxjs';
import { fillIn, hasValue } from '#base/text';
import { during } from '#core/session/during';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, refused } from '#lumora/providers/views';
import { WidgetService } from '#lumora/shell/widget-service';
import { BellquayProvider } from './provider-base';
import type { ConcentrationReason } from './records';
import { DealRoad } from './road';
import * as tags from './tags';
import { instructionText, relationshipText, summaryText } from './texts';

/**
 * Travels as the payload of a document's row, from documentRows to goEQBPDFViewer and to the tag
 * for analytics.
 */
interface Paper {
  readonly docTitle: string;
  readonly docUrl: string;
}

/** What the customer has to know of his deposit, for how long its rates hold, and what comes of it. */
export class BellquayReviewFdm extends BellquayProvider {
  private readonly road = inject(DealRoad);
  private readonly instructionWords = this.texts(instructionText);
  private readonly relationshipWords = this.texts(relationshipText);
  private readonly summaryWords = this.texts(summaryText);
  private readonly widgets = inject(WidgetService);

  // Much in one place

  isConcentrated = () =>
    this.road.live(({ reviewed, order }) => Boolean(reviewed?.concentrationReasons.length) && !order.isSpent);

  reasonView = () => this.road.live(({ reason }) => ({ chosen: reason?.reasonText }));

  beginTicking(): void {
    // Replaces whatever was ticked on another sheet and starts from the reason applied earlier, so
    // that one shows as chosen.
    this.road.set({ ticked: { reason: this.road.state.reason } });
  }

  /**
   * Compares the objects themselves: the ticked reason is the very one from concentrationReasons,
   * and a copy with the same code would not show as chosen.
   */
  reasonOptions = () =>
    this.road.live(({ reviewed, ticked }) =>
      reviewed?.concentrationReasons.map((payload) => ({
        title: payload.reasonText,
        isChosen: payload === ticked?.reason,
        payload,
      })),
    );

  tickReason({ payload: reason }: Tap<ConcentrationReason>): void {
    this.road.set({ ticked: { reason } });
  }

  hasTicked = () => this.road.live(({ ticked }) => ticked?.reason !== undefined);

  /**
   * Until this runs, a tick changes nothing for isReviewed and confirm, which go by the applied
   * reason.
   */
  chooseReason(): void {
    this.road.set({ reason: this.road.state.ticked?.reason });
  }

  hasReason = () => this.road.has('reason');

  // The review

  isReviewed = () =>
    this.road.live(
      ({ reviewed, reason, order }) =>
        reviewed !== undefined &&
        (reviewed.concentrationReasons.length === 0 || reason !== undefined) &&
        !order.isSpent,
    );

  /** Follows the clock for as long as the page shows, and says when the time is over. */
  startTimer = () =>
    defer(() => {
      // Read inside defer, so each new subscription takes the end time of the current review.
      // Where the bank sets none, no timer starts.
      const { endsAt } = this.road.state;
      if (!endsAt) return of('');
      // Ticks at once and then every second, but works out the rest from the clock, so late ticks
      // don't add up. The true lets the 0 through before the stream ends; without it, neither the
      // sheet nor Txt_Ended would come.
      return timer(0, 1000).pipe(
        map(() => Math.max(0, Math.ceil((endsAt - Date.now()) / 1000))),
        takeWhile((left) => left > 0, true),
        tap((left) => {
          // Under his code, the bank says so.
          if (left === 0 && !this.road.state.order.isBusy) this.createRefreshBS();
        }),
        map((left) => {
          // 125 seconds give "2:05". As part seconds are rounded up, 59.2 shows as "1:00".
          const time = `${Math.floor(left / 60)}:${String(left % 60).padStart(2, '0')}`;
          return left > 0 ? fillIn(this.reviewWords.Txt_Validity, { time }) : this.reviewWords.Txt_Ended;
        }),
        during(this.road.scope),
      );
    });

  summary = () => {
    // Needs the review, which the entry conditions of the pages see to. The result page shows this
    // summary too, so reviewed has to outlast the order.
    const { premiumDepositDetails: details, riskLevelCode } = this.road.need('reviewed');
    const { tenor, disposal } = this.road.state;
    return [
      ...this.termsLines(details, tenor),
      this.source,
      {
        title: this.reviewWords.Lbl_Disposal,
        value: disposal?.accountName,
        note: disposal?.displayAccountNumber,
      },
      ...this.riskLines(riskLevelCode),
    ].filter(({ value }) => hasValue(value));
  };

  private get source() {
    const { account } = this.road.state;
    return {
      title: this.reviewWords.Lbl_Source,
      value: account?.accountName,
      note: account?.displayAccountNumber,
    };
  }

  payouts = () => {
    const { premiumDepositDetails: details } = this.road.need('reviewed');
    return [
      {
        title: this.reviewWords.Lbl_Base,
        value: this.money(details.baseCurrencyCode, details.baseMaturityAmount),
      },
      {
        title: this.reviewWords.Lbl_Alternate,
        value: this.money(details.alternateCurrencyCode, details.alternateMaturityAmount),
      },
    ].filter(({ value }) => hasValue(value));
  };

  getEBQConfirmMaturityTips = () => {
    const { premiumDepositDetails: details } = this.road.need('reviewed');
    // The halves are joined before they are filled in, so a gap may stand in either of them.
    const { Txt_eBQ_instruction_content1: first, Txt_eBQ_instruction_content2: rest } = this.instructionWords;
    return fillIn(first + rest, {
      FROM: details.baseCurrencyCode,
      TO: details.alternateCurrencyCode,
      strike: this.figure(details.strikePrice),
    });
  };

  documentRows = () =>
    (['KeyFacts', 'Terms'] as const).map((name) => {
      // "KeyFacts" reads Txt_eBQ_KeyFacts for the title and Txt_eBQ_KeyFacts_pdfURL for the
      // address. Another document needs both texts.
      const docTitle = this.instructionWords[`Txt_eBQ_${name}`];
      const payload = { docTitle, docUrl: this.instructionWords[`Txt_eBQ_${name}_pdfURL`] };
      return { title: docTitle, imageIcon: 'c-document', payload };
    });

  /** What is no PDF opens in the browser. */
  goEQBPDFViewer({ payload }: Tap<Paper>): void {
    // Goes by the very end of the address, in small letters: one that ends in ".pdf?page=2" opens
    // in the browser.
    if (payload.docUrl.endsWith('.pdf')) this.openPdf(payload);
    else this.commonService.openInBrowser(payload.docUrl);
  }

  readConsent = () => this.road.live(({ hasRead }) => consentView(this.reviewWords.Txt_Read, hasRead));
  decidedConsent = () =>
    this.road.live(({ hasDecided }) => consentView(this.reviewWords.Txt_Decided, hasDecided));

  declareRead({ payload: { checked: hasRead } }: BoxTap): void {
    this.road.set({ hasRead });
  }

  declareDecided({ payload: { checked: hasDecided } }: BoxTap): void {
    this.road.set({ hasDecided });
  }

  /**
   * DealRoad.change takes both declarations back, so a changed deposit has to be agreed to again.
   */
  hasDeclared = () => this.road.live(({ hasRead, hasDecided }) => hasRead && hasDecided);

  confirm() {
    const { order, reason, endsAt } = this.road.state;
    // Asked before anything is sent, and the very moment of endsAt already counts as over. Without
    // an end time, the bank alone decides, through QUOTE_ENDED below.
    if (endsAt && Date.now() >= endsAt) return 'expired' as const;
    // The reason's code is undefined where the bank asked for none. The order handed over as once
    // is the one whose state the timer, the entry conditions and the result read.
    return this.send(this.deposits.place(this.road.need('reviewed'), reason?.reasonCode), {
      once: order,
      ok: () => 'placed',
      failed: (why) => {
        if (why.customCode === 'QUOTE_ENDED') return 'expired';
        // Fetches the balances anew for the form and then goes on to the refusal, as this case has
        // no outcome of its own.
        if (why.customCode === 'INSUFFICIENT_FUNDS') this.road.countAnew();
        return refused(why, this.reviewWords, this.reviewWords.Txt_Failed);
      },
    });
  }

  // The result

  isPlaced = () => this.road.live(({ order }) => order.isDone);

  /**
   * An order without a reference from the bank leaves just the line for the account.
   */
  reference = () =>
    [
      this.source,
      { title: this.reviewWords.Lbl_Reference, value: this.road.state.order.reply?.orderReferenceId },
    ].filter(({ value }) => value);

  getEbqSummaryTitle = () =>
    this.road.live(({ isSummaryShown: expanded }) => [
      {
        title: this.summaryTitle(expanded),
        expanded,
        accordionBody_layoutName: this.isInApp
          ? ('lvq-pg-qjv-bellquay-summary-expand' as const)
          : ('lvq-pg-ebq-setup-summary-expand-400' as const),
      },
    ]);

  /**
   * Names what a tap will do, not what shows: an open summary gets the words for hiding it.
   */
  private summaryTitle(isShown: boolean): string {
    const { Btn_hide_summary, Btn_Show_summary } = this.relationshipWords;
    const { Btn_eBQ_hide_summary, Btn_eBQ_Show_summary } = this.summaryWords;
    if (this.isInApp) return isShown ? Btn_eBQ_hide_summary : Btn_eBQ_Show_summary;
    return isShown ? Btn_hide_summary : Btn_Show_summary;
  }

  toggleSummary(): void {
    this.road.set({ isSummaryShown: !this.road.state.isSummaryShown });
  }

  // What the analytics hear

  getEbqSetUpReviewConfirmLinkSiteCatalyst = ({ docTitle }: Paper) => tags.documentTapped(docTitle);

  /**
   * Reports the applied reason, so chooseReason has to run before this for a new tick to be the
   * one that is told.
   */
  getEbqConcentrationReasonDisplayProceedActionWESLSite = () =>
    tags.reasonTapped(this.road.state.reason?.reasonText, 'Proceed');

  getEbqConcentrationReasonDisplayCancelActionWESLSite = () =>
    tags.reasonTapped(this.road.state.reason?.reasonText, 'Cancel');

  /**
   * The clock runs out without a tap, so there is no outcome that could open the sheet, and the
   * widget service has to.
   */
  private createRefreshBS(): void {
    this.widgets.createBS({ targetPage: 'lvq-pg-ebq-fx-rate-expire-setup' });
  }
}
