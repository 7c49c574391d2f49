/*
 * Shows the terms of one certificate and leads on to its documents or to the help page. The
 * address names the certificate; its record is loaded from there, together with what the list has
 * already said of it. Until the record has come, the template shows the state of loading, and the
 * button to order is missing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { BondFacts } from '../../bond-detail/public';
import { CertificateDepositApiService } from '../certificate-api';
import { offerFacts } from '../facts';
import type { CertificateRecord } from '../records';
import { keyIn, keyOf, listedAs, steps } from '../road';
import { loadTexts } from '../texts';

/** The terms of a certificate that the customer can order. */
@Component({
  selector: 'certificate-detail',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Certificate" />
        <main class="page-body">
          @if (certificate.value; as certificate) {
            <section class="card">
              <h2>{{ certificate.securityName ?? certificate.securityCode }}</h2>
              <bond-facts [facts]="offerFacts(certificate, texts, utils)" (helped)="toHelpPage($event)" />
            </section>
            <div class="card">
              <button type="button" list-row icon="help" (click)="toHelpPage()">
                {{ texts.Link_eCDList_LearnMore }}
              </button>
            </div>
          } @else {
            <loading-state [of]="certificate" [failure]="texts.Err_Certificate" />
          }
        </main>
        @if (certificate.value; as certificate) {
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_eCDDetail_TradeBuy" (onTapEmitter)="goDocuments(certificate)" />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-l);
    }
  `,
})
export class CertificateDetail {
  private readonly animation = inject(AnimationService);
  private readonly certificates = inject(CertificateDepositApiService);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts();
  /**
   * A template reaches only what its class has, hence this field for an imported function.
   */
  protected readonly offerFacts = offerFacts;
  /**
   * The key comes from the address, so the screen also works when it is opened without the list.
   * `listedAs` then finds nothing, and the bank's answer stands alone. It also finds nothing when
   * the certificate opened last from the list has another code.
   */
  protected readonly certificate = loadingByAddress((address) => {
    const key = keyIn(address);
    return this.certificates.getCredIPO(key, listedAs(key));
  });

  /** @param helpType Only what it says of this. */
  protected toHelpPage(helpType?: string): void {
    // A fact passes on the type it needs help with; the row below the facts passes none, and so
    // asks for the whole page.
    this.animation.routingService('forward', '', steps.help, { queryParams: { helpType } });
  }

  protected goDocuments(certificate: CertificateRecord): void {
    // `keyOf` picks the three parts of the key, which `keyIn` can read back. The whole record
    // would put its name, rate and dates into the address as well.
    this.animation.routingService('forward', '', steps.documents, { queryParams: keyOf(certificate) });
  }
}
