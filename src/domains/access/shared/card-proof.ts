import { inject } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { parseDate } from '#base/dates';
import { fillIn } from '#base/text';
import { NewSecret } from '#business/secrets/new-secret';
import { SessionWarning } from '#core/app/session-warning';
import { type CallFailure, isLapsed } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { E2EThinService } from '#core/device/e2e-thin-service';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused, secretView } from '#lumora/providers/views';
import type { CodeOffer } from './code-offer';
import { forNewPassword, noCredentialRules, passes } from './credential-rules';
import { HalfMadeSignOn } from './half-made';
import type { ScreenId, Step } from './sign-on-server';
import { passwordText, proofText } from './texts';

const means = ['Cvv', 'Pin'] as const;

const cvvLength = 3;

/** As the field lays the date out. */
const birthPattern = 'MM / dd / yyyy';

/** With the blanks between its groups. */
const isCard = ({ length }: string) => length >= 17 && length <= 19;

const isPassword = (text: string) => /^(?=.*\d)(?=.*\p{L})\S+$/u.test(text);

interface Proof {
  readonly by: (typeof means)[number];
  readonly card: string;
  readonly dateOfBirth: string;
  /** Encrypted, and missing while what is typed can't be right. */
  readonly cvv?: string;
  readonly pin?: string;
  /** The bank has got the secret. Whoever has to give it again finds the field empty. */
  readonly isSent?: boolean;
  readonly isProved?: true;
  readonly errors: Readonly<Partial<Record<'card' | 'cvv' | 'pin' | 'dateOfBirth', string>>>;
}

/** A visitor proves by a card who he is, and chooses a password: what the roads to either have in common. */
export abstract class CardProofProvider extends LumoraProviderBase {
  protected abstract readonly shortestPin: number;
  protected abstract readonly longestPin: number;
  protected readonly secrets = inject(E2EThinService);
  protected readonly halfMade = inject(HalfMadeSignOn);
  private readonly sessionWarning = inject(SessionWarning);
  protected readonly proofText = this.texts(proofText);
  protected readonly passwordText = this.texts(passwordText);
  protected readonly proof = this.pageRoad((): Proof => ({
    by: 'Cvv',
    card: '',
    dateOfBirth: '',
    errors: {},
  }));
  private readonly passwordRules = forNewPassword(this.lumoraRules.loginCredentialRules ?? noCredentialRules);
  protected readonly newPassword = new NewSecret({
    isFit: (password) => isPassword(password) && passes(password, this.passwordRules),
    seal: (secret) =>
      of({
        password: this.secrets.encryptPassword(secret),
        confirmPassword: this.secrets.encryptPassword(secret),
      }),
    words: () => ({
      rules: fillIn(this.passwordText.Txt_Rules, this.passwordRules),
      unfit: fillIn(this.passwordText.Err_Password, this.passwordRules),
      differs: this.passwordText.Err_Repeat,
      unsealed: this.passwordText.Err_Encryption,
    }),
  });

  readonly passwordField = this.newPassword.firstField;
  readonly repeatField = this.newPassword.secondField;
  readonly enterPassword = this.newPassword.typeFirst;
  readonly leavePassword = this.newPassword.leaveFirst;
  readonly repeatPassword = this.newPassword.typeSecond;
  readonly leaveRepeat = this.newPassword.leaveSecond;
  readonly hasPassword = this.newPassword.isReady;

  meansOfProof() {
    const { by } = this.proof.state;
    return means.map((value) => ({ name: this.proofText[`Lbl_${value}`], value, checked: value === by }));
  }

  /** What was typed goes with its field. */
  chooseMeans({ payload }: Tap<Selection>): void {
    const by = means.find((one) => one === payload.clickedItem);
    if (by && by !== this.proof.state.by)
      this.proof.set({ by, cvv: undefined, pin: undefined, dateOfBirth: '', errors: {} });
  }

  isByCvv = () => this.proof.live(({ by }) => by === 'Cvv');
  isByPin = () => this.proof.live(({ by }) => by === 'Pin');

  cardField = () => this.proof.live(({ card, errors }) => fieldView({ value: card, error: errors.card }));
  cvvField = () => this.secretField('cvv');
  pinField = () => this.secretField('pin');

  dateOfBirthField() {
    const hint = this.proofText.Txt_DateOfBirth;
    return this.proof.live(({ dateOfBirth: value, errors }) =>
      fieldView({ value, hint, error: errors.dateOfBirth }),
    );
  }

  enteredCardnumber({ payload: card }: Tap<string>): void {
    this.proof.set({ card });
    this.blame('card');
  }

