import { DOCUMENT, inject } from '@angular/core';
import { catchError, defaultIfEmpty, EMPTY, last, map, type Observable, of, switchMap } from 'rxjs';
import { isRefused, isUsedElsewhere } from '#base/flow';
import { session } from '#base/session';
import { isForCode, isForTerms } from '#base/sign-on-steps';
import { fillInName, joined } from '#base/text';
import { LumoraPages } from '#core/app/lumora-pages';
import type { MaintenanceMode } from '#core/app/maintenance';
import { ServiceConfigService } from '#core/calls/service-config';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { RequestUtils } from '#core/device/request-utils';
import { TalvaneHelper } from '#core/device/talvane-helper';
import { during } from '#core/session/during';
import { LoginService } from '#core/sign-on/login-service';
import { RememberedUser } from '#core/sign-on/remembered-user';
import type { SignOnInputs, SignOnReply } from '#core/sign-on/sign-on-reply';
import { Submission } from '#core/step-up/submission';
import { offerIn } from '#domains/access/shared/code-offer';
import { HalfMadeSignOn } from '#domains/access/shared/half-made';
import { askForMaintenance, followMaintenance } from '#domains/access/shared/maintenance-banner';
import { SignOnServer, type Step } from '#domains/access/shared/sign-on-server';
import {
  BiometricEntry,
  biometricsText,
  dropNotice,
  type Notice,
  noticeIn,
  PostLogin,
  signOnText,
  termsText,
} from '#domains/access/sign-on/public';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, secretView } from '#lumora/providers/views';
import { noCredentialRules, passes } from '#domains/access/shared/credential-rules';
import { links, security, text } from './texts';

interface SignOnRoad {
  /** Whether it is open; nothing while it doesn't say. */
  readonly bank?: MaintenanceMode;
  /** Why he is asked to sign on. */
  readonly notice?: Notice;
  readonly acceptance: Submission<SignOnReply>;
  readonly userId: string;
  readonly userIdError?: string;
  readonly isPasswordTyped: boolean;
  /** Encrypted; missing while what is typed can't be a password. */
  readonly password?: string;
  readonly passwordError?: string;
  /** Another device has the session, and the bank asks whether to end it. */
  readonly elsewhere?: { readonly inputs: SignOnInputs; readonly question: string };
  readonly hasTerms?: true;
  /** The bank does not take the phone's word for him. */
  readonly isBodyRefused?: true;
}

/** Signing on with user id and password. What the bank wants beyond them leads to further pages. */
export class LoginFdm extends LumoraProviderBase {
  private readonly login = inject(LoginService);
  private readonly postLogin = inject(PostLogin);
  private readonly halfMade = inject(HalfMadeSignOn);
  private readonly server = inject(SignOnServer);
  private readonly body = inject(BiometricEntry);
  private readonly secrets = inject(E2EThinService);
  private readonly requests = inject(RequestUtils);
  private readonly talvane = inject(TalvaneHelper);
  private readonly remembered = inject(RememberedUser);
  private readonly pages = inject(LumoraPages);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly document = inject(DOCUMENT);
  private readonly asked = askForMaintenance();
  private readonly maintenance = followMaintenance();
  private readonly text = this.texts(text);
  private readonly reasons = this.texts(signOnText);
  private readonly bodyText = this.texts(biometricsText);
  private readonly terms = this.texts(termsText);
  private readonly security = this.texts(security);
  private readonly links = this.texts(links);
  private readonly road = this.pageRoad((scope): SignOnRoad => ({
    acceptance: new Submission(scope),
    userId: '',
    isPasswordTyped: false,
  }));
  private readonly rules = this.lumoraRules.loginCredentialRules ?? noCredentialRules;

  /** Nobody signs on into the session of a customer. */
  begin() {
    if (session.state === 'customer') return of('signedOn' as const);
    this.road.begin({
      userId: this.appStore.getVistStore('foundUserId') ?? this.remembered.userId,
      notice: noticeIn(this.appStore, this.reasons),
    });
    dropNotice(this.appStore);
    this.maintenance.pipe(during(this.road.scope)).subscribe((bank) => this.hear(bank));
    return this.withLoader(this.login.renewKey()).pipe(
      // A closed bank may have no key to give, but the page can still say why.
      catchError((error: unknown) =>
        this.asked.pipe(
          last(),
          map((bank) => {
            if (!bank?.ongoingEnabled) throw error;
          }),
        ),
      ),
      map(() => 'entered' as const),
    );
  }

  /** That the bank is closed for maintenance, or will be. It may hold markup. */
  maintenanceNews() {
    return this.road.live(({ bank }) => {
      if (bank?.ongoingEnabled) return headed(this.reasons.Lbl_TempUnavailable, bank.ongoingMessage);
      return bank?.scheduledEnabled ? headed(bank.scheduledMessageHdr, bank.scheduledMessageTxt) : undefined;
    });
  }

  noticeHeader = () => this.road.state.notice?.header;
  noticeMessage = () => this.road.state.notice?.message;

