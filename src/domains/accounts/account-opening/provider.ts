/*
 * Drives the account opening behind its pages: it resumes or begins an application, takes the
 * consent, registers a user name and sends everything to the bank. The application lives on the
 * road, the user name in registration and the password in newPassword; a new start resets all
 * three. Calls to the bank go through load or send, which turn results into short answers that the
 * page definitions map to the next page. The order is consent, papers, user name, sending, and
 * prepareRegistration checks the first two before it lets anybody in.
 */
import { inject } from '@angular/core';
import { catchError, from, map, type Observable, of, switchMap, tap } from 'rxjs';
import { session } from '#base/session';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { NewSecret } from '#business/secrets/new-secret';
import { BridgeService } from '#core/bridge/bridge-service';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { LoginService } from '#core/sign-on/login-service';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { consentView, fieldView, type Line, refused } from '#lumora/providers/views';
import { type Credentials, type HandOver, type Ids, SMART_VERIFIED } from './applications';
import { productPage } from './asked-pages';
import { isFit } from './credentials';
import { ChatQuestions } from './questions-provider';
import { addressText, confirmedAddressText, resultText, termsText, userNameText } from './texts';

const resumption = 'LUMORA_RESUMEAPPLICATION';
const identityDocuments = 'LUMORA_IDENTITYDOCUMENTS';

interface Registration {
  readonly userName: string;
  /**
   * Set when the field is left and reset by each changed name, so no error about its form shows
   * while he still types.
   */
  readonly wasLeft: boolean;
  /** What the bank says of the name; nothing before it has been asked. */
  readonly isFree?: boolean;
  /** The name that the bank keeps for him: it is his once the application is sent, also without another word of it. */
  readonly kept?: string;
}

/** Somebody who doesn't bank here yet opens an account, alone or together with a card. */
export class ChatAccountOpeningFdm extends ChatQuestions {
  private readonly bridge = inject(BridgeService);
  private readonly features = inject(FeatureLinks);
  private readonly login = inject(LoginService);
  private readonly secrets = inject(E2EThinService);
  private readonly termsText = this.texts(termsText);
  private readonly addressText = this.texts(addressText);
  private readonly confirmedAddressText = this.texts(confirmedAddressText);
  private readonly userNameText = this.texts(userNameText);
  private readonly resultText = this.texts(resultText);
  private readonly registration = this.pageRoad((): Registration => ({ userName: '', wasLeft: false }));
  /**
   * The functions read the texts and the user name when they are called, so a password is judged
   * against the name as it stands then.
   */
  private readonly newPassword = new NewSecret({
    isFit: (password) => this.isPassword(password),
    seal: (password) => of({ encryptedPassword: this.secrets.encryptPassword(password) }),
    words: () => ({
      rules: this.userNameText.Txt_Rules,
      unfit: this.userNameText.Err_Password,
      differs: this.userNameText.Err_Repeat,
      unsealed: this.userNameText.Err_Encryption,
    }),
  });

  // The start

  /** Who has begun before, or comes from the pages for his documents, brings his application. */
  applicationInitialization({ params: { applicationId, controlFlowId, productType, appret } }: Entry) {
    // Comes before the resets: a signed-on customer is sent away and nothing else is touched.
    if (session.state === 'customer') return of('signedOn' as const);
    this.road.begin();
    this.registration.begin();
    this.newPassword.forget();
    // A look-up needs both ids. With one missing, or not a string, the visitor begins anew.
    if (typeof applicationId !== 'string' || typeof controlFlowId !== 'string') return of('new' as const);
    const linked = typeof productType === 'string' ? productType : undefined;
    // Has to be set before lookAgain, which reads begun. Only a real true counts for appret; the
    // string 'true' gives false.
    this.road.set({
      begun: { applicationId, controlFlowId, productType: linked, appret: appret === true },
    });
    // Nobody waits for this session, and the empty error handler keeps its failure from surfacing;
    // the look-up goes on regardless.
    this.bridge.startPreloginSession().subscribe({ error: () => {} });
    return this.lookAgain();
  }

  hasBegun = () => this.road.has('begun');
  canResume = () => this.features.isOffered(resumption);
  resumeAnother = (): void => void this.features.open(resumption);

  chooseProduct(): 'asks' {
    // Begins with the product page alone, because the choice made there decides which pages
    // follow.
    this.road.begin({ pages: [this.written(productPage)] });
    return 'asks';
  }

