/*
 * Shows one transaction in a bottom sheet, with the ways to convert, pay with points, dispute,
 * document or cancel it. The row held in TransService drives it: setting one opens the sheet,
 * clearing it closes it. A row that is only a reference is looked up first; then show() resets the
 * state and offers() asks the bank what is possible for a posted transaction. The answers land in
 * fields that the template reads, so the ways turn up one after another. The actions take the card
 * from TransService at the moment they run.
 */
import { Component, DestroyRef, EventEmitter, inject, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, finalize, map, merge, type Observable, of, switchMap, tap } from 'rxjs';
import { showDay } from '#base/days';
import { screenOwner } from '#base/screen-owner';
import { type RewardAccount, RewardsApi } from '#business/api/rewards-api';
import { type Card, type CardTransaction, currencyShown } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { SharedService } from '#core/market/shared-service';
import { AutoNavigationService } from '#core/routing/auto-navigation-service';
import { SessionExtService } from '#core/session/session-ext-service';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { EppBookingService, InstalmentEntries, PlanFigures } from '#domains/lending/card-instalments/public';
import {
  ConfirmSheet,
  isAsGoodAsMoney,
  type PaidPart,
  payWithPoints,
  PayWithPointsService,
  paymentBy,
} from '#domains/rewards/pay-with-points/public';
import { amountAbroad, movedBy, rateAbroad, sharesPlan } from './journal';
import { PointsRow } from './points-row';
import { cancelTags } from './tags';
import { loadTexts, type Texts } from './texts';
import { type DisputeEligibility, TransactionCalls } from './transaction-calls';

