/*
 * Collects an amount and a paying account, has the customer scan a cash machine's code, then sends
 * the withdrawal. Amount, account and machine live in the cash road's state, which outlasts this
 * screen; only the typed text, the error and the scanning flag are its own. One main button serves
 * both stages: without a machine it asks the bank and opens the scanner, with one it sends the
 * withdrawal. The checks are worked out anew from that state at each reading, so the button, the
 * field's error and the action agree. Failures of both stages end in the same handler.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, finalize, type Observable, of, switchMap, tap } from 'rxjs';
import { isMoreThan, isPositive, readDecimal } from '#base/money';
import { fillInName, joined } from '#base/text';
import { foremost } from '#base/told';
import { AnalyticsEngine, errorVars } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { paymentOrigin } from '../../shared/origin';
import { ChoosePayingAccount } from '../../shared/paying-account';
import { Scanner } from '../../shared/scanner';
import { JcappService } from '../jcapp-service';
import { fastCash, notesIn, validateATMCash } from '../machine';
import { openCash, steps, type Wish } from '../road';
import { loadTexts, type Texts } from '../texts';

type AmountTexts = Texts['JetcoCW_AmountEnt_200'];

/** How much cash, and from where: first without a machine, then before the one that is to pay it out. */
@Component({
  selector: 'choose-cash',
  imports: [AsyncPipe, ChoiceChips, ChoosePayingAccount, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let machine = state.scanned?.qrSnPResponse;
      @let spoken = spoken$ | async;
      <zorv-page>
        <page-header [title]="texts.Hdr_Amount" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (machine) {
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Lbl_Machine"
                [contentValue]="joined(', ', machine.atmName, machine.acquirerTerminalId)"
              />
              @if (availableNotes) {
                <zorv-label-value
                  [labelValue]="texts.Txt_JetcoCW_AmountEnt_200_AvailableNotes"
                  [contentValue]="availableNotes"
                />
              }
            </div>
            <notice-box
              kind="warn"
              [text]="availableNotes || !machine.availableNotes ? '' : texts.Txt_NoNotes"
            />
          } @else {
            <p>{{ texts.Txt_Scan }}</p>
          }
          @if (accounts.value; as list) {
            @if (list.length) {
              <div class="card">
                <choose-paying-account
                  [accounts]="list"
                  [account]="state.selectedAccount"
                  (choose)="state.selectedAccount = $event"
                />
              </div>
              <form (submit)="$event.preventDefault(); btnAction(texts)">
                <zorv-textbox
                  valueType="amount"
                  [labelText]="texts.Lbl_Amount"
                  [currencySymbol]="currency"
                  [decimalFormat]="false"
                  [errorText]="wrong(texts)"
                  [value]="typed"
                  (onChangeEmitter)="setAmount($event)"
                />
              </form>
              <choice-chips
                [label]="texts.Lbl_FastCash"
                [values]="fastCash"
                [chosen]="[state.selectedAmount]"
                [show]="show"
                [isOff]="isOff"
                [spokenName]="spokenNameIn(spoken)"
                (choose)="setAmount(show($event))"
              />
            } @else {
              <notice-box kind="bad" [text]="texts.Txt_NoSource" />
            }
          } @else {
            <loading-state [of]="accounts" [failure]="texts.Err_Accounts" />
          }
          @if (texts.Txt_JetcoCW_AmountEnt_200_DisclaimerHereTxtLink) {
            <button type="button" class="link" (click)="openPdf(texts)">{{ texts.Lnk_Disclaimer }}</button>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="machine ? fillInName(texts.Btn_Withdraw, { amount }) : texts.Btn_Scan"
            [disabled]="btnScanWithdrawDisable"
            [spinnerBtn]="isBusy"
            (onTapEmitter)="btnAction(texts)"
          />
          @if (machine) {
            <button type="button" class="button button-quiet" [disabled]="isBusy" (click)="scan(texts)">
              {{ texts.Btn_ScanAnother }}
            </button>
          }
        </div>
        <question-sheet
          [status]="!!errorMessageBs"
          [title]="texts.Err_Title"
          [text]="errorMessageBs"
          [noText]="texts.Txt_JetcoCW_AmountEnt_200_Close"
          (no)="errorMessageBs = ''"
        />
      </zorv-page>
    }
  `,
})
export class JetcoCWAmountEnt200Component {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly common = inject(CommonService);
  private readonly scanner = inject(Scanner);
  private readonly service = inject(JcappService);
  private readonly utils = inject(AppUtils);
  private readonly origin = paymentOrigin();
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('JetcoCW_AmountEnt_200');
  readonly spoken$ = loadTexts('JetcoCW_Aria');
  readonly fillInName = fillInName;
  readonly joined = joined;
  readonly fastCash = fastCash;
  /**
   * Stands before the fields below because initialisers run in order and the typed text reads it
   * at once. A spent withdrawal is cleared here, before anything is shown.
   */
  readonly state = openCash();
  /** The notes', whatever the account has. */
  readonly currency = this.utils.getLocalCurrency();
  /**
   * A function, so that the accounts can be loaded again after a failed call. Each load also
   * renews the selected account, which would otherwise keep its old balance.
   */
  readonly accounts = new Loading(() =>
    this.service.accounts().pipe(
      tap((accounts) => {
        // The proposal counts only while nothing is selected; a choice made earlier stays.
        const { selectedAccount: chosen = foremost(accounts) } = this.state;
        // Matched by id to get the object from the new list. If the account is no longer listed,
        // the selection becomes undefined and the button goes off until he chooses again.
        this.state.selectedAccount = accounts.find((one) => one.sourceAccountId === chosen?.sourceAccountId);
      }),
    ),
  );
  /**
   * An arrow function, since the chips receive it without this component. A tapped chip passes
   * through it too, so the field gets the same formatted text that the chip shows.
   */
  readonly show = (amount: string): string => this.utils.amountFormatter(readDecimal(amount));
  /** The machine can't pay it out. */
  readonly isOff = (amount: string): boolean =>
    this.state.scanned !== undefined && !validateATMCash(this.state.scanned.qrSnPResponse, amount);
  /** With the currency, which stands beside the field only, and how it stands with this amount. */
  readonly spokenNameIn =
    (words: Texts['JetcoCW_Aria'] | null) =>
    (amount: string): string =>
      joined(
        ' ',
        this.utils.formatCurrencyHelper(this.currency, readDecimal(amount)),
        amount === this.state.selectedAmount && words?.Lbl_JetcoCW_Selected,
        this.isOff(amount) && words?.Lbl_JetcoCW_Disable,
      );
  /**
   * Filled from the road's state, so an amount chosen earlier is there when the screen is built
   * again. From then on it holds the text just as it was entered.
   */
  typed: string = this.state.selectedAmount ? this.utils.amountFormatter(this.state.selectedAmount) : '';
  /**
   * The sheet is open exactly while this isn't empty; closing it empties it.
   */
  errorMessageBs = '';
  private isScanning = false;

  /**
   * Scanning and withdrawing are tracked apart, but either one blocks the main button and another
   * scan.
   */
  get isBusy(): boolean {
    return this.isScanning || this.state.withdrawal.isBusy;
  }

  /** Empty when the machine has no notes that could be had, or nobody knows of any. */
  get availableNotes(): string {
    // An empty result has two meanings, which the template tells apart by the machine's own list:
    // a list without usable notes brings the warning, a missing list brings none.
    const { scanned } = this.state;
    return scanned ? notesIn(scanned.qrSnPResponse).map(this.utils.amountFormatter).join(' · ') : '';
  }

  get amount(): string {
    const { selectedAmount } = this.state;
    return selectedAmount ? this.utils.formatCurrencyHelper(this.currency, selectedAmount) : '';
  }

  get btnScanWithdrawDisable(): boolean {
    // Before a machine is scanned, nothing is off for its notes, so just the wish and the balance
    // decide.
    return !this.wish || this.isBeyondAccount || this.isOff(this.wish.transactionAmount);
  }

  /**
   * The text and the amount read from it must change together: the field shows one, while the
   * checks and the bank's calls use the other.
   */
  setAmount(typed: string): void {
    this.typed = typed;
    this.state.selectedAmount = this.utils.readTyped(typed);
  }

  wrong({ Err_Exceeds, Err_Notes }: AmountTexts): string {
    // Without an account and a positive amount there is nothing to judge, so an untouched field
    // shows no error.
    if (!this.wish) return '';
    // The balance comes before the notes. An amount that fails both checks shows Err_Exceeds
    // alone.
    if (this.isBeyondAccount) return Err_Exceeds;
    return this.isOff(this.wish.transactionAmount) ? Err_Notes : '';
  }

  btnAction(texts: AmountTexts): void {
    const { state, wish } = this;
    // The form's submit event comes here without passing the button, so its disabled state has to
    // be checked again.
    if (!wish || this.btnScanWithdrawDisable || this.isBusy) return;
    // The wish goes along, so that the bank is asked about it before the scanner opens.
    if (!state.scanned) return this.scan(texts, wish);
    // Kept before sending, because the result screen reads the amount and the account's name from
    // here and not from the current selection.
    state.sent = { account: state.selectedAccount, amount: wish.transactionAmount };
    state.withdrawal.send(this.service.withdrawal(wish, state.scanned.content)).subscribe((outcome) => {
      // Replaces this address in the history, so that going back from the result doesn't lead to
      // the form of a finished withdrawal.
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // Nobody can say whether the money was paid out, so the screen is left without showing
      // either a result or an error.
      if (outcome.kind === 'unknown') this.wayBack.leave(this.origin);
      if (outcome.kind !== 'refused') return;
      // It may have been too late for what the bank had agreed to.
      state.preprocessed = undefined;
      this.withdrawalCallApiErrorMsgHandler(outcome.why, texts);
    });
  }

  /** Nobody holds his phone to a machine for an amount that the bank won't give him. */
  scan(texts: AmountTexts, wish?: Wish): void {
    // Scanning another machine passes no wish. The single null then merely starts the chain. With
    // a wish, a refusal by the bank skips the scanner and goes straight to the error handler.
    const agreed: Observable<unknown> = wish ? this.service.preprocess(wish) : of(null);
    // Set before subscribing: a chain that ended at once would otherwise have reset it already,
    // and the screen would stay busy.
    this.isScanning = true;
    // An empty scan is filtered out, so the chain completes silently and the machine scanned
    // before stays. The flag is reset on success, failure and an empty scan alike, and also when
    // the screen is destroyed, which cancels the rest.
    agreed
      .pipe(
        switchMap(() => this.scanner.showScannerNative()),
        filter(Boolean),
        switchMap((content) => this.service.readMachine(content)),
        finalize(() => (this.isScanning = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: (failure: unknown) => this.withdrawalCallApiErrorMsgHandler(failure, texts) });
  }

  openPdf({ Txt_JetcoCW_AmountEnt_200_DisclaimerHereTxtLink: link }: AmountTexts): void {
    this.common.openInBrowser(link);
  }

  private get wish(): Wish | undefined {
    const { selectedAccount, selectedAmount } = this.state;
    // Zero counts as no wish, just like a missing amount or account.
    if (!selectedAccount || !isPositive(selectedAmount)) return undefined;
    return { sourceAccountId: selectedAccount.sourceAccountId, transactionAmount: selectedAmount };
  }

  private get isBeyondAccount(): boolean {
    const { selectedAccount: account, selectedAmount: amount } = this.state;
    // The notes are in local money but the account may hold another currency, so each amount is
    // compared together with its own.
    const available = { amount: account?.availableBalance, currency: account?.sourceAccountCurrencyCode };
    // Only a plain true blocks the customer; an answer that is neither yes nor no doesn't.
    return isMoreThan({ amount, currency: this.currency }, available) === true;
  }

  private withdrawalCallApiErrorMsgHandler(failure: unknown, texts: AmountTexts): void {
    // What isn't a failed call is put down to the scanner. It neither reloads the accounts nor is
    // logged.
    if (!(failure instanceof CallFailure)) {
      this.errorMessageBs = texts.Err_NoScanner;
      return;
    }
    // The balances may be out of date after a failed call. The reload keeps the selection by its
    // id.
    this.accounts.lookAgain();
    const known: Readonly<Record<string, string>> = texts.errorCodes;
    // The app's own text for the code comes first, then the bank's message unless it is empty,
    // then the general one. An unknown code with the message "Limit reached" shows "Limit
    // reached".
    this.errorMessageBs =
      known[failure.customCode] ?? (failure.errorMsg || texts.Txt_JetcoCW_AmountEnt_200_PageLoadErrorMsg);
    // Failures without a code are shown but not logged.
    if (failure.customCode) this.logErrorInSiteCat(this.errorMessageBs);
  }

  private logErrorInSiteCat(message: string): void {
    // The logged error carries the wording that the customer saw, so it varies with the texts
    // loaded.
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      {
        linkTrackVars: errorVars,
        evarPageName: 'MobileApp|R47|QR|ATM Cash Withdrawal|Initial Screen',
        cust_error: `QR:Cash Withdrawal:${message}`,
      },
      'QR:Cash Withdrawal Error Occurred',
    );
  }
}
