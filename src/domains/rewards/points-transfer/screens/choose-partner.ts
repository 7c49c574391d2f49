/*
 * Lists the partners that can take points from the chosen card, in tabs for airlines and hotels,
 * with the customer's favourites above the full list. When the offer arrives, the tabs are worked
 * out first and the template then builds its sections from the open tab. A tap on a partner writes
 * the partner and the membership fee into the shared `transferRoad` state and opens the details
 * screen. The card must already be in that state when this screen is made.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { earnedKind } from '../../shared/currencies';
import { earnedFigures, earnedWords } from '../../shared/earned-words';
import { pointsFor } from '../../shared/exchange';
import { PartnerLogo } from '../parts/partner-logo';
import { favouritesAmong, type Partner } from '../partners';
import { type Offer, PointsTransferService } from '../points-transfer-service';
import { steps, transferRoad } from '../road';
import { transferTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * The order here is the order on screen, and it also decides which tab opens when no partner has
 * been chosen yet. `category` is compared with the partner's own, `label` and `titles` are keys
 * into the page texts, and `tag` becomes part of the analytics page name. `as const` keeps them as
 * literal types, so a misspelt key doesn't compile.
 */
const tabs = [
  {
    category: 'airline',
    label: 'Tab_Airline',
    tag: 'Airline',
    titles: {
      favourites: 'Txt_PointsTansfer_SelLoyalityProg_AirFavorites',
      all: 'Txt_PointsTansfer_SelLoyalityProg_Hotel_AirAllProg',
    },
  },
  {
    category: 'hotel',
    label: 'Tab_Hotel',
    tag: 'Hotel',
    titles: {
      favourites: 'Txt_PointsTansfer_SelLoyalityProg_HotelFavorites',
      all: 'Txt_PointsTansfer_SelLoyalityProg_Hotel_AllProg',
    },
  },
] as const;

type Tab = (typeof tabs)[number];

/** Where there are hotels only. */
const allProgrammes = 'Txt_PointsTansfer_SelLoyalityProg_AirAllProg' as const;

