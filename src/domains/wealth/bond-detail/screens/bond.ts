import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { catchError, forkJoin, map, of, startWith, switchMap, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import type { BondRecord } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { BondPapers, isTerms } from '../bond-papers';
import { holdingOf, offerOf, overviewOf, ratingsOf } from '../facts';
import { BondDocuments } from '../parts/bond-documents';
import { BondFacts } from '../parts/bond-facts';
import { BuyBond } from '../parts/buy-bond';
import { BondCalculator } from '../parts/calculator';
import { InformationDrawer } from '../parts/information-drawer';
import { SpecialFeatures } from '../parts/special-features';
import { WatchBond } from '../parts/watch-bond';
import { steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { BondReviews, warningsOf } from '../warnings';

/** All that an investor wants to know of a bond, before he buys it. From the review of an order, he reads the rest. */
@Component({
  selector: 'bond-detail',
  imports: [
    ...[AsyncPipe, BondCalculator, BondDocuments, BondFacts, BuyBond],
    ...[controls, InformationDrawer, SpecialFeatures, WatchBond],
  ],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @let ratings = ratings$ | async;
    @if (texts && words && ratings) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Bond" />
        <main class="page-body">
          @if (opened.value; as opened) {
            @let bond = opened.bondsDetails;
            <section class="card">
              <h2>{{ bond.securityName }}</h2>
              <small>{{ bond.issuerName }}, {{ bond.isinNumber }}</small>
              <button type="button" class="link" (click)="drawer.open(issuerOf(bond, texts))">
                {{ texts.Txt_seeissuerprofile }}
              </button>
              <bond-facts [facts]="offerOf(bond, words, utils)" (explained)="tags.explain($event)" />
            </section>
            <watch-bond [bond]="bond" [isWatched]="opened.isWatched" (doubted)="reload()" />
            @if (+opened.held > 0) {
              <div class="card">
                <bond-facts
                  [facts]="holdingOf(bond, opened.held, words, utils)"
                  (explained)="tags.explain($event)"
                />
                @if (!isFromRecap) {
                  <button type="button" list-row icon="cash" (click)="sell(bond)">
                    {{ texts.Btn_Sell }}
                  </button>
                }
              </div>
            }
            <details class="card" open>
              <summary list-row (click)="tags.unfold('Overview')">{{ texts.Hdr_Overview }}</summary>
              <bond-facts
                [facts]="overviewOf(bond, words, utils, opened.cutoffTime)"
                (explained)="tags.explain($event)"
              />
              @if (bond.buyStop !== 'NO_PRICE' && !isFromRecap) {
                <button type="button" list-row icon="cash" (click)="tags.tap('calculate'); calculator.open()">
                  {{ texts.Hdr_Bondcalculator }}<small>{{ texts.Txt_Bondcalculator }}</small>
                </button>
              }
            </details>
            <details class="card">
              <summary list-row (click)="tags.unfold('Rating')">{{ texts.Hdr_Ratings }}</summary>
              @for (group of ratingsOf(bond, ratings, isShowFitch); track group.label) {
                <button
                  type="button"
                  list-row
                  icon="info"
                  (click)="tags.explain(group.label); drawer.open(group)"
                >
                  {{ group.label }}
                </button>
                <bond-facts [facts]="group.facts" />
              } @empty {
                <p>{{ ratings.Txt_None }}</p>
              }
            </details>
            @if (warningsOf(bond).length || bond.features.length) {
              <details class="card" [open]="isFromRecap">
                <summary list-row (click)="tags.unfold('Special Features')">{{ texts.Hdr_Special }}</summary>
                <special-features [bond]="bond" [isFromRecap]="isFromRecap" />
              </details>
            }
            <details class="card" [open]="isFromRecap">
              <summary list-row (click)="tags.unfold('Documents')">{{ texts.Hdr_Documents }}</summary>
              <bond-documents [bond]="bond" [documents]="opened.documents" [isFromRecap]="isFromRecap" />
            </details>
            <bond-calculator #calculator [bond]="bond" />
            <ebonds-information-drawer #drawer />
          } @else {
            <loading-state [of]="opened" [failure]="texts.Err_Load" />
          }
        </main>
        @if (opened.value; as opened) {
          <div class="page-actions">
            @if (isFromRecap) {
              <zorv-button
                [text]="texts.Btn_Done"
                [disabled]="!reviews.hasViewedAll(opened.bondsDetails, opened.documents)"
                (onTapEmitter)="goDone()"
              />
            } @else {
              <buy-bond [bond]="opened.bondsDetails" (pressed)="tags.tap('buy')" />
            }
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-l);
    }

    section > small {
      display: block;
      color: var(--ink-soft);
    }

    summary {
      font-weight: 600;
    }

    details > p {
      padding-bottom: var(--space-4);
    }
  `,
})
export class BondDetailScreen {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(EbondsApiService);
  private readonly locale = inject(CommonService).getCurrentLocale();
  private readonly papers = inject(BondPapers);
  protected readonly reviews = inject(BondReviews);
  private readonly route = inject(ActivatedRoute);
  private readonly wayBack = inject(WayBack);
  protected readonly tags = bondTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ebonds200Content');
  protected readonly words$ = loadTexts('bondFacts');
  protected readonly ratings$ = loadTexts('bondRatings');
  protected readonly offerOf = offerOf;
  protected readonly holdingOf = holdingOf;
  protected readonly overviewOf = overviewOf;
  protected readonly ratingsOf = ratingsOf;
  protected readonly warningsOf = warningsOf;
  protected readonly isShowFitch =
    inject(AppStore).getGlobalConfig().functionsEligible.ebonds?.isShowFitch === true;

  protected readonly opened = loadingByAddress((address) =>
    forkJoin([
      this.bonds.getProductDetails(address.get('securityCode') ?? '').pipe(map(rsData)),
      this.bonds.getDealingDay().pipe(
        map((reply) => rsData(reply).cutoffTime),
        catchError(() => of(undefined)),
      ),
    ]).pipe(
      tap(() => this.tags.open('detail')),
      switchMap(([details, cutoffTime]) =>
        this.papers.documentsOf(details.bondsDetails).pipe(
          tap((documents) => documents.some(isTerms) || this.lackTerms()),
          startWith([]),
          map((documents) => ({ ...details, cutoffTime, documents })),
        ),
      ),
    ),
  );

  /** His order waits: from here, he only goes back to it. */
  protected get isFromRecap(): boolean {
    return this.route.snapshot.queryParamMap.get('isFromRecap') === 'true';
  }

  /** Nobody deals in a bond whose terms he can't read. */
  private lackTerms(): never {
    this.opened.value = undefined;
    throw new Error('There are no terms of dealing in bonds');
  }

  protected reload(): void {
    this.opened.again();
  }

  protected issuerOf(
    { issuerName, issuerCountry, issuerSector }: BondRecord,
    { Txt_Issuer }: Texts['ebonds200Content'],
  ) {
    const country = new Intl.DisplayNames(this.locale.replace('_', '-'), { type: 'region' }).of(
      issuerCountry,
    );
    return {
      label: issuerName,
      about: fillIn(Txt_Issuer, { country: country ?? issuerCountry, sector: issuerSector }),
    };
  }

  /** The way back from there leads here. */
  protected sell({ securityCode }: BondRecord): void {
    this.wayBack.leadOn(`${steps.sell}?securityCode=${securityCode}`);
  }

  /** Back to the review of his order. */
  protected goDone(): void {
    this.tags.tap('finishReview');
    this.animation.routingService('backward', '', '');
  }
}