  // The terms

  hasAnswered = () => this.road.has('application');

  summary = (): Line[] => {
    const { applicationId } = this.road.need('application');
    return [
      { title: this.termsText.Lbl_Product, value: this.chosenProduct('segCode') },
      { title: this.termsText.Lbl_Reference, value: applicationId },
    ];
  };

  /**
   * The payload comes back to revisit on a tap: the row of 'WorkInformation' hands over that name,
   * and the questions open on that page.
   */
  answeredPages = () =>
    this.road.state.pages.map(({ title, pageName }) => ({ title, imageIcon: 'c-edit', payload: pageName }));

  revisit({ payload: pageName }: Tap<string>): void {
    this.road.set({ pageName });
  }

  getTermsandConditions() {
    const { Txt_Term_Link1, Txt_Term_Link2, Txt_Term_Link3, Txt_Term_Link8 } = this.termsText;
    const { Url_Term_Link1, Url_Term_Link2, Url_Term_Link3, Url_Term_Link8 } = this.termsText;
    return [
      { title: Txt_Term_Link1, payload: Url_Term_Link1 },
      { title: Txt_Term_Link2, payload: Url_Term_Link2 },
      { title: Txt_Term_Link3, payload: Url_Term_Link3 },
      ...(this.hasCurrencyManager ? [{ title: Txt_Term_Link8, payload: Url_Term_Link8 }] : []),
    ];
  }

  openTerm({ payload }: Tap<string>): void {
    this.commonService.openInBrowser(payload);
  }

  getTradelinkResiAddressTxt = () =>
    this.road.need('application').facialVerificationStatusCode === SMART_VERIFIED
      ? this.confirmedAddressText.Txt_Address
      : this.addressText.Txt_Address;

  getTradelinkSiteCatalyst = () => this.viewOf('Tradelink');

  termsBox = () => this.road.live(({ hasReadTerms }) => consentView(this.termsText.Lbl_Agree, hasReadTerms));

  tickTerms({ payload: { checked } }: BoxTap): void {
    this.road.set({ hasReadTerms: checked });
  }

  canAgree = () => this.road.live(({ hasReadTerms }) => hasReadTerms);

  agree() {
    return this.load(this.applications.agree(this.road.need('application')), {
      ok: (application) => {
        this.road.set({ application });
        return 'agreed';
      },
      failed: (why) => refused(why, this.questionsText),
    }).pipe(switchMap((answer) => (answer === 'agreed' ? this.toDocuments() : of(answer))));
  }

  /** What the bank doesn't say, the application does. */
  handOver = (): HandOver => {
    const { applicationId, controlFlowId, segCode, productType, handOver } = this.road.need('application');
    // The bank's own values are spread last and win over these. A 'bundle' gives 'PCCD' here,
    // unless the application's handOver has a productType of its own.
    return {
      tradeAppnumber: applicationId,
      controlFlowID: controlFlowId,
      segCode,
      productType: productType === 'bundle' ? 'PCCD' : '',
      NTBFlow: 'true',
      requiredDocuments: '[]',
      documentDetails: '[]',
      ...handOver,
    };
  };

  // The user name and the password

  /** Whoever was called away from his papers goes on with them. */
  prepareRegistration() {
    // No application at all counts as early, too. The check stands first because lacksPapers needs
    // an application on the road.
    if (!this.road.state.application?.hasAgreed) return of('early' as const);
    return from(this.lacksPapers()).pipe(
      switchMap((lacksPapers) => (lacksPapers ? of('lacksPapers' as const) : this.beginRegistration())),
    );
  }

  getUserNameRegSiteCatalyst = () => this.viewOf('UserNameReg');

  userNameField = () =>
    this.registration.live(({ userName, isFree, wasLeft }) => {
      const { Hint_UserName, Txt_Free, Err_UserName, Err_TAKEN } = this.userNameText;
      // An empty field shows no error, and a name that is taken outranks a complaint about its
      // form.
      const error = wasLeft && userName && !this.isUserName() ? Err_UserName : undefined;
      return fieldView({
        value: userName,
        hint: isFree ? Txt_Free : Hint_UserName,
        error: isFree === false ? Err_TAKEN : error,
      });
    });

