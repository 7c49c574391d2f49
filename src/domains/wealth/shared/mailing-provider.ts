/*
 * Sends documents by e-mail to an address that a page supplies or the customer types. What he
 * types is kept in the letter state, sendDocuments has FundMail turn it into an address, and
 * sendTo submits the plan that the subclass builds in mailTo. Text that yields no address is
 * marked there, and the field shows the error.
 */
import { inject } from '@angular/core';
import { type Plan, Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { FundMail } from './fund-mail';
import { mailText } from './mail-text';

interface Letter {
  readonly mail: Submission;
  readonly emailAddress: string;
  readonly isMistyped?: boolean;
}

/** For pages from which the customer has documents sent by e-mail: to his own address, or to another. */
export abstract class MailingProvider extends LumoraProviderBase {
  protected readonly mailing = inject(FundMail);
  private readonly mailText = this.texts(mailText);
  protected readonly letter = this.pageRoad((scope): Letter => ({
    mail: new Submission(scope),
    emailAddress: '',
  }));

  /** @param whereToLook when nobody knows whether they have been sent. */
  protected abstract mailTo(emailAddress: string, whereToLook: string): Plan;

  emailField = () =>
    this.letter.live(({ emailAddress, isMistyped }) =>
      fieldView({ value: emailAddress, error: isMistyped ? this.mailText.Err_Email : undefined }),
    );

  typeEmail({ payload: emailAddress }: Tap<string>): void {
    // Typing takes the mark away, so the error goes until the next attempt to send.
    this.letter.set({ emailAddress, isMistyped: false });
  }

  sendDocuments() {
    const emailAddress = this.mailing.addressIn(this.letter.state.emailAddress);
    if (emailAddress !== undefined) return this.sendTo(emailAddress);
    this.letter.set({ isMistyped: true });
    return 'mistyped' as const;
  }

  /** He can have them as often as he likes. */
  protected sendTo(emailAddress: string) {
    const { mail } = this.letter.state;
    // One submission serves the whole page, so a spent one is renewed before it is handed on for
    // another sending.
    if (mail.isSpent) mail.renew();
    return this.send(this.mailTo(emailAddress, this.mailText.Txt_WhereToLook), {
      once: mail,
      ok: () => {
        this.toast(this.mailText.Hdr_Sent, { variation: 'positive' });
        // Only success empties the field: after a failure the typed address is still there for
        // another try.
        this.letter.set({ emailAddress: '' });
        return 'sent';
      },
      failed: (why) => refused(why, this.mailText, this.mailText.Err_Send),
    });
  }
}