  leaveCardnumber({ payload: card }: Tap<string>): void {
    this.blame('card', isCard(card) ? undefined : this.proofText.Err_Card);
  }

  validateCvvDetails({ payload: cvv }: Tap<string>): void {
    this.proof.set({ cvv: undefined, isSent: false });
    this.blame('cvv');
    if (cvv.length === cvvLength) this.seal('cvv', () => this.secrets.encryptCVV2(cvv));
  }

  validateFocusOutCvvDetails({ payload: cvv }: Tap<string>): void {
    const { Err_Validation_CVV_Dirty: isMissing, Err_Validation_CVV_Invalid: isShort } = this.proofText;
    if (cvv.length !== cvvLength) this.blame('cvv', cvv ? isShort : isMissing);
  }

  validatePinDetails({ payload: pin }: Tap<string>): void {
    this.proof.set({ pin: undefined, isSent: false });
    this.blame('pin');
    if (pin.length >= this.shortestPin && pin.length <= this.longestPin)
      this.seal('pin', () => this.secrets.encryptPassword(pin));
  }

  validateFocusOutPinDetails({ payload: pin }: Tap<string>): void {
    const { Err_Validation_PIN_Dirty: isMissing, Err_Validation_PIN_Min_Length: isShort } = this.proofText;
    const error = pin ? fillIn(isShort, { count: this.shortestPin }) : isMissing;
    if (pin.length < this.shortestPin) this.blame('pin', error);
  }

  dobEntered({ payload: dateOfBirth }: Tap<string>): void {
    this.proof.set({ dateOfBirth });
    this.blame('dateOfBirth');
  }

  validateFocusOutDobDetails({ payload: typed }: Tap<string>): void {
    const isFit = !typed || parseDate(typed, birthPattern);
    this.blame('dateOfBirth', isFit ? undefined : this.proofText.Err_DateOfBirth);
  }

  hasProof() {
    return this.proof.live(({ card, cvv, pin }) => isCard(card) && Boolean(pin ?? (cvv && this.bornOn)));
  }

  protected get cardNumber(): string {
    return this.proof.state.card.replaceAll(' ', '');
  }

  /**
   * From the result straight into the app, where the session's time begins anew. Where the answer to an earlier tap was
   * lost, he may be in already.
   */
  protected logIn(request: Observable<Step>) {
    this.sessionWarning.cancel();
    return this.load(request, {
      ok: ({ screenId }) => needed(screenId),
      failed: (why) => (isLapsed(why) ? ('Dashboard' as const) : this.refuse(why)),
    });
  }

  /** Nothing while it is no date. */
  protected get bornOn(): Date | undefined {
    return parseDate(this.proof.state.dateOfBirth, birthPattern);
  }

  /** "lapsed": the answer to an earlier tap was lost, or too much time has passed. Only the road's start leads on. */
  protected refuseCard(why: CallFailure) {
    const { Err_Lapsed: reason } = this.proofText;
    return isLapsed(why) ? ({ key: 'lapsed', args: { reason } } as const) : this.refuse(why);
  }

  private refuse = (why: CallFailure) => refused(why, this.proofText, this.proofText.Txt_Failed);

  /** Whether he has given the code, too, the bank knows. */
  isProved = () => this.proof.has('isProved');

  /** The bank has taken the proof. It wants a code now, or ends the flow in place of asking for one. */
  protected askForCode({ screenId, ...offer }: Step & CodeOffer, road: string, leadsTo: ScreenId) {
    if (screenId === 'SignOff') return this.halfMade.leaveFor('lvq-pg-signon-blocked');
    this.proof.set({ cvv: undefined, pin: undefined, isSent: true, isProved: true });
    this.setValue('MODULE_HEADER', road);
    this.setValue('CODE_ENTRY', { ...offer, group: 'mfaSmsHst', leadsTo });
    return 'code' as const;
  }

  goToSignOn(): undefined {
    this.halfMade.leaveFor('lvq-pg-signon-login');
  }

  /** The bank may have sent no key for it. */
  private seal(name: 'cvv' | 'pin', encrypt: () => string): void {
    try {
      this.proof.set({ [name]: encrypt() });
    } catch {
      this.blame(name, this.proofText.Err_Encryption);
    }
  }

  private secretField(name: 'cvv' | 'pin') {
    return this.proof.live(({ errors, isSent: isWiped }) =>
      secretView({ error: errors[name], isNumeric: true, isWiped }),
    );
  }

  /** Without an error, the field is right or still being typed. */
  private blame(field: keyof Proof['errors'], error?: string): void {
    this.proof.set({ errors: { ...this.proof.state.errors, [field]: error } });
  }
}
