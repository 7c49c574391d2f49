import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import type { FormReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { RememberedUser } from '#core/sign-on/remembered-user';
import { AppStore } from '#core/stores/app-store';

export interface EnrolmentStep extends FormReply {
  /** The field that names the next step. */
  readonly eiName?: string;
  /** What the phone is to give out for the customer's finger. */
  readonly touchIDToken?: string;
  /** Whether the bank takes the customer's finger on this phone. */
  readonly isTouchIDEnrolled?: boolean;
}

/** The bank's side of signing on with a finger or the face. What it refuses fails. */
@Injectable({ providedIn: 'root' })
export class EnrolmentFlow {
  private readonly controller = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly remembered = inject(RememberedUser);

  post(service: string, form: Fields): Observable<EnrolmentStep> {
    return this.controller.postFormData<EnrolmentStep>('biometrics', service, form).pipe(
      map((reply) => {
        if (reply?.status !== 'success') throw new CallFailure(200, JSON.stringify(reply));
        return reply;
      }),
    );
  }

  /** The last step of an enrolment: from then on it counts. */
  complete(
    service: string,
    { fek, fekName = '', eiName = '' }: EnrolmentStep,
    form: Fields = {},
  ): Observable<EnrolmentStep> {
    return this.post(service, { [fekName]: fek, [eiName]: 'complete', ...form }).pipe(
      tap(() => {
        // The sign-on page asks for the finger or the face of whom it remembers.
        const { activeUserId } = this.store.getCustomerProfile() ?? {};
        if (activeUserId) this.remembered.remember(activeUserId);
      }),
    );
  }
}