  userIdField() {
    return this.road.live(({ userId, userIdError }) => fieldView({ value: userId, error: userIdError }));
  }

  hasRunOut = () => this.road.live(({ passwordError }) => passwordError === this.text.Err_RunOut);

  /** While he types, nothing is held against him. */
  validateUserID({ payload: userId }: Tap<string>): void {
    this.road.set({ userId, userIdError: undefined });
  }

  validateFocusOutUserID({ payload: userId }: Tap<string>): void {
    const { loginUserID } = this.rules;
    const userIdError = passes(userId.trim(), loginUserID)
      ? undefined
      : fillInName(this.text.Err_UserId, loginUserID);
    this.road.set({ userIdError });
  }

  passwordField() {
    return this.road.live(({ isPasswordTyped, passwordError }) =>
      secretView({ error: passwordError, isWiped: !isPasswordTyped }),
    );
  }

  pwdEncrypted({ payload: password }: Tap<string>): void {
    this.road.set({ isPasswordTyped: password !== '', password: undefined, passwordError: undefined });
    // A closed bank has no key.
    if (passes(password, this.rules.loginPassword) && !this.road.state.bank?.ongoingEnabled)
      this.road.set({ password: this.sealed(password) });
  }

  /** Nothing where the bank has sent no key. It refuses the sign-on then, which says enough. */
  private sealed(password: string): string | undefined {
    try {
      return this.secrets.encryptPassword(password);
    } catch {
      return undefined;
    }
  }

  /** Whoever comes back to the page, as from the registration, finds its field empty. */
  forgetPassword(): void {
    this.road.set({ isPasswordTyped: false, password: undefined });
  }

  focusOutPwdEncrypted({ payload: password }: Tap<string>): void {
    const { loginPassword } = this.rules;
    if (password && !passes(password, loginPassword))
      this.road.set({ passwordError: fillInName(this.text.Err_Password, loginPassword) });
  }

  canSignOn() {
    return this.road.live(
      ({ userId, isPasswordTyped, bank }) => userId !== '' && isPasswordTyped && !bank?.ongoingEnabled,
    );
  }

  /** The bank judges also what can't be a password: it counts the failures. */
  enterLogin() {
    const { userId, password = '' } = this.road.state;
    return this.enter(
      this.devicePrint().pipe(map((deviceprint) => ({ userId: userId.trim(), password, deviceprint }))),
    );
  }

  knowsFace = () => this.knows('faceId');
  knowsFinger = () => this.knows('fingerprint');

  /** The phone vouches for the remembered customer. */
  signOnByBody() {
    const { userId } = this.remembered;
    const { Txt_Prompt, Err_FaceID, Err_TouchID } = this.bodyText;
    const refuse = () => {
      this.road.set({ passwordError: this.body.kind === 'faceId' ? Err_FaceID : Err_TouchID });
      return EMPTY;
    };
    return this.body.recognise(Txt_Prompt).pipe(
      catchError(refuse),
      switchMap((token) => this.enter(of({ userId, biometricToken: this.secrets.encryptPassword(token) }))),
    );
  }

  isElsewhere = () => this.road.has('elsewhere');
  elsewhereQuestion = () => this.road.state.elsewhere?.question;

  /** Ends the session at the other device. */
  continueHere() {
    const { inputs } = this.road.need('elsewhere');
    this.login.concurrentSessionLogin = true;
    return this.enter(of(inputs));
  }

  hasTerms() {
    return this.road.live(({ hasTerms }) => Boolean(hasTerms ?? this.getValue('TNC_REDIRECT_FROM')));
  }

  termsChanges() {
    return this.terms.Txt_Changes.map(({ title, text: note }) => ({ title, note }));
  }

  agree() {
    // He has come back from the code.
    if (this.road.state.acceptance.isDone) return of('code' as const);
    const isAfterReset = this.getValue('TNC_REDIRECT_FROM') === 'reset';
    const plan = this.steps.given().form(() => this.login.acceptTerms(isAfterReset), {
      whereToLook: { text: this.terms.Txt_WhereToLook },
    });
    return this.send(plan, {
      once: this.road.state.acceptance,
      ok: (reply) => this.follow(reply),
      // Mostly the customer has read for longer than the bank waits.
      failed: () => this.startAgain(this.terms.Txt_StartAgain),
      unknown: () => this.startAgain(this.terms.Txt_WhereToLook),
    });
  }

  disagreeTC() {
    return this.load(this.server.submitDisagreeTC(this.getValue('TNC_REDIRECT_FROM')), {
      ok: (step) => (step.screenId === 'SignOff' ? this.endAt(step) : 'disagree'),
      failed: () => this.startAgain(this.text.Txt_TermsLost),
    });
  }

  disagreeContinue() {
    return this.load(this.server.loginReturnAgree(), {
      ok: (step) => (step.screenId === 'SignOff' ? this.endAt(step) : 'agree'),
      failed: () => this.startAgain(this.text.Txt_TermsLost),
    });
  }

