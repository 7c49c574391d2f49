/*
 * Lets the customer change, reactivate or remove the link of one proxy. The account and the
 * default switch are kept in fpsRoad.state, and a change is built from them by changeOf and handed
 * to the fps-sent-change element. Removal first passes through a question sheet, which also
 * reports to analytics, while the other changes are sent straight from their buttons.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { FpsAccountChoice } from '../parts/account-choice';
import { FpsDefaultBank } from '../parts/default-bank';
import { FpsSentChange } from '../parts/sent-change';
import { type ChangeEvent, changeOf, DEACTIVATE, hasDefaultBank, isChanged, isDefaultHere } from '../proxies';
import { chosenProxy, type FlowType, fpsRoad } from '../road';
import { delinkWarning, wordFor } from '../status';
import { delinkTags, tellPage } from '../tags';
import { loadTexts } from '../texts';

/** Moves a link to another account, wakes it, or removes it. */
@Component({
  selector: 'fps-manage',
  imports: [AsyncPipe, controls, FpsAccountChoice, FpsDefaultBank, FpsSentChange],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_Kinds[proxy.regType]" />
        <main class="page-body">
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Txt_Kinds[proxy.regType]"
              [contentValue]="proxy.regNumber"
            />
          </div>
          <notice-box kind="warn" [text]="isDeactivated ? texts.Txt_Reactivate : ''" />
          <fps-account-choice [label]="wordFor('linkedTo', proxy, texts)" />
          @if (hasDefaultBank(proxy)) {
            <fps-default-bank />
          }
        </main>
        <div class="page-actions">
          @if (isDeactivated) {
            <zorv-button
              [text]="wordFor('reactivate', proxy, texts)"
              [spinnerBtn]="state.change.isBusy"
              (onTapEmitter)="send(change, 'reactivate', 'UPDATE_FPS')"
            />
          } @else {
            <zorv-button
              [text]="texts.Btn_Update"
              [disabled]="disableUpdateButton"
              [spinnerBtn]="state.change.isBusy"
              (onTapEmitter)="send(change, 'update', 'UPDATE_FPS')"
            />
          }
          <button type="button" class="button button-quiet" (click)="deLinkAct()">
            {{ texts.Btn_DeLink }}
          </button>
        </div>
        <question-sheet
          [status]="showDelinkPopUp"
          [title]="texts.Hdr_DeLink"
          [text]="delinkWarning(proxy, texts)"
          [yesText]="texts.Btn_ConfirmDeLink"
          [noText]="texts.Btn_Keep"
          (yes)="deLink(change)"
          (no)="cancelAmend()"
        />
        <fps-sent-change #change />
      </zorv-page>
    }
  `,
})
export class FpsManageComponent {
  private readonly analytics = inject(AnalyticsEngine);
  readonly texts$ = loadTexts();
  readonly hasDefaultBank = hasDefaultBank;
  readonly delinkWarning = delinkWarning;
  readonly wordFor = wordFor;
  readonly state = fpsRoad.state;
  readonly proxy = chosenProxy();
  /**
   * Read once, when the screen is created. It decides which main button is shown: a deactivated
   * link can be reactivated but not updated.
   */
  readonly isDeactivated = this.proxy.registrationIDStatus === DEACTIVATE;
  showDelinkPopUp = false;

  constructor() {
    // The switch starts from what holds for the proxy now, not from true as when a link is new. So
    // an untouched switch doesn't count as a change, and a choice already in the state is kept.
    this.state.toggleStateObj ??= isDefaultHere(this.proxy);
  }

  /**
   * Worked out afresh whenever the template is checked, so the button follows the account and the
   * switch without any subscription. It is disabled as long as isChanged finds no difference from
   * the proxy.
   */
  get disableUpdateButton(): boolean {
    const { selectSrcObj: account, toggleStateObj: isDefault } = this.state;
    return !isChanged(this.proxy, { account, isDefault });
  }

  /**
   * All three changes pass through here. The flow type goes along with the sending, while the
   * event shapes the request: reactivate and update share UPDATE_FPS, and only delink uses
   * DEREGISTER_FPS.
   */
  send(change: FpsSentChange, flowType: FlowType, event: ChangeEvent): void {
    const { selectSrcObj: account, toggleStateObj: isDefault } = this.state;
    change.send(flowType, changeOf(event, this.proxy, { account, isDefault }));
  }

  /**
   * Only opens the question and reports it; nothing goes to the bank until the customer says yes.
   * For a MobileNo the tag is fpsRegDegisterMobile.
   */
  deLinkAct(): void {
    this.showDelinkPopUp = true;
    tellPage(this.analytics, delinkTags[this.proxy.regType][0]);
  }

  cancelAmend(): void {
    this.showDelinkPopUp = false;
    tellPage(this.analytics, delinkTags[this.proxy.regType][1]);
  }

  /**
   * Closes the sheet itself instead of calling cancelAmend, which would report a no to analytics
   * as well.
   */
  deLink(change: FpsSentChange): void {
    this.showDelinkPopUp = false;
    this.send(change, 'delink', 'DEREGISTER_FPS');
  }
}
