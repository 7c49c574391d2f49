/*
 * Lists the certificates that can be ordered, with an offer made to this customer at the top, and
 * a notice for customers who need special care. The list and the check for care load
 * independently, so neither holds up the other. What is found or chosen here goes into
 * `certificateRoad.state`: the result of the check, and the certificate that is opened. The offer
 * comes from that same state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, of, switchMap, tap } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn, joined } from '#base/text';
import { foremost } from '#base/told';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { CertificateDepositApiService } from '../certificate-api';
import { inCurrency, showDate } from '../facts';
import type { OfferedCertificate } from '../records';
import { certificateRoad, keyOf, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/**
 * Adds `ecd` to the type of the global configuration by declaration merging, and has no effect at
 * run time. The field is optional, so whoever reads it must allow for its absence.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    ecd?: {
      /** Whoever needs special care hears of it with his order, and not before. */
      readonly isVCRestulSupported?: boolean;
    };
  }
}

/** How many show at first. */
const few = 4;

/** The certificates that customers can order. One that is offered to this customer alone comes first. */
@Component({
  selector: 'offered-certificates',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row icon="info" (click)="learnMore()">
          {{ texts.Link_eCDList_LearnMore }}
          <small>{{ texts.Txt_eCDList_HelpText }}</small>
        </button>
      </div>
      <notice-box [text]="needsCare.value ? careIn(texts) : ''" />
      @if (certificates.value; as all) {
        @if (all.length) {
          <div class="card">
            @for (one of isFull ? all : all.slice(0, few); track one.securityCode) {
              <button type="button" list-row (click)="open(one)">
                {{ one.securityName ?? one.securityCode }}
                <small>{{ about(one, texts.Txt_About) }}</small>
                @if (offer?.ecdOffer === one.securityCode) {
                  <small class="offer">{{
                    fillIn(texts.Txt_Offer, { date: showDate(offer!.offerExpiryDate) })
                  }}</small>
                }
                @if (one.yieldRate) {
                  <strong end>{{ percent(one) }}</strong>
                }
              </button>
            }
            @if (!isFull && all.length > few) {
              <button type="button" class="shows-more" list-row (click)="isFull = true">
                {{ texts.Txt_Show_Full_List }}
              </button>
            }
          </div>
        } @else {
          <p class="empty-list">{{ texts.Txt_None }}</p>
        }
      } @else {
        <loading-state [of]="certificates" [failure]="texts.Err_Certificates" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .offer {
      color: var(--good);
    }
  `,
})
export class OfferedCertificates {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(CertificateDepositApiService);
  private readonly investors = inject(BondInvestorsApi);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts();
  protected readonly fillIn = fillIn;
  protected readonly showDate = showDate;
  protected readonly few = few;
  /**
   * Read once, when the component is made. An offer put into the state later doesn't show until
   * the component is made anew.
   */
  protected readonly offer = certificateRoad.state.offer;
  /**
   * Goes from false to true only. Of 7 certificates 4 show until the customer asks for the rest;
   * with exactly 4 there is no button, since nothing is hidden.
   */
  protected isFull = false;
  /**
   * Without a relationship there is nothing to ask with, and the empty list leads to the text that
   * there are none, not to a failure. `toSorted` works on a copy and is stable, so certificates of
   * equal rank keep the order in which they came.
   */
  protected readonly certificates = new Loading(() =>
    this.investors.getCustomerValidation().pipe(
      // They are the same for all with whom he invests: the first stand for them.
      map(foremost),
      switchMap((own) => (own ? this.api.checkAccountStatus(own.relationshipId) : of([]))),
      map((all) => all.toSorted((one, other) => this.rank(one) - this.rank(other))),
    ),
  );
  /** Nobody has to wait for it. */
  protected readonly needsCare: Loading<boolean>;

  /**
   * Chooses how to learn of special care. Where `isVCRestulSupported` is set, the answer here is
   * `false` without a call; where it is false, or `ecd` is missing altogether, the bank is asked.
   * Either way `tap` writes the answer into the state of the road, for use beyond this component.
   */
  constructor() {
    const { ecd } = inject(AppStore).getGlobalConfig().functionsEligible;
    this.needsCare = new Loading(() =>
      (ecd?.isVCRestulSupported ? of(false) : this.api.customerSpecialCategoryCheck()).pipe(
        tap((needsCare) => (certificateRoad.state.needsCare = needsCare)),
      ),
    );
  }

  protected careIn(texts: Texts): string {
    return joined(' ', texts.Txt_SCC_Text1, texts.Txt_SCC_RelationshipManager, texts.Txt_SCC_Text2);
  }

  protected percent({ yieldRate }: OfferedCertificate): string {
    return showPercent(yieldRate, this.utils.format);
  }

  protected about(
    { currencyCode, minimumSubscriptionAmount, ipoEndDate }: OfferedCertificate,
    text: string,
  ): string {
    // May be undefined when the minimum is missing; the text is filled in all the same.
    const least = inCurrency(currencyCode, minimumSubscriptionAmount, this.utils);
    return fillIn(text, { least, date: showDate(ipoEndDate) });
  }

  protected learnMore(): void {
    this.animation.routingService('forward', '', steps.help);
  }

  protected open(certificate: OfferedCertificate): void {
    // Set before the navigation, so that the record from the list is in place when the next screen
    // opens. The address carries only the key.
    certificateRoad.state.listed = certificate;
    this.animation.routingService('forward', '', steps.certificate, { queryParams: keyOf(certificate) });
  }

  private rank({ securityCode }: OfferedCertificate): number {
    // Gives 0 for the certificate on offer to this customer and 1 for the others, so the
    // difference, 0 - 1 = -1, moves it to the front. Without an offer every certificate with a
    // code ranks 1, all differences are 0, and the order stays as it was.
    return Number(securityCode !== this.offer?.ecdOffer);
  }
}
