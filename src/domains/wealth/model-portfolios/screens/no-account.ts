/*
 * Shows one message and two ways out through WayBack: on to the contact aside, or leaving for
 * home. The whole page sits inside the check on texts$, so nothing is drawn until the texts have
 * come.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { asides } from '../road';
import { loadTexts } from '../texts';

/** For who has no account for funds, and can open none here. */
@Component({
  selector: 'no-fund-account',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_NoMFAccount_Title" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="wallet" />
            <p>{{ texts.Txt_NoMFAccount_Desc }}</p>
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_ContactUs" (onTapEmitter)="wayBack.leadOn(asides.contact)" />
          <button type="button" class="link" (click)="wayBack.leave(home)">{{ texts.Btn_Home }}</button>
        </div>
      </zorv-page>
    }
  `,
})
export class NoFundAccount {
  protected readonly wayBack = inject(WayBack);
  /**
   * A template reaches only members of its class, so the imported constants asides and home are
   * held as fields for the two button handlers.
   */
  protected readonly asides = asides;
  protected readonly home = home;
  protected readonly texts$ = loadTexts('eMFPortfolioAccountOpening_260');
}
