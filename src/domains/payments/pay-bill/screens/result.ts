/*
 * Shows that a bill is paid or planned, lists its facts and leads the customer out. It works from
 * what the review has left in payBillRoad.state: the order as sent and the bank's reply, both read
 * once at creation; without a sent order the page stays blank. The constructor reports the outcome
 * and, where the phone has screens of its own, has their dashboard refreshed. leave() then fetches
 * the customer's profile anew first, and goes on even if that fails.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { from, switchMap, timeout } from 'rxjs';
import { type Day, showDay } from '#base/days';
import { session } from '#base/session';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { during } from '#core/session/during';
import { AppStore } from '#core/stores/app-store';
import { paymentOrigin } from '../../shared/origin';
import { isLater } from '../orders';
import { isJomPay, shownReference } from '../payees';
import { payBillRoad } from '../road';
import { tellStep } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What has come of a bill. */
@Component({
  selector: 'bill-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (sent && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="isLater ? texts.Hdr_Planned : texts.Hdr_Paid"
            [text]="isLater ? fillIn(texts.Txt_Planned, { date: written(sent.date) }) : ''"
          />
          <notice-box [text]="enrolment(texts)" />
          <div class="card">
            @for (fact of facts(texts); track fact[0]) {
              <zorv-label-value [labelValue]="fact[0]" [contentValue]="fact[1]" />
            }
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" [spinnerBtn]="isLeaving" (onTapEmitter)="leave()" />
        </div>
      </zorv-page>
    }
  `,
})
export class BillResult {
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);
  private readonly config = this.store.getGlobalConfig();
  private readonly common = inject(CommonService);
  private readonly phone = inject(BridgeService);
  private readonly loggers = inject(LoggerService);
  private readonly logger = this.loggers.prettyLogger('BillResult');
  private readonly wayBack = inject(WayBack);
  private readonly destroyRef = inject(DestroyRef);

  readonly texts$ = loadTexts('PayBill_500');
  readonly fillIn = fillIn;
  readonly written = (day: Day) => showDay(day, 'DD MMMM YYYY');
  private readonly origin = paymentOrigin();
  /**
   * The review's onPressPay() has put this together: the order along with its fee, due date and
   * the description of the bill type.
   */
  readonly sent = payBillRoad.state.sent;
  /**
   * The bare name is the imported function, this.isLater the field. It has to stand below sent, as
   * fields are set in the order in which they are written.
   */
  readonly isLater = this.sent !== undefined && isLater(this.sent);
  private readonly receipt = payBillRoad.state.payment.reply;
  isLeaving = false;

  constructor() {
    // Both words serve twice: as details for the analytics and, further down, as lines in the log.
    const kind = this.sent && isJomPay(this.sent.recipient) ? 'JomPay' : 'Bill Pay';
    const time = this.isLater ? 'Scheduled Payment' : 'Immediate Payment';
    tellStep(inject(AnalyticsEngine), 'billPayPaymentSuccess', 'complete', {
      self_serv_type_detail: kind,
      self_serv_comp_detail: time,
    });
    const status = this.receipt?.payeeEnrollmentStatus;
    if (status) this.report(`payeeEnrollmentStatus : ${status}`);
    this.report(`Payment date : ${this.isLater ? 'future' : 'present'}`);
    this.report(kind);
    this.report(time);
    // Nobody waits for this: a failure is logged and changes nothing on the screen.
    if (this.common.hasPhoneScreens)
      from(this.phone.refreshDashboardData()).subscribe({
        error: (error: unknown) => this.logger.error('refreshDashboardData()', error),
      });
  }

  /**
   * The phone's own screens come next where it has some: they show the accounts as they are now. Who has gone back
   * meanwhile stays where he is.
   */
  leave(): void {
    this.report('Done');
    // Without phone screens there is nothing to refresh, so the way out is taken at once.
    if (!this.common.hasPhoneScreens) return this.wayBack.leave(this.origin);
    this.isLeaving = true;
    // The refresh has to answer first: customerProfile is read inside switchMap, so it is asked
    // for only after that. The ten seconds for a first value run from the subscription and cover
    // both steps together. takeUntilDestroyed stands last and ends the whole chain with the
    // screen; neither handler runs then, and a late profile moves nobody.
    from(this.phone.setAccountRefreshWithCallback({ refreshCustInfo: 'false', accountRefreshAPI: 'true' }))
      .pipe(
        switchMap(() => this.phone.customerProfile),
        timeout(10_000),
        during(session.scope),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (profile) => {
          // Stored before leaving, so that the next screen finds the new profile.
          this.store._setCustomerProfile(profile);
          this.wayBack.leave(this.origin);
        },
        // A timeout lands here as well. The store then keeps the profile it had.
        error: (error: unknown) => {
          this.logger.error('leave()', error);
          this.wayBack.leave(this.origin);
        },
      });
  }

  /** To the bank's log. */
  private report(text: string): void {
    this.loggers.logMsgToServer(`PayBill500 | ${text}`);
  }

  /** Whether the company is a payee now, where that was asked for. */
  enrolment(texts: Texts['PayBill_500']): string {
    // The status in the bank's reply picks the sentence, and the nickname is filled into it. For a
    // new payee called 'Gas', SUCCESS gives Txt_Added with that name; for an existing one it gives
    // an empty text, since nothing has been added.
    const { payeeType, nickName: name = '' } = this.sent?.recipient ?? {};
    const says = {
      SUCCESS: payeeType === 'new' ? texts.Txt_Added : '',
      REJECTED: texts.Txt_Rejected,
      DUPLICATE: texts.Txt_Duplicate,
    };
    const status = this.receipt?.payeeEnrollmentStatus;
    return fillIn(lookUp(says, status, ''), { name });
  }

  /**
   * Pairs each label with its value and keeps the pairs that have something to say. A value that
   * is lacking must therefore become an empty string here. Nickname 'Gas' with organisation 'City
   * Gas' reads 'Gas, City Gas'; if both are the same, the name stands once.
   */
  facts(texts: Texts['PayBill_500']): readonly (readonly [label: string, value: string])[] {
    if (!this.sent) return [];
    const { recipient, source, amount, date, note, fee, dueDate, billTypeDesc = '' } = this.sent;
    const { nickName, billingOrg, billerCode = '', refNo1, refNo2 } = recipient;
    // Writes the fee and the available balance in the currency of the source account too, not only
    // the amount. A missing figure gives the empty string that drops its line.
    const money = (figure?: typeof amount) =>
      figure ? this.utils.formatWithSign(source.sourceAccountCurrencyCode, figure) : '';
    // Decides only the label of the first reference; the second shows wherever there is one.
    const isSchemes = isJomPay(recipient);
    const all = [
      [texts.Lbl_Amount, money(amount)],
      [
        texts.Lbl_PayBillConfirmPaymentFee,
        fee ? `${money(fee)} ${texts.Lbl_PayBillConfirmPaymentFee_apply}` : '',
      ],
      [texts.Lbl_From, `${source.productName ?? ''} ${source.displaySourceAccountNumber}`],
      [texts.Lbl_AvailableCredit, money(this.receipt?.sourceAccount?.sourceAccountAvailableBalance)],
      [texts.Lbl_To, nickName === billingOrg ? nickName : `${nickName}, ${billingOrg}`],
      [texts.Lbl_BillerCode, this.config.functionsEligible.payBillShowBillerCode ? billerCode : ''],
      [isSchemes ? texts.Lbl_PayBillJomPayRef1 : texts.Lbl_PayBillRefNo, shownReference(refNo1, this.config)],
      [texts.Lbl_PayBillJomPayRef2, shownReference(refNo2, this.config)],
      [texts.Lbl_BillType, billTypeDesc],
      [texts.Lbl_Date, this.written(date)],
      [texts.Lbl_DueDate, dueDate ? this.written(dueDate) : ''],
      [texts.Lbl_Note, note.trim()],
      [texts.Lbl_Transaction, this.receipt?.transactionReferenceId ?? ''],
    ] as const;
    // Only an empty string drops out. A lone space would stay, which is why the note is trimmed
    // above.
    return all.filter(([, value]) => value);
  }
}
