import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused, secretView } from '#lumora/providers/views';
import type { SourceAccount } from '../shared/source-account';
import { type AccountChange, NpssApi, type Registration } from './accounts';
import { text } from './texts';

interface Npss {
  readonly registration?: Registration;
  readonly change?: AccountChange;
  /** What the customer can tick, and what he has ticked. */
  readonly accounts: readonly SourceAccount[];
  readonly chosen: readonly SourceAccount[];
  readonly defaultAccId?: string;
  /** The bank has said yes. */
  readonly isDone?: true;
  readonly isCodeSent?: boolean;
  readonly code?: string;
  readonly codeError?: string;
}

/** The customer shows by a code that the e-mail address is his. */
export abstract class NpssEmailProvider extends LumoraProviderBase {
  protected readonly api = inject(NpssApi);
  protected readonly text = this.texts(text);
  protected readonly road = this.flow((): Npss => ({ accounts: [], chosen: [] }));

  isNew = () => this.hasStatus('NOT_REGISTERED');
  isPending = () => this.hasStatus('PENDING');
  isRegistered = () => this.hasStatus('REGISTERED');

  sendEmailOTP() {
    this.road.set({ isCodeSent: undefined, code: undefined, codeError: undefined });
    return this.load(this.api.sendEmailOtp(this.road.need('registration').emailAddress), {
      ok: () => this.road.set({ isCodeSent: true }),
      failed: () => this.road.set({ isCodeSent: false }),
    });
  }

  whereCodeIs = () =>
    this.road.live(({ registration, isCodeSent }) => {
      if (!registration || isCodeSent === undefined) return undefined;
      const words = isCodeSent ? this.text.Txt_CodeSent : this.text.Txt_CodeNotSent;
      return fillIn(words, { email: registration.emailAddress });
    });

  codeField = () =>
    this.road.live(({ code, codeError }) =>
      secretView({ error: codeError, isNumeric: true, isWiped: code === undefined }),
    );

  inputOTPEvent({ payload: code }: Tap<string>): void {
    // Emptying the field after a wrong code is no typing: the customer still has to read why.
    if (code || this.road.state.code) this.road.set({ code, codeError: undefined });
  }

  hasCode = () => this.road.live(({ code }) => code?.length === this.codeLength);

  verifyEmail() {
    const { emailAddress } = this.road.need('registration');
    return this.send(this.api.verifyEmailOtp(emailAddress, this.road.need('code')), {
      ok: (registration) => {
        this.road.begin({ registration, isDone: true });
        return 'CONFIRM_PAGE';
      },
      failed: (why) => {
        const { reason } = { ...refused(why, this.text, this.text.Txt_Failed).args };
        this.road.set({ code: undefined, codeError: reason });
        return undefined;
      },
      unknown: () => 'unknown',
    });
  }

  private hasStatus(status: Registration['status']) {
    return this.road.live(({ registration }) => registration?.status === status);
  }

  private get codeLength(): number {
    return this.lumoraRules.manageNPSS?.emailVerificationPage.emailOtpInput.maxLength ?? 6;
  }
}