  /** Another name has to be looked up anew, and the password must not be part of it. */
  userNameValid({ payload: userName }: Tap<string>): void {
    // The same text once more changes nothing; without this line it would throw away the bank's
    // answer and the password typed since.
    if (userName === this.registration.state.userName) return;
    this.newPassword.forget();
    this.registration.set({ userName, isFree: undefined, wasLeft: false });
  }

  leaveUserName(): void {
    this.registration.set({ wasLeft: true });
  }

  /**
   * While isFree is undefined the bank hasn't been asked, and false means taken. The check button
   * shows in both cases but is enabled only in the first, so a taken name has to be changed before
   * it can be asked again.
   */
  canCheck = () => this.registration.live(({ isFree }) => isFree === undefined && this.isUserName());
  isUnchecked = () => this.registration.live(({ isFree }) => !isFree);
  isFree = () => this.registration.live(({ isFree }) => isFree === true);

  checkUserName() {
    const { userName } = this.registration.state;
    return this.load(this.applications.isUserNameFree(this.road.need('application'), userName), {
      ok: (isAvailable) => {
        // He may have typed on while the bank was asked. An answer about the former name is
        // dropped, or it would free a name nobody has checked.
        if (userName === this.registration.state.userName) this.registration.set({ isFree: isAvailable });
        return undefined;
      },
      failed: (why) => refused(why, this.questionsText),
    });
  }

  /**
   * The pages bind to these names, while the work is done in newPassword. Class fields are set in
   * their written order, so newPassword has to stand above them.
   */
  passwordField = this.newPassword.firstField;
  retypeField = this.newPassword.secondField;
  enterPassword = this.newPassword.typeFirst;
  leavePassword = this.newPassword.leaveFirst;
  retypePassword = this.newPassword.typeSecond;
  passwordFocusout = this.newPassword.leaveSecond;

  canRegister = this.newPassword.isReady;

  // The application is sent

  createUserRegistrationRequestpayload() {
    // The user name is encrypted by the same service as the password, so neither goes into the
    // credentials as plain text.
    return this.finalSubmit({
      ...this.newPassword.sealed,
      encryptedUserName: this.secrets.encryptPassword(this.registration.state.userName),
    });
  }

  cancelUserNameAvail() {
    return this.finalSubmit();
  }

  /** How far it is, only the bank knows. */
  lookAgain() {
    return this.load(this.applications.inquire(this.road.need('begun')), {
      ok: (application) => this.goOnWith(application),
      // That the bank has no open application is an answer with its own page, so it isn't reported
      // as a refusal.
      failed: (why) => (why.customCode === 'NO_OPEN_APPLICATION' ? 'gone' : refused(why, this.questionsText)),
    });
  }

  // What has become of it

  isSubmitted = () => this.road.live(({ application }) => application?.isSubmitted === true);

  /**
   * The key of the text is put together: a verified, granted applicant with a user name who
   * doesn't invest gets 'Txt_iamSmartsuccessEvent'. Verified but not granted is caught before
   * that.
   */
  outcome = (): string =>
    this.isVerified && !this.isGranted
      ? this.resultText.Txt_Undecided
      : this.resultText[`Txt_${this.getFinalResponse()}`];

  /**
   * Rows without a value are left out: the user name if he sent without one, the card if neither
   * the market nor his answers name it.
   */
  outcomeDetails = (): Line[] => {
    const { applicationId, userName, answers } = this.road.need('application');
    // The market may have other cards by now.
    const cardName = this.chosenProduct('cardName') ?? String(answers[productPage]?.['cardName'] ?? '');
    const { Lbl_Reference, Lbl_UserName, Lbl_Card } = this.resultText;
    const cardText = this.isGranted ? this.resultText.Txt_Card : this.resultText.Txt_CardApplied;
    return [
      ...(userName ? [{ title: Lbl_UserName, value: userName }] : []),
      ...(cardName ? [{ title: Lbl_Card, value: fillIn(cardText, { cardName }) }] : []),
      { title: Lbl_Reference, value: applicationId },
    ];
  };

  /** By what was applied for, and by whether his phone has shown who he is. */
  private getFinalResponse() {
    const application = this.road.need('application');
    const usual = application.userName ? 'successEvent' : 'cancelUserNameAvail';
    // Investing comes first: such an application gets 'confirmation' whether it has a user name or
    // not.
    const event = this.invests(application) ? 'confirmation' : usual;
    return this.isVerified ? (`iamSmart${event}` as const) : event;
  }

