import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { FormReply } from '#base/flow';
import { AppController } from '#core/calls/app-controller';
import { judged } from '#core/calls/judged';
import { stepIn } from '#core/calls/reply';
import { during } from '#core/session/during';
import { LoginService } from '#core/sign-on/login-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { recoveryRoad } from './recovery-road';

/** What proves who somebody is who has forgotten the user id or the password. */
interface CardDetails {
  readonly cardNo: string;
  /** One of the two will do. */
  readonly cvvNo?: string;
  /** Year and month, such as "2029-08". */
  readonly dateofExp?: string;
  /** Year, month and day. */
  readonly dateOfBirth: string;
}

/** Gives a customer the user id again, and a new password. A refusal by the bank is a failure. */
@Injectable({ providedIn: 'root' })
export class Recovery {
  private readonly controller = inject(AppController);
  private readonly login = inject(LoginService);
  private readonly steps = inject(Steps);

  verify({ cardNo, cvvNo, ...rest }: CardDetails): Observable<void> {
    return this.login.renewKey().pipe(
      switchMap(() =>
        forkJoin({
          cardNo: this.login.thinClientEncrypt(cardNo),
          cvvNo: cvvNo ? this.login.thinClientEncrypt(cvvNo) : of(undefined),
        }),
      ),
      switchMap((secrets) =>
        this.goOn(this.controller.step('recovery/verifyCard', '', { ...secrets, ...rest })),
      ),
      map(({ userId = '' }) => {
        recoveryRoad.state.userId = userId;
      }),
    );
  }

  /** Takes the password encrypted. */
  setPassword(password: Observable<string>, whereToLook: string): Plan {
    return this.steps
      .given(recoveryRoad.state.key)
      .ask(() => forkJoin({ password }))
      .form(
        ({ password, ...key }) =>
          this.goOn(this.controller.step('recovery/setPassword', '', { password }, key)),
        { whereToLook: { text: whereToLook } },
      );
  }

  private goOn<Reply extends FormReply>(step: Observable<Reply | null>): Observable<Reply> {
    return step.pipe(
      during(recoveryRoad.scope),
      // A refusal brings a key, too: the customer may try again.
      tap((reply) => (recoveryRoad.state.key = { fek: reply?.fek, fekName: reply?.fekName })),
      judged('recovery/', stepIn),
    );
  }
}
