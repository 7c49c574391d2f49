import { inject } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { isForCode } from '#base/sign-on-steps';
import { fillIn } from '#base/text';
import { type CallFailure, isLapsed } from '#core/calls/failure';
import { MessageCode } from '#core/step-up/message-code';
import { HalfMadeSignOn } from '#domains/access/shared/half-made';
import { type ScreenId, SignOnServer } from '#domains/access/shared/sign-on-server';
import { PostLogin, signOnText } from '#domains/access/sign-on/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { codeText } from './texts';

/** Where a code can come from, and the field in which the server wants it. */
const means = { Sms: 'secureTxnCode', Soft: 'softwareTokenPin', Hard: 'hardwareTokenPin' } as const;
type Means = keyof typeof means;

/** Where the code leads visitors who have come to prove themselves. */
const furtherOn = ['NewPassword', 'NewPin', 'UserIdPassword'] as const;
const isFurtherOn = (screen: string): screen is (typeof furtherOn)[number] =>
  furtherOn.some((one) => one === screen);

const canFollow = (screen: string): boolean =>
  ['Dashboard', 'SignOff', 'TermsAndConditions'].includes(screen) || isFurtherOn(screen);

const codeLength = 6;

interface Entry {
  readonly from: Means;
  readonly code: string;
  readonly error?: string;
  /** The code has been refused, and is still the same. */
  readonly isRefused?: boolean;
  /** None is on its way, or the bank no longer waits for it: whoever wants one has to ask. */
  readonly lacksMessage?: boolean;
}

/** The one-time code, on whatever road of a visitor it is wanted. */
export class MfaFdm extends LumoraProviderBase {
  private readonly server = inject(SignOnServer);
  private readonly postLogin = inject(PostLogin);
  private readonly halfMade = inject(HalfMadeSignOn);
  private readonly message = inject(MessageCode);
  private readonly text = this.texts(codeText);
  private readonly signOn = this.texts(signOnText);
  private readonly entry = this.pageRoad((): Entry => ({ from: 'Sms', code: '' }));

  /** The message goes out as the page opens. Whoever can't get any takes the code from his token. */
  begin(): Observable<'wanted' | undefined> | 'notWanted' {
    const offer = this.getValue('CODE_ENTRY');
    if (!offer) return 'notWanted';
    this.entry.begin();
    // He may have signed on at the container's own screen.
    this.halfMade.begin();
    this.entry.scope.onEnd(() => this.message.forget());
    return this.load(this.server.displaySms(offer.group), {
      ok: () => {
        this.message.expect();
        return 'wanted';
      },
      failed: (why) => {
        const token = this.offered().find((one) => one !== 'Sms');
        if (!token || isLapsed(why) || why.status === null) return this.beginAgainAfter(why);
        // He may have no number at the bank, or it can send none now.
        this.entry.set({ lacksMessage: true, error: why.errorMsg || undefined });
        return token;
      },
    }).pipe(
      switchMap((opened) =>
        opened === 'Soft' || opened === 'Hard'
          ? this.takeFrom(opened, this.entry.state.error).pipe(map(() => 'wanted' as const))
          : of(opened),
      ),
    );
  }

  getMfaHeaderText = () => this.getValue('MODULE_HEADER') ?? this.signOn.Hdr_SignOn;

  introduction() {
    const { maskedMobilePhone: phone } = this.getValue('CODE_ENTRY') ?? {};
    const { Txt_Sent, Txt_Sms } = this.text;
    const sent = phone ? fillIn(Txt_Sent, { phone }) : Txt_Sms;
    return this.entry.live(({ from, lacksMessage }) =>
      from === 'Sms' ? (lacksMessage ? undefined : sent) : this.text[`Txt_${from}`],
    );
  }

  isByMessage = () => this.entry.live(({ from }) => from === 'Sms');
  hasChoice = () => this.offered().length > 1;

  choices() {
    const { from } = this.entry.state;
    return this.offered().map((value) => ({
      name: this.text[`Lbl_${value}`],
      value,
      checked: value === from,
    }));
  }

  choose({ payload }: Tap<Selection>) {
    const from = this.offered().find((one) => one === payload.clickedItem);
    return from ? this.takeFrom(from) : of(undefined);
  }

  /** @param whyNoMessage why the code can't come by message. */
  private takeFrom(from: Means, whyNoMessage?: string): Observable<undefined> {
    this.entry.set({ from, code: '', error: whyNoMessage, isRefused: false });
    this.message.forget();
    const page = this.pageFor(from);
    const opened = (): undefined => {
      if (page) this.entry.set({ lacksMessage: from !== 'Sms' });
      if (from === 'Sms') this.message.expect();
    };
    if (!page) return of(opened());
    return this.load(page, { ok: opened, failed: (why) => this.beginAgainAfter(why) });
  }