/** One transaction, with all that the customer can do about it. It opens with the row that somebody taps. */
@Component({
  selector: 'transaction-sheet',
  imports: [ConfirmSheet, controls, PlanFigures, PointsRow],
  template: `
    <zorv-bottomsheet [status]="!!transaction" (resetContent)="close()">
      @if (transaction && texts) {
        <div class="head">
          <h2>{{ transaction.transactionDescription }}</h2>
          <strong>{{ movedBy(transaction, money) }}</strong>
          @if (badge(texts); as words) {
            <span class="badge" [class.bad]="transaction.transactionStatus === 'REJECTED'">{{ words }}</span>
          }
        </div>

        @if (isCancelled) {
          <notice-box
            [title]="texts.Lbl_TxnDetailsAfetrCancelSDN1"
            [text]="texts.Lbl_TxnDetailsAfetrCancelSDN2"
          />
        } @else if (transaction.transactionStatus === 'UNDER_REVIEW') {
          <notice-box
            kind="warn"
            [title]="texts.Txt_TxnDetailsReviewTxnDesc1"
            [text]="texts.Txt_TxnDetailsReviewTxnDesc2"
          />
        } @else if (dispute.duplicateDisputeFlag) {
          <notice-box [title]="texts.Hdr_Disputed" [text]="texts.Txt_Disputed" />
        }

        <div>
          @for (fact of facts(texts); track fact.label) {
            <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
          }
        </div>

        @if (transaction.chosenEPPPlan; as plan) {
          <card-section [title]="texts.Hdr_BookedPlan">
            <p>
              {{ plan.tenor }} {{ texts.Txt_MonthlyInstalments }}
              {{ money(transaction.currencyCode, plan.monthlyInstallments) }}
            </p>
            @if (sharesPlan(transaction)) {
              <p>{{ texts.Txt_SharedPlan }}</p>
            }
            <plan-figures screen="booked" [plan]="plan" [currencyCode]="transaction.currencyCode" />
          </card-section>
        }

        <div class="ways">
          @if (isConvertible) {
            <button type="button" list-row (click)="openEPPBooking()">
              {{ texts.Lbl_MultipleTxnDetailsConvertToEpp }}
              <small>{{ convertNote(texts) }}</small>
            </button>
          }
          @if (account && (points || lacking)) {
            <points-row
              [texts]="texts"
              [account]="account"
              [payment]="points?.[0]"
              [lacking]="lacking"
              (pay)="isPaying = true"
            />
          }
          @if (transaction.hasDocument) {
            <button type="button" list-row [spinnerBtn]="spinLoader" (click)="getPdfStatement(texts)">
              {{ texts.Lbl_Document }}
              <small>{{ texts.Txt_Document }}</small>
            </button>
          }
          @if (dispute.eligibilityFlag && !dispute.duplicateDisputeFlag) {
            <button type="button" list-row (click)="doDispute()">
              {{ texts.Lbl_Dispurethistransaction_Hdr || texts.Link_dashboard120_disputeTxn }}
              <small>{{ texts.Lbl_Dispurethistransaction_desc }}</small>
            </button>
          }
          @if (dispute.duplicateDisputeFlag && showsDisputes) {
            <button type="button" list-row (click)="openDisputes()">
              {{ texts.Link_Disputes }}
            </button>
          }
          @if (transaction.transactionStatus === 'UNDER_REVIEW' && !isCancelled) {
            <button type="button" list-row (click)="askToCancel(texts)">
              {{ texts.Lnk_TxnDetailsCancelSDN }}
            </button>
          }
        </div>
        <notice-box kind="bad" [text]="error" />
      }
    </zorv-bottomsheet>

    @if (transaction && texts) {
      <question-sheet
        [status]="isCancelling"
        [title]="texts.Hdr_SDNTxn_Cancelflow"
        [text]="texts.Txt_SDNTxn_Cancelflow"
        [yesText]="texts.Btn_SDNTxn_Cancelflow_Yes"
        [noText]="texts.Btn_SDNTxn_Cancelflow_No"
        (yes)="cancel(texts)"
        (no)="keep(texts)"
      />
    }
    @if (transaction && points) {
      <app-pay-with-points-600
        [isVisible]="isPaying"
        [cardId]="account?.cardId ?? ''"
        [rewardCategoryCode]="account?.rewardCategoryCode"
        [parts]="points"
        [totalAvailablePoints]="account?.availablePointBalance_number ?? 0"
        (closeEmitter)="leavePoints($event)"
      />
    }
  `,
  styles: `
    .head {
      display: grid;
      justify-items: center;
      gap: var(--space-1);
      text-align: center;
    }

    h2 {
      font-size: var(--text-m);
      font-weight: 400;
    }

    .head strong {
      font-size: var(--text-xl);
      font-variant-numeric: tabular-nums;
    }

    .badge {
      padding: 2px var(--space-3);
      border-radius: var(--touch);
      background: var(--warn-soft);
      color: var(--warn);
      font-size: var(--text-s);
    }

    .bad {
      background: var(--bad-soft);
      color: var(--bad);
    }

    card-section p {
      margin-bottom: var(--space-3);
    }
  `,
})
export class TransactionSheet {
  private readonly trans = inject(TransService);
  private readonly journal = inject(TxnJournalService);
  private readonly calls = inject(TransactionCalls);
  private readonly rewards = inject(RewardsApi);
  private readonly payWithPoints = inject(PayWithPointsService);
  private readonly wayBack = inject(WayBack);
  private readonly common = inject(CommonService);
  private readonly shared = inject(SharedService);
  private readonly app = inject(AppService);
  private readonly bridge = inject(BridgeService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly sessionExt = inject(SessionExtService);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);
  /**
   * Field initialisers run from top to bottom, so the store has to be injected above this line, as
   * common and utils have to be above the fields that use them. The rule is read once for the life
   * of the sheet.
   */
  private readonly rule = this.store.getGlobalConfig().functionsEligible.dashboard120Rules;
  private readonly instalments = inject(InstalmentEntries);
  private readonly plans = inject(EppBookingService);
  private readonly navigation = inject(AutoNavigationService);
  /**
   * One submission serves all transactions that this sheet shows in turn, so its outcome has to be
   * reset for each of them, which show() does.
   */
  private readonly cancellation = screenSubmission();
  protected readonly showsDisputes = this.common.getFeatureRuleByKey('isCreditCardTxnDisputeEnabled');

