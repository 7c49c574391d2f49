/*
 * Gathers three sources into one popup: errors reported by screens, errors published by pages, and
 * news of maintenance. Each is turned into a Notice once the texts are loaded, and a newer notice
 * takes the place of the one on display. Closing marks the errors as read, and maintenance is
 * announced only when they are read and no popup is open. A notice from a page may also take the
 * page's sheet along when it closes.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { type MaintenanceMode, maintenanceNews } from '#core/app/maintenance';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { Lasts } from '#core/session/lasts';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { closesSheet, type Notice, noticeOfError, noticeOfMaintenance, noticeOfPage } from './notice';
import { loadPopupTexts, type PopupTexts } from './texts';

/** Tells the customer of an error, whichever kind of screen it comes from, and of the bank's maintenance. */
@Component({
  selector: 'app-error-popup',
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="showPopup" [displayHeader]="false" (resetContent)="lvqCloseButtonClicked()">
      @if (notice) {
        <div role="alert">
          @if (notice.title) {
            <h2 [markup]="notice.title | zorvCommonSuperscript"></h2>
          }
          @for (paragraph of notice.paragraphs; track $index) {
            <p [markup]="paragraph | zorvCommonSuperscript"></p>
          }
          @if (notice.phoneNumber) {
            <a [href]="'tel:' + notice.phoneNumber">{{ notice.phoneNumber }}</a>
          }
        </div>
        @if (notice.tryAgain) {
          <zorv-button [text]="texts?.Btn_TryAgain ?? ''" (onTapEmitter)="tryAgain()" />
        }
        <zorv-button
          [quiet]="!!notice.tryAgain"
          [text]="notice.button"
          (onTapEmitter)="lvqCloseButtonClicked()"
        />
      }
    </zorv-bottomsheet>
  `,
  styles: `
    div {
      display: grid;
      justify-items: center;
      gap: var(--space-3);
      margin-bottom: var(--space-5);
      text-align: center;
    }

    p {
      color: var(--ink-soft);
    }

    a {
      display: grid;
      align-items: center;
      min-height: var(--touch);
    }
  `,
})
export class ErrorPopup {
  private readonly texts$ = loadPopupTexts();
  private readonly bus = inject(NotificationService);
  private readonly utils = inject(AppUtils);
  /** The design-system sheet below the popup goes with it. */
  private closesSheet = false;
  /** The last maintenance that he has read of: he comes back to the app more often than it changes. */
  @Lasts('session') private announced = '';

  showPopup = false;
  /** Outlasts the popup, which slides away with it. */
  notice?: Notice;
  /**
   * Kept for the label of the button that tries again; the notice brings its other words along.
   */
  texts?: PopupTexts;

  /**
   * All three subscriptions end with the component. Errors are shown whatever the session's state,
   * maintenance only to a signed-on customer.
   */
  constructor() {
    this.utils.errors.pipe(takeUntilDestroyed()).subscribe((error) => {
      // Who has to sign on again is told there.
      const isSessionOver = error instanceof CallFailure && error.status === 401;
      // No popup will open that could be closed, so the error counts as read here; otherwise
      // announce might go on holding maintenance back.
      if (isSessionOver) this.utils.hasReadErrors.next(true);
      else this.show((texts) => noticeOfError(error, texts));
    });
    this.bus.notificationObservable
      .pipe(
        filter(({ code }) => code === lumoraNotificationCodes.COMMON_ERROR),
        takeUntilDestroyed(),
      )
      .subscribe((record) => this.show((texts) => noticeOfPage(record, texts), closesSheet(record)));
    this.bus.notificationObservable
      .pipe(
        maintenanceNews,
        // The sign-on page has a place of its own for it.
        filter(() => session.state === 'customer'),
        takeUntilDestroyed(),
      )
      .subscribe((bank) => this.announce(bank));
  }

  /**
   * Both the sheet's own closing and the button end here. The request to close one sheet is sent
   * while showPopup is still true, so a second call on a closed popup takes no further sheet with
   * it.
   */
  lvqCloseButtonClicked(): void {
    const { CLOSE_BOTTOMSHEET: code, LUMORA } = lumoraNotificationCodes;
    if (this.showPopup && this.closesSheet)
      this.bus.notify({ ...LUMORA, code, message: 'Close Bottomsheet', extras: { length: 1 } });
    this.showPopup = false;
    this.utils.hasReadErrors.next(true);
  }

  /**
   * The popup closes before the new attempt: the other way round, an attempt that fails at once
   * could have its new error closed unseen. The notice outlasts the closing, so its function can
   * still be called.
   */
  tryAgain(): void {
    this.lvqCloseButtonClicked();
    this.notice?.tryAgain?.();
  }

  /**
   * The whole record is compared as JSON, so a change in any of its serialised fields makes it
   * news again.
   */
  private announce(bank: MaintenanceMode): void {
    const words = JSON.stringify(bank);
    if (!screenOwner.showsContainer || !this.utils.hasReadErrors.value || this.showPopup) return;
    if (words === this.announced) return;
    // Noted only after the checks above: news that arrives during an open error is not marked as
    // announced and can be shown when it comes again.
    this.announced = words;
    this.show((texts) => noticeOfMaintenance(bank, texts));
  }

  /**
   * The notice is written only when the texts arrive, and showPopup comes last, so the sheet opens
   * with its content ready. Without takesSheet the flag goes back to false, and a page's earlier
   * wish does not carry over to the next notice.
   */
  private show(write: (texts: PopupTexts) => Notice, takesSheet = false): void {
    this.texts$.subscribe((texts) => {
      this.texts = texts;
      this.notice = write(texts);
      this.closesSheet = takesSheet;
      this.showPopup = true;
    });
  }
}
