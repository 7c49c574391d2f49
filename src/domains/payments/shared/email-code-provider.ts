import { fillIn } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused, secretView } from '#lumora/providers/views';

interface Entry {
  /** Nothing until the bank has said whether a code is on its way. */
  readonly isSent?: boolean;
  readonly code?: string;
  readonly error?: string;
}

/** What the pages need on which a customer shows by a code that an e-mail address is his. */
export abstract class EmailCodeProvider extends LumoraProviderBase {
  protected readonly entry = this.pageRoad((): Entry => ({}));
  protected abstract readonly text: Readonly<Record<'Txt_CodeSent' | 'Txt_CodeNotSent', string>>;

  /** Where the code goes. */
  protected abstract get address(): string | undefined;

  protected get codeLength(): number {
    return 6;
  }

  whereCodeIs = () =>
    this.entry.live(({ isSent }) => {
      if (!this.address || isSent === undefined) return undefined;
      const words = isSent ? this.text.Txt_CodeSent : this.text.Txt_CodeNotSent;
      return fillIn(words, { email: this.address });
    });

  codeField = () =>
    this.entry.live(({ code, error }) => secretView({ error, isNumeric: true, isWiped: code === undefined }));

  inputOTPEvent({ payload: code }: Tap<string>): void {
    // Emptying the field after a wrong code is no typing: the customer still has to read why.
    if (code || this.entry.state.code) this.entry.set({ code, error: undefined });
  }

  hasCode = () => this.entry.live(({ code }) => code?.length === this.codeLength);

  /** For `load`, which asks for a new code. */
  protected newCode() {
    this.entry.begin();
    return {
      ok: () => this.entry.set({ isSent: true }),
      failed: () => this.entry.set({ isSent: false }),
    };
  }

  /** Leads nowhere: the field says why. */
  protected refuseCode(why: CallFailure, otherwise: string): undefined {
    const { reason } = { ...refused(why, this.text, otherwise).args };
    this.entry.set({ code: undefined, error: reason });
  }
}
