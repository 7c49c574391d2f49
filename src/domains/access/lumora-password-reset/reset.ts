import { inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { session } from '#base/session';
import { LoginService } from '#core/sign-on/login-service';
import { Submission } from '#core/step-up/submission';
import { CardProofProvider } from '#domains/access/shared/card-proof';
import { longDate } from '#domains/access/shared/long-date';
import { SignOnServer, type Step } from '#domains/access/shared/sign-on-server';
import { PostLogin } from '#domains/access/sign-on/public';
import { text } from './texts';

interface Reset {
  readonly order: Submission<Step>;
}

/** A new password for a visitor, who proves by a card and a code who he is. */
export class ResetPwdFdm extends CardProofProvider {
  protected readonly shortestPin = 4;
  protected readonly longestPin = 6;
  private readonly login = inject(LoginService);
  private readonly postLogin = inject(PostLogin);
  private readonly server = inject(SignOnServer);
  private readonly text = this.texts(text);
  private readonly reset = this.pageRoad((scope): Reset => ({ order: new Submission(scope) }));

  begin() {
    if (session.state === 'customer') return of('signedOn' as const);
    this.reset.begin();
    this.proof.begin();
    this.newPassword.forget();
    return this.withLoader(this.login.renewKey()).pipe(
      switchMap(() => this.load(this.server.resetInit(), { ok: () => 'begun' as const })),
    );
  }

  proveCard() {
    const { cvv: cvv2, pin } = this.proof.state;
    const dateOfBirth = this.bornOn && longDate(this.bornOn);
    this.halfMade.begin();
    return this.load(
      this.server.processCinPin({ cin: this.cardNumber, ...(pin ? { pin } : { cvv2, dateOfBirth }) }),
      {
        ok: (offer) => this.askForCode(offer, this.text.Txt_Title, 'NewPassword'),
        failed: (why) => this.refuseCard(why),
      },
    );
  }

  setPassword() {
    const { Hdr_WhereToLook: header, Txt_WhereToLook: message } = this.passwordText;
    const plan = this.steps
      .given(this.newPassword.sealed)
      .request((passwords) => this.server.submitReset(passwords), { whereToLook: { text: message } });
    return this.send(plan, {
      once: this.reset.state.order,
      ok: () => {
        this.newPassword.forget();
        return 'set';
      },
      failed: (why) => this.refuseCard(why),
      unknown: () => this.halfMade.leaveFor('lvq-pg-signon-login', { header, message }),
    });
  }

  isSet = () => this.reset.live(({ order }) => order.isDone);

  loginNowClicked() {
    return this.logIn(this.server.logiNowClicked()).pipe(
      switchMap((screen) => {
        if (typeof screen === 'object') return of(screen);
        if (screen !== 'TermsAndConditions')
          return this.withLoader(this.postLogin.arrive()).pipe(
            map((isIn) => (isIn ? undefined : this.goToSignOn())),
          );
        this.setValue('TNC_REDIRECT_FROM', 'reset');
        return of('terms' as const);
      }),
    );
  }
}
