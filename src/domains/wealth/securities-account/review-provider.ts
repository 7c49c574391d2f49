/*
 * Turns the state kept in the road into the rows and yes-or-no answers that the review, terms and
 * payer steps need, and sends the order made from it. The methods that show something read the
 * state within `road.live`, and taps write to it with `road.set`, so a choice reaches the rows by
 * way of the state. A market has to be tapped before a payer can be chosen for it. The two orders
 * go through `send`, each with its own `Submission` from the state, and end in a short result name
 * or a refusal.
 */
import { inject } from '@angular/core';
import { catchError, defaultIfEmpty, map, of } from 'rxjs';
import { accountLabel } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { accountBy } from '#core/stores/customer-profile';
import { balanceText } from '#business/account-row';
import { SOW } from '#domains/servicing/source-of-wealth/public';
import type { Tap } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { WidgetService } from '#lumora/shell/widget-service';
import { SecuritiesProvider } from './provider-base';
import { answersIn, isAnswered, questionsFor, titlesOf } from './questions';
import {
  ACQ_PRODUCT_CONSTANTS,
  type Market,
  SecuritiesAccounts,
  type TradingAccount,
} from './securities-accounts';
import { stopAt } from './standing';
import { errorText, investorText, problemText } from './texts';

/** What the customer has asked for, what pays on each market, and the order. */
export class SecuritiesReviewFdm extends SecuritiesProvider {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly widgetService = inject(WidgetService);
  private readonly errors = this.texts(errorText);
  private readonly investorText = this.texts(investorText);
  private readonly problems = this.texts(problemText);

  hasAnsweredAll = () =>
    this.road.live(({ isReviewed, answers }) => {
      // The two manners are judged by different state: with a review, filled-in answers count for
      // nothing until `isReviewed` is true, and without one `isReviewed` is not looked at.
      const isKnown = this.road.takesReview ? isReviewed === true : isAnswered(answers);
      return this.road.hasMarkets && isKnown;
    });

