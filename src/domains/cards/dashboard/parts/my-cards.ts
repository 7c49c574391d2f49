/*
 * Loads the customer's cards, keeps track of which one is in front, and passes that card to the
 * credit gauge and the quick actions. Each request starts from the wanted subject; the cards
 * themselves arrive by cards$ and go through show, while the answer to the request only settles
 * hasFailed. Every change of the front card goes through choose, which keeps the local index and
 * the current card of TransService together. An index equal to the number of cards stands for the
 * loan tile, and then no card section is drawn.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { catchError, EMPTY, filter, of, startWith, Subject, switchMap } from 'rxjs';
import { isSame } from '#base/same';
import { screenOwner } from '#base/screen-owner';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { controls } from '#core/controls/controls';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';
import { PushNotificationService, type PushReply } from '#core/push/push-notification-service';
import { AnimationService } from '#core/routing/animation-service';
import { screenOwners } from '#core/session/shared-news';
import { AppStore } from '#core/stores/app-store';
import { PostLogin } from '#domains/access/sign-on/public';
import { CardActions, CardActionSheets } from '#domains/cards/card-actions/public';
import { setCardStatus } from '#domains/cards/shared/card-state';
import { LazyPart } from '#domains/cards/shared/lazy-part';
import { CardPoints } from '#domains/rewards/points/public';
import { loadReinstallNotice, messages } from '#domains/servicing/notifications/public';
import { Loans } from '../loans';
import { Offers } from '../offers';
import { showView } from '../show-view';
import { bellTag } from '../tags';
import { loadTexts } from '../texts';
import { AvailableCredit } from './available-credit';
import { CardCarousel } from './card-carousel';
import { QuickActions } from './quick-actions';

/**
 * The upper half of a dashboard: the customer and his cards. The one in front is the current one for all below. Where
 * the dashboard has another colour, it says so by `--cards-ground` and `--cards-ink`.
 */
