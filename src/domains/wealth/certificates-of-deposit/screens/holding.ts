/*
 * Shows one certificate from the customer's holdings, found by the `accountId` and `securityCode`
 * in the address. The account's whole list is loaded and the one holding is picked from it; the
 * template then shows its gain or loss and its facts. A certificate that has not matured gets a
 * sell button, which sells nothing itself: it opens a question whose yes leads to the chat. A
 * matured one gets a notice instead.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import Big from 'big.js';
import { map } from 'rxjs';
import { showPercent } from '#base/money';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { accountBy } from '#core/stores/customer-profile';
import { chat } from '#domains/information/help/public';
import { BondFacts } from '../../bond-detail/public';
import { CertificateDepositApiService } from '../certificate-api';
import { hasMatured, holdingFacts } from '../facts';
import type { CertificateHolding } from '../records';
import { loadTexts } from '../texts';

/** What has become of a certificate that the customer holds. */
@Component({
  selector: 'certificate-holding',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Holding" />
        <main class="page-body">
          @if (opened.value; as holding) {
            @let gain = gainIn(holding);
            <section class="card">
              <h2>{{ holding.securityName ?? holding.securityCode }}</h2>
              @if (gain) {
                <p [class]="gain.kind">{{ gain.text }}</p>
              }
              <bond-facts [facts]="holdingFacts(holding, texts, utils)" />
            </section>
            @if (!hasMatured(holding)) {
              <div class="card">
                <button type="button" list-row icon="cash" (click)="showSellNotice = true">
                  {{ texts.Btn_Sell }}
                </button>
              </div>
            } @else {
              <notice-box [text]="texts.Txt_OnItsWay" />
            }
          } @else {
            <loading-state [of]="opened" [failure]="texts.Err_Holding" />
          }
        </main>
        <question-sheet
          [status]="showSellNotice"
          [title]="texts.Hdr_SellNotice"
          [text]="texts.Txt_SellNotice"
          [yesText]="texts.Btn_Ask"
          [noText]="texts.Btn_Close"
          (yes)="wayBack.leadOn(chat)"
          (no)="showSellNotice = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-l);
    }

    p {
      margin-top: var(--space-3);
      font-size: var(--text-l);
      font-weight: 600;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class CertificateHoldingDetail {
  private readonly certificates = inject(CertificateDepositApiService);
  private readonly store = inject(AppStore);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts();
  protected readonly chat = chat;
  /**
   * This and the next field only hand imported functions to the template, which can reach nothing
   * but members of its class.
   */
  protected readonly hasMatured = hasMatured;
  protected readonly holdingFacts = holdingFacts;
  protected readonly opened = loadingByAddress((address) => {
    // A missing parameter becomes an empty string, so the lookup and its fallback have a string to
    // work with.
    const named = address.get('accountId') ?? '';
    // A link may have another of the account's ids.
    const accountId = accountBy(this.store.getCustomerProfile(), named)?.cloakedAccountNo ?? named;
    return this.certificates.getExsitHoldingList(accountId).pipe(
      map((all) => {
        // The first entry with this code wins if the list has several.
        const holding = all.find(({ securityCode }) => securityCode === address.get('securityCode'));
        // Thrown within `map`, this becomes an error of the stream, so a missing holding ends as a
        // failed load and not as a value without content.
        if (!holding) throw new Error('He holds no such certificate');
        return holding;
      }),
    );
  });
  /**
   * Set by the sell button, cleared by the sheet's no.
   */
  protected showSellNotice = false;

  /** "- 2.5%". Nothing has changed, or nobody knows: nothing shows. */
  protected gainIn({ unrealizedGainOrLossPercentage }: CertificateHolding) {
    // The `&&` keeps a missing or empty percentage away from Big, which throws on what it can't
    // read as a number.
    const gain = unrealizedGainOrLossPercentage && new Big(unrealizedGainOrLossPercentage);
    // A Big is an object and so truthy even at zero, which is why zero needs its own check.
    if (!gain || gain.eq(0)) return undefined;
    // `kind` is also the CSS class of the paragraph, so it must match `.gain` and `.loss` in the
    // styles.
    const [kind, sign] = gain.gt(0) ? (['gain', '+'] as const) : (['loss', '-'] as const);
    // The sign is written apart, so the number goes in without its own: "-2.5" gives "-" and
    // "2.5". `toFixed()` without an argument keeps all decimals and avoids exponents.
    return { kind, text: `${sign} ${showPercent(gain.abs().toFixed(), this.utils.format)}` };
  }
}
