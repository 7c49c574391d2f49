import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { merge, Subject } from 'rxjs';
import type { Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { ServiceConfigService } from '#core/calls/service-config';
import { comesBack } from '#core/controls/comes-back';
import { Lasts } from '#core/session/lasts';
import { screenOwners } from '#core/session/shared-news';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';

/** Milliseconds that the customer has left when the warning comes. */
const notice = 60_000;

/**
 * Counts down the session's time, and says once that it is about to end. Only an answer of the bank's gives the
 * customer more. While the legacy pages have the screen, they count.
 */
@Injectable({ providedIn: 'root' })
export class SessionWarning {
  private readonly controller = inject(AppController);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly bus = inject(NotificationService);
  private readonly owners = screenOwners();
  private readonly returns = comesBack().pipe(takeUntilDestroyed());
  private readonly over = new Subject<void>();
  @Lasts('session') private countdown?: Scope = undefined;
  /** By the clock: timers stand still while the phone sleeps. */
  @Lasts('session') private deadline?: number = undefined;

  /** The last minute is running. */
  @Lasts('session') isEnding = false;
  readonly timeIsOver = this.over.asObservable();

  listen(): void {
    merge(this.controller.answers, this.returns).subscribe(() => {
      if (this.deadline && Date.now() >= this.deadline) this.expire();
    });
    this.controller.answers.subscribe(() => this.start());
    this.owners.subscribe((owner) => {
      if (owner === 'legacy') this.cancel();
      else if (!this.deadline) this.start();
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

  private expire(): void {
    this.cancel();
    this.over.next();
  }
}
