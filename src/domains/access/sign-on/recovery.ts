import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { type FormReply, granted } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { during } from '#core/session/during';
import { LoginService } from '#core/sign-on/login-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { recoveryRoad } from './recovery-road';

/** What proves who somebody is who has forgotten the user id or the password. */
export interface CardDetails {
  readonly cardNo: string;
  /** One of the two will do. */
  readonly cvvNo?: string;
  /** Year and month, such as "2029-08". */
  readonly dateofExp?: string;
  /** Year, month and day. */
  readonly dateOfBirth: string;
}

interface RecoveryReply extends FormReply {
  readonly userId?: string;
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
      switchMap((secrets) => this.post('verifyCard', { ...secrets, ...rest })),
      map(granted),
      map(({ userId = '' }) => {
        recoveryRoad.state.userId = userId;
      }),
    );
  }

  /** Takes the password encrypted. */
  setPassword(password: Observable<string>, whereToLook: string): Plan {
    return this.steps
      .given({ nextStep: recoveryRoad.state.nextStep })
      .prepare(() => forkJoin({ password }))
      .form(({ nextStep, password }) => this.post('setPassword', { ...nextStep, password }), {
        whereToLook: { text: whereToLook },
      });
  }

  private post(step: string, fields: Fields): Observable<RecoveryReply | null> {
    return this.controller.postFormData<RecoveryReply>('recovery', step, fields).pipe(
      during(recoveryRoad.scope),
      // A refusal brings one, too: the customer may try again.
      tap((reply) => (recoveryRoad.state.nextStep = reply?.fekName ? { [reply.fekName]: reply.fek } : {})),
    );
  }
}