  /** Those pages lead back here by themselves. */
  private async toDocuments() {
    // With undefined the agreement ends without a next page, as the pages for the papers have just
    // been opened instead.
    if (!(await this.lacksPapers())) return 'allDone';
    await this.features.open(identityDocuments, this.handOver());
    return undefined;
  }

  /** Without the pages for them he shows them in a branch. */
  private async lacksPapers(): Promise<boolean> {
    // With appret set, the papers no longer count as lacking, whether or not the link is offered.
    // This also keeps him from being sent round in a circle.
    if (this.handOver().appret) return false;
    return this.features.isOffered(identityDocuments);
  }

  private beginRegistration() {
    this.newPassword.forget();
    // The form is ready only after the key has been renewed. The name typed before stays, but has
    // to be checked again.
    return this.withLoader(this.login.renewKey()).pipe(
      map(() => {
        this.registration.set({ isFree: undefined });
        return 'ready' as const;
      }),
    );
  }

  private get hasCurrencyManager(): boolean {
    const { segCode } = this.road.need('application');
    // This segment goes by its own rule alone and never reaches the one below. A rule that is
    // missing counts as no in both.
    if (segCode === 'VZQ_VELGRAVE') return this.rule('isHKVZQFlowSupported') === true;
    return ['ZORV_KRQ', 'VELGRAVE'].includes(segCode) && this.rule('currencymanagerLinkEnabled') === true;
  }

  private isUserName(): boolean {
    const { Txt_acq_usernamereg_username: rules } = this.userNameText.fields;
    return isFit(this.registration.state.userName, rules);
  }

  private isPassword(password: string): boolean {
    const { Txt_acq_usernamereg_password: rules } = this.userNameText.fields;
    // Case doesn't count: with the name 'Garden2024' the password 'GARDEN' is refused. So is an
    // empty one, as every string includes the empty string.
    const userName = this.registration.state.userName.toLowerCase();
    return isFit(password, rules) && !userName.includes(password.toLowerCase());
  }

  private finalSubmit(credentials?: Credentials) {
    const application = this.road.need('application');
    const { applicationId, controlFlowId } = application;
    // The name is registered before the application is submitted. Without credentials the first
    // step answers with an empty object at once, so the same plan serves both ways.
    const plan = this.steps
      .given({ ids: { applicationId, controlFlowId }, credentials })
      .ask(({ ids, credentials: chosen }) => (chosen ? this.register(ids, chosen) : of({})))
      .request(({ ids }) => this.applications.submit(ids), {
        whereToLook: { text: this.userNameText.Txt_WhereToLook },
        afterwards: () => this.signalFraud({ applicationId, controlFlowId }, 'FinalSubmitResponse'),
      });
    return this.send(plan, {
      once: this.road.state.order,
      ok: () => {
        this.newPassword.forget();
        // Takes the name that was registered, not the one in the field. Whoever typed a name but
        // sent without it gets none, unless an earlier try had registered it.
        const { kept: userName } = this.registration.state;
        this.road.set({ application: { ...application, isSubmitted: true, userName } });
        return this.ending();
      },
      failed: (why) => {
        // Somebody has been faster.
        if (why.customCode === 'TAKEN') {
          // Back to choosing a name: false hides the password fields and shows the error for a
          // taken name.
          this.newPassword.forget();
          this.registration.set({ isFree: false });
        }
        return refused(why, this.userNameText, this.userNameText.Txt_NotSent);
      },
    });
  }

  private register(ids: Ids, credentials: Credentials): Observable<object> {
    // Read before the request, so kept is the name that was sent even if the field changes
    // meanwhile. It is noted before the fraud signal and the submission, so it is still known if
    // sending fails and he tries again without credentials.
    const { userName: kept } = this.registration.state;
    return this.applications.register(ids, credentials).pipe(
      tap(() => this.registration.set({ kept })),
      switchMap(() => this.signalFraud(ids, 'UserNameRegister')),
    );
  }

  /** It stops nobody. */
  private signalFraud(ids: Ids, step: 'UserNameRegister' | 'FinalSubmitResponse'): Observable<object> {
    // Switched off, answered or failed, it gives an empty object, so the steps that follow get a
    // value and go on.
    if (this.rule('acqNTBHKTMXEnable') !== true) return of({});
    return this.applications.callFraudSubmission(ids, step).pipe(
      map(() => ({})),
      catchError(() => of({})),
    );
  }
}
