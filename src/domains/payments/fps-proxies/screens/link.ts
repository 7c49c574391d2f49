/*
 * Shows the chosen proxy, an account choice and the default-bank switch, and sends the
 * registration when the customer taps the button. The account and the switch live in
 * fpsRoad.state, which the screen reads back when it sends. The fps-sent-change element in the
 * template does the sending, so the button hands it over by its template reference.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { FpsAccountChoice } from '../parts/account-choice';
import { FpsDefaultBank } from '../parts/default-bank';
import { FpsSentChange } from '../parts/sent-change';
import { FpsApiService } from '../fps-api-service';
import { registration } from '../proxies';
import { chosenProxy, fpsRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Links a number or an address to an account. */
@Component({
  selector: 'fps-link',
  imports: [AsyncPipe, controls, FpsAccountChoice, FpsDefaultBank, FpsSentChange],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Link" />
        <main class="page-body">
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Txt_Kinds[proxy.regType]"
              [contentValue]="proxy.regNumber"
            />
          </div>
          <fps-account-choice [label]="texts.Lbl_LinkTo" />
          <fps-default-bank [isFixed]="isDefaultFixed" />
          <p>
            {{ texts.Txt_Agree }}
            <button type="button" class="link" (click)="openTerms()">{{ texts.Lnk_Terms }}</button>
          </p>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Register"
            [disabled]="!state.selectSrcObj"
            [spinnerBtn]="state.change.isBusy"
            (onTapEmitter)="registerProxy(change)"
          />
        </div>
        <fps-sent-change #change />
      </zorv-page>
    }
  `,
})
export class FpsLinkComponent {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts();
  readonly state = fpsRoad.state;
  readonly proxy = chosenProxy();
  readonly isDefaultFixed = inject(FpsApiService).isDefaultFixed(this.proxy);

  constructor() {
    // Only a missing value is filled in. A false that already stands in the shared state survives
    // when the screen is created anew.
    this.state.toggleStateObj ??= true;
  }

  /**
   * Without an account nothing is sent, the same condition that disables the button. The default
   * of true applies only where toggleStateObj is undefined, so a switch that was turned off goes
   * to the bank as false.
   */
  registerProxy(change: FpsSentChange): void {
    const { selectSrcObj: account, toggleStateObj: isDefault = true } = this.state;
    if (account) change.send('register', registration(this.proxy, { account, isDefault }));
  }

  openTerms(): void {
    this.animation.routingService('forward', '', steps.terms);
  }
}
