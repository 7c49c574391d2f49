/*
 * Shows two tabs, the certificates on offer and those held, once it is clear what has become of
 * the offer that the address may name. `goDeepOffer` settles that while `entry` loads, and the
 * template then shows either that the offer has ended or the tabs. The tab and the offer are kept
 * in the visit on the road and not in this component, so other screens can use them and a return
 * finds them again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { ifRefused } from '#business/api/answers';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { CertificateDepositApiService } from '../certificate-api';
import { HeldCertificates } from '../parts/held-certificates';
import { OfferedCertificates } from '../parts/offered-certificates';
import { certificateRoad } from '../road';
import { loadTexts } from '../texts';

/** The certificates that the bank offers, and those that the customer has. An offer of his own may have led him here. */
@Component({
  selector: 'certificates-of-deposit',
  imports: [AsyncPipe, controls, HeldCertificates, OfferedCertificates, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Certificates" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (!entry.value) {
            <loading-state [of]="entry" [failure]="texts.Err_Offer" />
          } @else if (unableAccess) {
            <div class="page-message">
              <line-icon class="picture" name="calendar" />
              <h2>{{ texts.Hdr_NoOffer }}</h2>
              <p>{{ texts.Txt_NoOffer }}</p>
            </div>
            <zorv-button [text]="texts.Btn_ShowAll" (onTapEmitter)="goNormal()" />
          } @else {
            <lumora-uiux-tab-list class="equal">
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="!visit.isAtHoldings"
                (click)="visit.isAtHoldings = false"
              >
                {{ texts.Tab_Offers }}
              </button>
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="visit.isAtHoldings"
                (click)="visit.isAtHoldings = true"
              >
                {{ texts.Tab_Holdings }}
              </button>
            </lumora-uiux-tab-list>
            @if (visit.isAtHoldings) {
              <held-certificates (investNow)="visit.isAtHoldings = false" />
            } @else {
              <offered-certificates />
            }
          }
        </main>
      </zorv-page>
    }
  `,
})
export class Certificates {
  private readonly certificates = inject(CertificateDepositApiService);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts();
  /**
   * The road's own object and no copy: the offer written to it here is what `offerFor` reads
   * later.
   */
  protected readonly visit = certificateRoad.state;
  /** His offer has ended. */
  protected unableAccess = false;
  /**
   * Loads `true` and nothing else, as the template takes a missing value for loading that goes on
   * or has failed. What was learnt of the offer lies in `visit` and `unableAccess`.
   */
  protected readonly entry = loadingByAddress((address) =>
    this.goDeepOffer(address.get('offerId') ?? undefined),
  );

  constructor() {
    this.certificates.notifyAlert();
  }

  /** Without it, also when he comes back here. */
  protected goNormal(): void {
    // Remembers the id, so that `goDeepOffer` doesn't look it up again and the message doesn't
    // return with the same address.
    this.visit.missedOfferId = this.visit.offerId;
    this.unableAccess = false;
  }

  /** Each offer is looked up once in a visit. */
  private goDeepOffer(offerId?: string): Observable<true> {
    const { offer: known, missedOfferId } = this.visit;
    this.visit.offerId = offerId;
    this.unableAccess = false;
    // Without an id, or with one already settled, there is nothing to ask. If the visit has offer
    // "A" and the address names "A", the tabs show at once; for "B" the bank is asked.
    if (!offerId || [known?.offerId, missedOfferId].includes(offerId)) return of(true);
    // A refusal becomes undefined, and so counts as an offer that has ended rather than as a
    // failure to load.
    return this.certificates.getOfferDetail(offerId).pipe(
      ifRefused(of(undefined)),
      map((offer) => {
        // Written even when it is undefined. An earlier offer is then forgotten, and `offerFor`
        // finds no id to send along.
        this.visit.offer = offer;
        this.unableAccess = !offer;
        return true;
      }),
    );
  }
}
