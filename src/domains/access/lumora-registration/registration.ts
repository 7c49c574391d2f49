import { ifRefused } from '#business/api/answers';
import { inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { session } from '#base/session';
import { fillIn } from '#base/text';
import { NewSecret } from '#business/secrets/new-secret';
import { needed } from '#core/calls/reply';
import { RequestUtils } from '#core/device/request-utils';
import { LoginService } from '#core/sign-on/login-service';
import { Submission } from '#core/step-up/submission';
import { CardProofProvider } from '#domains/access/shared/card-proof';
import { forNewUserId, noCredentialRules, passes } from '#domains/access/shared/credential-rules';
import { longDate } from '#domains/access/shared/long-date';
import { SignOnServer, type Step } from '#domains/access/shared/sign-on-server';
import { PostLogin } from '#domains/access/sign-on/public';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { pinText, summaryText, text, userIdText } from './texts';

const pinLength = 6;
const isFree = '0';
/** The page that says so, whatever the bank calls it exactly. */
const isNotActivated = /not_?activated|activation_?failed/i;

/** What the summary says. */
interface Registered {
  readonly firstname?: string;
}

interface Registration {
  readonly pinOrder: Submission<Step>;
  readonly order: Submission<Step & Registered>;
  readonly hasAccepted: boolean;
  readonly userId: string;
  /** What the bank says of it; nothing before it has been asked. */
  readonly isTaken?: boolean;
  /** He has left the field, and it can't be one. */
  readonly isUnfit?: boolean;
  /** The bank offers him statements in the app, in place of those by post. */
  readonly canHaveStatements: boolean;
  readonly wantsStatements: boolean;
}

/** A card's holder who has no user id yet proves himself, chooses a PIN, a user id and a password, and is let in. */
export class RegistrationFdm extends CardProofProvider {
  protected readonly shortestPin = 6;
  protected readonly longestPin = Infinity;
  private readonly login = inject(LoginService);
  private readonly postLogin = inject(PostLogin);
  private readonly requests = inject(RequestUtils);
  private readonly server = inject(SignOnServer);
  private readonly text = this.texts(text);
  private readonly pinText = this.texts(pinText);
  private readonly userIdText = this.texts(userIdText);
  private readonly summaryText = this.texts(summaryText);
  private readonly rules = forNewUserId(this.lumoraRules.loginCredentialRules ?? noCredentialRules);
  private readonly road = this.pageRoad((scope): Registration => ({
    pinOrder: new Submission(scope),
    order: new Submission(scope),
    hasAccepted: false,
    userId: '',
    canHaveStatements: false,
    wantsStatements: false,
  }));
  private readonly newPin = new NewSecret({
    isNumeric: true,
    isFit: ({ length }) => length === pinLength,
    seal: (pin) =>
      of({ pin: this.secrets.encryptPassword(pin), pinConfirm: this.secrets.encryptPassword(pin) }),
    words: () => ({
      rules: this.pinText.Txt_Rules,
      unfit: this.pinText.Err_Pin,
      differs: this.pinText.Err_Repeat,
      unsealed: this.pinText.Err_Encryption,
    }),
  });

  begin() {
    if (session.state === 'customer') return of('signedOn' as const);
    this.road.begin();
    this.proof.begin();
    this.newPin.forget();
    this.newPassword.forget();
    return this.withLoader(this.login.renewKey()).pipe(
      switchMap(() => this.load(this.server.submitCardNumber(), { ok: () => 'begun' as const })),
    );
  }

  termsBox() {
    return this.road.live(({ hasAccepted }) => ({ checkboxInputs: { checked: hasAccepted } }));
  }

  checkedStatus({ payload }: BoxTap): void {
    this.road.set({ hasAccepted: payload.checked });
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: '/public/terms' });
  }

  canContinue() {
    return this.hasProof().pipe(
      switchMap((hasProof) => this.road.live(({ hasAccepted }) => hasProof && hasAccepted)),
    );
  }

  proveCard() {
    const { cvv: cvv2, pin } = this.proof.state;
    const { bornOn } = this;
    const proof = {
      cin: this.cardNumber,
      agree: this.road.state.hasAccepted ? ('Y' as const) : ('N' as const),
      devicePrint: this.requests.encodeObjectDeviceParams('isThin'),
      logonIDTypeSelect: 'USERID',
    };
    this.halfMade.begin();
    const answer = pin
      ? this.server.submitCardNumberVerification({ ...proof, encryptedParams: 'pin', pin })
      : this.server.submitCardCvvDob({
          ...proof,
          encryptedParams: 'cvv2',
          cvv2: needed(cvv2),
          dateOfBirth: longDate(needed(bornOn)),
        });
    return this.load(answer, {
      ok: ({ enrollEStatementSupport: canHaveStatements, ...offer }) => {
        this.road.set({ canHaveStatements, wantsStatements: canHaveStatements });
        return this.askForCode(offer, this.text.Txt_Title, 'NewPin');
      },
      failed: (why) => this.refuseCard(why),
    });
  }

  newPinField = this.newPin.firstField;
  confirmPinField = this.newPin.secondField;
  setNewPIN = this.newPin.typeFirst;
  leaveNewPin = this.newPin.leaveFirst;
  setConfirmPIN = this.newPin.typeSecond;
  leaveConfirmPin = this.newPin.leaveSecond;
  hasPin = this.newPin.isReady;

  submitPin() {
    const plan = this.steps.given(this.newPin.sealed).request((pins) => this.server.submitATMPin(pins), {
      whereToLook: { text: this.pinText.Txt_WhereToLook },
    });
    return this.send(plan, {
      once: this.road.state.pinOrder,
      ok: ({ screenId }) => {
        this.newPin.forget();
        return isNotActivated.test(screenId ?? '') ? 'notActivated' : 'activated';
      },
      failed: (why) => this.refuseCard(why),
    });
  }

  goOnWithoutCard() {
    return this.load(this.server.cardActivationFailed(this.cardNumber), {
      ok: () => 'goOn',
      failed: (why) => this.refuseCard(why),
    });
  }

  userIdField() {
    const { Txt_Rules, Txt_Free, Err_Taken } = this.userIdText;
    const rules = fillIn(Txt_Rules, this.rules);
    return this.road.live(({ userId, isTaken, isUnfit }) =>
      fieldView({
        value: userId,
        hint: isTaken === false ? Txt_Free : rules,
        error: isTaken ? Err_Taken : isUnfit ? rules : undefined,
      }),
    );
  }

  /** Keyboards put a blank behind the words that they propose. */
  enterUserId({ payload }: Tap<string>): void {
    this.road.set({ userId: payload.trim(), isTaken: undefined, isUnfit: false });
  }

  /** Where the bank doesn't say, it does so when he registers. */
  getUserIdavailability() {
    const { userId } = this.road.state;
    if (!passes(userId, this.rules)) {
      this.road.set({ isUnfit: userId !== '' });
      return of(undefined);
    }
    return this.server.getUserIdavailabilityapi(userId).pipe(
      ifRefused(of({ unameAvailableCode: undefined })),
      map(({ unameAvailableCode: code }) => {
        if (code !== undefined && userId === this.road.state.userId)
          this.road.set({ isTaken: code !== isFree });
      }),
    );
  }

  canHaveStatements = () => this.road.live(({ canHaveStatements }) => canHaveStatements);
  statementSwitch = () => this.road.live(({ wantsStatements }) => ({ switchValue: wantsStatements }));

  switchStatements({ payload: wantsStatements }: Tap<boolean>): void {
    this.road.set({ wantsStatements });
  }

  hasCredentials() {
    return this.hasPassword().pipe(
      switchMap((hasPassword) =>
        this.road.live(({ userId, isTaken }) => hasPassword && !isTaken && passes(userId, this.rules)),
      ),
    );
  }

  register() {
    const { userId: username, wantsStatements: enrollEStatement } = this.road.state;
    const { Hdr_WhereToLook: header, Txt_WhereToLook: message } = this.userIdText;
    const plan = this.steps
      .given({ username, enrollEStatement, ...this.newPassword.sealed })
      .request((credentials) => this.server.submitCredentials(credentials), {
        whereToLook: { text: message },
      });
    return this.send(plan, {
      once: this.road.state.order,
      ok: () => {
        this.newPassword.forget();
        return 'registered';
      },
      failed: (why) => {
        // The bank may have given it to somebody else since.
        this.road.set({ isTaken: undefined });
        return this.refuseCard(why);
      },
      unknown: () => this.halfMade.leaveFor('lvq-pg-signon-login', { header, message }),
    });
  }

  isRegistered = () => this.road.live(({ order }) => order.isDone);

  getLoginHeader(): string {
    const { userId, order } = this.road.state;
    const { firstname = userId } = order.reply ?? {};
    return this.summaryText.Txt_Welcome_Title.replace('{0}', () => firstname);
  }

  formatRegistrationSummaryList() {
    const { userId, wantsStatements } = this.road.state;
    const { Summary_Item_1, Summary_Item_2, Summary_Item_3, Txt_cardsDashboard_settings } = this.summaryText;
    const items = [Summary_Item_1, fillIn(Summary_Item_2, { userId })];
    return [...items, ...(wantsStatements ? [Summary_Item_3] : [])].map((title, index) => ({
      sectionTitle: index === 0 ? Txt_cardsDashboard_settings : undefined,
      title,
      imageIcon: 'c-tick',
    }));
  }

  submitLoginViaRegistration() {
    return this.logIn(this.server.submitLoginViaRegistration(this.road.state.userId)).pipe(
      switchMap((screen) => {
        if (typeof screen === 'object') return of(screen);
        const isIn$ = screen === 'Dashboard' ? this.withLoader(this.postLogin.arrive()) : of(false);
        return isIn$.pipe(map((isIn) => (isIn ? undefined : this.goToSignOn())));
      }),
    );
  }
}