  summary = () =>
    this.road.live(({ investor, markets, employerName, answers }): Line[] => [
      ...(investor && this.road.isWithOthers
        ? [{ title: this.text.Rev_investor, value: investor.relationshipTitle }]
        : []),
      ...(investor?.account
        ? [{ title: investor.account.accountName, value: investor.account.displayAccountNumber }]
        : []),
      { title: this.text.Rev_markets, value: markets.map(this.nameOf).join(', ') },
      ...(employerName ? [{ title: this.text.Rev_employer, value: employerName }] : []),
      ...questionsFor(answers).flatMap((question) => {
        // A question without a title for its answer gets no row, so the summary never shows an
        // empty value here.
        const value = titlesOf(question, answers, this.investorText);
        return value ? [{ title: this.investorText[`Rev_${question}`], value }] : [];
      }),
    ]);

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text.Url_Terms });
  }

  /** Who has agreed to them before is not asked to read them again. */
  isNewToTerms = () => this.road.live(({ hasAgreed }) => !hasAgreed);

  // What pays on each market

  payerRows = () =>
    this.road.live(({ markets }) =>
      markets.map((market, index) => {
        // A market may have no payer. Its row stays, without a note, so that the customer can
        // still tap it.
        const payer = this.road.payerOf(market);
        return {
          title: `${this.nameOf(market)}, ${market.currencyCode}`,
          note: payer && accountLabel(payer),
          sectionTitle: index === 0 ? this.text.Hdr_Payers : undefined,
          payload: market,
        };
      }),
    );

  choosePayerFor({ payload: payingFor }: Tap<Market>): void {
    this.road.set({ payingFor });
  }

  isChoosingPayer = () => this.road.has('payingFor');

  /**
   * The list is empty until a market is set. The mark follows `payerOf`, so the preferred payer is
   * shown as chosen even before the customer has picked one.
   */
  payers = () =>
    this.road.live(({ payingFor }) =>
      payingFor
        ? this.road.payersFor(payingFor).map(({ accountId, accountName, displayAccountNumber }) => {
            // The balance comes from the profile, the names from the settlement account. Where the
            // profile has no such account, the row stays without a balance.
            const account = accountBy(this.profile, accountId);
            return {
              title: accountName,
              note: displayAccountNumber,
              value: account && balanceText(account, this.appUtils),
              isChosen: accountId === this.road.payerOf(payingFor)?.accountId,
              payload: accountId,
            };
          })
        : [],
    );

  choosePayer({ payload }: Tap<string>): void {
    // The choice is kept under the key of the market, beside those for other markets: with US on
    // "1", choosing "2" for HK gives US "1" and HK "2".
    const { key } = this.road.need('payingFor');
    this.road.set({ chosenPayers: { ...this.road.state.chosenPayers, [key]: payload } });
  }

  /**
   * `road.payers` leaves out markets that nothing pays for, so equal lengths mean that each has a
   * payer: 3 markets with 2 payers fail. The first test keeps 0 and 0 from passing.
   */
  canSubmit = () =>
    this.road.live(({ markets }) => markets.length > 0 && this.road.payers.length === markets.length);

  // The order

  /** Before it opens an account, the bank may want to hear again where his money comes from. */
  interdictSOW() {
    if (!this.road.takesReview) return of('answered' as const);
    // A page that closes without an answer counts as not told, and so does a failure. An answer
    // without data counts as told; one with data needs the success code.
    return this.widgetService
      .interdictPage(SOW.INTERDICT, { targetPage: SOW.INTERDICT_PAGE }, SOW.ELB_CHECK)
      .pipe(
        defaultIfEmpty(undefined),
        map((answer) => Boolean(answer) && (!answer?.data || answer.data['sowCode'] === SOW.UPD_SUCCESS)),
        catchError(() => of(false)),
        map((isTold) => {
          if (isTold) return 'answered';
          const [reason = ''] = this.errors.List_AO_ErrCodes_Mapping.generic.Error_AO_Value;
          return { key: 'refused', args: { reason } } as const;
        }),
      );
  }

  submit() {
    // The employer's name goes along only for staff. It is trimmed here because `isEmployerName`
    // lets spaces around it pass.
    const { isStaff, employerName, answers, order } = this.road.state;
    const application = {
      relationshipId: this.road.need('investor').relationshipId,
      payers: this.road.payers,
      employerName: isStaff ? employerName.trim() : undefined,
      answers: this.road.takesReview ? undefined : answersIn(answers),
    };
    return this.send(this.accounts.open(application, this.text.Txt_WhereToLook), {
      once: order,
      ok: (opened) => this.tradingAccountResponse(opened),
      failed: (why) => this.refused(why),
    });
  }

  private tradingAccountResponse(opened: TradingAccount) {
    this.road.set({ opened });
    // A booked account is the direct result. For other statuses, `stopAt` decides: two stops mean
    // declined, and whatever else it gives ends as `NOT_STP`.
    if (opened.applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED) return 'STP';
    const stop = stopAt(opened.applicationStatus);
    return stop === 'DECLINED' || stop === 'LegalCheckFailed' ? 'declined' : 'NOT_STP';
  }

  private refused(why: CallFailure) {
    // A text for the code comes first. Without one, the imported `refused` answers, not this
    // method, which is reached through `this`.
    const reason = this.getEbrkAopErrorDesc(why.customCode);
    return reason ? ({ key: 'refused', args: { reason } } as const) : refused(why, this.text);
  }

  /** Why there is no account yet. The market may have a text for just this code. */
  private getEbrkAopErrorDesc(aopErrorType: string): string | undefined {
    const { problems } = this;
    const coded: Readonly<Record<string, string | undefined>> = problems;
    const texts: Readonly<Record<string, string | undefined>> = {
      SourceOfWealthFailed: problems.Txt_SOWError_Text,
      LegalCheckPending: problems.Txt_LegalCheckPending_Text,
      StatusEmptyInvalid: problems.Txt_StatusEmptyInvalid_Text,
      LegalCheckFailed: problems.Txt_LegalCheckFailed_Text,
    };
    // The named codes win over the built key: "LegalCheckPending" finds its own text, while a code
    // "123" is looked up as `Txt_CDError_123`. If neither has a text, the result is undefined and
    // the caller falls back.
    return texts[aopErrorType] ?? coded[`Txt_CDError_${aopErrorType}`];
  }

  addMarkets() {
    const { investor, addition } = this.road.state;
    const plan = this.accounts.addMarkets({
      accountId: investor?.account?.accountId ?? '',
      payers: this.road.payers,
    });
    return this.send(plan, {
      once: addition,
      ok: (added) => {
        this.road.set({ added });
        return 'added';
      },
      // Unlike `submit`, this goes straight to the general refusal, without the texts for single
      // codes.
      failed: (why) => refused(why, this.text),
    });
  }
}