  signOff(): void {
    this.startAgain();
  }

  /** By the page that the market names for it. Without one, the app's own will do. */
  activateCard(): 'here' | undefined {
    const { Active_card } = this.links;
    if (!Active_card) return 'here';
    this.goTo(Active_card);
    return undefined;
  }

  /** The live video channel. */
  preloginTalvaneClick() {
    const open = this.talvane.getTalvaneRules('preloginTalvaneRules').pipe(
      switchMap(({ widgetAPI = '', widgetMin = '' }) => this.talvane.importTalvaneJs(widgetAPI, widgetMin)),
      switchMap((loaded) => (loaded.every(Boolean) ? this.talvane.initPrelogin() : of('ERROR'))),
    );
    const answer = this.talvane.checkServiceStatus().pipe(
      switchMap((closedFor) => (closedFor ? of('ERROR') : open)),
      map((outcome) => (outcome === 'SUCCESS' ? ('SUCCESS' as const) : ('ERROR' as const))),
    );
    return this.withLoader(answer);
  }

  openSecurityLink(): void {
    const { Txt_Security_Link: docUrl, Txt_Security_Link_Text: docTitle } = this.security;
    this.openPdf({ docTitle, docUrl });
  }

  /** Once the bank is open again, the page begins anew with a key for secrets. */
  private hear(bank?: MaintenanceMode): void {
    const wasClosed = this.road.state.bank?.ongoingEnabled;
    this.road.set({ bank });
    const isBeginning = session.state !== 'signingOn';
    if (wasClosed && !bank?.ongoingEnabled && isBeginning) this.pages.show('lvq-pg-signon-login');
  }

  /** On the bank's own page, where it names one: whoever goes there leaves the app. */
  private endAt({ signoffLink }: Step & { readonly signoffLink?: string }): undefined {
    if (!signoffLink) return this.startAgain();
    this.login.clearSession('abandoned');
    this.goTo(`/${signoffLink}`);
  }

  private goTo(path: string): void {
    this.document.location.assign(this.serviceConfig.getApiServerUrl() + path);
  }

  private startAgain(message?: string): undefined {
    const notice = message ? { header: this.terms.Hdr_StartAgain, message } : undefined;
    this.halfMade.leaveFor('lvq-pg-signon-login', notice);
  }

  private enter(inputs$: Observable<SignOnInputs>) {
    this.halfMade.begin();
    const answer = inputs$.pipe(
      switchMap((inputs) => this.login.login(inputs).pipe(map((reply) => this.follow(reply, inputs)))),
    );
    return this.withLoader(answer);
  }

  private follow(reply: SignOnReply, inputs?: SignOnInputs) {
    if (this.login.isLoggedIn) return void this.postLogin.goPostLogin();
    const elsewhere =
      isUsedElsewhere(reply) && inputs ? { inputs, question: reply.errorMsg ?? '' } : undefined;
    // Whoever has the phone next finds no password in the field.
    this.road.set({ elsewhere, isPasswordTyped: false, password: undefined });
    if (elsewhere) return 'elsewhere';
    if (!isRefused(reply) && reply.transID && isForTerms(reply.transID)) {
      // Somebody else may have accepted his before he went back to the first page.
      this.road.set({ hasTerms: true, acceptance: new Submission(this.road.scope) });
      return 'terms';
    }
    if (isForCode(reply.transID)) {
      this.setValue('MODULE_HEADER', this.text.Hdr_SignOn);
      this.setValue('CODE_ENTRY', { ...offerIn(reply), group: 'mfaSignOn', leadsTo: 'Dashboard' });
      return 'code';
    }
    const refusal = inputs && 'biometricToken' in inputs && this.body.refusalOf(reply);
    if (refusal) {
      this.road.set({ isBodyRefused: true, passwordError: this.bodyText[refusal] });
      return 'refused';
    }
    const hasRunOut = reply.transID === 'resetPassword';
    this.road.set({
      passwordError: hasRunOut ? this.text.Err_RunOut : reply.errorMsg || this.text.Err_Refused,
    });
    return 'refused';
  }

  private knows(kind: BiometricEntry['kind']): Observable<boolean> {
    const { userId } = this.remembered;
    if (!this.body.isThick || !userId || this.body.kind !== kind) return of(false);
    return this.body.isEnrolled(userId).pipe(
      catchError(() => of(false)),
      switchMap((isEnrolled) =>
        this.road.live(
          ({ isBodyRefused, bank, userId: typed }) =>
            isEnrolled && !isBodyRefused && !bank?.ongoingEnabled && this.remembered.canBe(typed),
        ),
      ),
    );
  }

  private devicePrint(): Observable<string> {
    return this.commonService.deviceParams().pipe(
      defaultIfEmpty('isThin' as const),
      catchError(() => of('isThin' as const)),
      map((attributes) => this.requests.encodeObjectDeviceParams(attributes)),
    );
  }
}

const headed = (title: string, text: string): string => joined('<br>', title && `<b>${title}</b>`, text);
