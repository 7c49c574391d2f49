import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { concatMap, filter, fromEvent, startWith, take } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';
import { otherTabs } from '#base/other-tabs';
import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { session, type SessionEnd } from '#base/session';
import { HandOver } from '#core/app/hand-over';
import { SessionWarning } from '#core/app/session-warning';
import { AppController } from '#core/calls/app-controller';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { Lasts } from '#core/session/lasts';
import { sessionEnds } from '#core/session/shared-news';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { accountLocked } from '#core/step-up/proofs';
import { AppStore } from '#core/stores/app-store';
import { ContentService } from '#core/texts/content-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { callLegacy } from '#core/to-legacy/legacy-call';

const { SESSION_EXTENSION_CANCEL, SESSION_EXTENSION_TIMEOUT, LUMORA } = lumoraNotificationCodes;

/** Ends the session where the app wants it ended, and clears the container's screen whoever has ended it. */
@Injectable({ providedIn: 'root' })
export class LogOff {
  private readonly controller = inject(AppController);
  private readonly login = inject(LoginService);
  private readonly warning = inject(SessionWarning);
  private readonly common = inject(CommonService);
  private readonly content = inject(ContentService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly handOver = inject(HandOver);
  private readonly router = inject(Router);
  private readonly animation = inject(AnimationService);
  private readonly store = inject(AppStore);
  private readonly bus = inject(NotificationService);
  private readonly ends = sessionEnds();
  private readonly connections = fromEvent(window, 'online').pipe(takeUntilDestroyed());
  /** What the legacy pages are to tell of the last end. */
  @Lasts('page') private words = '';

  /** Needs the addresses of the services. */
  listen(): void {
    // A sign-on that is given up has shown nothing, and its page knows the way on.
    this.ends.pipe(filter(({ reason }) => reason !== 'abandoned')).subscribe((end) => void this.leave(end));
    // A connection that comes back while a try is failing is worth another.
    this.connections
      .pipe(
        startWith(null),
        concatMap(() => this.login.catchUpOnSignOff()),
      )
      .subscribe();
    this.controller.signOnRequired.subscribe(({ customCode, errorMsg }) => {
      if (session.state !== 'customer') return;
      const isLocked = customCode === accountLocked;
      this.onErrorLogoff(customCode, 'endedByBank', isLocked ? errorMsg : '');
      if (!isLocked || this.door === 'legacy') return;
      this.store.addVistStore('accountLocked_MFA', true);
      this.store.addVistStore('accountLocked_MfaMsg', errorMsg);
    });
    this.warning.timeIsOver.subscribe(() => {
      if (session.state !== 'customer') return;
      this.tellPages(SESSION_EXTENSION_TIMEOUT);
      // The legacy pages have words of their own for it.
      if (this.door === 'legacy') session.end({ reason: 'timeOut', by: 'legacy' });
      else this.onErrorLogoff('SESSION_TIMEOUT', 'timeOut');
    });
    this.makeWayForOthers();
    // The way out must be open without network, too.
    this.router.events
      .pipe(
        filter(() => this.login.isLoggedIn),
        take(1),
      )
      .subscribe(() => this.content.loadModules({ moduleName: 'signon' }));
  }

  /** The customer wants to go. */
  logoffUser(): void {
    if (this.door === 'phone') this.login.nativeLogoff(true);
    else this.login.clearSession();
  }

  /** He says so when he is asked whether he is still there. */
  declineExtension(): void {
    this.tellPages(SESSION_EXTENSION_CANCEL);
    this.logoffUser();
  }

  /** The session ends without the customer, who learns why: in the bank's words, if it has any. */
  onErrorLogoff(error: string, reason: SessionEnd['reason'], words = ''): void {
    this.words = words;
    if (this.door === 'phone') this.login.nativeLogoff(false, error, reason);
    else this.login.clearSession(reason);
  }

  /**
   * The bank has one session for all tabs of a browser: it ends in all of them, and who signs on in another one takes the
   * place of whoever is here.
   */
  private makeWayForOthers(): void {
    let latest: string | undefined;
    session.onEverySignOn((customerId) => otherTabs.tell((latest = customerId)));
    session.onEveryEnd(({ reason }) => {
      if (latest && ['signOff', 'timeOut'].includes(reason)) otherTabs.tell({ ended: latest });
      latest = undefined;
    });
    otherTabs.listen((news) => {
      if (!news || this.door === 'phone' || session.state === 'visitor') return;
      if (typeof news === 'string') {
        if (session.isOfAnother(news)) this.onErrorLogoff('TAKEN_OVER', 'endedByBank');
        return;
      }
      // The other tab tells the bank.
      const isOver = news.ended === undefined || !session.isOfAnother(news.ended);
      if (isOver) session.end({ reason: 'endedByBank', by: 'container' });
    });
  }

  /** Whose first page the customer sees afterwards. */
  private get door(): 'phone' | 'container' | 'legacy' {
    const { appSource, hasPhoneScreens } = this.common;
    if (hasPhoneScreens) return 'phone';
    return appSource.startsWith('QJV_') && legacyRecord() ? 'legacy' : 'container';
  }

  /** Pages whose journey needs the session leave it. */
  private tellPages(code: number): void {
    this.bus.notify({ code, message: '', category: LUMORA.category });
  }

  private async leave({ reason, by }: SessionEnd): Promise<void> {
    const leadsOn = by === 'container' && reason !== 'takenOver';
    const isForPhone = by === 'container' && this.door === 'phone';
    // First the empty screen, which needs nothing from the network. The address may be the legacy pages' by now.
    await this.router.navigateByUrl('/none', { replaceUrl: true, skipLocationChange: !isForPhone });
    if (!leadsOn) return;
    // The phone's door may be the container's sign-on page, too.
    if (this.door !== 'legacy' && reason !== 'signOff') this.store.addVistStore('sessionExpired', true);
    if (this.door === 'container') this.leaveToSignOn();
    if (this.door === 'legacy') this.leaveToLegacy(reason);
  }

  private leaveToSignOn(): void {
    if (!screenOwner.showsContainer) this.handOver.showContainer();
    this.animation.routingService('backward', '', '/main', { replaceUrl: true });
  }

  private leaveToLegacy(reason: SessionEnd['reason']): void {
    try {
      callLegacy({ signature: 'KT.getR47Flow', chain: { signature: 'renderBlankView' } });
    } catch {
      sendPageEvent(document, 'r47:backToKT');
    }
    this.common.executeKTAndReturnVoid({ signature: 'KT.globalNav.goToSignonPage' });
    if (reason !== 'signOff') this.ktHelper.r47ConcurrentPopup(this.words);
  }
}
