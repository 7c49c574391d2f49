import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import type { FormReply } from '#base/flow';
import { perSession } from '#base/session';
import { SessionService } from '#core/session/session-service';
import { RememberedUser } from '#core/sign-on/remembered-user';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

/** Turns signing on with a finger or the face on and off: one change at a time. */
@Injectable({ providedIn: 'root' })
export class EnrolmentFlow {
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

  /** Delivers whether it was done. */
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

  /** The last step of an enrolment: from then on it counts. */
  complete(step: Observable<FormReply>): Observable<FormReply> {
    return step.pipe(
      tap(() => {
        // The sign-on page asks for the finger or the face of whom it remembers.
        const { activeUserId } = this.store.getCustomerProfile() ?? {};
        if (activeUserId) this.remembered.remember(activeUserId);
      }),
    );
  }
}
