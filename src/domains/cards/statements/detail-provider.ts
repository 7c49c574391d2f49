/*
 * Keeps the card statement that the customer tapped and derives from it what the detail page shows
 * and where its buttons lead. The tap has to come first, as the title and the parameters for other
 * pages need the statement. Its summary may be missing, so amounts go through one helper that
 * gives nothing without it. Balance and facts share the same tests, so that together they show the
 * statement balance once.
 */
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { type Decimal, isPositive } from '#base/money';
import type { Statement } from '#business/cards/records';
import { type Paper, statementView } from '#domains/accounts/statements/public';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { detailText } from './page-texts';
import { cardBalanceStatus, type CardStatement, isConverted, isPaidInFull, rewardsOf } from './statement';

/** One statement of a card: what it comes to, what was paid, and how the customer settles it. */
export class StatementDetailFdm extends LumoraProviderBase {
  private readonly text = this.texts(detailText);
  private readonly visit = this.pageRoad((): { readonly statement?: CardStatement } => ({}));

  /**
   * Begins a new visit with the tapped statement instead of adding to the old one, so nothing of
   * an earlier statement is left.
   */
  saveStatementId({ payload: statement }: Tap<CardStatement>): void {
    this.visit.begin({ statement });
  }

  /**
   * Tells whether the getters that need the statement, such as statementTitle, can be used.
   */
  hasStatement = () => this.visit.has('statement');

  statementTitle = () => {
    const { paper } = this.visit.need('statement');
    return fillIn(this.text.Hdr_Statement, { date: showDay(paper.statementDate) });
  };

  hasSummary = () => this.visit.live(({ statement }) => statement?.summary !== undefined);
  /**
   * Also true while there is no statement at all, so it doesn't prove that one was chosen.
   */
  hasNoSummary = () => this.visit.live(({ statement }) => statement?.summary === undefined);
  isOverdue = () => this.visit.live(({ statement }) => statement?.summary?.isOverdue === true);
  isConverted = () =>
    this.visit.live(({ statement }) => statement?.summary !== undefined && isConverted(statement.summary));

  /** Once something was paid, it is what is left. */
  balance = () =>
    this.ofSummary((summary) => {
      // The order counts: an untouched statement shows its full balance before the test for full
      // payment is made. With 100 billed and 40 paid, both tests fail and the outstanding 60 is
      // shown as the remaining balance.
      if (this.isUntouched(summary)) return this.statementBalance(summary);
      if (isPaidInFull(summary)) return { value: this.text.Txt_PaidInFull };
      return {
        title: this.text.Lbl_RemainingBalance,
        titleIcon: 'c-info',
        value: this.money(summary, summary.outstandingBalance),
      };
    });

  /**
   * The statement balance is listed here only when balance shows something else. Minimum due, due
   * date and direct debit drop out once all is paid, while what was received and the rewards stay.
   */
  facts = () =>
    this.ofSummary((summary) => [
      ...(this.isUntouched(summary) ? [] : [this.statementBalance(summary)]),
      ...(isPaidInFull(summary) ? [] : this.dues(summary)),
      { title: this.text.Lbl_Received, value: this.money(summary, summary.paymentAndCreditReceived) },
      {
        title: this.text[rewardsOf(summary).label],
        value: this.appUtils.formatAmount(summary.rewardPoints, 0),
      },
    ]);

  /**
   * The fixed fields come after the spread, so they win over fields of the same name in the paper.
   */
  paper = () =>
    this.visit.live(
      ({ statement }) =>
        statement && {
          payload: { ...statement.paper, stmtType: 'CC', isOpen: true } satisfies Paper,
        },
    );

  canConvert = () => this.visit.live(({ statement }) => statement?.canConvert === true);

  /** Unless nothing is left to pay. */
  canPay = () =>
    this.visit.live(({ statement }) => {
      // Without a summary there is no amount to settle, so paying isn't offered even where the
      // card allows it.
      if (!statement?.canPay || !statement.summary) return false;
      const { outstandingBalance } = statement.summary;
      // An outstanding balance that the bank didn't give is not taken for zero: the customer can
      // still pay. A known balance has to be above zero.
      return outstandingBalance === undefined || isPositive(outstandingBalance);
    });

  getBillTransactionParams = () => {
    // The statement is required but its summary is not: without one, both dates are undefined and
    // only the card is named.
    const { cardId, summary } = this.visit.need('statement');
    return { cardId, startDate: summary?.statementStartDate, endDate: summary?.statementDate };
  };

  cardOfStatement = () => ({ cardId: this.visit.need('statement').cardId });

  payStatement = () => {
    // The card's id is passed on as selectedCardId, and the flag as the text 'true', not as a
    // boolean.
    const { cardId: selectedCardId, summary } = this.visit.need('statement');
    return { businessPrimaryCurrency: summary?.currencyCode, selectedCardId, singleCardFlow: 'true' };
  };

  getPastStatementLoadSiteCatalyst = () => statementView(this.commonService.dashboardName, 'Card Statement');

  private get features() {
    return this.appStore.getGlobalConfig().functionsEligible;
  }

  /**
   * The single test by which balance and facts decide who shows the statement balance. It depends
   * on the market's features as well as on the summary, so both callers have to go through it.
   */
  private isUntouched(summary: Statement): boolean {
    return cardBalanceStatus(summary, this.features) === 'showStmtBalance';
  }

  private statementBalance(summary: Statement) {
    return {
      title: this.text.Lbl_StatementBalance,
      value: this.money(summary, summary.statementBalance),
    };
  }

  /**
   * Direct debit gets a row only where the summary names an account for it; the other two rows are
   * there even if their values are missing.
   */
  private dues(summary: Statement) {
    const { minimumDueAmount, paymentDueDate, directDebitFrom } = summary;
    return [
      { title: this.text.Lbl_MinimumDue, value: this.money(summary, minimumDueAmount) },
      { title: this.text.Lbl_DueDate, value: showDay(paymentDueDate) },
      ...(directDebitFrom ? [{ title: this.text.Lbl_DirectDebit, value: directDebitFrom }] : []),
    ];
  }

  /**
   * Takes the currency from the summary itself, so amounts of one statement can't be shown in
   * different currencies.
   */
  private money({ currencyCode }: Statement, amount: Decimal | undefined): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }

  /**
   * Gives undefined while the statement or its summary is missing, so the view function can rely
   * on a summary.
   */
  private ofSummary<View>(view: (summary: Statement) => View) {
    return this.visit.live(({ statement }) => statement?.summary && view(statement.summary));
  }
}
