import { inject, Injectable } from '@angular/core';
import { AppController } from '#core/calls/app-controller';
import { ServiceConfigService } from '#core/calls/service-config';
import { Lasts } from '#core/session/lasts';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';

/** Milliseconds that the customer has left when the warning comes. */
export const notice = 60_000;

/** Says once that the session is about to end. */
@Injectable({ providedIn: 'root' })
export class SessionWarning {
  private readonly controller = inject(AppController);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly bus = inject(NotificationService);
  @Lasts('page') private pending?: ReturnType<typeof setTimeout>;

  /** With every answer of the bank's the customer has his whole time again. */
  listen(): void {
    this.controller.answers.subscribe(() => this.start());
  }

  /** A new start takes the place of the one before. */
  start(): void {
    this.cancel();
    const { timeout } = this.serviceConfig.getSessionServiceConfig();
    this.pending = setTimeout(() => this.bus.notify(notifications.sessionEnds), timeout.customer - notice);
  }

  cancel(): void {
    clearTimeout(this.pending);
  }
}
