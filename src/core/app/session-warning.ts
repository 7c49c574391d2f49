import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, merge, Subject } from 'rxjs';
import type { Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { ServiceConfigService } from '#core/calls/service-config';
import { comesBack } from '#core/session/comes-back';
import { Lasts } from '#core/session/lasts';
import { SessionExtService } from '#core/session/session-ext-service';
import { screenOwners } from '#core/session/shared-news';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';

/** Milliseconds that the customer has left when the warning comes. */
const notice = 60_000;

const early = { capture: true, passive: true };

/**
 * Counts down the session's time, and says once that it is about to end. Only an answer of the bank's gives the
 * customer more, so it hears of whoever is busy on the page. While the legacy pages or the phone's own screens show,
 * they count.
 */
@Injectable({ providedIn: 'root' })
export class SessionWarning {
  private readonly controller = inject(AppController);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly bus = inject(NotificationService);
  private readonly owners = screenOwners();
  private readonly extension = inject(SessionExtService);
  private readonly login = inject(LoginService);
  private readonly returns = comesBack().pipe(takeUntilDestroyed());
  private readonly signsOfLife = merge(
    fromEvent(document, 'pointerdown', early),
    fromEvent(document, 'keydown', early),
  ).pipe(takeUntilDestroyed());
  private readonly over = new Subject<void>();
  @Lasts('session') private countdown?: Scope = undefined;
  /** By the clock: timers stand still while the phone sleeps. */
  @Lasts('session') private deadline?: number = undefined;

  /** Nobody says when a screen of the phone's has gone from over the page: it shows to whoever touches it. */
  @Lasts('session') private isTouched = false;

  /** The last minute is running. */
  @Lasts('session') isEnding = false;
  readonly timeIsOver = this.over.asObservable();

  listen(): void {
    this.controller.answers.subscribe(() => {
      if (this.isPast(this.deadline)) this.expire();
      this.start();
    });
    this.returns.subscribe(() => {
      if (this.isPast(this.deadline)) this.askBank();
    });
    this.signsOfLife.subscribe(() => this.noteActivity());
    this.owners.subscribe((owner) => {
      this.isTouched = false;
      if (owner === 'legacy') this.cancel();
      else if (!this.deadline) this.start();
      else if (owner !== 'phone' && this.isPast(this.deadline)) this.askBank();
    });
  }

  /** A new start takes the place of the one before. */
  start(): void {
    this.cancel();
    if (screenOwner.current === 'legacy') return;
    const time = this.serviceConfig.getSessionServiceConfig().timeout.customer;
    this.deadline = Date.now() + time;
    this.countdown = session.scope.child();
    this.countdown.after(time - notice, () => {
      this.isEnding = true;
      this.bus.notify(notifications.sessionEnds);
    });
    this.countdown.after(time, () => this.expire());
  }

  cancel(): void {
    this.countdown?.end();
    this.deadline = undefined;
    this.isEnding = false;
  }

  private get isCovered(): boolean {
    return screenOwner.current === 'phone' && !this.isTouched;
  }

  private isPast(time?: number): boolean {
    return time !== undefined && Date.now() >= time;
  }

  /** Unseen, the page signs nobody off: he may be busy in another tab or web view, or in the phone's own screens. */
  private expire(): void {
    if (document.hidden || this.isCovered) return;
    this.cancel();
    this.over.next();
  }

  /** Only the bank knows whether he has been. */
  private askBank(): void {
    this.cancel();
    if (session.state !== 'customer') return;
    const end = () => this.over.next();
    this.login.resume().subscribe({ next: (isKnown) => isKnown || end(), error: end });
  }

  /** Once he is asked, only his answer counts. */
  private noteActivity(): void {
    const { isCovered } = this;
    if (isCovered && !screenOwner.hasSettled) return;
    this.isTouched = true;
    if (isCovered && this.isPast(this.deadline)) return this.askBank();
    if (!this.deadline || this.isEnding || this.isPast(this.deadline)) return;
    const { keepalive, timeout } = this.serviceConfig.getSessionServiceConfig();
    if (this.isPast(this.deadline - timeout.customer + keepalive.customer)) this.extension.extendSession();
  }
}
