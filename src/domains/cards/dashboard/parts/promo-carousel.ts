/*
 * Shows the offers for the current card as a row of slides and leads on from the one that is
 * tapped. The card goes through Offers.on() into offers$, slideOf() turns an offer into title,
 * text and link, and take() sends a tap to the consent sheet, to the bundle banners or to
 * Offers.open(). The sheet is up as long as `asked` holds a consent. agree() sends that consent,
 * and closeConsent() clears it and, once a submission is spent, has the offers asked for again
 * through `changes`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { of, startWith, Subject, switchMap, tap } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { TransService } from '#business/cards/trans-service';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { AppStore } from '#core/stores/app-store';
import { screenSubmission } from '#core/step-up/submission';
import { type BundleBanner, BundleBanners } from '#domains/rewards/card-bundles/public';
import { type Consent, type Offer, Offers } from '../offers';
import { type Content, loadTexts } from '../texts';

type Texts = Content['offers'];

/**
 * The Record type demands an icon for every kind, so a new kind of offer does not compile until it
 * has one here.
 */
const icons: Readonly<Record<Offer['kind'], IconName>> = {
  uvro: 'wallet',
  MC: 'shield',
  bundle: 'star',
  newBundle: 'star',
  ace: 'document',
  orlavine: 'card',
  pcl: 'card',
};

