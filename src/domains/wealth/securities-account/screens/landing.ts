/*
 * Presents the securities account and finds out whether the customer can start to open one.
 * `standing` holds the answer: the start button stays disabled until it has come without a `stop`,
 * and a `stop` opens the bottom sheet with its message. From the sheet he can follow the link that
 * `ways` has for the stop, start all the same where `canOpen` allows it, or leave. The handlers
 * that move on set `isStopped` to false before they navigate.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { catchError, forkJoin, map, of, tap } from 'rxjs';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { WealthDeclarations } from '#domains/servicing/source-of-wealth/public';
import { SecuritiesAccounts } from '../securities-accounts';
import { mannerIn, messagesIn, type Stop, stopFor } from '../standing';
import { loadLandingTexts } from '../texts';
import { landingTags } from './tags';

/** Where the customer puts it right, or goes on. */
const ways: Readonly<Partial<Record<Stop, string>>> = {
  AWAITING_DOC: 'LUMORA_EBROKERAGEDOCUMENTS',
  HAS_ACCOUNT: 'LUMORA_EBROKERAGEAOP',
  SOWError: 'LUMORA_SOW',
};

/** What a securities account brings, and why the customer can't open one if that is so. */
@Component({
  selector: 'securities-account-landing',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="account" />
            <h2>{{ texts.Hdr_Intro }}</h2>
            <p>{{ texts.Txt_Intro }}</p>
          </div>
          <div class="card">
            @for (point of texts.Points; track point.title) {
              <div list-row icon="tick">
                {{ point.title }}<small>{{ point.text }}</small>
              </div>
            }
          </div>
          <notice-box kind="warn" [text]="texts.Txt_Risk" />
          @if (!standing.value) {
            <loading-state [of]="standing" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Start"
            [disabled]="!standing.value || !!standing.value.stop"
            (onTapEmitter)="getStarted()"
          />
        </div>
      </zorv-page>
      <zorv-bottomsheet [status]="isStopped" (resetContent)="leave()">
        @if (standing.value?.stop; as stop) {
          @let words = texts.stops[stop];
          <h2>{{ words.title }}</h2>
          <p>{{ words.text }}</p>
          @if (words.button) {
            <zorv-button [text]="words.button" (onTapEmitter)="goOn(stop)" />
          }
          @if (standing.value?.canOpen) {
            <zorv-button quiet [text]="texts.Btn_Another" (onTapEmitter)="getStarted()" />
          }
          <zorv-button quiet [text]="texts.Btn_Close" (onTapEmitter)="leave()" />
        }
      </zorv-bottomsheet>
    }
  `,
})
export class Landing {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly animation = inject(AnimationService);
  /** `previousModule`: the tab of the investors' home from which he has come. `from`: "isNative" for the phone. */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly pages = inject(LumoraPages);
  private readonly common = inject(CommonService);
  private readonly wealth = inject(WealthDeclarations);
  private readonly tags = landingTags();
  protected readonly wayBack = inject(WayBack);
  /**
   * `forkJoin` gives nothing until both sets of texts have completed, so the page appears with all
   * its messages at hand. The page's own words come from the first set alone; for the stops, the
   * second set wins where both have the same key.
   */
  protected readonly texts$ = forkJoin([
    loadLandingTexts('EbrkAcnt100'),
    loadLandingTexts('EbrkAcnt200'),
  ]).pipe(map(([own, further]) => ({ ...own, stops: messagesIn({ ...own, ...further }) })));
  protected isStopped = false;
  /**
   * Each answer sets `isStopped` anew, so a later load without a stop also closes the sheet.
   */
  protected readonly standing = new Loading(() =>
    stopFor(this.accounts, mannerIn(this.common), this.isWealthKnown()).pipe(
      tap(({ stop }) => (this.isStopped = stop !== undefined)),
    ),
  );

  constructor() {
    this.tags.open();
  }

  /**
   * Reached from the page's button and from the sheet, and told alike for both: first the tap,
   * then the success page.
   */
  protected getStarted(): void {
    this.isStopped = false;
    this.tags.tap('start');
    this.tags.succeed();
    this.pages.navigateWithDeeplink('LUMORA_ACQEBROKERAGE');
  }

  protected goOn(stop: Stop): void {
    const link = ways[stop];
    // Not every stop has a link. Without one, nothing happens and the sheet stays open.
    if (!link) return;
    this.isStopped = false;
    if (stop === 'AWAITING_DOC') this.tags.tap('taxForm');
    this.pages.navigateWithDeeplink(link);
  }

  /**
   * Asked only where the bank wants to know it before it opens the account. Where it can't say, it isn't known. Whether an
   * older answer is still right it asks with the application.
   */
  private isWealthKnown() {
    // The bank is asked only in the review manner, and not if the customer has already declared
    // it.
    if (mannerIn(this.common) !== 'review' || this.wealth.hasDeclared) return of(true);
    // Known means that no flag is set or that there is a date: a flag without `declaredOn` gives
    // false, the same flag with a date gives true.
    return this.wealth.getSOWDetails().pipe(
      map(({ sourceOfWealthFlag, declaredOn }) => !sourceOfWealthFlag || Boolean(declaredOn)),
      catchError(() => of(false)),
    );
  }

  /** Nothing else can be done here. */
  protected leave(): void {
    this.isStopped = false;
    // Read from the address as it was when the component was made. The tab is of use only in the
    // second case below, where it goes along as a query parameter.
    const selectedTab = this.address.get('previousModule') ?? '';
    // The phone's own way back comes first, even within the `isKrqFlow` case. The arrow in the
    // page header doesn't pass through here but calls `wayBack.leave` directly.
    if (this.address.get('from') === 'isNative') this.wayBack.backNative();
    else if (this.common.isKrqFlow)
      this.animation.routingService('forward', '', 'wealth-dashboard/wealth-dashboard-200', {
        queryParams: { selectedTab },
      });
    else this.wayBack.leave();
  }
}
