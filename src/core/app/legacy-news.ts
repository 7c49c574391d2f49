/*
 * Turns events that the legacy pages send through the document into calls on the container's
 * services. `listen` subscribes to two of them: one ends the session, the other goes to `hear`,
 * which picks a branch by the news' `type`. News that opens a page passes through `open`, and news
 * of a return passes through `comeBack`, which first waits for the hand-over's answer. Nothing is
 * handled until `listen` has run.
 */
import { inject, Injectable } from '@angular/core';
import { type LegacyNews, onPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { CommonService } from '#core/market/common-service';
import { MarketLinks } from '#core/market/market-links';
import { AnimationService } from '#core/routing/animation-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { LoggerService } from '#core/analytics/loggers';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { Deeplinks } from './deeplinks';
import { HandOver } from './hand-over';
import { LumoraPages } from './lumora-pages';

/** Takes up what the legacy pages tell the container. */
@Injectable({ providedIn: 'root' })
export class LegacyNewsService {
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly market = inject(MarketLinks);
  private readonly login = inject(LoginService);
  private readonly handOver = inject(HandOver);
  private readonly pages = inject(LumoraPages);
  private readonly deeplinks = inject(Deeplinks);
  private readonly ktHelper = inject(KtHelperService);
  private readonly animation = inject(AnimationService);
  private readonly logger = inject(LoggerService).prettyLogger('LegacyNewsService');

  listen(): void {
    onPageEvent(document, 'container:KTCommunication', (news) => this.hear(news));
    // As a rule the legacy pages have ended the session that all share before they say so.
    onPageEvent(document, 'r47:KTSessionExpired', () => {
      // Where the container already counts the customer as logged out, a second end with its own
      // reason is left out.
      if (this.login.isLoggedIn) session.end({ reason: 'endedByBank', by: 'legacy' });
    });
  }

  private hear(news: LegacyNews): void {
    if (news.type === 'lumoraDeeplinkFromKT') {
      // What is left in `params` goes to the page as it is, `isHideScreenShotFromKT` included.
      const { type, deepLinkKey, ...params } = news;
      this.open(deepLinkKey, params);
      if (params.isHideScreenShotFromKT) this.handOver.screenLoaded();
    }
    if (news.type === 'deepLink') {
      // The first link that the market has wins, else the last one, else an empty key. Of A, B and
      // C with only B known, B is taken; with none known, C.
      const key = news.links.find((link) => this.market.has(link)) ?? news.links.at(-1) ?? '';
      void this.deeplinks.openOrGiveUp({ key, params: news.params });
    }
    // Where the customer adds the card to the phone's wallet.
    if (news.type === 'applePayDc') this.open(news.type, { cardNumber: news.cardNumber });
    if (news.type === 'lumoraToKtLoaded') screenOwner.giveTo('legacy');
    if (news.type === 'lumoraBackFromKT') this.comeBack();
    // While the bank thought, a link may have come of which the legacy pages know nothing.
    if (news.type === 'signedOn')
      void this.deeplinks.followWaiting().catch((error: unknown) => this.deeplinks.giveUp(error));
    if (news.type === 'customerStore') this.store.addCustStore(news.key, news.value);
    if (news.type === 'updateKTE2EDetails') {
      // Keys are asked for anew at each such news, and `configureE2E` runs only once they have
      // come.
      this.ktHelper.getE2E().subscribe({
        next: (keys) => this.common.configureE2E(keys),
        // Not every market encrypts.
        error: (error: unknown) => this.logger.info('hear()', error),
      });
    }
  }

  private comeBack(): void {
    this.handOver.lumoraBackFromKT().subscribe({
      next: () => this.showOpener(),
      // A phone that doesn't know the customer knows best where he belongs.
      error: (error: unknown) => {
        this.logger.error('comeBack()', 'Method not available.', error);
        this.handOver.backNative();
      },
    });
  }

  private showOpener(): void {
    const { opener } = this.ktHelper;
    // An opener such as `/lumora?layoutId=a` is left to `goBack`, which knows the address of the
    // page that showed last and falls back on the dashboard. A screen such as `/card-settings` is
    // routed to directly.
    if (!opener || opener.startsWith('/lumora')) this.pages.goBack();
    else this.animation.routingService('backward', '', opener);
  }

  private open(deepLinkKey: string, params: Readonly<Record<string, unknown>>): void {
    // The container shows before the link is looked up, since `navigateWithDeeplink` returns
    // before the page is found.
    this.handOver.showContainer();
    this.pages.navigateWithDeeplink(deepLinkKey, params);
  }
}
