/*
 * Shows the tiles that rules, legacy modules and known screens allow, and starts what the customer
 * taps. Loading waits for the card request and the screen lookup together, then tilesFor picks the
 * tiles from the rules and the store. A tap goes to WaysToPay for the container's screens, or
 * through StepUp to LegacyPayments. The constructor also handles arrivals with a mode in the
 * address, which can lead straight on to a legacy module.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin, map, of } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { LegacyPayments } from '../legacy-payments';
import { loadTexts } from '../texts';
import { isCardMarket, type Tile, tilesFor } from '../tiles';
import { WaysToPay } from '../ways-to-pay';

/** Where payments begin in markets that have most of them in the legacy pages. */
@Component({
  selector: 'payment-landing',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Payments" (back)="cancel()" />
        <main class="page-body">
          @if (tiles.value; as tiles) {
            <div class="tiles">
              @for (tile of tiles; track tile.text) {
                <button
                  type="button"
                  class="card"
                  [class.remote]="isCardOnlyAcc && tile.isForOthers"
                  (click)="begin(tile)"
                >
                  <line-icon class="round" [name]="tile.icon" />
                  {{ texts[tile.text] }}
                  @if (tile.description && texts[tile.description]; as description) {
                    <small>{{ description }}</small>
                  }
                </button>
              }
            </div>
            @if (managesPayments) {
              <button type="button" class="link" (click)="manage()">
                {{ texts.Txt_Payment_ManagePayments }}
              </button>
            } @else if (!tiles.length) {
              <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="tiles" failure="" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    .tiles {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(8.5rem, 1fr));
      gap: var(--space-3);
    }

    .card {
      display: grid;
      justify-items: start;
      align-content: start;
      gap: var(--space-3);
      min-height: 7.5rem;
      border: 0;
      font-weight: 600;
      line-height: var(--leading-tight);
      text-align: start;
      cursor: pointer;
    }

    .card:active {
      background: var(--brand-soft);
    }

    .remote {
      background: none;
      box-shadow: inset 0 0 0 1px var(--line);
      color: var(--ink-soft);
      font-weight: 400;
    }

    small {
      font-weight: 400;
    }
  `,
})
export class Payment101Component {
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly ways = inject(WaysToPay);
  private readonly legacy = inject(LegacyPayments);
  private readonly stepUp = inject(StepUp);
  private readonly store = inject(AppStore);
  /**
   * Read once, when the screen is created, so the configuration must be in the store by then.
   * Field initialisers run in order: this one needs the store above it, and managesPayments below
   * needs this one.
   */
  private readonly rules = this.store.getGlobalConfig().functionsEligible;

  readonly texts$ = loadTexts('Payment_100');
  /**
   * Without a profile this is false, and no tile is toned down. It changes only the look: a
   * toned-down tile can still be tapped.
   */
  readonly isCardOnlyAcc = Boolean(this.store.getCustomerProfile()?.isCardOnlyAcc);
  /** Money may have moved since the cards were asked for last. */
  readonly tiles = new Loading(() =>
    forkJoin({
      cards: isCardMarket(this.rules) ? of(undefined) : this.ways.learnCards(),
      screens: this.ways.knownScreens(),
    }).pipe(
      map(({ screens }) =>
        tilesFor({
          rules: this.rules,
          canPayCards: this.ways.canPayCards,
          // Wrapped in an arrow function because has() reads its own service through this, which a
          // bare method reference would lose. It runs after both requests have ended, as does the
          // reading of canPayCards; a failed card request still gets here, since learnCards turns
          // the error into a value.
          has: (module) => this.legacy.has(module),
          screens,
        }),
      ),
    ),
  );
  /** Also where the legacy pages have nothing for it: limits and payees are managed on design-system pages. */
  readonly managesPayments = this.rules.hideManagePayments !== true && !isCardMarket(this.rules);

  constructor() {
    // A snapshot is enough for the arrival itself; later changes of the query are not followed.
    const { queryParamMap } = inject(ActivatedRoute).snapshot;
    const mode = queryParamMap.get('mode');
    if (!mode) return;
    // A legacy page has led here, and the phone covers the way.
    inject(BridgeService).clearSplashScreen();
    // The mode alone doesn't start the generator: redirectionModule must be set in the store too.
    // Otherwise the customer stays on the tiles.
    if (mode !== 'paySlipGenerator' || !this.store.getCustStore('redirectionModule')) return;
    // Emptied before the proof begins, so that coming back to the same address doesn't start the
    // generator a second time.
    this.store.addCustStore('redirectionModule');
    // Asks for the same proof as the generator's tile in card markets, but doesn't depend on that
    // tile being shown. If the module has no key, open() does nothing.
    this.stepUp.afterProof('paymentSlipGenerator', () => this.legacy.open('PNTGenPay'));
  }

  /**
   * A tile begins in one of three ways: a string names a method of WaysToPay, a screen without a
   * module is another feature's page, and a module is a legacy page. For example, 'payToCard'
   * calls ways.payToCard(), while { screen: 'ipsnp/landing-100' } is opened as a route.
   */
  begin({ begin }: Tile): void {
    if (typeof begin === 'string') return this.ways[begin]();
    const { module, screen } = begin;
    if (!module) return this.ways.open(screen);
    // The mark has to be in local storage before the legacy page opens. It is written for 'pnt'
    // alone, and removed there if the customer isn't card-only.
    if (module === 'pnt') this.legacy.markCardCustomer();
    // Here screen is no address but the name of what is to be proved; the module opens only in the
    // callback.
    this.stepUp.afterProof(screen, () => this.legacy.open(module));
  }

  manage(): void {
    this.stepUp.afterProof('changePayBillSettings', () => {
      // Set inside the callback, so the value is never true on account of a tap alone, and before
      // the routing, so the next screen finds it in place.
      this.store.addCustStore('mayManagePayments', true);
      this.animation.routingService('forward', '', 'pnt/Payment_110');
    });
  }

  cancel(): void {
    this.wayBack.leave(home);
  }
}
