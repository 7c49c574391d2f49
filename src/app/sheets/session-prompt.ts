import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { notice } from '#core/app/session-warning';
import { controls } from '#core/controls/controls';
import { ContentService } from '#core/texts/content-service';
import { callLegacy } from '#core/to-legacy/legacy-call';
import { SessionExtService } from '#core/session/session-ext-service';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { is, lumoraNotificationCodes, notifications } from '#core/step-up/notifications';
import { LogOff } from '../log-off';
import { loadPopupTexts } from './texts';

const { SESSION_EXTENSION_CANCEL, SESSION_EXTENSION_TIMEOUT, LUMORA } = lumoraNotificationCodes;

/** Asks a customer of whom nothing has been heard for long whether he is still there. */
@Component({
  selector: 'app-session-prompt',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet
        [status]="isAsking && login.isLoggedIn"
        [displayHeader]="false"
        [clickOutsideToClose]="false"
      >
        <h2>{{ texts.Hdr_Session }}</h2>
        <p>{{ texts.Txt_Session }}</p>
        <zorv-button [text]="texts.Btn_Stay" (onTapEmitter)="stay()" />
        <button type="button" class="button button-quiet" (click)="leave()">{{ texts.Btn_SignOff }}</button>
      </zorv-bottomsheet>
    }
  `,
  styles: ':host { text-align: center; }',
})
export class SessionPrompt {
  private readonly bus = inject(NotificationService);
  readonly login = inject(LoginService);
  private readonly session = inject(SessionExtService);
  private readonly logOff = inject(LogOff);
  private limit?: ReturnType<typeof setTimeout>;

  readonly texts$ = loadPopupTexts(inject(ContentService));
  isAsking = false;

  constructor() {
    this.bus.notificationObservable
      .pipe(is(notifications.sessionEnds), takeUntilDestroyed())
      .subscribe(() => this.ask());
  }

  stay(): void {
    this.close();
    this.session.extendSession();
  }

  leave(): void {
    this.end(SESSION_EXTENSION_CANCEL);
    this.logOff.logoffUser();
  }

  private ask(): void {
    if (!this.login.isLoggedIn || isAskedByLegacyPages()) return;
    this.isAsking = true;
    this.limit = setTimeout(() => {
      this.end(SESSION_EXTENSION_TIMEOUT);
      if (this.login.isLoggedIn) this.logOff.onErrorLogoff('SESSION_TIMEOUT');
    }, notice);
  }

  /** Pages whose journey needs the session leave it. */
  private end(code: number): void {
    this.close();
    this.bus.notify({ code, message: '', category: LUMORA.category });
  }

  private close(): void {
    this.isAsking = false;
    clearTimeout(this.limit);
  }
}

/** Once they have a session of their own, their question lies over the container, too. */
function isAskedByLegacyPages(): boolean {
  try {
    return callLegacy({ signature: 'KT.getSessionEnabled' }) === true;
  } catch {
    return false;
  }
}
