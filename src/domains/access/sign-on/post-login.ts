import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { type Observable, tap } from 'rxjs';
import { isRefused } from '#base/flow';
import { session } from '#base/session';
import { isForCode, isForTerms } from '#base/sign-on-steps';
import { AppService } from '#core/app/app-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { Deeplinks } from '#core/app/deeplinks';
import { LumoraPages } from '#core/app/lumora-pages';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { home } from '#core/routing/home';
import { isOver } from '#core/routing/unreachable';
import { Lasts } from '#core/session/lasts';
import { LoginService } from '#core/sign-on/login-service';
import type { SignOnReply } from '#core/sign-on/sign-on-reply';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';
import { offerIn } from '#domains/access/shared/code-offer';
import { LumoraService } from '#lumora/stores/lumora-service';
import { signOnTags } from './parts/tags';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The step of the sign-on that waits until the customer accepts new terms. */
    TNCtransid: string;
  }
}

/** The ways in and out. The browser's way back leads to neither side of the door. */
@Injectable({ providedIn: 'root' })
export class PostLogin {
  private readonly app = inject(AppService);
  private readonly login = inject(LoginService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly router = inject(Router);
  private readonly common = inject(CommonService);
  private readonly deeplinks = inject(Deeplinks);
  private readonly pages = inject(LumoraPages);
  private readonly values = inject(LumoraService);
  private readonly bus = inject(NotificationService);
  private readonly logger = inject(LoggerService);

  /** Where the customer wants to go next, in place of the landing. */
  @Lasts('session') next?: string = undefined;

  /** Leads the customer on, unless the bank has refused the sign-on or it can't be finished. */
  follow(reply: SignOnReply): boolean {
    if (isRefused(reply)) return false;
    if (this.login.isLoggedIn) this.goPostLogin();
    else if (this.leadsToTerms(reply)) this.termsAndConditionsTransID(reply);
    else if (isForCode(reply.transID)) this.askForCode(reply);
    else {
      // The bank waits for a step that has no screen here.
      this.login.clearSession('abandoned');
      return false;
    }
    return true;
  }

  goPostLogin(): void {
    // Nothing there counts as empty.
    const hasCardData = this.store.getCustStore('isCardDataEmpty') === false;
    const target = hasCardData ? (this.next ?? home) : 'postlogin/dashboard_101_error';
    this.next = undefined;
    if (hasCardData && this.deeplinks.isWaiting) void this.doDeepLink();
    else this.animation.routingService('forward', '', target, { replaceUrl: true, info: isOver });
    this.app.updateCustForPN();
  }

  /** The sign-on server has let the customer in, and the bank says who he is. False: it knows of nobody. */
  arrive(): Observable<boolean> {
    return this.login.resume().pipe(tap((isKnown) => isKnown && this.goPostLogin()));
  }

  /** The link that has waited for the sign-on leads on from the landing, so that the way back leads there. */
  private async doDeepLink(): Promise<void> {
    try {
      // The phone's own dashboard would take the screen for good.
      if (!this.common.isCoreDashboardEnabled)
        await this.router.navigateByUrl(home, { replaceUrl: true, info: isOver });
      await this.deeplinks.followWaiting();
    } catch (error) {
      await this.deeplinks.giveUp(error);
    }
  }

  /** Not every market has the customer accept new terms at the sign-on. */
  private leadsToTerms({ transID }: SignOnReply): boolean {
    const asksForTerms = !!transID && isForTerms(transID);
    return asksForTerms && this.store.getGlobalConfig().getSiteTandCOption() === '1';
  }

  private termsAndConditionsTransID({ transID }: SignOnReply): void {
    session.beginSignOn();
    this.analytics.triggerSiteCatalyst('ACTION', signOnTags.success, 'success');
    this.logger.logMsgToServer('LOGIN | termsAndConditions_success');
    this.store.addCustStore('TNCtransid', transID);
    this.animation.routingService('forward', '', 'auth/SignonTNC_100', { replaceUrl: true });
  }

  /** The page for codes is the same for all who sign on. */
  private askForCode(reply: SignOnReply): void {
    this.values.clearValue('MODULE_HEADER');
    this.values.setValue('CODE_ENTRY', { ...offerIn(reply), group: 'mfaSignOn', leadsTo: 'Dashboard' });
    this.pages.show('lvq-pg-otp-entry');
  }

  /** The customer is done. What hosts the app decides which door that is. */
  signOff(): void {
    const { LOGOFF: code, LUMORA } = lumoraNotificationCodes;
    this.bus.notify({ code, message: 'Logoff from Lumora', category: LUMORA.category });
  }

  /** Nobody has come in yet: the sign-on begins anew. */
  cancel(): void {
    this.login.clearSession('abandoned');
    this.animation.routingService('backward', '', 'main', { replaceUrl: true });
  }
}
