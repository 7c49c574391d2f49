/*
 * A dead end for a customer without an account in the needed currency: it names that currency in a
 * failure message and offers one button, which leaves for home.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { home } from '#core/routing/home';
import { fundPurchaseRoad } from '../../fund-buy/public';
import { neededCurrency } from '../../shared/fund-account-opening';
import { loadTexts } from '../texts';

/** Who has no account in the currency that it takes, mostly the market's own, can't open one for funds. */
@Component({
  selector: 'no-account-for-funds',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [hasFailed]="true"
            [title]="texts.Hdr_NoAccount"
            [text]="fillIn(texts.Txt_NoAccount, { currency })"
          />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Leave" (onTapEmitter)="wayBack.leave(home)" />
        </div>
      </zorv-page>
    }
  `,
})
export class NoAccount {
  protected readonly wayBack = inject(WayBack);
  /**
   * Worked out once, when the screen is made, from the market's own currency and the fund of the
   * order under way. The route to this screen checks only the sign-on, not that the order has a
   * fund.
   */
  protected readonly currency = neededCurrency(
    inject(AppUtils).getLocalCurrency(),
    fundPurchaseRoad.state.fund,
  );
  protected readonly texts$ = loadTexts('noAccount');
  /**
   * A template reaches only members of its class, so the imported route and function are repeated
   * as fields.
   */
  protected readonly home = home;
  protected readonly fillIn = fillIn;
}
