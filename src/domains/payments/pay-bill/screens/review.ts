/*
 * Lets the customer set account, amount, date and note of a bill, asks for the fee where there is
 * one, and sends the payment. The inputs live in payBillRoad.state; order is derived from them at
 * each read and stays undefined until they will do, which keeps the buttons off. change() drops
 * the fee and the bank's mark, so that a fee on show fits the present amount, account and day. A
 * failed question or payment goes through refuse(), which either marks what can be mended or leads
 * to the failure screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, type Subscription, tap } from 'rxjs';
import { showDay, today } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { usualCurrency } from '../../shared/currency';
import { leadToFailure } from '../../shared/failure';
import { Payment700 } from '../../shared/leave-payment';
import { paymentOrigin } from '../../shared/origin';
import { PayDate } from '../../shared/pay-date';
import { PayNote } from '../../shared/pay-note';
import { isFreeText } from '../details';
import { hasFee, isLater, type Order } from '../orders';
import { BillTypeField } from '../parts/bill-type';
import { RefusalSheet } from '../parts/refusal-sheet';
import { SourceRow } from '../parts/source-row';
import { PayBillService } from '../pay-bill-service';
import { isJomPay, shownReference } from '../payees';
import { type Refusal, refusalOf } from '../refusals';
import { payBillRoad, steps } from '../road';
import { exceeds, type SourceAccount } from '../sources';
import { tags } from '../tags';
import { loadTexts } from '../texts';

/** The last look at a bill: how much, from where, and when. */
@Component({
  selector: 'review-bill',
  imports: [AsyncPipe, controls, BillTypeField, PayDate, PayNote, Payment700, RefusalSheet, SourceRow],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" (back)="goBack()" />
        <main class="page-body">
          @if (sources.value && state.recipient; as recipient) {
            <div class="card">
              <source-row
                [sources]="sources.value"
                [source]="source"
                [error]="!source || marked === 'source' ? texts.Err_Check : ''"
                (sourceChange)="change({ source: $event })"
              />
              <button type="button" list-row (click)="changePayee()">
                <small>{{ texts.Lbl_To }}</small>
                {{ recipient.nickName }}
                @if (recipient.billingOrg !== recipient.nickName) {
                  <small>{{ recipient.billingOrg }}</small>
                }
              </button>
              <button
                type="button"
                list-row
                [disabled]="recipient.payeeType === 'existing' && !canChangeReferences"
                (click)="onChangeReferenceNo()"
              >
                <small>{{ texts.Lbl_PayBillJomPayRef }}</small>
                @for (reference of references; track $index) {
                  <div>{{ reference }}</div>
                } @empty {
                  {{ texts.Txt_NoReference }}
                }
                @if (state.open; as bill) {
                  <small>{{ fillIn(texts.Txt_Due, { date: showDay(bill.billDueDate) }) }}</small>
                }
                @if (marked === 'reference') {
                  <div class="field-error">{{ texts.Err_Check }}</div>
                }
              </button>
            </div>
            <notice-box [text]="recipient.payeeType === 'existing' ? '' : texts.Txt_ByCard" />
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Lbl_Amount"
              [placeholder]="placeholder"
              [currencySymbol]="utils.currencyLabel(currency)"
              [value]="typed"
              [autoFocus]="!typed"
              [readonly]="state.open !== undefined"
              [errorText]="amtExceed ? texts.Err_Exceeds : marked === 'amount' ? texts.Err_Check : ''"
              (onChangeEmitter)="type($event)"
            />
            @if (types) {
              <bill-type
                [types]="types"
                [code]="recipient.billType"
                [isWrong]="marked === 'billType'"
                (codeChange)="setBillType($event)"
              />
            }
            <pay-date
              [day]="state.date"
              [error]="marked === 'date' ? texts.Err_Check : ''"
              [words]="texts"
              (dayChange)="change({ date: $event })"
            />
            <pay-note
              [label]="texts.Lbl_PayBillTxnNote"
              [isOptional]="true"
              [(note)]="state.note"
              [most]="most"
              [errorTitle]="texts.Txt_Error"
              [error]="isFreeText(state.note) ? '' : texts.Txt_AddNoteError"
              (begin)="tag('Bill Pay:Add a note link clicked')"
            />
          } @else {
            <loading-state [of]="sources" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          @if (fee) {
            <p role="status">
              {{ texts.Lbl_PayBillPaymentFee }}
              <strong>{{ utils.formatWithSign(currency, fee) }}</strong>
              <small>{{ texts.Txt_PayBillPaymentFee_apply }}</small>
            </p>
          }
          @if (hasFee && !fee && !state.payment.isBusy) {
            <zorv-button
              [text]="texts.Lbl_PayBillContinue"
              [disabled]="!order"
              [spinnerBtn]="isAsking"
              (onTapEmitter)="onPressProceed()"
            />
          } @else {
            <zorv-button
              [text]="texts.Lbl_PayBillPayNow"
              [disabled]="!order"
              [spinnerBtn]="state.payment.isBusy"
              (onTapEmitter)="onPressPay()"
            />
          }
          <button
            type="button"
            class="button button-quiet"
            [disabled]="state.payment.isBusy"
            (click)="onPressCancel()"
          >
            {{ texts.Lbl_Cancel }}
          </button>
        </div>
        <question-sheet
          [status]="isChanging"
          [title]="texts.Hdr_ChangeBiller"
          [text]="texts.Txt_ChangeBiller"
          [yesText]="texts.Lbl_PayBillChangeBillerOk"
          [noText]="texts.Btn_Keep"
          (yes)="goBack()"
          (no)="isChanging = false"
        />
        <leave-payment
          [sheetStatus]="isLeaving"
          (asked)="tagQuestion($event)"
          (navigateEmitter)="isLeaving = false"
        />
        <refusal-sheet [refusal]="refusal" (closed)="refusal = undefined" />
      </zorv-page>
    }
  `,
})
export class ReviewBill {
  private readonly service = inject(PayBillService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);
  private readonly store = inject(AppStore);
  private readonly destroyRef = inject(DestroyRef);
  readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('PayBill_300');
  readonly fillIn = fillIn;
  readonly isFreeText = isFreeText;
  readonly showDay = showDay;
  /**
   * The shared object itself, not a copy: what is changed here is still there after a step back.
   * The note field writes its text into it directly, past change(), so a new note leaves the fee
   * standing.
   */
  readonly state = payBillRoad.state;
  private readonly config = this.store.getGlobalConfig();
  private readonly features = this.config.functionsEligible;
  /** A company writes its bills in the country's currency, whatever the customer usually pays in. */
  readonly currency = this.state.open
    ? this.utils.getLocalCurrency()
    : this.state.businessPrimaryCurrency || usualCurrency(this.store, this.utils);
  readonly origin = paymentOrigin();
  /** Characters in a note. */
  readonly most = this.config.getMaxLength_Comment();
  readonly placeholder = this.features.paybillDefaultAmount ?? '';
  /** Back from his references, he finds what he has typed. */
  typed: string = this.state.amount ? this.utils.amountFormatter(this.state.amount) : '';
  isChanging = false;
  isLeaving = false;
  refusal?: Refusal;
  /** What the bank has found wrong, until something is changed. */
  marked: Refusal['field'];
  /** It belongs to this amount, account and day. */
  fee?: Decimal;
  /**
   * The latest question about the fee. change() ends it, and isAsking reads from it whether it is
   * still open.
   */
  private question?: Subscription;

  /**
   * Without a recipient there is nobody to find accounts for: EMPTY ends without a value, and the
   * template stays with its loading part.
   */
  readonly sources = new Loading(() =>
    this.state.recipient
      ? this.service.sourcesOf(this.state.recipient, this.currency).pipe(
          tap(([first]) => {
            // An account chosen earlier is kept; the first of the list is taken only where there
            // is none. If the list is empty there is nothing to pay from, so the failure screen
            // follows at once.
            if (first) this.state.source ??= first;
            else this.fail({ customCode: 'noValidSourceAccounts' });
          }),
        )
      : EMPTY,
  );
  /**
   * Undefined where bill types are not asked for, which also keeps the field out of the template.
   */
  readonly types = this.features.displaybillType
    ? new Loading(() => this.service.apiMerchantBillInfo(this.state.recipient?.merchantId ?? ''))
    : undefined;

  /**
   * Finds the chosen account by its id in the loaded list, so that the figures come from there and
   * not from the object kept in the state. It is undefined before the list has come, and also if
   * the chosen account is not in it: the row then shows its error, and there is no order.
   */
  get source(): SourceAccount | undefined {
    const { sources, state } = this;
    return sources.value?.find((one) => one.sourceAccountId === state.source?.sourceAccountId);
  }

  /**
   * False while the amount or the account is missing, so the error appears only when there are two
   * figures to compare.
   */
  get amtExceed(): boolean {
    const { source } = this;
    const { amount } = this.state;
    return amount !== undefined && source !== undefined && exceeds(amount, source);
  }

  /**
   * True only for an existing payee, and then for JomPay or where the market lets references be
   * edited. For a new one the reference belongs to the details, so onChangeReferenceNo() goes a
   * step back instead.
   */
  get canChangeReferences(): boolean {
    const { recipient } = this.state;
    return (
      recipient?.payeeType === 'existing' && (isJomPay(recipient) || this.features.editableRefNumber === true)
    );
  }

  /** As the company has told them, else as the payee has them. */
  get references(): readonly string[] {
    // An entry without a number falls out, as flatMap drops its empty list: of 'Account' with 12
    // and 'Phone' with nothing, only the first leaves a line.
    const { recipient, references = [] } = this.state;
    const shown = (reference: string) => shownReference(reference, this.config);
    const told = references.flatMap(
      ({ additionalBillReferenceName: name, customerMerchantReferenceNumber: number }) =>
        number ? [joined(' ', name, shown(number))] : [],
    );
    if (told.length > 0) return told;
    // Reached only if the company has told no number at all. With both references empty the list
    // is empty too, and the template says so in words.
    return [recipient?.refNo1, recipient?.refNo2].flatMap((one) => (one ? [shown(one)] : []));
  }

  /**
   * The call in the body is the imported function, not this getter. While it is true and no fee
   * has come, the template offers Continue instead of Pay now.
   */
  get hasFee(): boolean {
    return this.state.recipient !== undefined && hasFee(this.state.recipient, this.features);
  }

  /**
   * A subscription closes by itself on an answer, on a failure and on unsubscribing, so the
   * spinner needs no flag of its own. Before the first question there is none, and undefined is
   * not false.
   */
  get isAsking(): boolean {
    return this.question?.closed === false;
  }

  /** Worked out anew at each look. Nothing while something is missing or wrong. */
  get order(): Order | undefined {
    // A day that is not later goes out as today: chosen on the 4th for the 4th and paid after
    // midnight, the bill bears the 5th.
    const { recipient, amount, date, note } = this.state;
    const { source } = this;
    // Past this line recipient, source and amount are present, as Order demands. amtExceed alone
    // would not do, since it is false without an amount or an account.
    if (!recipient || !source || !isPositive(amount) || this.amtExceed || !isFreeText(note)) return undefined;
    // The first reference is demanded only where the customer can supply it here. A payee whose
    // references are fixed is not held up for lacking one.
    const isReferenceMissing = this.canChangeReferences && !recipient.refNo1;
    if (isReferenceMissing) return undefined;
    // He may have begun before midnight.
    return { recipient, source, amount, date: isLater({ date }) ? date : today(), note };
  }

  /**
   * Two forms of one entry: typed is what the box shows, state.amount what it was read as. The
   * second goes through change(), so each edit of the amount drops the fee.
   */
  type(text: string): void {
    this.typed = text;
    this.change({ amount: this.utils.readTyped(text) });
  }

  /**
   * Written in both places, because the payment is built from the recipient while the details
   * screen shows the details; after a step back the two would differ otherwise. A missing
   * recipient stays missing instead of becoming an object with nothing but a bill type.
   */
  setBillType(billType: string): void {
    const { recipient, details } = this.state;
    this.change({ recipient: recipient && { ...recipient, billType }, details: { ...details, billType } });
  }

  /** A late answer about the fee counts no more, either. */
  change(
    values: Partial<Pick<typeof this.state, 'amount' | 'date' | 'details' | 'recipient' | 'source'>>,
  ): void {
    this.question?.unsubscribe();
    this.fee = undefined;
    this.marked = undefined;
    // Keys that are not named stay as they are, but one that is named with undefined is
    // overwritten too. So an undefined amount from type() takes the place of the former one.
    Object.assign(this.state, values);
  }

  onChangeReferenceNo(): void {
    if (this.canChangeReferences) this.animation.routingService('forward', '', steps.changeReferences);
    else this.goBack();
  }

  /** Of a company that was looked up, its details come first, and keep what stands there. */
  changePayee(): void {
    if (this.state.recipient?.payeeType === 'existing') this.isChanging = true;
    else this.goBack();
  }

  goBack(): void {
    this.isChanging = false;
    this.animation.routingService('backward', '', '');
  }

  /**
   * Only opens the sheet; the entries stay in the state, and the customer can go on with them.
   */
  onPressCancel(): void {
    this.logger.logMsgToServer('Clicked cancel at Review and pay bill page');
    this.isLeaving = true;
    this.tag('Bill Pay:Cancel button clicked');
  }

  tagQuestion(question: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.message('Review and Pay', question));
  }

  tag(action: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.action('Review and Pay', action));
  }

  onPressProceed(): void {
    if (!this.order) return;
    // Kept in the field so that change() can end it when a value changes. It also ends with the
    // screen.
    this.question = this.service
      .feeFor(this.order)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (fee) => {
          // With the fee there, the template swaps Continue for Pay now, so paying takes a second
          // tap with the fee in sight.
          this.fee = fee;
          this.marked = undefined;
        },
        error: (why: CallFailure) => this.refuse(why),
      });
  }

  onPressPay(): void {
    this.logger.logMsgToServer('Clicked pay at Review and pay bill page');
    // Taken once for the whole method: order is worked out anew at each read, and what is recorded
    // as sent must be what is paid.
    const { order, state, fee } = this;
    if (!order) return;
    // Finds nothing where types are not asked for, are not there yet or do not hold this code. The
    // result screen then leaves the line out.
    const type = this.types?.value?.find(({ billTypeCode }) => billTypeCode === order.recipient.billType);
    const billTypeDesc = type?.billDescription;
    // BillResult reads this when it is made, so it has to stand before the navigation below. A new
    // try after a refusal overwrites it.
    state.sent = { ...order, fee, dueDate: state.open?.billDueDate, billTypeDesc };
    // Unlike the question about the fee, this is not cut off with the screen, so the outcome is
    // still acted upon.
    state.payment.send(this.service.payment(order)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.refuse(outcome.why);
      // The result takes the place of the review in the history, so that the browser's way back
      // does not lead to a form already paid.
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // Neither paid nor refused can be said here, so the customer is led out instead of being
      // offered another try.
      if (outcome.kind === 'unknown') this.wayBack.leave(this.origin);
    });
  }

  /**
   * Takes the failures of both the fee question and the payment. Where refusalOf() knows the case,
   * its sheet opens and the field it names is marked until change() clears the mark; otherwise the
   * failure screen takes over. A refusal over the account also has the list of accounts looked up
   * again.
   */
  private refuse(why: CallFailure): void {
    this.refusal = refusalOf(why);
    this.marked = this.refusal?.field;
    if (!this.refusal) this.fail(why);
    else if (this.marked === 'source') this.sources.lookAgain();
  }

  /** There is nothing that he could mend here. */
  private fail(why: Parameters<typeof leadToFailure>[1]): void {
    // For a new recipient hasPayee is true, which makes the failure screen add its sentence about
    // the payee.
    leadToFailure(this.animation, why, { hasPayee: this.state.recipient?.payeeType === 'new' });
  }
}
