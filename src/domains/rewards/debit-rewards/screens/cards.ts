/*
 * Shows the debit cards as a row to swipe, and below it the points and programmes of the selected
 * one. The first load, a tap and a swipe all end in `select`, which stores the card, returns to
 * the active tab and loads its programmes. The card is also kept in the road's state, where the
 * guards of the other two screens look for it and where this screen finds it again on return.
 */
import { AsyncPipe } from '@angular/common';
import { Component, type ElementRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { debounceTime, EMPTY, Subject, tap } from 'rxjs';
import { proposed } from '#base/told';
import { FeatureLinks } from '#business/feature-links';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { type BonusProgramsData, type DebitCard, DebitRewardsApiService } from '../debit-rewards';
import { BonusPrograms, type ProgramsTab } from '../parts/bonus-programs';
import { DebitCardTile } from '../parts/debit-card';
import { debitRewardsRoad, steps } from '../road';
import { tellPrograms } from '../tags';
import { loadTexts } from '../texts';

/** Milliseconds without a move until the card in the middle counts as selected: not every phone says "scrollend". */
const rest = 120;

/** The customer's debit cards, and what the selected one has earned. */
@Component({
  selector: 'debit-rewards-cards',
  imports: [AsyncPipe, BonusPrograms, controls, DebitCardTile],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_DebitRewards" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (cards.value; as list) {
            @if (selected; as selected) {
              <ul #slides [attr.aria-label]="texts.Lbl_Cards" (scroll)="moves.next(slides)">
                @for (card of list; track card.cardId) {
                  <li>
                    @if (list.length > 1) {
                      <button
                        #tile
                        type="button"
                        [attr.aria-pressed]="card === selected"
                        (click)="bringToMiddle(tile); select(card)"
                      >
                        <debitcard [image]="imageOf(card)" [cardNumber]="card.displayCardNumber" />
                      </button>
                    } @else {
                      <debitcard [image]="imageOf(card)" [cardNumber]="card.displayCardNumber" />
                    }
                  </li>
                }
              </ul>
              @if (programs.value; as data) {
                <div class="card balance">
                  <span>{{ texts.Txt_DebitRewards_PointBalance }}</span>
                  <strong>{{ utils.formatAmount(selected.balancePoints, 0) }}</strong>
                  @if (!selected.displayBonusProgramEligibleFlag || !hasNoBonus(data)) {
                    <button type="button" class="link" (click)="open(steps.history)">
                      {{ texts.Link_DebitRewards_ViewBonusOffer }} <span aria-hidden="true">&gt;</span>
                    </button>
                  }
                </div>
                <div class="card">
                  <zorv-label-value
                    [labelValue]="texts.Lbl_ThisMonth"
                    [contentValue]="utils.formatAmount(data.currentMonthTotalPointBalance, 0)"
                  />
                  <zorv-label-value
                    [labelValue]="texts.Lbl_LastMonth"
                    [contentValue]="utils.formatAmount(data.lastMonthTotalPointBalance, 0)"
                  />
                </div>
                <bonusprograms
                  [bonusProgramsData]="data"
                  [activeTab]="activeTab"
                  (switchTabEmitter)="switchTab($event)"
                  (addProgramEmitter)="open(steps.addBonus)"
                />
              } @else {
                <loading-state [of]="programs" [failure]="texts.Err_Load" />
              }
            } @else {
              <p class="empty-list" role="status">{{ texts.Txt_NoCards }}</p>
              <zorv-button quiet [text]="texts.Btn_Cards" (onTapEmitter)="features.open('managecards')" />
            }
          } @else {
            <loading-state [of]="cards" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    ul {
      display: flex;
      gap: var(--space-3);
      margin: 0 calc(-1 * var(--space-4));
      padding: var(--space-1) var(--space-4);
      overflow-x: auto;
      scroll-padding: 0 var(--space-4);
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    li {
      flex: 0 0 85%;
      scroll-snap-align: center;
    }

    li:only-child {
      flex-basis: 100%;
    }

    li > button {
      display: block;
      width: 100%;
      padding: 0;
      border: 0;
      border-radius: var(--radius-l);
      background: none;
      text-align: start;
      cursor: pointer;
      transition: opacity var(--quick) var(--ease);
    }

    li > [aria-pressed='false'] {
      opacity: 0.6;
    }

    .balance {
      display: grid;
      justify-items: center;
      text-align: center;
    }

    .balance > strong {
      font-size: var(--text-xl);
    }

    .balance > span {
      color: var(--ink-soft);
    }
  `,
})
export class DebitRewardsCards {
  private readonly api = inject(DebitRewardsApiService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  /**
   * Read once, when the screen is made; it counts only while the road's state holds no card.
   */
  private readonly cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  protected readonly features = inject(FeatureLinks);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('DebitRewards');
  protected readonly steps = steps;
  /**
   * Undefined until the cards have come, and afterwards if there are none; the template then says
   * so and offers to manage cards.
   */
  protected selected?: DebitCard;
  protected activeTab: ProgramsTab = 'active';
  /** The list of cards, as he swipes. */
  protected readonly moves = new Subject<HTMLElement>();

  /**
   * Reads `selected` at each run, so the card has to be set before `again` is called. Without one,
   * `EMPTY` ends at once and the bank isn't asked.
   */
  protected readonly programs = new Loading<BonusProgramsData>(() =>
    this.selected ? this.api.apiBonusPrograms(this.selected.cardId) : EMPTY,
  );

  /** The card that he has looked at before, or that the link names, else the first. */
  protected readonly cards = new Loading(() =>
    this.api.apiCardListing().pipe(
      tap((cards) => {
        // The state goes before the link: if the link names card A and he has moved on to B,
        // coming back selects B.
        const wanted = debitRewardsRoad.state.card?.cardId ?? this.cardId;
        // Compares ids, as a new load brings new objects.
        const card = proposed(cards, ({ cardId }) => cardId === wanted);
        if (card) this.select(card);
      }),
    ),
  );

  /** Whoever comes back finds the card in the middle, too. */
  @ViewChild('slides') protected set slides(list: ElementRef<HTMLElement> | undefined) {
    this.bringToMiddle(list?.nativeElement.querySelector('[aria-pressed=true]'));
  }

  constructor() {
    tellPrograms(this.analytics, 'Active');
    // Each scroll event starts the wait anew, so cards that merely pass by load nothing.
    // `takeUntilDestroyed` without an argument needs an injection context, which the constructor
    // provides.
    this.moves
      .pipe(debounceTime(rest), takeUntilDestroyed())
      .subscribe((list) => this.selectInMiddle(list, this.cards.value ?? []));
  }

  /**
   * Pads the organization to five places: '12' with the logo 'A' gives `00012_A.png`.
   */
  protected imageOf({ organization, logo }: DebitCard): string {
    return this.common.getServerAsset(`images/debit-rewards/${organization.padStart(5, '0')}_${logo}.png`);
  }

  /**
   * 'nearest' keeps the page from moving up or down when the tile is already in view; only the row
   * is centred.
   */
  protected bringToMiddle(tile?: Element | null): void {
    tile?.scrollIntoView({ block: 'nearest', inline: 'center' });
  }

  /**
   * The early return matters because scrolling to a tapped card reports that card a second time
   * once the row rests. Without it, the tab would jump back and the programmes would load twice.
   */
  protected select(card: DebitCard): void {
    if (card === this.selected) return;
    // Both places get the same object, since the template finds the selected card by identity.
    // This has to come before `again`, which loads for `selected`.
    this.selected = debitRewardsRoad.state.card = card;
    this.activeTab = 'active';
    this.programs.again();
  }

  private selectInMiddle(list: HTMLElement, cards: readonly DebitCard[]): void {
    // How far the row is scrolled, from 0 to 1, spread over the cards. With three cards, a width
    // of 1000 of which 400 is visible, and 290 scrolled, it is 290 / 600 ≈ 0.48; times 2 and
    // rounded that is 1, the second card.
    const share = list.scrollLeft / (list.scrollWidth - list.clientWidth);
    const card = cards[Math.round(share * (cards.length - 1))];
    // Where the whole row fits, 0 / 0 gives NaN and so no card; the selection then stays.
    if (card) this.select(card);
  }

  /**
   * Looks at all three lists. The template hides the link to the history only if this holds and
   * the card is flagged as eligible; an unknown flag leaves the link in place.
   */
  protected hasNoBonus({ activeBonusPrograms, inactiveBonusPrograms, newBonusProgram }: BonusProgramsData) {
    return [activeBonusPrograms, inactiveBonusPrograms, newBonusProgram.bonusPrograms].every(
      ({ length }) => length === 0,
    );
  }

  /**
   * Setting `activeTab` is what completes the switch, as the programme list shows the tab it is
   * given.
   */
  protected switchTab(tab: ProgramsTab): void {
    this.activeTab = tab;
    tellPrograms(this.analytics, tab === 'past' ? 'Past' : 'Active');
  }

  /**
   * Takes an address from `steps`. The links appear only with a selected card, which the guards of
   * those addresses ask for.
   */
  protected open(address: string): void {
    this.animation.routingService('forward', '', address);
  }
}
