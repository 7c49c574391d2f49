/*
 * Puts together the page of one bond, found by the `securityCode` in the address. Separate loaders
 * fetch the bond, the holding, the dealing day and the documents; the page waits for its texts,
 * and its sections wait for the bond. The same page serves somebody who looks around and somebody
 * who comes from the review of his order: `isFromRecap` then takes away selling and calculating,
 * marks what is unread and puts a button that leads back in place of the one to buy. What the
 * parts record in BondReviews decides when that button can be used.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { ActivatedRoute, type ParamMap } from '@angular/router';
import Big from 'big.js';
import { map, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading, loadingByAddress } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { countryNamed } from '../../shared/bond-countries';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { type BondOrderTexts, loadBondOrderTexts } from '../../shared/bond-order-texts';
import type { BondHolding, BondRecord } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { BondsApi } from '../../shared/bonds-api';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { DealingDay } from '../../shared/dealing-day';
import { BondPapers, NoTerms } from '../bond-papers';
import { featuresOf, holdingOf, offerOf, overviewOf, ratingsOf } from '../facts';
import { BondDocuments } from '../parts/bond-documents';
import { BondFacts } from '../parts/bond-facts';
import { BuyBond } from '../parts/buy-bond';
import { BondCalculator } from '../parts/calculator';
import { InformationDrawer } from '../parts/information-drawer';
import { SpecialFeatures } from '../parts/special-features';
import { WatchBond } from '../parts/watch-bond';
import { steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts, loadWords, type Texts } from '../texts';
import { BondReviews, warningsOf } from '../warnings';
import { wordsOf } from '../words';

/** All that an investor wants to know of a bond, before he buys it. From the review of an order, he reads the rest. */
@Component({
  selector: 'bond-detail',
  imports: [
    AsyncPipe,
    BondCalculator,
    BondDocuments,
    BondFacts,
    BuyBond,
    controls,
    DealingDay,
    InformationDrawer,
    SpecialFeatures,
    WatchBond,
  ],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @let ratings = ratings$ | async;
    @let features = features$ | async;
    @let countries = countries$ | async;
    @if (texts && words && ratings && features && countries) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Bond" />
        <main class="page-body">
          @if (opened.value; as bond) {
            <section class="card">
              <h2>{{ bond.securityName }}</h2>
              <small>{{ namesOf(bond) }}</small>
              @let issuer = issuerOf(bond, texts, countries);
              @if (issuer.about) {
                <button type="button" class="link" (click)="drawer.open(issuer)">
                  {{ texts.Txt_eBondsProductDetails_seeissuerprofile }}
                </button>
              }
              <bond-facts
                [facts]="offerOf(bond, words, utils, rules.isRefined)"
                (explained)="tags.explain($event)"
              />
            </section>
            <watch-bond [bond]="bond" />
            @if (held.value; as held) {
              <div class="card">
                <bond-facts
                  [facts]="holdingOf(bond, held, words, utils)"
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
              <bond-facts [facts]="overviewOf(bond, words, utils)" (explained)="tags.explain($event)" />
              <p>
                <span [markup]="texts.Txt_eBondsProductDetails_Desc1 | safeMarkup: 'content'"></span>
                {{ texts.Lbl_eBondsProductDetails_Desc2 }}
              </p>
              @if (bond.askPrice && !isFromRecap) {
                <button type="button" list-row icon="cash" (click)="tryOut()">
                  {{ texts.Hdr_eBondsProductDetails_Bondcalculator
                  }}<small>{{ texts.Txt_Bondcalculator }}</small>
                </button>
              }
            </details>
            <details class="card">
              <summary list-row (click)="tags.unfold('Rating')">{{ texts.Hdr_Ratings }}</summary>
              @for (group of ratingsOf(bond, ratings, isShowFitch); track group.label) {
                <button
                  type="button"
                  list-row
                  [icon]="group.about ? 'info' : undefined"
                  [disabled]="!group.about"
                  (click)="tags.explain(group.label); drawer.open(group)"
                >
                  {{ group.label }}
                </button>
                <bond-facts [facts]="group.facts" />
              } @empty {
                <p>{{ ratings.Txt_None }}</p>
              }
            </details>
            <div class="notice notice-warn">
              <p>{{ texts.Txt_eBondsProductDetails_ComplexProd }}</p>
              @if (texts.Txt_eBondsProductDetails_ComplexProdInfo; as about) {
                <button
                  type="button"
                  class="link"
                  (click)="drawer.open({ label: texts.Hdr_ComplexProd, about })"
                >
                  {{ texts.Link_LearnMore }}
                </button>
              }
            </div>
            @if (!rules.all.ISDOCENABLE && (warningsOf(bond).length || featuresOf(bond, features).length)) {
              <details class="card" [open]="isFromRecap">
                <summary list-row (click)="tags.unfold('Special Features')">{{ texts.Hdr_Special }}</summary>
                <special-features [bond]="bond" [isFromRecap]="isFromRecap" />
              </details>
            }
            <details class="card" [open]="isFromRecap">
              <summary list-row (click)="tags.unfold('Documents')">{{ texts.Hdr_Documents }}</summary>
              @if (documents.value; as documents) {
                <bond-documents [bond]="bond" [documents]="documents" [isFromRecap]="isFromRecap" />
              } @else {
                <loading-state [of]="documents" [failure]="texts.Err_Documents" />
              }
            </details>
            <dealing-day
              [day]="day.value"
              [normal]="texts.Txt_eBondsBondsCategories_Normal_Cutoff"
              [before]="texts.Txt_eBondsProductDetails_Cutoff_Time_Body1"
              [after]="texts.Txt_eBondsProductDetails_Cutoff_Time_Body2"
            />
            <bond-calculator [bond]="bond" />
            <ebonds-information-drawer #drawer />
          } @else {
            <loading-state [of]="opened" [failure]="texts.Err_Load" />
          }
        </main>
        @if (opened.value; as bond) {
          <div class="page-actions">
            @if (isFromRecap) {
              @if (reviews.countUnread(bond, documents.value); as count) {
                <p role="status">{{ fillIn(texts.Txt_OpenFirst, { count }) }}</p>
              }
              <zorv-button
                [text]="texts.Btn_eBondsProductDetails_Done"
                [disabled]="!reviews.hasViewedAll(bond, documents.value ?? [])"
                (onTapEmitter)="goDone()"
              />
            } @else {
              <buy-bond
                [bond]="bond"
                (pressed)="tags.tap('buy')"
                (accountOffered)="tags.open('accountOffer')"
              />
              @if (bond.askPrice) {
                <zorv-button
                  quiet
                  [text]="texts.Btn_eBondsProductDetails_Calculate"
                  (onTapEmitter)="tryOut()"
                />
              }
            }
          </div>
        }
        <question-sheet
          [status]="lacksTerms"
          [title]="texts.Hdr_NoTerms"
          [text]="texts.Txt_NoTerms"
          [noText]="texts.Btn_NoTerms"
          (no)="closeNoDocPopup()"
        />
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

    .page-actions {
      display: flex;
      flex-wrap: wrap;
    }

    .page-actions > zorv-button {
      flex: 1;
    }

    .page-actions > p {
      flex-basis: 100%;
    }

    details > p {
      padding-block: var(--space-3) var(--space-4);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class BondDetailScreen {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(BondsApi);
  private readonly investors = inject(BondInvestorsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly locale = inject(CommonService).getCurrentLocale();
  private readonly papers = inject(BondPapers);
  /**
   * None of the components on this page provides its own, so the parts get this same instance.
   * What a document row or a warning sheet notes there thus counts for the button at the foot of
   * the page.
   */
  protected readonly reviews = inject(BondReviews);
  protected readonly rules = inject(BondRules);
  private readonly route = inject(ActivatedRoute);
  private readonly wayBack = inject(WayBack);
  protected readonly tags = bondTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ebonds200Content');
  protected readonly words$ = loadWords('facts');
  protected readonly ratings$ = loadWords('ratings');
  protected readonly features$ = loadWords('features');
  /**
   * The page waits for these as well, since `issuerOf` needs them to name the issuer's country.
   */
  protected readonly countries$ = loadBondOrderTexts('ebonds_country_code');
  protected readonly fillIn = fillIn;
  /**
   * These functions are fields so that the template can call them with the loaded words. They run
   * again whenever the page is drawn, so they have to stay quick and free of side effects.
   */
  protected readonly featuresOf = featuresOf;
  protected readonly offerOf = offerOf;
  protected readonly holdingOf = holdingOf;
  protected readonly overviewOf = overviewOf;
  protected readonly ratingsOf = ratingsOf;
  protected readonly warningsOf = warningsOf;
  /**
   * A missing `ebonds` entry counts as no, just like a missing flag. It is read once, when the
   * page is made, and handed to `ratingsOf`.
   */
  protected readonly isShowFitch =
    inject(AppStore).getGlobalConfig().functionsEligible.ebonds?.isShowFitch === true;

  /**
   * The visit is reported when the bond arrives, so a failed load isn't counted, while a repeated
   * one that succeeds is.
   */
  protected readonly opened = loadingByAddress((address) =>
    this.bonds.getProductDetails(codeIn(address)).pipe(tap(() => this.tags.open('detail'))),
  );
  /** What those have of it at whose investments he looks, or else all that he has. */
  protected readonly held = loadingByAddress((address) =>
    this.investors.getHoldings().pipe(
      map((all) => all.filter(({ bondsDetails }) => bondsDetails.securityCode === codeIn(address))),
      map((all) => {
        // The holdings are already narrowed to this bond here. Say he has 5000 of it on one
        // account and 3000 on another: if only the first belongs to the chosen investor, 5000 is
        // shown; if neither does, `theirs` is empty and the page shows 8000.
        const theirs = this.investor.theirsAmong(all, ({ account }) => account);
        // A sum of zero comes back as null, and the template then leaves out the whole card, with
        // the button to sell.
        return sumOf(theirs.length > 0 ? theirs : all);
      }),
    ),
  );
  /**
   * Asked for without a bond, so unlike the other loaders it doesn't depend on the address.
   */
  protected readonly day = new Loading(() => this.bonds.getDealingDay());
  /**
   * The calculator is drawn only once the bond has loaded; until then this is undefined.
   */
  @ViewChild(BondCalculator) private readonly calculator?: BondCalculator;
  protected lacksTerms = false;
  /**
   * `NoTerms` opens the sheet that leads away from the bond. The assignment runs for each error,
   * so a later failure of another kind sets the flag back to false. `tap` only looks on: the error
   * still reaches the loader, which shows it in the documents section.
   */
  protected readonly documents = loadingByAddress((address) =>
    this.papers
      .documentsOf({ securityCode: codeIn(address) })
      .pipe(tap({ error: (why: unknown) => (this.lacksTerms = why instanceof NoTerms) })),
  );

  /** His order waits: from here, he only goes back to it. */
  protected get isFromRecap(): boolean {
    // Query parameters are text, so only the exact word 'true' counts; a missing one, or '1',
    // means an ordinary visit.
    return this.route.snapshot.queryParamMap.get('isFromRecap') === 'true';
  }

  /** Nobody deals in a bond whose terms he can't read: he looks for another. */
  protected closeNoDocPopup(): void {
    // Lowered first, so that the sheet is shut whatever `leave` does next. `isEnhanced` then
    // decides which of the two lists he comes to.
    this.lacksTerms = false;
    this.wayBack.leave(this.rules.isEnhanced ? 'ebonds/ebonds-browse-listing' : 'ebonds/ebonds-search-yield');
  }

  protected namesOf({ issuerName, isinNumber }: BondRecord): string {
    // Missing names are dropped before the joining, so that no comma is left over: issuer A and
    // number B give 'A, B', and A alone gives 'A'.
    return [issuerName, isinNumber].filter(Boolean).join(', ');
  }

  /**
   * Makes the pair of label and explanation that the drawer takes. The template calls it at each
   * drawing and shows the link to the profile only if there is an `about`.
   */
  protected issuerOf(
    { issuerName = '', issuerCountry, issuerSector }: BondRecord,
    texts: Texts['ebonds200Content'],
    countries: BondOrderTexts['ebonds_country_code'],
  ) {
    // A sector that the words don't know is treated like a missing one: its text falls away, and
    // no raw code is shown.
    const sector = lookUp(wordsOf(texts).sectors, issuerSector, undefined);
    // Each entry is a filled-in text or something falsy, which the filter below removes. With a
    // country but no known sector, `about` is the text on the country alone; with neither, it is
    // empty and the link isn't drawn.
    const about = [
      issuerCountry &&
        fillIn(texts.Txt_Country, { country: countryNamed(issuerCountry, countries, this.locale) }),
      sector && fillIn(texts.Txt_Sector, { sector }),
    ];
    return { label: issuerName, about: about.filter(Boolean).join(' ') };
  }

  protected tryOut(): void {
    // The row in the overview and the button at the foot both come here, and both are there only
    // for a bond with an `askPrice`. `open` gets no amounts, so the sheet starts with the last
    // trial of this bond, or else with its smallest lot.
    this.tags.tap('calculate');
    this.calculator?.open();
  }

  /** The way back from there leads here. */
  protected sell({ securityCode }: BondRecord): void {
    const accountId = this.route.snapshot.queryParamMap.get('accountId');
    // Spreading null adds nothing, so without an account the query has no `accountId` at all. Code
    // 123 with account 45 gives 'securityCode=123&accountId=45'. URLSearchParams also escapes
    // characters that would break the address.
    const query = new URLSearchParams({ securityCode, ...(accountId && { accountId }) }).toString();
    this.wayBack.leadOn(`${steps.sell}?${query}`);
  }

  /** Back to the review of his order. */
  protected goDone(): void {
    // Nothing is checked again here: the button stays disabled until `hasViewedAll` says yes.
    this.tags.tap('finishReview');
    this.animation.routingService('backward', '', '');
  }
}

/**
 * The loaders for the bond, the holding and the documents all read the code through this, so they
 * can't differ in what they ask for. A missing parameter becomes an empty text, and the request is
 * made all the same.
 */
const codeIn = (address: ParamMap): string => address.get('securityCode') ?? '';

/** Nothing for none. */
function sumOf(holdings: readonly BondHolding[]): Decimal | null {
  // Added up with Big, since floating-point numbers would drift: 0.1 and 0.2 give exactly 0.3
  // here. The start value lets an empty list come to 0, where `reduce` without one would throw.
  const all = holdings.reduce((sum, { held }) => sum.plus(held), new Big(0));
  // `toFixed` without an argument writes out all digits, where `toString` can change to an
  // exponent for very large or small numbers. The cast checks nothing at runtime; it only gives
  // the text its type.
  return all.gt(0) ? (all.toFixed() as Decimal) : null;
}
