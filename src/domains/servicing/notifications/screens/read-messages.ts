/*
 * Shows the push messages as one list, with a button to the alert settings and, while
 * notifications are off, an offer to turn them on. One stream in the constructor starts a load on
 * creation, on each retry and whenever comesBack() emits; the result goes through processLists()
 * into `listDatas`. The template looks at `listDatas` first: filled it gives the list, empty the
 * picture for none, and only while it is undefined does `hasFailed` choose between the notice and
 * the spinner. Nothing shows until `texts$` has emitted, though loading doesn't wait for it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, map, merge, startWith, Subject, switchMap } from 'rxjs';
import type { PushInbox, PushMessage } from '#bridge/families/push';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import { comesBack } from '#core/session/comes-back';
import { controls } from '#core/controls/controls';
import { DeviceService } from '#core/device/device-service';
import { PushNotificationService } from '#core/push/push-notification-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { arrive } from '../arrival';
import { hasAlertCode, newestFirst, PnInboxService, setIconClass } from '../inbox';
import { alertSettings, introduction } from '../public';
import { loadTexts } from '../texts';

/** The push messages that have come, and the way to those that are to come. */
@Component({
  selector: 'pn-inbox',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <header class="page-header">
          <back-button (click)="showNotification()" />
          <h1>{{ texts.Hdr_PNInbox }}</h1>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="texts.Btn_PNSettings"
            (click)="open(alertSettings)"
          >
            <line-icon name="settings" />
          </button>
        </header>
        <main class="page-body">
          @if (isOff$ | async) {
            <section class="card offer">
              <h2>{{ texts.Hdr_PNOff }}</h2>
              <p>{{ texts.Txt_PNOff }}</p>
              <zorv-button [text]="texts.Btn_PNTurnOn" (onTapEmitter)="open(introduction)" />
            </section>
          }
          @if (listDatas?.length) {
            <ul class="card">
              @for (message of listDatas; track message.id) {
                <li list-row [icon]="setIconClass(message)">
                  @if (hasAlertCode(message)) {
                    <small>{{ message.alertCode }}</small>
                  }
                  <strong>{{ message.title }}</strong>
                  @if (message.date) {
                    <small>{{ message.date }}</small>
                  }
                  <p>{{ message.message }}</p>
                </li>
              }
            </ul>
          } @else if (listDatas) {
            <div class="page-message">
              <line-icon class="picture" name="push" />
              <h2>{{ texts.Hdr_PNNone }}</h2>
              <p>{{ texts.Txt_PNNone }}</p>
            </div>
          } @else if (hasFailed) {
            <notice-box kind="bad" [text]="texts.Txt_PNErrorHeader" />
            <zorv-button quiet [text]="texts.Btn_TryAgain" (onTapEmitter)="getPSNMessages()" />
          } @else {
            <div class="page-message" role="status" [attr.aria-label]="texts.Txt_PNLoading">
              <span class="spinner"></span>
            </div>
          }
        </main>
        <question-sheet
          [status]="pnNotificationFail100"
          [title]="texts.Txt_PNErrorHeader"
          [text]="texts.Txt_PNErrorDesc"
          [noText]="texts.Lbl_OverlayClose"
          (no)="pnNotificationFail100 = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    .offer {
      display: grid;
      gap: var(--space-3);
    }

    li {
      align-items: flex-start;
    }

    li p {
      margin-top: var(--space-1);
    }
  `,
})
export class PnInboxComponent {
  private readonly inbox = inject(PnInboxService);
  private readonly push = inject(PushNotificationService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly way = inject(WayBack);
  private readonly logger = inject(LoggerService).prettyLogger('PnInboxComponent');
  private readonly isIphone = inject(DeviceService).getDeviceInfo().device === 'iphone';
  /**
   * Read once as the page is made; it decides for the page's whole life whether processLists()
   * blanks the dates.
   */
  private readonly isCoreDeeplink = arrive();
  private readonly retries = new Subject<void>();
  readonly texts$ = loadTexts('PNInbox_100');
  /** What the bank can't say is not offered. */
  readonly isOff$ = this.push.getStatus().pipe(
    map((reply) => this.push.analyzeResponse(reply) === 'PN_DISABLED'),
    catchError(() => EMPTY),
  );
  /**
   * The template can reach only members of the class, so these imports are repeated as fields.
   */
  readonly alertSettings = alertSettings;
  readonly introduction = introduction;
  readonly setIconClass = setIconClass;
  readonly hasAlertCode = hasAlertCode;

  /** Nothing until they are there. */
  listDatas?: readonly PushMessage[];
  /**
   * Keeps the notice and its retry button on the page, while `pnNotificationFail100` opens the
   * sheet. Closing the sheet clears only that one, so the customer can still try again.
   */
  hasFailed = false;
  /** Says that they could not be had. */
  pnNotificationFail100 = false;

  constructor() {
    // switchMap drops a load still under way when the next trigger comes, so an older reply can't
    // overwrite a newer one. Errors are caught on the single load: caught further out, the first
    // failure would end the stream, and later retries would do nothing.
    merge(this.retries, comesBack())
      .pipe(
        startWith(undefined),
        switchMap(() =>
          this.inbox.load().pipe(
            catchError(() => {
              // A list already on the page outlives a failed reload without a word. That includes
              // an empty one, since [] is truthy.
              if (!this.listDatas) this.hasFailed = this.pnNotificationFail100 = true;
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((inbox) => this.processLists(inbox));
  }

  getPSNMessages(): void {
    // Cleared first, so that the spinner shows, and because next() runs the stream at once: a load
    // that failed synchronously would otherwise have its mark wiped.
    this.hasFailed = false;
    this.retries.next();
  }

  processLists({ notificationList }: PushInbox): void {
    this.logger.log('processLists()', notificationList.length);
    // Only on an iPhone is the list sorted here; elsewhere it keeps the order in which it came.
    const messages = this.isIphone ? newestFirst(notificationList) : notificationList;
    // An empty date is falsy, so the template leaves its line out. The messages are copied, so
    // those in the reply keep their dates.
    this.listDatas = this.isCoreDeeplink ? messages.map((message) => ({ ...message, date: '' })) : messages;
    if (messages.length > 0) this.store.addCustStore('PN.InboxCount', 1);
  }

  open(target: string): void {
    this.animation.routingService('forward', '', target);
  }

  /** Goes back to where the customer came from. */
  showNotification(): void {
    this.way.leave();
  }
}
