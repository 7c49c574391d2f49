/*
 * Tells why a payment could not be made and offers the way out. The errorCode of the query is
 * looked up in the screen's own texts: a known code gives its reason, any other the general text,
 * the bank's words if there are some, and the telephone numbers. Query and navigation state are
 * read once, at creation, so the navigation that leads here has to carry them.
 */
import { AsyncPipe, Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { settings } from '#base/settings';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { NoCardNotice } from '#domains/cards/locked-card/public';
import type { FailureDetails } from '../../shared/failure';
import { paymentOrigin } from '../../shared/origin';
import { loadTexts, type Texts } from '../texts';

/** A payment that the customer can't mend where he was. What the address says only chooses among our own words. */
@Component({
  selector: 'payment-failure',
  imports: [AsyncPipe, controls, NoCardNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_NotPaid" [hasFailed]="true" />
          @let known = reason(texts);
          @if (known && hasNoPayer) {
            <no-card-notice [text]="known" />
          } @else {
            <notice-box [kind]="known ? 'warn' : 'bad'" [text]="known ?? texts.Txt_Other" />
          }
          @if (!known && errorDetails) {
            <p>{{ errorDetails }}</p>
          }
          @if (hasPayee) {
            <p>{{ texts.Txt_NoPayee }}</p>
          }
          @if (!known) {
            <call-us
              [text]="texts.Txt_PayBillErrDesc11"
              [label]="texts.Lbl_PayBillErrZorvPhone"
              [number]="texts.Tel_ZorvphoneContact || numbers.customerService"
            />
            <call-us
              [text]="texts.Txt_PayBillErrDesc16"
              [number]="texts.Txt_PayBillErrDesc17 || numbers.textTelephone"
            />
            @if (texts.Txt_PayBillErrDesc18) {
              <p>{{ texts.Txt_PayBillErrDesc18 }}</p>
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Lbl_PayBillErrDone" (onTapEmitter)="leave()" />
        </div>
      </zorv-page>
    }
  `,
})
export class PaymentFailure {
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly wayBack = inject(WayBack);
  private readonly logger = inject(LoggerService);
  private readonly store = inject(AppStore);
  readonly texts$ = loadTexts('PayBill_900');
  /**
   * Stand in where the texts hold no telephone number of their own.
   */
  readonly numbers = settings.links;
  private readonly origin = paymentOrigin();
  private readonly errorCode = this.address.get('errorCode');
  /**
   * Counts only together with a known reason: the template shows the card notice if reason() has
   * found a text for this code too, else the general box.
   */
  readonly hasNoPayer = this.errorCode === 'noValidSourceAccounts';
  /** The bank's own words. */
  readonly errorDetails = (inject(Location).getState() as FailureDetails | null)?.errorDetails;
  /**
   * Query values are strings, so the comparison is with the word; a missing value counts as false.
   */
  readonly hasPayee = this.address.get('hasPayee') === 'true';

  leave(): void {
    this.logger.logMsgToServer('PayBill900 | Done');
    // To be read before the next line, which writes the same key without a value. If it is empty,
    // the usual origin serves instead.
    const once = this.store.getCustStore('paymentOriginUrlReview');
    this.store.addCustStore('paymentOriginUrlReview');
    this.wayBack.leave(once || this.origin);
  }

  /** Nothing for what only the bank understands. */
  reason({ Txt_Reasons }: Texts['PayBill_900']): string | undefined {
    // Goes through the object's own entries instead of indexing with the code. So a code such as
    // 'toString' finds nothing inherited, and a missing one, null, equals no key.
    return Object.entries(Txt_Reasons).find(([known]) => known === this.errorCode)?.[1];
  }
}
