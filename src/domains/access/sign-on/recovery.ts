import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import type { FormReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { during } from '#core/session/during';
import { Road } from '#core/session/road';
import { LoginService } from '#core/sign-on/login-service';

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

interface Recovered {
  /** Whose card it is, once the bank has recognised it. */
  userId?: string;
  nextStep?: Fields;
}

export const recoveryRoad = new Road((): Recovered => ({}), 'auth/ForgetUidPwd_100');

/** Gives a customer the user id again, and a new password. A refusal by the bank is a failure. */
@Injectable({ providedIn: 'root' })
export class Recovery {
  private readonly controller = inject(AppController);
  private readonly login = inject(LoginService);

  verify({ cardNo, cvvNo, ...rest }: CardDetails): Observable<void> {
    return this.login.renewKey().pipe(
      switchMap(() =>
        forkJoin({
          cardNo: this.login.thinClientEncrypt(cardNo),
          cvvNo: cvvNo ? this.login.thinClientEncrypt(cvvNo) : of(undefined),
        }),
      ),
      switchMap((secrets) => this.post('verifyCard', { ...secrets, ...rest })),
      map(({ userId = '' }) => {
        recoveryRoad.state.userId = userId;
      }),
    );
  }

  /** Takes the password encrypted. */
  setPassword(password: string): Observable<void> {
    return this.post('setPassword', { ...recoveryRoad.state.nextStep, password }).pipe(map(() => undefined));
  }

  private post(step: string, fields: Fields): Observable<RecoveryReply> {
    return this.controller.postFormData<RecoveryReply>('recovery', step, fields).pipe(
      during(recoveryRoad.scope),
      map((reply) => {
        // A refusal brings one, too: the customer may try again.
        recoveryRoad.state.nextStep = reply?.fekName ? { [reply.fekName]: reply.fek } : {};
        if (reply?.status === 'success') return reply;
        throw new CallFailure(200, JSON.stringify(reply));
      }),
    );
  }
}