/** Which airline or hotel gets the points. */
@Component({
  selector: 'choose-partner',
  imports: [AsyncPipe, controls, PartnerLogo, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_PointsTransfer_SelLoyalityProg" />
        <main class="page-body">
          @if (offer.value) {
            @if (tabs.length > 1) {
              <lumora-uiux-tab-list class="equal">
                @for (tab of tabs; track tab.category) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="tab === activeTab"
                    (click)="activeTab = tab"
                  >
                    {{ texts[tab.label] }}
                  </button>
                }
              </lumora-uiux-tab-list>
            }
            @if (activeTab; as tab) {
              @for (section of sectionsOf(tab); track section.title) {
                <card-section [title]="texts[section.title]">
                  @for (partner of section.partners; track partner.affinityPartnerId) {
                    <button type="button" list-row (click)="viewPartnerDetails(partner)">
                      <span class="partner">
                        <partner-logo [partner]="partner" />
                        <span>
                          {{ partner.programName }}
                          <small>{{ partner.partnerName }}</small>
                          <small>{{
                            section.isFavourite ? partner.partnerCustomerId : rate(partner, texts)
                          }}</small>
                        </span>
                      </span>
                    </button>
                  }
                </card-section>
              }
            } @else {
              <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state
              [of]="offer"
              [failure]="texts.Err_Load"
              [busy]="texts.Txt_PointsTransfer_SelLoyalityProg_Loading"
            />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    .partner {
      display: flex;
      align-items: center;
      gap: var(--space-3);
    }
  `,
})
export class ChoosePartner {
  private readonly service = inject(PointsTransferService);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly earned = earnedWords();
  private readonly figure = earnedFigures();
  /**
   * Made in a field initialiser because `transferTags` calls `inject`, which works only while the
   * component is being built.
   */
  private readonly tags = transferTags();
  /**
   * The road's own object, so what is written to it below is what the next screens find.
   */
  private readonly state = transferRoad.state;
  /** The route's guard has seen to it that there is one. */
  private readonly card = this.state.card!;
  protected readonly texts$ = loadTexts('pointsTransfer100Content');

  /** Those with partners. */
  protected tabs: readonly Tab[] = [];
  protected activeTab?: Tab;
  /**
   * `tap` runs `formatLayout` before the offer is passed on, so `tabs` and `activeTab` are set by
   * the time the template sees a value.
   */
  protected readonly offer = new Loading(() =>
    this.service.getPartners(this.card).pipe(tap((offer) => this.formatLayout(offer))),
  );

  /**
   * Builds the sections for one tab. Favourites aren't taken out of the full list, so a partner
   * can stand in both: under favourites with its customer number, under the full list with its
   * rate. A section without partners is dropped, so a customer without favourites sees the full
   * list alone.
   */
  protected sectionsOf({ category, titles }: Tab) {
    const all = this.offer.value?.partners ?? [];
    const partners = all.filter((partner) => partner.category === category);
    const kept = favouritesAmong(partners, this.card);
    // With hotels as the only tab, the full list gets a title of its own. If airlines are there
    // too, the title from `tabs` is used.
    const hasHotelsOnly = category === 'hotel' && this.tabs.length === 1;
    return [
      { title: titles.favourites, partners: kept, isFavourite: true },
      { title: hasHotelsOnly ? allProgrammes : titles.all, partners, isFavourite: false },
    ].filter((section) => section.partners.length > 0);
  }

  protected rate(
    { category, programConversionRate }: Partner,
    texts: Texts['pointsTransfer100Content'],
  ): string {
    // The rate is told for 1000 of the partner's points or miles: `pointsFor` turns them into what
    // the card must give, by the same conversion that `orderIn` uses for the order itself.
    const count = 1000;
    return fillIn(lookUp(texts.Txt_Rate, category, undefined), {
      count: this.utils.formatAmount(count, 0),
      earned: this.inCurrency(pointsFor(count, programConversionRate), texts),
    });
  }

  /** The page has its own words for what most cards earn. */
  private inCurrency(count: number, texts: Texts['pointsTransfer100Content']): string {
    const { rewardCategoryCode: code } = this.card;
    const words = {
      MILES: texts.Txt_PointsTansfer_SelLoyalityProg_CardMiles,
      POINTS: texts.Txt_PointsTansfer_SelLoyalityProg_CardPoints,
    };
    // Only the kinds MILES and POINTS have words on this page. For any other kind the word is
    // empty, and the shared `earned` wording is used for figure and unit together.
    const word = lookUp(words, earnedKind(code), '');
    return word ? `${this.figure(count, code)} ${word}` : this.earned(count, code);
  }

  /** What was typed for another partner doesn't fit this one. */
  protected viewPartnerDetails(partner: Partner): void {
    // Tapping the same partner again keeps the amount and number already typed. For another
    // partner, or the first one, the amount is cleared. A known customer number is then filled in
    // with the favourites switch on; without one the field starts empty and the switch off.
    if (partner.affinityPartnerId !== this.state.partner?.affinityPartnerId)
      Object.assign(this.state, {
        amount: undefined,
        membershipCardNumber: partner.partnerCustomerId ?? '',
        saveToFavoriteInfo: partner.partnerCustomerId !== undefined,
      });
    // Done for the same partner too, so the state holds the partner and fee of the offer now on
    // screen. The fee has to travel along because the later screens take it from the state.
    Object.assign(this.state, { partner, membershipFee: this.offer.value?.membershipFee });
    this.animation.routingService('forward', '', steps.enterDetails);
  }

  private formatLayout({ partners }: Offer): void {
    // Only categories with at least one partner get a tab, in the order of the module's `tabs`.
    this.tabs = tabs.filter((tab) => partners.some(({ category }) => category === tab.category));
    const { partner } = this.state;
    // Someone who comes back after choosing a hotel finds the hotel tab open; with nothing chosen,
    // or no tab for that category, it is the first one. Without any partners this stays undefined
    // and the template shows the empty-list text.
    this.activeTab = this.tabs.find(({ category }) => category === partner?.category) ?? this.tabs[0];
    // Reported when an offer has loaded, for the tab that opens then. Switching tabs by hand only
    // sets `activeTab` and reports nothing.
    if (this.activeTab) this.tags.opened(`Pick A Loyalty Program:${this.activeTab.tag}`, 'start');
  }
}
