/*
 * Shows one credit card and what can be done with it: a notice, tiles, switches, links and the
 * choice of another card. The manage service holds the cards; shown, others and notice are worked
 * out from them at each rendering, so a new listing reaches the screen without being copied. The
 * component remembers which card is meant in cardId, and choose() passes it on as the app's
 * current card. Links are followed by CardLinks, while locking, activating and the PIN go to
 * CardActions.
 */
import { AsyncPipe, NgTemplateOutlet } from '@angular/common';
import { afterNextRender, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { tap, timer } from 'rxjs';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { isPaidLater, isSameAccount, knownBy } from '#core/stores/customer-profile';
import { CardActions, CardActionSheets } from '#domains/cards/card-actions/public';
import { ActionTile } from '#domains/cards/shared/action-tile';
import { FaceColour } from '#domains/cards/shared/face-colour';
import { type CardLink, CardLinks, type SettingsState } from './card-links';
import { dayOf, formatAmt } from './formats';
import { SwitchList } from './parts/switch-list';
import { tags } from './tags';
import { loadTexts, type Texts } from './texts';

/**
 * Interfaces of the same name merge, so this adds to the rules that card-links declares and
 * replaces none of them.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers lock and unlock their cards elsewhere. */
    commonRule_isLockUnlock_CN: boolean;
    /** Customers pay with the number of a new card before they have activated the card itself. */
    commonRule_isFlashEnabled: boolean;
  }
}

const settingsMenu = 'postlogin/menu/settings100';

/**
 * Holds the keys of the texts and not the texts, which are loaded later. The satisfies check asks
 * for a row for each link and for keys that exist in Texts, while "as const" keeps the exact keys,
 * so that the template can look texts up by them.
 */
const rows = {
  cardDetails: { icon: 'card', title: 'Lbl_CardDetails', about: 'Txt_CardDetails' },
  statements: { icon: 'document', title: 'Lbl_Statements', about: 'Txt_Statements' },
  supplementaryCard: {
    icon: 'card',
    title: 'Lbl_Apply_ForSuppCard',
    about: 'Lbl_Apply_ForSuppCard_Desc',
  },
  replaceCard: {
    icon: 'document',
    title: 'Lbl_CardSettingsReplaceCardHeader',
    about: 'Txt_CardSettingsReplaceCardDesc',
  },
  increaseLimit: { icon: 'wallet', title: 'Lbl_MCL_Increase_title1', about: 'Lbl_MCL_Increase_title2' },
  decreaseLimit: { icon: 'wallet', title: 'Lbl_MCL_Decrease_title1', about: 'Lbl_MCL_Decrease_title2' },
  permanentIncrease: {
    icon: 'wallet',
    title: 'Lbl_PCLI_creditCardIncrease_title',
    about: 'Lbl_PCLI_creditCardIncrease_desc',
  },
  temporaryIncrease: {
    icon: 'wallet',
    title: 'Lbl_TCLI_increaseCredit_title1',
    about: 'Lbl_TCLI_increaseCredit_title_desc',
  },
  notPresentLimit: { icon: 'shield', title: 'Lbl_NotPresentLimit', about: 'Txt_NotPresentLimit' },
  recurringPoints: { icon: 'star', title: 'Txt_RewardsRedeemDesc1', about: 'Txt_RewardsRedeemDesc2' },
  refund: { icon: 'wallet', title: 'Lbl_Refund', about: 'Txt_Refund' },
} as const satisfies Record<CardLink, { icon: IconName } & Record<'title' | 'about', keyof Texts>>;

