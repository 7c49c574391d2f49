/*
 * Each return to the app fetches the maintenance mode anew and answers with a notification, a
 * sign-off or nothing. No result is kept, so an ongoing closure is told again at the next return.
 * Each call of listen() adds a subscription, and a second one would double the messages.
 */
import { inject, Injectable } from '@angular/core';
import { AppService } from '#core/app/app-service';
import type { MaintenanceMode } from '#core/app/maintenance';
import { LoggerService } from '#core/analytics/loggers';
import { comesBack } from '#core/session/comes-back';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { maintenanceCodes } from '#core/step-up/notifications';
import { LogOff } from './log-off';

/** Asks whether the bank is still open when the customer comes back to the app. */
@Injectable({ providedIn: 'root' })
export class Foreground {
  private readonly app = inject(AppService);
  private readonly login = inject(LoginService);
  private readonly logOff = inject(LogOff);
  private readonly bus = inject(NotificationService);
  private readonly logger = inject(LoggerService).prettyLogger('Foreground');

  listen(): void {
    comesBack().subscribe(() => this.fgEvent());
  }

  private fgEvent(): void {
    this.app.getMaintenanceMode().subscribe({
      next: (mode) => this.tell(mode),
      // A failed request is only logged: the customer notices nothing, and the next return asks
      // again.
      error: (error: unknown) => this.logger.error('fgEvent()', 'Maintenance api cal error', error),
    });
  }

  private tell(mode: MaintenanceMode): void {
    const { ongoingEnabled, ongoingMessage, scheduledEnabled, scheduledMessageHdr, scheduledMessageTxt } =
      mode;
    // Whoever is not logged in never counts as a card customer, and so gets the notification.
    const isCardCustomer = this.login.isLoggedIn && this.app.isR47CardOnly;
    // Ongoing goes before scheduled: with both enabled, only the ongoing case is handled.
    if (ongoingEnabled && isCardCustomer) {
      this.logOff.logoffUser();
    } else if (ongoingEnabled) {
      this.notify(maintenanceCodes.ongoing, ongoingMessage, mode);
    } else if (scheduledEnabled && (scheduledMessageHdr || scheduledMessageTxt) && !isCardCustomer) {
      // One of the two texts is enough. With a header alone the message is empty, and the header
      // travels in the extras.
      this.notify(maintenanceCodes.scheduled, scheduledMessageTxt, mode);
    }
  }

  private notify(code: number, message: string, extras: MaintenanceMode): void {
    this.bus.notify({ code, message, category: 'MAINTENANCE', extras });
  }
}