@Component({
  selector: 'my-cards',
  imports: [
    AsyncPipe,
    AvailableCredit,
    CardActionSheets,
    CardCarousel,
    CardPoints,
    controls,
    LazyPart,
    QuickActions,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <header>
        <div class="bar">
          <div>
            <p>{{ texts.Txt_Hello }}</p>
            <h1>{{ name }}</h1>
          </div>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="texts.Lbl_Messages"
            [attr.aria-busy]="pnLoader || null"
            (click)="showNotificationInbox()"
          >
            @if (pnLoader) {
              <span class="spinner"></span>
            } @else {
              <line-icon name="push" />
            }
          </button>
          <button type="button" class="sign-off" (click)="signOff()">{{ texts.Btn_SignOff }}</button>
        </div>
        @if (hasFailed) {
          <div class="empty" role="alert">
            <h2>{{ texts.Hdr_NoCards }}</h2>
            <p>{{ texts.Txt_NoCards }}</p>
            <button type="button" (click)="wanted.next()">{{ texts.Btn_TryAgain }}</button>
          </div>
        } @else if (cardsData.length) {
          @let offer = offer$ | async;
          <card-carousel
            [cards]="cardsData"
            [index]="selectedCard"
            [loan]="offer?.amount"
            [isCreditLine]="offer?.kind === 'pcl'"
            (indexChange)="choose($event)"
            (act)="help($event)"
            (borrow)="borrow(offer)"
          />
        } @else {
          <div class="empty waiting" role="status" [attr.aria-label]="texts.Lbl_Loading"></div>
        }
      </header>
      @if (!hasFailed && cardsData[selectedCard]; as card) {
        <section class="card" [attr.aria-label]="card.cardName">
          <available-credit [card]="card" (cardChange)="replace($event)" />
          <quick-actions [card]="card" />
          <card-points />
        </section>
      } @else if (!hasFailed && !cardsData.length) {
        <section class="card unknown"></section>
      }
      <card-action-sheets />
      @if (needsNewApp) {
        <lazy-part [load]="loadReinstallNotice" />
      }
    }
  `,
  styles: `
    header {
      padding: max(var(--space-4), env(safe-area-inset-top)) 0 var(--space-6);
      border-radius: 0 0 var(--radius-l) var(--radius-l);
      background: var(--cards-ground, linear-gradient(170deg, var(--action), var(--brand) 70%));
      color: var(--cards-ink, var(--on-action));
    }

    .bar {
      display: flex;
      flex-wrap: var(--row);
      align-items: center;
      justify-content: flex-end;
      gap: var(--space-2);
      padding: 0 var(--space-5) var(--space-3);
    }

    .bar > div {
      flex: 1 1 min-content;
    }

    header :focus-visible {
      outline-color: currentcolor;
    }

    p {
      font-size: var(--text-s);
    }

    h1 {
      font-size: var(--text-l);
    }

    /* Room for a name of two words. */
    @media (max-width: 359px) {
      h1 {
        font-size: var(--text-m);
      }
    }

    .sign-off,
    .empty > button {
      flex: none;
      min-height: var(--touch);
      padding: 0 var(--space-4);
      border: 1px solid currentcolor;
      border-radius: var(--touch);
      background: none;
      font-size: var(--text-s);
      cursor: pointer;
    }

    .empty {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--space-3);
      min-height: 14rem;
      margin: var(--space-2) var(--space-5);
      padding: var(--space-5);
      border: 1px dashed currentcolor;
      border-radius: var(--radius-l);
      text-align: center;
    }

    .waiting {
      border: 0;
      background: currentcolor;
      opacity: 0.15;
      animation: breathe 1600ms var(--ease) infinite alternate;
    }

    /* Lies half over the colour above. */
    section {
      display: grid;
      gap: var(--space-4);
      margin: calc(-1 * var(--space-5)) var(--space-4) 0;
    }

    /* About as high as it will be: what stands below keeps its place. */
    .unknown {
      height: 26rem;
    }

    :is(quick-actions, card-points):empty {
      display: none;
    }

    @keyframes breathe {
      to {
        opacity: 0.3;
      }
    }
  `,
})
export class MyCards {
  private readonly manage = inject(CardManageService);
  private readonly trans = inject(TransService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly postLogin = inject(PostLogin);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly actions = inject(CardActions);
  private readonly push = inject(PushNotificationService);
  private readonly utils = inject(AppUtils);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);
  /** Who leads here may name a card. */
  private namedCard = inject(ActivatedRoute).snapshot.queryParamMap.get('cardListcloakedNo');

  /**
   * Asked first about a loan on the cards; Offers is asked for a credit line only when that yields
   * no amount.
   */
  private readonly loans = inject(Loans);
  private readonly offers = inject(Offers);
  protected readonly texts$ = loadTexts('dashboard');
  /** What stands behind the last card: what he could borrow on one, or else a credit line. */
  protected readonly offer$ = this.loans
    .largest()
    .pipe(switchMap((amount) => (amount ? of({ kind: 'uvro', amount } as const) : this.offers.pcl())));
  protected readonly name = this.store.getCustomerProfile()?.welcomeMessage?.userName ?? '';
  /**
   * Each emission asks for the list again. It is fed by the try again button and by the return
   * from a screen of another generation.
   */
  protected readonly wanted = new Subject<void>();
  /**
   * Empty until the first list has come, which the template shows as a waiting block. Later lists
   * replace the array as a whole; it is never changed in place.
   */
  protected cardsData: readonly Card[] = [];
  /** One more than there are cards: the customer looks at the loan behind them. */
  protected selectedCard = 0;
  /**
   * Takes precedence in the template: while it is set, even cards that were loaded earlier are
   * hidden behind the message.
   */
  protected hasFailed = false;
  /** The bank is asked about the messages. */
  protected pnLoader = false;
  protected needsNewApp = false;
  protected readonly loadReinstallNotice = loadReinstallNotice;

  constructor() {
    showView();
    // Fetched here and not in the callback, because inject works only while the component is being
    // built.
    const app = inject(AppService);
    this.destroyRef.onDestroy(() => app.setDefaultStatusBarColor());
    // What was done behind another generation shows when the customer comes back.
    screenOwners()
      .pipe(filter(() => screenOwner.showsContainer))
      .subscribe(() => this.wanted.next());
    // Subscribed before the first request goes out, so that a list which arrives at once is not
    // missed.
    this.manage.cards$.pipe(takeUntilDestroyed()).subscribe((cards) => this.show(cards));
    // The startWith makes the first request without a tap, and switchMap drops a request still
    // under way when a newer one is wanted, so an old answer cannot settle hasFailed after a new
    // one. An answer without cards counts as a failure, too.
    this.wanted
      .pipe(
        startWith(undefined),
        switchMap(() => {
          // Takes the message away as soon as a new try begins. What shows meanwhile is the cards
          // from before, or the waiting block if there are none.
          this.hasFailed = false;
          // The error is caught inside switchMap, so it ends this one request only. Caught further
          // out, it would end the whole stream, and the try again button would do nothing from
          // then on.
          return this.manage.apiCardListing().pipe(
            catchError(() => {
              this.hasFailed = true;
              return EMPTY;
            }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe(({ cardDetails }) => (this.hasFailed = cardDetails.length === 0));
  }

  /**
   * Called for swipes and dots, after a reload and after a change of currency. At the place behind
   * the last card there is no card, so card is undefined there, and the section below the carousel
   * goes away.
   */
  protected choose(index: number): void {
    const card = this.cardsData[index];
    this.selectedCard = index;
    // A reload often brings the same card to the front; it is then not set as the current one
    // again.
    if (!isSame(card, this.trans.getCurrentCard())) this.trans.setCurrentCard(card, index);
  }

  protected replace(card: Card): void {
    // Makes a new array with one entry exchanged. The index is in range, because the event comes
    // from available-credit, which is drawn only while there is a card at selectedCard.
    this.cardsData = this.cardsData.with(this.selectedCard, card);
    // The place is the same but the card is not: this hands the copy with its new currency to
    // TransService, from where show can take it up after a reload.
    this.choose(this.selectedCard);
  }

  protected help(card: Card): void {
    const { functionsEligible } = this.store.getGlobalConfig();
    // Only faces with a button lead here, and ACTIVE and BLOCK have none. What is not LOCK is
    // therefore INACTIVE or REISSUE, and both are activated.
    this.actions.begin(setCardStatus(card, functionsEligible) === 'LOCK' ? 'unlock' : 'activate', card);
  }

  protected borrow(offer: Parameters<Offers['open']>[0] | null | undefined): void {
    // The kind tells which service opens the offer: pcl goes to Offers with the offer itself, and
    // a loan on the cards to Loans, which needs no argument.
    if (offer?.kind === 'pcl') this.offers.open(offer);
    else this.loans.openFromTile();
  }

  protected showNotificationInbox(): void {
    // One question at a time: taps on the bell are ignored until analyzePNResponse has cleared the
    // flag.
    if (this.pnLoader) return;
    this.logger.logMsgToServer('Dashboard Push Nofication icon clicked.');
    this.analytics.triggerSiteCatalyst('ACTION', bellTag);
    this.pnLoader = true;
    // Takes away the notice that an earlier tap may have left, before the new answer decides about
    // it.
    this.needsNewApp = false;
    // A failed call is turned into null, so that analyzePNResponse runs in that case as well.
    // Without this, pnLoader would stay set, the bell would keep spinning and later taps would
    // return at once.
    this.push
      .getStatus()
      .pipe(
        catchError(() => of(null)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((reply) => this.analyzePNResponse(reply));
  }

  /** Whether messages can come to this phone: only then there is something to read, or to turn on. */
  private analyzePNResponse(reply: PushReply | null): void {
    this.pnLoader = false;
    const status = this.push.analyzeResponse(reply);
    // Two statuses are singled out, one for the notice and one for the error message. Every other
    // status opens the messages.
    if (status === 'PN_REINSTALL_APP') this.needsNewApp = true;
    else if (status === 'ERR_WENT_WRONG') this.utils.notifyError({});
    else this.animation.routingService('upward', '', messages);
  }

  protected signOff(): void {
    this.postLogin.signOff();
  }

  /** What was in front stays there: the loan, or the card in the currency in which it showed. */
  private show(cards: readonly Card[]): void {
    // An empty list leaves cards, place and the named card untouched; telling the customer is left
    // to hasFailed.
    if (cards.length === 0) return;
    const current = this.trans.getCurrentCard();
    // A tap on a legacy page may have chosen another card meanwhile.
    const id = this.namedCard ?? this.store.getCustStore('selectedCardId');
    // Must be worked out before cardsData is replaced, since it compares the place with the old
    // number of cards. With 3 old cards and place 3 he is at the loan, and if 2 cards come back,
    // he is put at place 2. Before the first list it is false, so a named card can win.
    const isAtLoan = this.cardsData.length > 0 && this.selectedCard === this.cardsData.length;
    // The name from the address counts for the first list only. Later reloads go by the stored
    // selection, or they would pull the customer back to the card with which he came.
    this.namedCard = null;
    // A fresh list does not know which currency was on view, so the flag is carried over by card
    // number. The current card is searched first and wins over the old list; a card without the
    // flag is taken as it came.
    this.cardsData = cards.map((card) => {
      const { alternateCurrencyDisplayed } =
        [current, ...this.cardsData].find((one) => one?.encodedCardNumber === card.encodedCardNumber) ?? {};
      return alternateCurrencyDisplayed ? { ...card, alternateCurrencyDisplayed } : card;
    });
    const place = cards.findIndex(({ encodedCardNumber }) => encodedCardNumber === id);
    // An unknown or missing id gives -1 from findIndex, which becomes 0, the first card. This has
    // to come after cardsData is set, because choose reads the card from there.
    this.choose(isAtLoan ? cards.length : Math.max(0, place));
  }
}