  /** The customer has seen enough of it. */
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * Taken off AppUtils as a bare function and handed on to movedBy and amountAbroad, so it has to
   * work without AppUtils as its "this".
   */
  readonly money = this.utils.formatCurrencyHelper;
  readonly movedBy = movedBy;
  readonly sharesPlan = sharesPlan;
  texts?: Texts['detail'];
  transaction?: CardTransaction;
  /**
   * With both flags missing, the template shows no way to dispute and no notice of a former
   * dispute.
   */
  dispute: DisputeEligibility = {};
  /** It can be paid in instalments. */
  isEligible = false;
  /** What the card has earned, once it is known. */
  account?: RewardAccount;
  /** What points can pay of the transaction, in a list of its own for the sheet. */
  points?: readonly [PaidPart];
  /** So many would pay all of it, and the card has fewer. */
  lacking = 0;
  isPaying = false;
  isCancelling = false;
  spinLoader = false;
  error = '';

  constructor() {
    // The texts arrive on their own, before or after the transaction. The template waits for both,
    // and code that may run earlier has to reckon with undefined.
    loadTexts('detail')
      .pipe(takeUntilDestroyed())
      .subscribe((texts) => (this.texts = texts));
    // Back from another screen, the customer finds the transaction open from which he has gone there.
    const transactionReferenceId = this.navigation.take('transactions')?.transactionId;
    // Only the reference is known here, so the stream below fetches the rest. It relies on
    // clickRowData$ giving its latest row to those who subscribe afterwards.
    if (transactionReferenceId) this.trans.setClickRowData({ transactionReferenceId });
    // Else it would open again on the next screen that has such a sheet.
    inject(DestroyRef).onDestroy(() => this.trans.setClickRowData(undefined));
    // A row with a transactionDate is taken as complete; another is looked up by its reference.
    // The reset in show() stands between the two switchMaps, so that no answer for the new
    // transaction can come before it and be wiped. A newer row cancels both the lookup and the
    // offers of the one before. A cleared row passes through show() as well, which is what empties
    // the sheet, and then asks for nothing.
    this.trans.clickRowData$
      .pipe(
        switchMap((row) => (!row || 'transactionDate' in row ? of(row) : this.find(row))),
        tap((transaction) => this.show(transaction)),
        switchMap((transaction) => (transaction ? this.offers(transaction) : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /**
   * The transaction in hand keeps the status it was loaded with, so this getter is what turns the
   * notice, the badge and the cancel button after a cancellation.
   */
  get isCancelled(): boolean {
    return this.cancellation.isDone;
  }

  /**
   * Comes back empty for a status without words, such as POSTED, and the template then leaves the
   * badge out. The cancelled case has to be tested first, since the status still reads
   * UNDER_REVIEW then.
   */
  badge(texts: Texts['detail']): string {
    if (this.isCancelled) return '';
    const words: Readonly<Record<string, string>> = {
      PENDING: texts.Lbl_Pending,
      UNDER_REVIEW: texts.Lbl_UnderReview,
      REJECTED: texts.Lbl_Rejected,
    };
    return words[this.transaction?.transactionStatus ?? ''] ?? '';
  }

  /**
   * Puts together the labelled lines of the sheet and drops those without a value, so the order
   * here is the order on the screen. A rejected transaction, for example, shows its reason but not
   * its reference, which is blanked on purpose to fall out in the last step.
   */
  facts(texts: Texts['detail']) {
    const { transaction } = this;
    if (!transaction) return [];
    const { transactionStatus, transactionReferenceId, centralBankTransactionReferenceId } = transaction;
    return [
      { label: texts.Lbl_Date, value: showDay(transaction.transactionDate) },
      { label: texts.Lbl_Reason, value: transaction.rejectionReason },
      { label: texts.Lbl_CardMember, value: transaction.cardMember },
      {
        label: texts.Lbl_OriginalAmount,
        value: amountAbroad(transaction.conversion, this.money, this.rule),
      },
      { label: texts.Lbl_ExchangeRate, value: rateAbroad(transaction.conversion, this.utils, this.rule) },
      { label: texts.Lbl_Reference, value: transactionStatus === 'REJECTED' ? '' : transactionReferenceId },
      { label: texts.Lbl_centralBankTransactionReferenceId, value: centralBankTransactionReferenceId },
    ].flatMap(({ label, value }) => (value ? [{ label, value }] : []));
  }

  /**
   * Clearing the row goes round through clickRowData$ to show(), which empties the sheet. It
   * happens before closed is emitted, so a parent that navigates away on it finds no row left
   * behind.
   */
  close(): void {
    this.trans.setClickRowData(undefined);
    if (screenOwner.showsContainer) this.closed.emit();
  }

  get isConvertible(): boolean {
    const isDown = this.common.isHostDown && this.shared.isStandInWidget('TransactionList.eppButton');
    return this.isEligible && !isDown;
  }

  /** One that is too small says so, and with how much more it would do. */
  convertNote({ Txt_ConvertToEpp, Txt_L3_TxnEPPEntry_MinAmount_Desc }: Texts['detail']): string {
    const { transaction } = this;
    // No least amount means that the transaction can be converted as it is, and the plain
    // invitation is shown. Otherwise the amount is written in the currency of the transaction.
    const least = transaction && this.instalments.leastFor(transaction);
    if (!least) return Txt_ConvertToEpp;
    return `${Txt_L3_TxnEPPEntry_MinAmount_Desc} ${this.money(transaction.currencyCode, least)}`;
  }

  openEPPBooking(): void {
    if (this.transaction) this.instalments.convertTransaction(this.transaction);
  }

  /** The phone has the screen for it, which may be the questionnaire here. */
  doDispute(): void {
    const { transaction, card } = this;
    // The current card can be missing, and without it the dispute couldn't be tied to an account.
    if (!transaction || !card) return;
    // The parameters for the phone carry neither the card nor the reference. The whole transaction
    // is therefore put in the store, and before the screen changes, so that it is there when the
    // next one starts.
    this.store.addCustStore('transactionToDispute', { cardId: card.encodedCardNumber, transaction });
    const { transactionDate, transactionAmount, transactionDescription, currencyCode } = transaction;
    screenOwner.giveTo('phone');
    // The amount is turned into a string for the bridge, and the flag is the word 'true' and not a
    // boolean.
    this.bridge.openNativeScreenWithId('STO', {
      page: 'DSP',
      transactionDate,
      transactionAmount: String(transactionAmount),
      transactionDescription,
      transactionCurrency: currencyCode,
      skipLvqDshbrdRefresh: 'true',
    });
  }

  protected openDisputes(): void {
    this.app.navigateWithDeeplink('LUMORA_DISPUTESTATUS');
  }

  getPdfStatement(texts: Texts['detail']): void {
    const { transaction, card } = this;
    // The spinner doubles as a lock: a second tap while the document is on its way does nothing.
    if (this.spinLoader || !transaction || !card) return;
    this.spinLoader = true;
    this.error = '';
    // The finalize runs after success and failure alike; without it a failed download would leave
    // the button locked. The error shows at the foot of the sheet and is wiped by the next
    // attempt.
    this.journal
      .showReport(card.encodedCardNumber, transaction.transactionReferenceId, texts.Lbl_Document)
      .pipe(finalize(() => (this.spinLoader = false)))
      .subscribe({ error: () => (this.error = texts.Err_NoDocument) });
  }

  askToCancel({ Lnk_TxnDetailsCancelSDN }: Texts['detail']): void {
    // A refusal from an earlier attempt would otherwise still stand below while the question is
    // asked again.
    this.error = '';
    this.isCancelling = true;
    // Two events in this order: the click on the details page, then the overlay that it brings up.
    this.analytics.triggerSiteCatalyst('ACTION', ...cancelTags.asked(Lnk_TxnDetailsCancelSDN));
    this.analytics.triggerSiteCatalyst('ACTION', ...cancelTags.shown);
  }

  /**
   * Only the question goes away; the transaction stays open and can still be cancelled.
   */
  keep({ Btn_SDNTxn_Cancelflow_No }: Texts['detail']): void {
    this.isCancelling = false;
    this.analytics.triggerSiteCatalyst('ACTION', ...cancelTags.declined(Btn_SDNTxn_Cancelflow_No));
  }

  /**
   * Sends the cancellation and sorts what comes of it. An unknown outcome closes the sheet, a
   * refusal is explained in it, and any other needs nothing here, because isCancelled follows the
   * submission by itself.
   */
  cancel(texts: Texts['detail']): void {
    const { transaction, card } = this;
    if (!transaction || !card) return;
    this.isCancelling = false;
    this.cancellation
      .send(this.calls.cancellation(card, transaction, texts.Txt_WhereToLook))
      .subscribe((outcome) => {
        // Nobody can tell whether the bank has done it, so the sheet doesn't stay open with a
        // status that may be out of date.
        if (outcome.kind === 'unknown') this.close();
        if (outcome.kind !== 'refused') return;
        // The reason found in the failure comes first; the general text steps in only where there
        // is none.
        this.error = reasonIn(outcome.why) ?? texts.Err_NotCancelled;
        // It may have been cancelled elsewhere.
        this.journal.refreshAPICardTxnsList(card.encodedCardNumber).subscribe({ error: () => {} });
      });
  }

  /**
   * Takes the three ways in which the points sheet can end. 'left' only hides it and keeps the
   * transaction open, 'changed' closes the transaction too, and 'paid' moves on to the result.
   */
  leavePoints(end: 'paid' | 'changed' | 'left'): void {
    this.isPaying = false;
    if (end === 'changed') this.close();
    if (end !== 'paid') return;
    // He comes back to it from the result.
    const transactionId = this.transaction?.transactionReferenceId;
    // The reference is read before the row is cleared, because clearing it empties the
    // transaction. The constructor of the next sheet takes it up again with navigation.take() and
    // reopens the transaction.
    this.navigation.leave({ tab: 'transactions', transactionId });
    this.trans.setClickRowData(undefined);
    this.wayBack.leadOn(payWithPoints.result);
  }

  /**
   * Read anew at each use, since the current card can change while the sheet is alive.
   */
  private get card(): Card | undefined {
    return this.trans.getCurrentCard();
  }

  /**
   * Fetches the full transaction for a bare reference. Without a card it gives undefined and the
   * sheet stays shut.
   */
  private find({ transactionReferenceId }: Pick<CardTransaction, 'transactionReferenceId'>) {
    const { card } = this;
    if (!card) return of(undefined);
    const query = {
      cardIds: [card.encodedCardNumber],
      currencyCode: currencyShown(card),
      transactionReferenceId,
    };
    // The bank may send more than was asked for, so the reference is compared once more. The
    // notice comes after catchError and thus speaks for both a failed call and a missing
    // transaction. The failure has to be caught in here: let through, it would end the stream on
    // clickRowData$, and no later row would open. The texts may still be loading at this point,
    // hence the question mark.
    return this.journal.getAPICardTxnsList(query).pipe(
      map(({ transactions }) =>
        transactions.find((one) => one.transactionReferenceId === transactionReferenceId),
      ),
      catchError(() => of(undefined)),
      tap((found) => found || this.utils.notifyError({ customMessage: this.texts?.Err_NotFound })),
    );
  }

  /**
   * Takes over the new transaction, or none, and wipes all that was found out about the last one.
   * The account may stay, because its row in the template also needs points or lacking, and both
   * are emptied here.
   */
  private show(transaction: CardTransaction | undefined): void {
    this.transaction = transaction;
    this.isPaying = this.isCancelling = false;
    this.dispute = {};
    // A transaction that counts as converted in the booking service isn't offered again, even if
    // its row still says ELIGIBLE. Where the row says nothing, this starts as false and findPlan()
    // may correct it.
    this.isEligible =
      transaction?.eligibleForEqualPaymentPlan === 'ELIGIBLE' && !this.plans.isConverted(transaction);
    this.points = undefined;
    this.lacking = 0;
    this.error = '';
    // Without this, a transaction opened after a cancelled one would appear as cancelled too.
    this.cancellation.renew();
    // Opening a transaction extends the session; closing one, which comes through here as well,
    // does not.
    if (transaction) this.sessionExt.extendSession();
  }

  /** What the customer can do turns up as the bank answers. Another transaction drops what is still to come. */
  private offers(transaction: CardTransaction) {
    const { card } = this;
    // Only a posted transaction gets offers, so pending, rejected and reviewed ones cause no calls
    // from here.
    if (!card || transaction.transactionStatus !== 'POSTED') return EMPTY;
    // This part can't fail the merge below, because disputeEligibility() answers an error with an
    // empty object.
    const dispute$ = this.calls
      .disputeEligibility(card.encodedCardNumber, transaction)
      .pipe(tap((dispute) => (this.dispute = dispute)));
    const points$ = this.rewards.getRewardsAccountsData().pipe(
      tap((data) => {
        this.account = data?.rewardAccounts.find(({ cardId }) => cardId === card.encodedCardNumber);
        // Undefined means that the card has no rewards account or that its balance isn't known,
        // which is kept apart from a balance of 0 further down.
        const available = this.account?.availablePointBalance_number;
        const { terms } = this.payWithPoints;
        // A copy with what the points sheet needs besides: the date written out, and whether this
        // kind of reward is as good as money. The transaction itself stays untouched.
        const purchase = {
          ...transaction,
          transactionDateFormatted: showDay(transaction.transactionDate),
          isPaidInCents: isAsGoodAsMoney(this.account?.rewardCategoryCode),
        };
        const payment = paymentBy(available, purchase, terms);
        // No payment leaves points undefined, and then the template doesn't even create the points
        // sheet.
        this.points = payment && [{ ...payment, transaction: purchase }];
        // A known balance that yields no payment is too small or the purchase can't be paid at
        // all; the next step tells the two apart. An unknown balance claims nothing.
        const hasTooFew = !payment && available !== undefined;
        // An endless balance shows what the whole purchase would take. If the card has 300 points
        // and paymentBy() gives nothing for them, but 5000 points for Infinity, lacking becomes
        // 5000. If it gives nothing for Infinity either, lacking is 0 and the row stays away.
        this.lacking = (hasTooFew && paymentBy(Infinity, purchase, terms)?.points) || 0;
      }),
    );
    // The three run side by side, and a slow one doesn't hold up the others. Where points aren't
    // allowed, points$ is never subscribed to, so account, points and lacking aren't filled.
    return merge(dispute$, this.allowsPoints ? points$ : EMPTY, this.findPlan(card, transaction));
  }

  /** Where the transaction doesn't say whether it can be converted, the bank's list of those that can be does. */
  private findPlan(card: Card, transaction: CardTransaction): Observable<unknown> {
    // Any word on eligibility in the row settles the matter, a refusal as well, and a plan already
    // booked leaves nothing to offer. The list is asked for only when both are missing.
    if (transaction.eligibleForEqualPaymentPlan || transaction.chosenEPPPlan) return EMPTY;
    return this.plans.getEPPInsightOffers(card.encodedCardNumber).pipe(
      tap((insight) => {
        const { transactionReferenceId: id } = transaction;
        // The comparison with true turns a missing insight into false. A failed call leaves
        // isEligible as show() has set it.
        this.isEligible = insight?.eppTxnList.some((one) => one.transactionReferenceId === id) === true;
      }),
      catchError(() => EMPTY),
    );
  }

  /**
   * Needs the feature switched on, and the button not taken away while the host is down. It is
   * read when the offers are gathered, so a change shows only with the next transaction.
   */
  private get allowsPoints(): boolean {
    const isDown = this.common.isHostDown && this.shared.isStandInWidget('TransactionList.pwpButton');
    return this.common.getFeatureRuleByKey('commonRule_enablePayWithPoints') && !isDown;
  }
}
