import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { perSession } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { type FormReply, granted } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { SessionService } from '#core/session/session-service';
import { RememberedUser } from '#core/sign-on/remembered-user';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

export interface EnrolmentStep extends FormReply {
  /** The field that names the next step. */
  readonly eiName?: string;
  /** What the phone is to give out for the customer's finger. */
  readonly touchIDToken?: string;
  /** Whether the bank takes the customer's finger, on whichever phone. */
  readonly isTouchIDEnrolled?: boolean;
}

/** The bank's side of signing on with a finger or the face. What it refuses fails. */
@Injectable({ providedIn: 'root' })
export class EnrolmentFlow {
  private readonly controller = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly remembered = inject(RememberedUser);
  private readonly how = inject(SessionService);
  private readonly changes = perSession((scope) => new Submission(scope));

  /** The last change's outcome is unknown: there is no other until `forgetDoubt`. */
  get isInDoubt(): boolean {
    return this.changes().outcome?.kind === 'unknown';
  }

  /** The bank has said how things stand. */
  forgetDoubt(): void {
    if (this.isInDoubt) this.changes().renew();
  }

  /** One at a time. Delivers whether it was done. */
  change(plan: Plan): Observable<boolean> {
    return this.changes()
      .send(plan)
      .pipe(
        map(({ kind }) => kind === 'done'),
        tap((isDone) => {
          if (!isDone) return;
          this.changes().renew();
          // What the customer has agreed to was for the token before.
          this.how.isEnrolledForEnhanced = false;
        }),
      );
  }

  post(service: string, form: Fields): Observable<EnrolmentStep> {
    return this.controller.postFormData<EnrolmentStep>('biometrics', service, form).pipe(map(granted));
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
