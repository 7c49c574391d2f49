/*
 * Collects what a payment to the chosen biller still needs: the reference, the kind of bill where
 * that is asked for, and whether to remember the payee under a nickname. What is typed goes
 * straight into payBillRoad.state, so the screen itself holds only the flags for its two sheets.
 * The biller must stand in that state before the screen is made. goOn() turns biller and details
 * into the recipient that the review works with, and from then on changeBiller() asks before it
 * goes back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { Payment700 } from '../../shared/leave-payment';
import { type Details, isComplete, isFreeText, newRecipient, withReference } from '../details';
import { BillTypeField } from '../parts/bill-type';
import { ReferenceField } from '../parts/reference-field';
import { PayBillService } from '../pay-bill-service';
import { payBillRoad, steps } from '../road';
import { tags, tellStep } from '../tags';
import { loadTexts } from '../texts';

/** How a company knows the customer, and whether it becomes one of his payees. */
@Component({
  selector: 'enter-details',
  imports: [AsyncPipe, controls, BillTypeField, Payment700, ReferenceField],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Details" (back)="changeBiller()" />
        <main class="page-body">
          <div class="card">
            <button type="button" list-row (click)="changeBiller()">
              <small>{{ texts.Lbl_Company }}</small>
              {{ biller?.merchantName }}
            </button>
          </div>
          <reference-field
            [label]="texts.Lbl_Reference"
            [reference]="details.reference"
            (referenceChange)="details = withReference(details, $event)"
          />
          @if (whereToFind((help$ | async)?.Txt_PayBillMerchCategory); as where) {
            <p>{{ fillIn(texts.Txt_ReferenceHint, { where }) }}</p>
          }
          <button type="button" class="link" (click)="findReference()">
            {{ texts.Txt_PayBillInputTapHere }}
          </button>
          @if (types) {
            <bill-type
              [label]="texts.Lbl_PayBillInputSelectBillType"
              [types]="types"
              [code]="details.billType"
              (codeChange)="selectBillType($event)"
            />
          }
          <zorv-switch
            [toggleSwitchLabel]="texts.Lbl_Remember"
            [toggleState]="details.rmbPayee"
            [disableSwitch]="!details.reference.trim()"
            (toggleOutPut)="toggleNickname($event.switchState)"
          />
          @if (details.rmbPayee) {
            <zorv-textbox
              [labelText]="texts.Lbl_Nickname"
              [value]="details.nickName"
              [errorTextTitle]="texts.Txt_InvalidMerchantAccNoErr"
              [errorText]="isFreeText(details.nickName) ? '' : texts.Txt_PayBillInputPayeeNickNameErr"
              (onChangeEmitter)="change({ nickName: $event })"
            />
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Next" [disabled]="!canGoOn" (onTapEmitter)="goOn()" />
          <button type="button" class="button button-quiet" (click)="cancel()">{{ texts.Lbl_Cancel }}</button>
        </div>
        <question-sheet
          [status]="isChanging"
          [title]="texts.Txt_PayBillChangeBillerMsgHeader"
          [text]="texts.Txt_PayBillChangeBillerMsgTxt"
          [yesText]="texts.Lbl_PayBillChangeBillerOk"
          [noText]="texts.Btn_Keep"
          (yes)="goBack()"
          (no)="isChanging = false"
        />
        <leave-payment [sheetStatus]="isLeaving" (navigateEmitter)="isLeaving = false" />
      </zorv-page>
    }
  `,
})
export class EnterDetails {
  private readonly service = inject(PayBillService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);

  readonly texts$ = loadTexts('PayBill_280');
  /**
   * These are the texts that the find-reference screen lists in full; here whereToFind() picks the
   * one entry that fits the biller.
   */
  readonly help$ = loadTexts('PayBill_285');
  readonly fillIn = fillIn;
  readonly isFreeText = isFreeText;
  readonly withReference = withReference;
  /**
   * Read once, at creation: a biller put on the road later would not show here. It may be
   * undefined, which the template, whereToFind() and goOn() each allow for.
   */
  readonly biller = payBillRoad.state.biller;
  isChanging = false;
  isLeaving = false;

  /** Of a company that has only one kind of bill, that is the one. */
  readonly types = inject(AppStore).getGlobalConfig().functionsEligible.displaybillType
    ? new Loading(() =>
        this.service
          .apiMerchantBillInfo(this.biller?.merchantID ?? '')
          .pipe(
            tap(
              ([only, ...others]) => only && !others.length && this.change({ billType: only.billTypeCode }),
            ),
          ),
      )
    : undefined;

  constructor() {
    tellStep(this.analytics, 'enterOrganisationDetails', 'step2');
  }

  /** They stay on the road: who comes back finds what he has typed. */
  get details(): Details {
    return payBillRoad.state.details;
  }

  /**
   * Lets the template assign a whole new object, as it does with the outcome of withReference().
   * The object in the state is replaced here, not altered in place.
   */
  set details(details: Details) {
    payBillRoad.state.details = details;
  }

  /**
   * Where bill types are not asked for, the list is empty and isComplete() judges by the details
   * alone. Where they are, an undefined value means that there is no list yet: the button then
   * stays off, and isComplete() is not even called.
   */
  get canGoOn(): boolean {
    const types = this.types ? this.types.value : [];
    return types !== undefined && isComplete(this.details, types);
  }

  /**
   * Lays the given fields over the present ones. With { nickName: 'Gas' } the reference and
   * rmbPayee stay as they were.
   */
  change(details: Partial<Details>): void {
    this.details = { ...this.details, ...details };
  }

  /**
   * The first entry that fits by id or by exact name wins, so an earlier match by name comes
   * before a later one by id. Until help$ has given its texts the template passes undefined; the
   * default list turns that into no match, and the hint is left out.
   */
  whereToFind(help: readonly { merchantId: string; merchantName: string; merchantAccDesc: string }[] = []) {
    const { merchantID, merchantName } = this.biller ?? {};
    return help.find((one) => one.merchantId === merchantID || one.merchantName === merchantName)
      ?.merchantAccDesc;
  }

  selectBillType(billType: string): void {
    this.logger.logMsgToServer('Selected a bill type on Enter Bill Details page');
    this.change({ billType });
  }

  toggleNickname(rmbPayee: boolean): void {
    this.logger.logMsgToServer(
      "Toggled 'remember bill payee' option at Billing organization details selection page",
    );
    // Only the flag changes. A nickname typed before stays in the details while its box is hidden,
    // and stands there again when the switch is turned back on.
    this.change({ rmbPayee });
    this.tag('Bill Pay:Remember this bill payee button clicked');
  }

  findReference(): void {
    this.logger.logMsgToServer(
      "Clicked on 'learn more' option at Billing organization details selection page",
    );
    this.animation.routingService('forward', '', steps.findReference);
  }

  /** Who has been further on already is asked first. */
  changeBiller(): void {
    // The recipient is the sign of that, since goOn() sets it on the way to the review.
    if (payBillRoad.state.recipient) this.isChanging = true;
    else this.goBack();
  }

  /**
   * Serves both the direct way back and the yes of the question sheet, so it closes the sheet
   * first. Nothing typed is cleared.
   */
  goBack(): void {
    this.isChanging = false;
    this.animation.routingService('backward', '', '');
  }

  /**
   * Leaves nothing yet: it only opens the leave-payment sheet, which asks in its turn.
   */
  cancel(): void {
    this.isLeaving = true;
    this.tag('Bill Pay:Cancel button clicked');
  }

  goOn(): void {
    // Repeats the condition of the button and adds the biller, which canGoOn does not look at.
    if (!this.biller || !this.canGoOn) return;
    // Has to come before the navigation, because the review shows its form only with a recipient
    // in the state. It is built anew at each pass, so details changed after coming back take the
    // place of the earlier ones.
    payBillRoad.state.recipient = newRecipient(this.biller, this.details);
    this.animation.routingService('forward', '', steps.review);
  }

  private tag(action: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.action('Enter Organisation Details', action));
  }
}