  /** A visitor's own device has a page of its own at the bank, from which only a new message leads back. */
  private pageFor(from: Means) {
    const { group = 'mfaSignOn' } = this.getValue('CODE_ENTRY') ?? {};
    if (from === 'Hard' && group === 'mfaSmsHst') return this.server.displayHst();
    return from === 'Sms' && this.entry.state.lacksMessage ? this.server.displaySms(group) : undefined;
  }

  codeField() {
    return this.entry.live(({ code, error }) => fieldView({ value: code, error, isCode: true }));
  }

  enterCode({ payload: code }: Tap<string>): void {
    this.entry.set({ code, error: undefined, isRefused: false });
  }

  validateFocusOutOTP({ payload: code }: Tap<string>): void {
    if (code.length >= codeLength) return;
    const { Err_Validation__OTP_Dirty: isMissing, Err_Validation_OTP_Invalid: isShort } = this.text;
    this.entry.set({ error: code ? isShort : isMissing });
  }

  canSubmit = () => this.entry.live(({ code, isRefused }) => code !== '' && !isRefused);

  submit() {
    const { from, code } = this.entry.state;
    const { leadsTo } = this.getValue('CODE_ENTRY') ?? {};
    // He has come back from the terms: the bank has taken a code already, and waits for no other.
    if (!leadsTo) return this.beginAgain(this.text.Txt_CodeTaken);
    if (code.length !== codeLength) return this.refuse(this.text.Err_Validation_OTP_Invalid);
    const request = { _eventId: 'submit', secureTxnFunction: 'CodeEntry', [means[from]]: code };
    let mayBeTerms = false;
    return this.load(this.server.mfaSubmit(request), {
      ok: ({ screenId }) => {
        if (isForCode(screenId)) return this.refuse(this.text.Err_Validation_OTP_Invalid);
        if (screenId && canFollow(screenId)) return screenId;
        mayBeTerms = Boolean(screenId);
        // The road knows where it leads, too, should the bank have another word for that page. Whose card has a PIN already
        // goes on to his user ID.
        return leadsTo === 'NewPin' && /user|passw/i.test(screenId ?? '') ? 'UserIdPassword' : leadsTo;
      },
      failed: (why) => {
        // The answer to the code has been lost: by now the customer may have been let in.
        if (isLapsed(why)) return 'Dashboard';
        if (why.kind === 'open') throw why;
        return this.refuse(why.errorMsg || this.text.Err_Validation_OTP_Invalid);
      },
    }).pipe(switchMap((screen) => this.follow(screen, mayBeTerms)));
  }

  resend() {
    const offer = this.getValue('CODE_ENTRY');
    if (!offer) return this.beginAgain(this.text.Txt_CodeTaken);
    return this.load(this.server.mfaResendOtp(offer.group), {
      ok: () => {
        this.entry.set({ code: '', error: undefined, isRefused: false, lacksMessage: false });
        this.message.expect();
        this.toast(this.text.Txt_Resent, { variation: 'positive' });
      },
      failed: (why) => this.beginAgainAfter(why),
    });
  }

  /** @param mayBeTerms The bank has named a page that nobody here knows. */
  private follow(screen: ScreenId | undefined, mayBeTerms: boolean) {
    if (!screen) return of(undefined);
    // Where the bank can't say who has come in, the next tap asks again.
    if (screen === 'Dashboard') {
      const fek = this.appStore.getCustStore('fek');
      return this.withLoader(this.postLogin.arrive()).pipe(
        map((isKnown) => {
          if (isKnown) return undefined;
          if (!mayBeTerms) return this.beginAgain();
          // The question has begun a flow of its own.
          this.appStore.addCustStore('fek', fek);
          return this.goToTerms();
        }),
      );
    }
    if (screen === 'TermsAndConditions') return of(this.goToTerms());
    this.clearValue('CODE_ENTRY');
    this.entry.end();
    if (screen === 'SignOff') this.halfMade.leaveFor('lvq-pg-signon-blocked');
    return of(isFurtherOn(screen) ? screen : undefined);
  }

  private goToTerms() {
    this.clearValue('CODE_ENTRY');
    this.entry.end();
    this.setValue('TNC_REDIRECT_FROM', 'code');
    return 'terms' as const;
  }

  /** For a step that is refused only because the answer to the one before was lost: none leads on from there. */
  private beginAgainAfter(why: CallFailure): undefined {
    if (!isLapsed(why)) throw why;
    return this.beginAgain();
  }

  /** Mostly an answer was lost, and with it the way on from there. */
  private beginAgain(message = this.text.Txt_BeginAgain): undefined {
    this.halfMade.leaveFor('lvq-pg-signon-login', { header: this.text.Hdr_BeginAgain, message });
  }

  private refuse(error: string): undefined {
    this.entry.set({ error, isRefused: true });
  }

  /** What the bank doesn't tell, he may have. */
  private offered(): Means[] {
    const { hasSoftwareToken, hasHardwareToken } = this.getValue('CODE_ENTRY') ?? {};
    return [
      'Sms',
      ...(hasSoftwareToken === false ? [] : ['Soft' as const]),
      ...(hasHardwareToken === false ? [] : ['Hard' as const]),
    ];
  }
}
