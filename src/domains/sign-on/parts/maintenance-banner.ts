import { Component, inject, Input } from '@angular/core';
import { catchError, map, type Observable, of, timeout } from 'rxjs';
import { safeMarkup } from '#base/markup';
import { type MaintenanceMode, maintenanceMode } from '#core/app/maintenance';
import { CommonService } from '#core/platform/common-service';
import { LoginService } from '#core/sign-on/login-service';

/** Milliseconds that a screen waits to hear whether the bank is open. */
const patience = 1500;

/** Whether the bank is open. Nothing: it doesn't say. Screens wait for it, so that nothing on them moves later. */
export function askForMaintenance(): Observable<MaintenanceMode | undefined> {
  const common = inject(CommonService);
  return inject(LoginService)
    .getMaintenancePopup()
    .pipe(
      timeout(patience),
      map((document) => maintenanceMode(document, common.getCurrentLocale())),
      catchError(() => of(undefined)),
    );
}

/** Says that the bank is closed for maintenance, or when it will be. */
@Component({
  selector: 'maintenance-banner',
  template: `
    @if (bank; as bank) {
      @if (bank.ongoingEnabled) {
        <p class="notice notice-warn" role="status" [innerHTML]="clean(bank.ongoingMessage)"></p>
      } @else if (bank.scheduledEnabled && (bank.scheduledMessageHdr || bank.scheduledMessageTxt)) {
        <section class="notice">
          <h2 [innerHTML]="clean(bank.scheduledMessageHdr)"></h2>
          <p [innerHTML]="clean(bank.scheduledMessageTxt)"></p>
        </section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class MaintenanceBanner {
  private readonly common = inject(CommonService);
  readonly clean = safeMarkup;
  bank?: MaintenanceMode;

  /** Nothing: the bank has not said. */
  @Input() set mode(mode: MaintenanceMode | undefined) {
    this.bank = mode;
    if (mode?.ongoingEnabled || mode?.scheduledEnabled) this.common.setStatusBarColor('002A54', 'light');
  }
}
