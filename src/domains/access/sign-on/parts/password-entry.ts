import { Component, EventEmitter, inject, Input, type OnDestroy, Output, ViewChild } from '@angular/core';
import { catchError, type Observable, throwError } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { TextBox } from '#core/controls/text-box';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { LoginService } from '#core/sign-on/login-service';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Secrets are typed on the keyboard that comes with the customer's certificate. */
    isCFCAKeyboardEnabled: boolean;
  }
}

/** The legacy pages let customers choose such long ones. */
const longestPassword = 50;

/** The certificate's keyboard has nothing to give out. */
export const nothingTyped = new Error('There is no password yet');

/** Takes a password and gives it out encrypted only. On the certificate's keyboard, the page never sees it. */
@Component({
  selector: 'password-entry',
  imports: [controls],
  template: `
    <zorv-textbox
      [labelText]="labelText"
      [errorText]="errorText"
      [value]="password"
      [valueType]="isShown ? 'text' : 'password'"
      [maxlength]="longestPassword"
      [readonly]="isSecure"
      (onChangeEmitter)="setPassword($event)"
      (focusInEmitter)="raiseKeyboard()"
      (keydown.enter)="confirmed.emit()"
    />
    @if (!isSecure) {
      <button type="button" (click)="toggle()">
        {{ isShown ? hideText : showText }}
        <span class="visually-hidden">{{ labelText }}</span>
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    button {
      position: absolute;
      top: 0.375rem;
      right: 0.375rem;
      min-width: var(--touch);
      height: var(--touch);
      padding: 0 var(--space-3);
      border: 0;
      border-radius: var(--radius-s);
      background: var(--paper);
      color: var(--action);
      font-size: var(--text-s);
      font-weight: 600;
      cursor: pointer;
    }
  `,
})
export class PasswordEntry implements OnDestroy {
  private readonly login = inject(LoginService);
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);

  @Input() labelText = '';
  @Input() errorText = '';
  @Input() showText = '';
  @Input() hideText = '';
  /** The customer has pressed the Enter key in the box. */
  @Output() readonly confirmed = new EventEmitter<void>();
  @ViewChild(TextBox, { static: true }) private readonly box!: TextBox;

  readonly longestPassword = longestPassword;
  readonly isSecure = this.common.getFeatureRuleByKey('isCFCAKeyboardEnabled') === true;
  isShown = false;
  /** Stays empty where the certificate's keyboard takes it. */
  password = '';

  /** What is typed on the certificate's keyboard can't be seen from here. */
  get isEmpty(): boolean {
    return !this.isSecure && !this.password.trim();
  }

  setPassword(password: string): void {
    this.password = password;
  }

  /** Fails when the bank's key is missing, or with `nothingTyped`. */
  encrypted(): Observable<string> {
    return this.isSecure
      ? this.bridge.getCFCAEncryptedValue().pipe(catchError(() => throwError(() => nothingTyped)))
      : this.login.thinClientEncrypt(this.password);
  }

  clear(): void {
    this.password = '';
    this.isShown = false;
    this.removeKeyboard();
  }

  focus(): void {
    this.box.focus();
  }

  blur(): void {
    this.box.blur();
  }

  toggle(): void {
    this.isShown = !this.isShown;
  }

  raiseKeyboard(): void {
    if (!this.isSecure) return;
    this.common.setRenderCFCAInput('secureField');
    this.bridge
      .createCFCAKeyboard({
        needConfirm: 'true',
        minLength: '1',
        maxLength: String(longestPassword),
        keyboardType: '0',
      })
      .subscribe({ error: (error: unknown) => this.logger.error('raiseKeyboard()', error) });
  }

  ngOnDestroy(): void {
    this.clear();
  }

  private removeKeyboard(): void {
    if (!this.isSecure) return;
    this.common.setRenderCFCAInput('');
    this.bridge.removeCFCAKeyboard().subscribe({
      error: (error: unknown) => this.logger.error('removeKeyboard()', error),
    });
  }
}