/** All that a customer can do with one of his credit cards. */
@Component({
  selector: 'manage-card',
  imports: [ActionTile, AsyncPipe, CardActionSheets, controls, FaceColour, NgTemplateOutlet, SwitchList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave(origin)" />
        <main class="page-body">
          @if (!listing.value) {
            <loading-state [of]="listing" [failure]="texts.Err_Load" />
          } @else {
            @for (card of shown; track card.encodedCardNumber) {
              @if (others.length) {
                <details>
                  <summary class="face" list-row icon="card" [face-colour]="card">
                    {{ card.cardName }}
                    <small>{{ card.cardNumber }}</small>
                    <span end>{{ texts.Btn_OtherCard }}</span>
                  </summary>
                  <ng-container [ngTemplateOutlet]="choice" />
                </details>
              } @else {
                <p class="face" [face-colour]="card">{{ card.cardName }} {{ card.cardNumber }}</p>
              }

              @switch (notice(card)) {
                @case ('BLOCK') {
                  <notice-box
                    kind="bad"
                    [title]="texts.Lbl_CardBlockedAndToBeReplacedDesc1"
                    [text]="texts.Lbl_CardBlockedAndToBeReplacedDesc2"
                  />
                }
                @case ('INACTIVE') {
                  <notice-box [text]="texts.Lbl_NewCard" />
                  <zorv-button
                    [text]="texts.Lbl_ActivateCard"
                    (onTapEmitter)="actions.begin('activate', card)"
                  />
                }
                @case ('REISSUE') {
                  <notice-box [text]="texts.Lbl_CardSettingsReissuedCard" />
                  <zorv-button
                    [text]="texts.Lbl_ActivateCard"
                    (onTapEmitter)="actions.begin('activate', card)"
                  />
                }
                @case ('ASLEEP') {
                  <notice-box [text]="texts.Lbl_CardInactive" />
                  <zorv-button [text]="texts.Btn_Reactivate" (onTapEmitter)="links.openReactivation()" />
                }
                @case ('LOCK') {
                  <notice-box kind="warn" [text]="texts.Lbl_CardLocked" />
                  <zorv-button [text]="texts.Lbl_UnlockCard" (onTapEmitter)="actions.begin('unlock', card)" />
                }
              }

              <div class="tiles">
                @if (state(card) === 'ACTIVE' && actions.showAtmPinForLogo(card)) {
                  <button type="button" action-tile icon="pin" (click)="createPin100Status = true">
                    {{ texts.Lbl_CardSettingsATMPIN }}
                  </button>
                }
                <!-- One button for both: it keeps the focus when the sheet has gone. -->
                @if (canLock(card) && (state(card) === 'ACTIVE' || state(card) === 'LOCK')) {
                  @let isLocked = state(card) === 'LOCK';
                  <button
                    type="button"
                    action-tile
                    icon="lock"
                    (click)="actions.begin(isLocked ? 'unlock' : 'lock', card)"
                  >
                    {{ isLocked ? texts.Lbl_CardSettingsUnlockCard : texts.Lbl_CardSettingsLockCard }}
                  </button>
                }
                @if (links.canReportLost(card) && state(card) !== 'BLOCK') {
                  <button type="button" action-tile icon="shield" (click)="links.openReportLost(card)">
                    {{ texts.Lbl_CardSettingsReportLost }}
                  </button>
                }
              </div>
              <zorv-bottomsheet [status]="createPin100Status" (resetContent)="closeCreatePin()">
                <h2>{{ texts.Hdr_CreatePin }}</h2>
                <p>{{ texts.Txt_CreatePin }}</p>
                <zorv-button [text]="texts.Btn_CreatePin" (onTapEmitter)="closeCreatePin(card)" />
              </zorv-bottomsheet>

              @if (card.raise; as raise) {
                <section class="card raise">
                  <zorv-label-value
                    [labelValue]="texts.Lbl_TCLI_increaseCredit_title2"
                    [contentValue]="formatAmt(raise.currentCreditLimit, utils, features)"
                  />
                  @if (raise.tcliExpireDate; as lastDay) {
                    <small>{{ texts.Lbl_TCLI_increaseCredit_des3 }} {{ dayOf(lastDay) }}</small>
                  }
                </section>
              }

              @if (state(card) !== 'BLOCK') {
                <switch-list [card]="card" [state]="state(card)" (lost)="listing.again()" />
              }

              @if (links.for(card); as offered) {
                @if (offered.length) {
                  <section class="card" [attr.aria-label]="texts.Lbl_Links">
                    @for (link of offered; track link) {
                      <button
                        type="button"
                        list-row
                        [icon]="rows[link].icon"
                        (click)="links.open(link, card, texts)"
                      >
                        {{ texts[rows[link].title] }}
                        <small>{{ texts[rows[link].about] }}</small>
                      </button>
                    }
                  </section>
                }
              }
            } @empty {
              @if (others.length) {
                <notice-box kind="warn" [text]="texts.Txt_CardNotFound" />
                <ng-container [ngTemplateOutlet]="choice" />
              } @else {
                <p class="empty-list" role="status">{{ texts.Txt_NoCards }}</p>
              }
            }
            <ng-template #choice>
              <div class="card">
                @for (other of others; track other.encodedCardNumber) {
                  <button type="button" list-row (click)="change(other)">
                    {{ other.cardName }}
                    <small>{{ other.cardNumber }}</small>
                  </button>
                }
              </div>
            </ng-template>
          }
        </main>
      </zorv-page>
      <card-action-sheets />
    }
  `,
  styles: `
    .face {
      --ink-soft: currentcolor;
      padding: var(--space-4);
      border-radius: var(--radius-m);
      box-shadow: var(--shadow-card);
      font-weight: 600;
    }

    .face + .card {
      margin-top: var(--space-2);
    }

    .tiles {
      display: flex;
      justify-content: space-evenly;
      gap: var(--space-2);
    }

    .tiles:empty {
      display: none;
    }

    .raise {
      padding-top: var(--space-2);
    }
  `,
})
export class CardSettings200Component {
  private readonly manage = inject(CardManageService);
  private readonly trans = inject(TransService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly actions = inject(CardActions);
  protected readonly links = inject(CardLinks);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  /**
   * Has to stand above features and profile: fields are set in the order in which they are
   * written, and both of these call the store.
   */
  private readonly store = inject(AppStore);
  /**
   * Taken once for the life of the screen, whereas CardLinks reads it from the store at each use.
   */
  protected readonly features = this.store.getGlobalConfig().functionsEligible;
  private readonly common = inject(CommonService);
  private readonly profile = this.store.getCustomerProfile();

  protected readonly texts$ = loadTexts();
  /**
   * A template reaches only what is on its class, so the table and the two formatting functions
   * are put there.
   */
  protected readonly rows = rows;
  protected readonly dayOf = dayOf;
  protected readonly formatAmt = formatAmt;

  /** The customer reads what a PIN is for. */
  protected createPin100Status = false;

  /**
   * A snapshot doesn't follow the address. What change() writes there later is not read again by
   * this screen; cardId carries it on.
   */
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  /**
   * Anything but from=settings, a missing parameter included, leads back home.
   */
  protected readonly origin = this.query.get('from') === 'settings' ? settingsMenu : home;
  /** Who leads here may name a card. Otherwise it is the one that the customer has looked at. */
  private cardId = this.query.get('cardListcloakedNo') ?? this.trans.getCurrentCard()?.encodedCardNumber;

  /**
   * Loading gets a function, so that the listing can be run again, as the template does when the
   * switches report a loss. After each answer the card on show is chosen, which also settles
   * cardId where none was named and the first card was taken. This relies on the manage service
   * having stored the new cards before the answer comes through, because shown reads them from
   * there.
   */
  protected readonly listing = new Loading(() =>
    this.manage.apiCardListing().pipe(tap(() => this.shown.forEach((card) => this.choose(card)))),
  );

  constructor() {
    const analytics = inject(AnalyticsEngine);
    analytics.openPage(tags.cardSettings200);
    const link = inject(DeeplinkService);
    if (link.isRequestedDeeplink('CARDSETTINGS')) {
      link.clearSelection();
      // inject works only while the constructor runs, so the service is fetched here and not in
      // the callback.
      const app = inject(AppService);
      // Waits for the next rendering before the web view is shown. The colour of the status bar
      // follows once showWebView has emitted.
      afterNextRender(() => {
        app.showWebView(0).subscribe(() => this.common.setStatusBarColor('0F59A3', 'light'));
        app.screenLoaded().subscribe();
      });
    }
    // Keeps the list of cards that earn points up to date while the screen is open. Without an
    // argument, takeUntilDestroyed works in the constructor only; closeCreatePin runs later and
    // has to hand over a DestroyRef.
    this.links.initialiseRecurringPWP().pipe(takeUntilDestroyed()).subscribe();
  }

  /**
   * The one card, as the bank has last told it: whatever changes a card has all of them listed anew. None in place of
   * one that is missing: the customer would lock or replace another than he means.
   */
  protected get shown(): readonly Card[] {
    const { cards } = this.manage;
    // The first card stands in only where none is named. A named card that isn't in the list gives
    // undefined, and so does an empty list.
    const card = this.cardId
      ? cards.find(({ encodedCardNumber }) => isSameAccount(this.profile, encodedCardNumber, this.cardId))
      : cards[0];
    // A list of one or none suits the template's loop: none leads to its empty branch. As the loop
    // tracks the card's number, another card is drawn from scratch, and the opened choice is
    // closed again.
    return card ? [card] : [];
  }

  /**
   * Comparing the objects themselves works because shown takes its card from the same array. If
   * the named card is missing, this gives all cards, and the customer chooses below the warning.
   * If the only card is on show, it is empty, and no choice is offered.
   */
  protected get others(): readonly Card[] {
    const { shown } = this;
    return this.manage.cards.filter((one) => !shown.includes(one));
  }

  /** The address names the new card: the way back from where it leads shows this one, not the one before. */
  protected change(card: Card): void {
    // This is what changes the card on the screen. The navigation alone would not, as the address
    // was read only once.
    this.choose(card);
    const queryParams = { cardListcloakedNo: card.encodedCardNumber };
    // Without a path the route stays as it is. Merging keeps other parameters, such as "from", and
    // replacing the address keeps each choice from adding a step to the history.
    void this.router.navigate([], { queryParams, queryParamsHandling: 'merge', replaceUrl: true });
  }

  /** Cards that are only for paying later have nothing to lock. */
  protected canLock({ encodedCardNumber }: Card): boolean {
    // Only an explicit false forbids locking; where the setting is missing, it is allowed. The
    // template also asks that the card is ACTIVE or LOCK before it shows the tile.
    return (
      this.features.lockAndUnlock !== false &&
      !this.common.getFeatureRuleByKey('commonRule_isLockUnlock_CN') &&
      !isPaidLater(knownBy(this.profile, encodedCardNumber))
    );
  }

  /**
   * Tiles and switches judge by the same state as the links do, ASLEEP included. Only the notice
   * may tell something else.
   */
  protected state(card: Card): SettingsState {
    return this.links.stateOf(card);
  }

  /** What he is told first. A card that he uses already may still wait to be activated. */
  protected notice(card: Card): SettingsState {
    const state = this.state(card);
    const isFlash = this.common.getFeatureRuleByKey('commonRule_isFlashEnabled');
    // The flag has to be exactly false: where it is missing, the state stands. An ACTIVE card with
    // a false flag and the reason NEWLY_ONBOARDED_CARD gives INACTIVE, so the customer is offered
    // activation, while state() still says ACTIVE and the tiles, switches and links go by that.
    if (!isFlash || state !== 'ACTIVE' || card.plasticActivatedFlag !== false) return state;
    // Any other reason, or none, is told as a reissued card.
    return card.cardIssueReason === 'NEWLY_ONBOARDED_CARD' ? 'INACTIVE' : 'REISSUE';
  }

  /** Whoever goes on chooses the PIN of this card as soon as the introduction is out of sight. */
  protected closeCreatePin(card?: Card): void {
    // The introduction closes in either case. Without a card, as when the sheet is dismissed,
    // nothing follows.
    this.createPin100Status = false;
    if (!card) return;
    // The next sheet waits half a second. If the customer leaves the screen within that time, the
    // timer ends with it, and no PIN sheet opens elsewhere.
    timer(500)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.actions.begin('createPin', card, tags.createPin200Settings));
  }

  /** Whoever leaves for another screen finds this card there, too. */
  private choose(card: Card): void {
    // Runs after each listing as well as after a choice. From here on cardId holds the number as
    // the listing writes it, even if the address named the card in another way.
    this.cardId = card.encodedCardNumber;
    // A listing that brings the same card again doesn't set the current card anew. The position is
    // found by object identity, so the card has to come out of the manage service's own array, as
    // those of shown and others do; for a copy, indexOf would give -1.
    if (this.trans.getCurrentCard()?.encodedCardNumber !== this.cardId)
      this.trans.setCurrentCard(card, this.manage.cards.indexOf(card));
  }
}
