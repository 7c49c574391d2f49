/*
 * Lets the customer check a payment, accept the terms and send it. The facts and the switch for
 * saving the payee work on the shared state itself, while the tick for the terms belongs to this
 * screen and starts empty on each visit. Confirming builds the request, keeps a copy of the state
 * for the result, sends, and then picks the next screen by the kind of answer. Cancelling only
 * opens the sheet that asks about leaving.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { type CheckBoxInput } from '#core/controls/check-box';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { Payment700 } from '../../../shared/leave-payment';
import { loadBusinessContent } from '../../business-content';
import { PayByCardEntry } from '../../entry';
import { Confirmation } from '../confirmation';
import { faceOf } from '../groups';
import { SetUpFacts } from '../parts/set-up-facts';
import { payeeOf } from '../payee';
import { SetUpHeader } from '../parts/set-up-header';
import { TermsCard } from '../parts/terms-card';
import { setUpRoad, steps } from '../road';
import { failed } from '../tags';
import { loadTexts, type Texts } from '../../texts';

/** The last look at a payment by card, with instalments or without. */
@Component({
  selector: 'review-set-up',
  imports: [AsyncPipe, controls, Payment700, SetUpFacts, SetUpHeader, TermsCard],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Review" />
        <main class="page-body">
          <set-up-facts [setUp]="state" [content]="(content$ | async) ?? undefined" />
          @if (canSavePayee) {
            <zorv-switch
              class="card"
              [toggleSwitchLabel]="texts.Lbl_TollwayReg_Rcp_SavetoPayeeList"
              [toggleState]="state.savesPayee"
              (toggleOutPut)="state.savesPayee = $event.switchState"
            />
          }
          <terms-card [label]="texts.Link_TollwayReg_Rcp_TnC" />
          <zorv-checkbox [checkBoxInputs]="tollwayTnc" [itemName]="texts.Txt_TollwayReg_Rcp_Desc1" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!tollwayTnc.checked"
            [spinnerBtn]="state.payment.isBusy"
            (onTapEmitter)="confirmPay(texts)"
          />
          <button
            type="button"
            class="button button-quiet"
            [disabled]="state.payment.isBusy"
            (click)="isLeaving = true"
          >
            {{ texts.Lbl_Cancel }}
          </button>
        </div>
        <leave-payment [sheetStatus]="isLeaving" [wayOut]="closeFlow" (navigateEmitter)="isLeaving = false" />
      </zorv-page>
    }
  `,
})
export class ReviewSetUp {
  private readonly confirmation = inject(Confirmation);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly entry = inject(PayByCardEntry);

  readonly texts$ = loadTexts('TollwaySetup_600');
  readonly content$ = loadBusinessContent();
  readonly state = setUpRoad.state;
  /**
   * The checkbox is handed this same object, and both the button and confirmPay read checked from
   * it, so it must not be swapped for a copy.
   */
  readonly tollwayTnc: CheckBoxInput = { checked: false };
  isLeaving = false;
  /**
   * An arrow function, as leave-payment gets it as a value and calls it without this component in
   * front.
   */
  readonly closeFlow = (): void => this.entry.leave(this.state);

  /** Merchants have no place among the payees. */
  get canSavePayee(): boolean {
    // A payee already registered, or taken over from an earlier payment, is not offered for saving
    // either. A group of type BANK with neither gives true; the same group with ifEpsco set has
    // the face of a biller and gives false.
    const { group, registered, again } = this.state;
    return group !== undefined && faceOf(group) === 'account' && !registered && !again;
  }

  /**
   * Nothing is sent without a complete request and accepted terms, whatever state the button is
   * in. For instance, a change of amount drops the fee, and without a fee there is no request.
   */
  confirmPay({ Txt_WhereToLook }: Texts['TollwaySetup_600']): void {
    const { state } = this;
    const request = this.confirmation.requestFor(state);
    if (!request || !this.tollwayTnc.checked) return;
    // Taken before sending, so that the result screen finds it as soon as the answer arrives. The
    // copy is shallow: replacing a field of the state leaves it alone, but changing an object
    // inside a field would show in both.
    state.sent = { ...state };
    state.payment
      .send(this.confirmation.setUp(request, payeeOf(state), Txt_WhereToLook))
      .subscribe(({ kind }) => {
        if (kind === 'refused')
          this.analytics.triggerSiteCatalyst(
            'PAGELOAD',
            failed('Review & Confirm', 'Tollway:Payment Unsuccessful'),
          );
        // An unknown outcome leaves the flow and shows neither success nor failure. The kind left
        // moves nowhere, done goes to the result, and the remaining kinds, refused among them, go
        // to the failure screen.
        if (kind === 'unknown') this.closeFlow();
        else if (kind !== 'left')
          this.animation.routingService('forward', '', kind === 'done' ? steps.result : steps.failure, {
            replaceUrl: true,
          });
      });
  }
}
