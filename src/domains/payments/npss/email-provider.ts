/*
 * Holds the state that the whole registration flow shares, and the part of the flow that proves
 * the e-mail address. A code is sent to the address in the registration, and the code entered is
 * checked against that same address. Both need a registration in the state, so it has to be read
 * from the bank first.
 */
import { inject } from '@angular/core';
import { EmailCodeProvider } from '../shared/email-code-provider';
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
}

/** The customer shows by a code that the e-mail address is his. */
export abstract class NpssEmailProvider extends EmailCodeProvider {
  protected readonly api = inject(NpssApi);
  protected readonly text = this.texts(text);
  protected readonly road = this.pageRoad((): Npss => ({ accounts: [], chosen: [] }));

  isNew = () => this.hasStatus('NOT_REGISTERED');
  isPending = () => this.hasStatus('PENDING');
  isRegistered = () => this.hasStatus('REGISTERED');

  sendEmailOTP() {
    const { emailAddress } = this.road.need('registration');
    return this.load(this.api.sendEmailOtp(emailAddress), this.newCode());
  }

  /**
   * The answer is laid over the earlier registration, so a status or address that the bank leaves
   * out stays as it was. Beginning anew drops the change and the ticked accounts, and the result
   * page then speaks of a registration.
   */
  verifyEmail() {
    const before = this.road.need('registration');
    return this.send(this.api.verifyEmailOtp(before.emailAddress, this.entry.need('code')), {
      ok: (registration) => {
        this.road.begin({ registration: { ...before, ...registration }, isDone: true });
        this.entry.end();
        return 'CONFIRM_PAGE';
      },
      failed: (why) => this.refuseCode(why, this.text.Txt_Failed),
    });
  }

  protected get address(): string | undefined {
    return this.road.state.registration?.emailAddress;
  }

  /**
   * False as well while no registration has been read.
   */
  private hasStatus(status: Registration['status']) {
    return this.road.live(({ registration }) => registration?.status === status);
  }

  protected override get codeLength(): number {
    return this.lumoraRules.manageNPSSRule?.emailVerificationPage?.emailOtpInput.maxLength ?? 6;
  }
}
