import { Component, DestroyRef, inject, Injectable, Input } from '@angular/core';
import {
  catchError,
  defer,
  filter,
  map,
  merge,
  type Observable,
  of,
  share,
  switchMap,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { AppService } from '#core/app/app-service';
import { type MaintenanceMode, maintenanceMode, maintenanceNews } from '#core/app/maintenance';
import { comesBack } from '#core/session/comes-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';

/** Milliseconds that a screen waits to hear whether the bank is open. */
const patience = 1500;

@Injectable({ providedIn: 'root' })
class LastAnswer {
  /** The bank had nothing to announce: the next screen asks again, but doesn't wait. */
  @Lasts('page') wasQuiet = false;
}

/**
 * Whether the bank is open. Nothing: it doesn't say, or not yet. Screens wait a moment for it, so that nothing on
 * them moves later; but a bank that is about to close is slow, and its answer counts whenever it comes.
 */
export function askForMaintenance(): Observable<MaintenanceMode | undefined> {
  const common = inject(CommonService);
  const last = inject(LastAnswer);
  const answer = inject(LoginService)
    .getMaintenancePopup()
    .pipe(
      map((document) => maintenanceMode(document, common.getCurrentLocale())),
      tap((mode) => (last.wasQuiet = !mode.ongoingEnabled && !mode.scheduledEnabled)),
      catchError(() => of(undefined)),
      share(),
    );
  return defer(() => {
    const notYet = timer(last.wasQuiet ? 0 : patience).pipe(
      map(() => undefined),
      takeUntil(answer),
    );
    return merge(notYet, answer);
  });
}

/** Tells a sign-on page of maintenance while it shows. A closed bank is asked again when the customer comes back. */
export function followMaintenance(): Observable<MaintenanceMode | undefined> {
  const asked = askForMaintenance();
  const news = inject(NotificationService).notificationObservable.pipe(maintenanceNews);
  return defer(() => {
    let isClosed = false;
    // Nobody tells when the bank opens again.
    const again = comesBack().pipe(
      filter(() => isClosed),
      switchMap(() => asked),
      filter((mode) => mode !== undefined),
    );
    return merge(asked, news, again).pipe(tap((mode) => (isClosed = mode?.ongoingEnabled ?? false)));
  });
}

/** Says that the bank is closed for maintenance, or when it will be. */
@Component({
  selector: 'maintenance-banner',
  imports: [controls],
  template: `
    @if (bank; as bank) {
      @if (bank.ongoingEnabled) {
        <notice-box kind="warn" [text]="bank.ongoingMessage | safeMarkup" />
      } @else if (bank.scheduledEnabled) {
        <notice-box
          [title]="bank.scheduledMessageHdr | safeMarkup"
          [text]="bank.scheduledMessageTxt | safeMarkup"
        />
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class MaintenanceBanner {
  private readonly common = inject(CommonService);
  private readonly app = inject(AppService);
  private isBarDark = false;
  bank?: MaintenanceMode;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.colourStatusBar(false));
  }

  /** Nothing: the bank has not said. */
  @Input() set mode(mode: MaintenanceMode | undefined) {
    this.bank = mode;
    const isPlanned = mode?.scheduledEnabled && (mode.scheduledMessageHdr || mode.scheduledMessageTxt);
    this.colourStatusBar(Boolean(mode?.ongoingEnabled || isPlanned));
  }

  /** The phone keeps a colour until it hears of another. */
  private colourStatusBar(isDark: boolean): void {
    if (isDark === this.isBarDark) return;
    this.isBarDark = isDark;
    if (isDark) this.common.setStatusBarColor('002A54', 'light');
    else this.app.setDefaultStatusBarColor();
  }
}