/** The offers on the card in front, side by side. Without any there is nothing. */
@Component({
  selector: 'promo-carousel',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (offers$ | async; as offers) {
        @if (offers.length) {
          <section>
            <h2>{{ texts.Hdr_Offers }}</h2>
            <ul [class.swipes]="swipes">
              @for (offer of offers; track offer.kind) {
                @let slide = slideOf(offer, texts);
                <li>
                  <button type="button" class="card" (click)="take(offer, slide)">
                    <line-icon class="round" [name]="icons[offer.kind]" />
                    <strong>{{ slide.title }}</strong>
                    <span>{{ slide.text }}</span>
                    <span class="onward">{{ slide.link }}</span>
                  </button>
                </li>
              }
            </ul>
          </section>
        }
      }
      <zorv-bottomsheet [status]="!!asked" (resetContent)="closeConsent()">
        @if (agreement.isDone) {
          <zorv-tickmark />
          <p role="status">{{ texts.Txt_Agreed }}</p>
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="closeConsent()" />
        } @else {
          <h2>{{ texts.Hdr_AskConsent }}</h2>
          <p>{{ fillIn(texts.Txt_AskConsent, { name: cardName }) }}</p>
          <notice-box kind="bad" [text]="agreement.refusal ? texts.Err_Consent : ''" />
          <zorv-button
            [text]="texts.Btn_Agree"
            [spinnerBtn]="agreement.isBusy"
            (onTapEmitter)="agree(texts)"
          />
          <button type="button" class="button button-quiet" (click)="closeConsent()">
            {{ texts.Btn_NotNow }}
          </button>
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    /* Without offers it takes no room. */
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-2);
      margin-top: var(--space-2);
    }

    section > h2 {
      font-size: var(--text-m);
    }

    /* The slides reach to the edges of the phone. */
    ul {
      display: flex;
      gap: var(--space-3);
      margin: 0 calc(-1 * var(--space-4));
      padding: 0 var(--space-4) var(--space-4);
      overflow-x: auto;
      scroll-padding: 0 var(--space-4);
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    li {
      flex: 0 0 80%;
      scroll-snap-align: start;
    }

    /* A single one lies still, unless the market wants it to slide, too. */
    ul:not(.swipes) > li:only-child {
      flex-basis: 100%;
    }

    li > button {
      display: grid;
      grid-template-columns: auto 1fr;
      align-content: start;
      gap: var(--space-1) var(--space-3);
      width: 100%;
      height: 100%;
      border: 0;
      text-align: start;
      cursor: pointer;
    }

    li line-icon {
      grid-row: span 3;
    }

    .onward {
      color: var(--action);
      font-weight: 600;
    }
  `,
})
export class PromoCarousel {
  private readonly offers = inject(Offers);
  private readonly bundles = inject(BundleBanners);
  private readonly trans = inject(TransService);
  private readonly changes = new Subject<void>();

  protected readonly texts$ = loadTexts('offers');
  /**
   * startWith makes the first round, and each changes.next() subscribes to currentCard$ anew,
   * which leads to a new Offers.on() as soon as that stream gives a card. switchMap drops the
   * answer for a card that the customer has left meanwhile, so late offers do not show up under
   * another card. No card gives an empty list rather than silence, so that the slides of the card
   * before go away.
   */
  protected readonly offers$ = this.changes.pipe(
    startWith(undefined),
    switchMap(() => this.trans.currentCard$),
    switchMap((card) => (card ? this.offers.on(card) : of([]))),
    tap((offers) => this.tellOnce(offers)),
  );
  /**
   * One submission serves every sheet that this carousel opens, which is why closeConsent() has to
   * renew it.
   */
  protected readonly agreement = screenSubmission();
  protected readonly icons = icons;
  protected readonly fillIn = fillIn;
  /**
   * Only a plain true counts. If the setting is missing, a single offer takes the full width
   * instead of 80%.
   */
  protected readonly swipes = inject(AppStore).getGlobalConfig().functionsEligible.isSwipeEnable === true;
  private hasTaggedLine = false;
  /**
   * Both the switch for the sheet and the consent that agree() sends: setting it opens the sheet,
   * clearing it closes the sheet.
   */
  protected asked?: Consent;

  /** The analytics hear of the credit line once, however often the customer turns to another card. */
  private tellOnce(offers: readonly Offer[]): void {
    // This runs for every list that offers$ gives, also for those after a consent. Turning from a
    // card without 'orlavine' to one with it, back and there again makes one impression, at the
    // first sight of it. The flag lives as long as the component, so a newly made carousel tells
    // it again.
    if (this.hasTaggedLine || !offers.some(({ kind }) => kind === 'orlavine')) return;
    this.hasTaggedLine = true;
    this.offers.tell('impression');
  }

  /**
   * Read afresh at each call, so the titles and the sheet follow the current card. Without a card
   * the name is empty.
   */
  protected get cardName(): string {
    return this.trans.getCurrentCard()?.cardName ?? '';
  }

  /**
   * The template calls this for each offer whenever it is checked, so it must stay free of side
   * effects. All seven slides are built and one is picked, so each entry has to bear an offer of
   * another kind. That is why `about` falls back to an empty object and `amount` to an empty text.
   */
  protected slideOf(offer: Offer, texts: Texts) {
    const about: Partial<BundleBanner['about']> = 'about' in offer ? offer.about : {};
    const amount = 'amount' in offer ? offer.amount : '';
    // A 'uvro' offer without a cardId is not tied to the card in front, so its title takes
    // Txt_AnyCard in place of the card's name.
    const isOnOther = offer.kind === 'uvro' && !offer.cardId;
    const slides = {
      uvro: {
        title: fillInName(texts.Txt_Dashboard_UVROBk_CardSpecificTandrill, {
          name: isOnOther ? texts.Txt_AnyCard : this.cardName,
        }),
        text: `${texts.Txt_Dashboard_UVROBk_CardSpecificUpto} ${amount} ${texts.Txt_Dashboard_UVROBk_CardSpecificDesc1}`,
        link: texts.Link_Dashboard_UVROBk_CardSpecificGetItNow,
      },
      MC: { title: texts.Hdr_Consent, text: texts.Txt_Consent, link: texts.Lnk_Consent },
      bundle: { title: about.bundle ?? '', text: fillIn(texts.Txt_Bundle, about), link: texts.Lnk_Bundle },
      newBundle: {
        title: fillInName(texts.Hdr_NewBundle, { name: this.cardName }),
        text: fillIn(texts.Txt_NewBundle, about),
        link: texts.Lnk_NewBundle,
      },
      ace: { title: texts.Hdr_Ace, text: texts.Txt_Ace, link: texts.Lnk_Ace },
      orlavine: { title: texts.Hdr_Orlavine, text: texts.Txt_Orlavine, link: texts.Lnk_Orlavine },
      pcl: {
        title: texts.Txt_DashboardPCL_Desc1,
        text: `${texts.Txt_DashboardPCL_Desc2} ${texts.Txt_DashboardPCL_Desc3} ${amount}`,
        link: texts.Lnk_Orlavine,
      },
    };
    return slides[offer.kind];
  }

  /**
   * A tap on 'MC' sends nothing yet: it only sets `asked`, and the sheet does the rest. Offers
   * with an `about` go to the bundle banners, along with the very title and text that the slide
   * showed. What is left goes to Offers.open().
   */
  protected take(offer: Offer, { title: desc, text: subValue }: ReturnType<typeof this.slideOf>): void {
    if (offer.kind === 'MC') this.asked = offer.consent;
    else if ('about' in offer)
      this.bundles.open(this.trans.getCurrentCard()?.encodedCardNumber ?? '', { desc, subValue });
    else this.offers.open(offer);
  }

  /**
   * The template draws success and refusal from `agreement`, so the sheet stays open for both, and
   * after a refusal the customer can try again. Only an 'unknown' outcome closes it from here, and
   * closing may in turn ask for the offers again.
   */
  protected agree(texts: Texts): void {
    if (!this.asked) return;
    this.agreement.send(this.offers.agree(this.asked, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'unknown') this.closeConsent();
    });
  }

  /** The bank says whether it still asks. */
  protected closeConsent(): void {
    // isSpent is read before renew(), while it still speaks of the submission just made. Where
    // nothing was spent, as after a mere "not now", the slides stay as they are and no new request
    // goes out.
    this.asked = undefined;
    if (this.agreement.isSpent) this.changes.next();
    this.agreement.renew();
  }
}
