/*
 * Signs a customer on by password or by a token from the phone's biometrics. Both ways renew the
 * key, encrypt the secret and meet in enter(), which sends the inputs, then lets keepWish() update
 * what the phone remembers, and last has take() act on the reply. The reply leads to a next
 * screen, to a question about a session elsewhere, or to a message on the page. The isBusy flag
 * spans the whole attempt and keeps a second one from starting by the button or the token.
 */
import { AsyncPipe, NgComponentOutlet } from '@angular/common';
import { Component, DestroyRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { combineLatest, map, type Observable, of, switchMap, tap } from 'rxjs';
import { isRefused, isUsedElsewhere } from '#base/flow';
import { isGone } from '#base/fetch-first';
import { Deeplinks } from '#core/app/deeplinks';
import { LumoraPages } from '#core/app/lumora-pages';
import type { MaintenanceMode } from '#core/app/maintenance';
import { controls } from '#core/controls/controls';
import { TextBox } from '#core/controls/text-box';
import { AppUtils } from '#core/market/app-utils';
import { MarketLinks } from '#core/market/market-links';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { LoggerService } from '#core/analytics/loggers';
import { LoginService } from '#core/sign-on/login-service';
import { RememberedUser } from '#core/sign-on/remembered-user';
import type { SignOnInputs, SignOnReply } from '#core/sign-on/sign-on-reply';
import { NotificationService } from '#core/step-up/notification-service';
import { is, notifications } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { BiometricEntry } from '../biometric-entry';
import { ArrivalNotice } from '../parts/arrival-notice';
import { Backdrop } from '#domains/access/shared/backdrop';
import { BiometricSignOn } from '../parts/biometric-sign-on';
import { followMaintenance, MaintenanceBanner } from '#domains/access/shared/maintenance-banner';
import { nothingTyped, PasswordEntry } from '../parts/password-entry';
import { signOnTags } from '../parts/tags';
import { offerToken } from '../parts/token-offer';
import { PostLogin } from '../post-login';
import { loadTexts } from '../texts';

/** Not every market opens accounts in the app. */
const accountOpening = 'LUMORA_CASACARDCHATFLOW';

/** The app's front door. */
@Component({
  selector: 'sign-on',
  imports: [
    ArrivalNotice,
    AsyncPipe,
    Backdrop,
    BiometricSignOn,
    controls,
    MaintenanceBanner,
    NgComponentOutlet,
    PasswordEntry,
  ],
  template: `
    @if (view$ | async; as view) {
      @let texts = view.texts;
      @let tokenSheet = tokenSheet$ | async;
      <zorv-page>
        <app-backdrop>
          <back-button (click)="goBack()" />
          <h1>{{ texts.Hdr_SignOn }}</h1>
        </app-backdrop>

        <main class="page-body">
          <maintenance-banner [mode]="bank" />
          <arrival-notice [texts]="texts" />

          <form autocapitalize="none" spellcheck="false">
            <zorv-textbox
              #user
              valueType="username"
              [labelText]="texts.Lbl_UserId"
              [errorText]="missing === 'userId' ? texts.Err_NoUserId : ''"
              [value]="userId"
              (onChangeEmitter)="typeUserId($event)"
              (keydown.enter)="passwordFocus()"
            />
            <password-entry
              [labelText]="texts.Lbl_PasswordEntryPwdInput"
              [errorText]="missing === 'password' ? texts.Err_NoPassword : refusal"
              [showText]="texts.Lbl_Show"
              [hideText]="texts.Lbl_Hide"
              (confirmed)="signOn()"
            />
            <zorv-checkbox
              [checkBoxInputs]="remember"
              [itemName]="texts.Lbl_Remember"
              (checkboxResult)="hasChosen = true"
            />
          </form>

          <notice-box kind="bad" [text]="hasFailed ? texts.Err_NoConnection : ''" />
          <notice-box kind="bad" [text]="hasRunOut ? texts.Err_PasswordRunOut : ''">
            <button type="button" class="link" (click)="recover()">{{ texts.Lnk_NewPassword }}</button>
          </notice-box>
          <zorv-button
            [text]="isClosed ? texts.Lbl_TempUnavailable : texts.Btn_SignOn"
            [disabled]="isClosed"
            [spinnerBtn]="isBusy"
            (onTapEmitter)="signOn()"
          />
          <biometric-sign-on
            [texts]="view.biometrics"
            [userId]="remembered.userId"
            [isForAnother]="!remembered.canBe(userId)"
            [disabled]="isBusy || isClosed"
            (recognised)="signOnByToken($event)"
            (passwordFocus)="passwordFocus()"
            (passwordBlur)="passwordBlur()"
          />
        </main>

        <footer class="page-links">
          @if (showsBalances) {
            <button type="button" class="link" (click)="openBalances()">{{ texts.Lnk_Balances }}</button>
          }
          <button type="button" class="link" (click)="recover()">{{ texts.Lnk_Forgot }}</button>
          @if (tokenSheet) {
            <button
              type="button"
              class="link"
              [markup]="texts.Lbl_Digipass | zorvCommonSuperscript"
              (click)="token.componentInstance?.toggleDigipass()"
            ></button>
          }
          @if (canOpenAccount) {
            <button type="button" class="link" (click)="openAccount()">{{ texts.Lnk_OpenAccount }}</button>
          }
        </footer>

        <question-sheet
          [status]="elsewhere !== undefined"
          [title]="texts.Hdr_OtherDevice"
          [text]="question"
          [yesText]="texts.Btn_ContinueHere"
          [noText]="texts.Lbl_Cancel"
          (yes)="continueHere()"
          (no)="stayElsewhere()"
        />
        <ng-container
          #token="ngComponentOutlet"
          [ngComponentOutlet]="tokenSheet"
          [ngComponentOutletInputs]="{ texts: view.softToken }"
        />
      </zorv-page>
    }
  `,
  styles: `
    back-button {
      display: block;
      margin: 0 0 var(--space-5) calc(-1 * var(--space-3));
    }

    h1 {
      font-size: var(--text-xxl);
    }

    form {
      display: grid;
      gap: var(--space-3);
    }

    /* Who has forgotten something finds help in the same place, however much stands above. */
    footer {
      position: sticky;
      bottom: 0;
      padding-inline: 5%;
      background: var(--ground);
    }
  `,
})
export class SignOn {
  private readonly login = inject(LoginService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);
  private readonly postLogin = inject(PostLogin);
  private readonly deeplinks = inject(Deeplinks);
  private readonly pages = inject(LumoraPages);
  private readonly entry = inject(BiometricEntry);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);
  private readonly legacy = inject(KtHelperService);
  readonly remembered = inject(RememberedUser);

  /**
   * These three are undefined until view$ has first emitted, because the whole template waits for
   * it. Hence the optional calls on them further down.
   */
  @ViewChild('user') private readonly user?: TextBox;
  @ViewChild(PasswordEntry) private readonly password?: PasswordEntry;
  @ViewChild(BiometricSignOn) private readonly biometrics?: BiometricSignOn;

  /**
   * Emits first when all three sets of texts and the maintenance mode are there, and again
   * whenever one of them changes. The tap copies the mode into a field, since isClosed needs it
   * outside the template.
   */
  readonly view$ = combineLatest({
    texts: loadTexts('signOn'),
    biometrics: loadTexts('biometrics'),
    softToken: loadTexts('softToken'),
    bank: followMaintenance().pipe(tap((bank) => (this.bank = bank))),
  });
  bank?: MaintenanceMode;
  readonly tokenSheet$ = offerToken();

  readonly canOpenAccount = inject(MarketLinks).has(accountOpening);

  /** On this phone somebody has turned on that they show without a sign-on. */
  readonly showsBalances =
    this.legacy.hasLegacyPages && Boolean(this.store.getLocalStorageCache('tindrelUserId'));

  /**
   * An id left in the visit store, as the screen for a new password does, comes before the
   * remembered one.
   */
  userId = this.store.getVistStore('foundUserId') ?? this.remembered.userId;
  /**
   * The checkbox receives this very object as its inputs. It is changed in place and never
   * replaced, and keepWish() reads the tick from it after the bank's reply.
   */
  readonly remember = { checked: this.remembered.isFirst(this.userId) };
  /** The customer has tapped the box. One that he has found empty and left so says nothing. */
  hasChosen = false;
  /**
   * Set by enter() and released when the customer has to act again: on a question, a refusal, an
   * error or an abandoned step-up. It stays set when the reply leads to another screen.
   */
  isBusy = false;
  /**
   * Names the field that shows the error for an empty entry. For the password, that error takes
   * the place of the refusal.
   */
  missing?: 'userId' | 'password';
  /** What the bank has against the user id or the password. */
  refusal = '';
  /**
   * Stands for trouble without a message from the bank: a thrown error, or a refusal that brings
   * neither a text nor the resetPassword step.
   */
  hasFailed = false;
  /** The password is right, but the bank wants a new one. */
  hasRunOut = false;
  /** Waits for the customer's word on the session at another device. */
  elsewhere?: SignOnInputs;
  /**
   * The bank's own words, shown in the sheet that elsewhere opens.
   */
  question = '';

  constructor() {
    inject(NotificationService)
      .notificationObservable.pipe(is(notifications.mfaClosed), takeUntilDestroyed())
      .subscribe(() => this.uiLogout());
    inject(DestroyRef).onDestroy(() => this.login.leaveAttempt());
  }

  /** The bank takes nobody in. */
  get isClosed(): boolean {
    // Counts as open as long as no maintenance mode has arrived.
    return this.bank?.ongoingEnabled ?? false;
  }

  /** A tick that was there already is that of the customer whom the screen began with. */
  typeUserId(userId: string): void {
    this.userId = userId;
    // With robin remembered, typing kim clears the tick and typing Robin sets it again. Once the
    // customer has tapped the box himself, his choice stands whatever he types.
    if (!this.hasChosen) this.remember.checked = this.remembered.isFirst(userId.trim());
  }

  signOn(): void {
    const { password } = this;
    // The enter key in the password field comes here without passing the button, so the disabled
    // state of the button is not enough.
    if (!password || this.isBusy || this.isClosed) return;
    const userId = this.userId.trim();
    this.refusal = '';
    // The user id is tested first: with both fields empty, only that one is marked and gets the
    // focus. An id made of spaces is empty after the trim.
    this.missing = !userId ? 'userId' : password.isEmpty ? 'password' : undefined;
    if (this.missing) return (userId ? password : this.user)?.focus();
    this.enter(
      this.login.renewKey().pipe(
        switchMap(() => password.encrypted()),
        map((secret) => ({ userId, password: secret })),
      ),
    );
  }

  /** The phone has recognised the remembered customer. */
  signOnByToken(token: string): void {
    // A double tap has the phone ask twice.
    if (this.isBusy) return;
    // Taken from the remembered customer and not from the text field, where somebody else's id may
    // have been typed. The token belongs to the customer whom the phone has recognised.
    const { userId } = this.remembered;
    this.enter(
      this.login.renewKey().pipe(
        switchMap(() => this.login.thinClientEncrypt(token)),
        map((biometricToken) => ({ userId, biometricToken })),
      ),
    );
  }

  /** Ends the session at the other device. */
  continueHere(): void {
    // Kept in a local variable, because clearing the field closes the sheet and would lose the
    // inputs. A second tap finds nothing and does nothing.
    const inputs = this.elsewhere;
    if (!inputs) return;
    this.elsewhere = undefined;
    // Must be set before enter(), which starts the login at once. The inputs go out again as they
    // were encrypted the first time, with no new key.
    this.login.concurrentSessionLogin = true;
    this.enter(of(inputs));
  }

  /** Whoever has the phone next finds no password in the field. */
  stayElsewhere(): void {
    // This closes the sheet and also drops the kept inputs, the encrypted password among them.
    this.elsewhere = undefined;
    this.password?.clear();
  }

  passwordFocus(): void {
    this.password?.focus();
  }

  passwordBlur(): void {
    this.password?.blur();
  }

  recover(): void {
    this.animation.routingService('forward', 'main', 'auth/ForgetUidPwd_100');
  }

  /** For whoever doesn't bank here yet. */
  openAccount(): void {
    this.pages.preloginLumora(accountOpening);
  }

  openBalances(): void {
    this.legacy.navigateToKT('BALANCES');
  }

  goBack(): void {
    this.deeplinks.forgetWaiting();
    this.animation.routingService('backward', 'main', '/');
  }

  private enter(inputs$: Observable<SignOnInputs>): void {
    this.isBusy = true;
    this.hasFailed = false;
    this.hasRunOut = false;
    // The running attempt is held by the service, where leaveAttempt() reaches it when this screen
    // is destroyed. Inside, keepWish() has to come before take(): the phone's memory is settled
    // before a reply can lead away from the page.
    this.login.attempt = inputs$
      .pipe(
        switchMap((inputs) =>
          this.login.login(inputs).pipe(
            switchMap((reply) => this.keepWish(reply, inputs)),
            tap((reply) => this.take(reply, inputs)),
          ),
        ),
      )
      .subscribe({ error: (error: unknown) => this.fail(error) });
  }

  /** Whether the phone is to know him. Once he is on its own screens, nobody here hears its answers any longer. */
  private keepWish(reply: SignOnReply, inputs: SignOnInputs): Observable<SignOnReply> {
    // Whoever types his customer number has a user id at the bank, under which the phone keeps his finger.
    const { activeUserId: userId = inputs.userId } = reply;
    // A refused attempt changes nothing in what the phone remembers. For others, the bank's
    // activeUserId goes before what was typed: after 40210007 with a reply naming robin, it is
    // robin who is remembered. Without that name, the typed id is used.
    if (isRefused(reply)) return of(reply);
    if (this.remember.checked) this.remembered.remember(userId);
    else if (this.hasChosen) {
      // Reached only if the customer has emptied the box himself. The reply is passed on after the
      // biometric entry has been dealt with, and an error there goes to fail().
      this.remembered.forget(userId);
      return this.entry.forget(userId).pipe(map(() => reply));
    }
    return of(reply);
  }

  /** On the way to the next screen the button stays busy. */
  private take(reply: SignOnReply, inputs: SignOnInputs): void {
    if (isUsedElsewhere(reply)) {
      // The customer has to answer first, so the button is freed. The password stays in its field
      // until he says no.
      this.isBusy = false;
      this.elsewhere = inputs;
      this.question = reply.errorMsg ?? '';
    } else if (!this.postLogin.follow(reply)) this.loginError(reply);
  }

  /**
   * Reached when follow() has not taken the reply. The password is cleared in any case, but if the
   * biometric part recognises the reply as its own, the method ends there and the page shows no
   * message of its own.
   */
  private loginError(reply: SignOnReply): void {
    this.isBusy = false;
    this.analytics.triggerSiteCatalyst('ACTION', signOnTags.fail, 'fail');
    this.password?.clear();
    if (this.biometrics?.touchIDErrorCheck(reply)) return;
    this.refusal = reply.errorMsg ?? '';
    this.hasRunOut = reply.transID === 'resetPassword';
    // The general notice is the last resort. A reply with resetPassword and no text sets hasRunOut
    // alone; one with a text and another step shows only the refusal.
    this.hasFailed = !this.refusal && !this.hasRunOut;
    this.passwordFocus();
  }

  private fail(error: unknown): void {
    this.logger.error('signOn()', error);
    this.isBusy = false;
    // Three kinds of error part here: an empty password is marked at its field, one that isGone()
    // recognises goes to the app-wide notification, and the rest show the connection notice on the
    // page.
    if (error === nothingTyped) this.missing = 'password';
    else if (isGone(error)) this.utils.notifyError(error as object);
    else this.hasFailed = true;
  }

  /** A step-up that belongs to the sign-on was left: nobody is signed on then. */
  private uiLogout(): void {
    // Comes first so that the page can be used again; the test of a step-up that was left shows
    // the signOff.jws request that follows.
    this.isBusy = false;
    this.login.clearSession('abandoned');
  }
}
