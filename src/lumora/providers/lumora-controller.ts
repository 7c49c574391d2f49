import { inject, Injectable } from '@angular/core';
import { filter, ignoreElements, map, merge, type Observable, switchMap, take, tap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import type { FormReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import type { Challenge } from '#core/step-up/challenge';
import { NotificationService } from '#core/step-up/notification-service';
import { is, notifications } from '#core/step-up/notifications';
import { StepUp } from '#core/step-up/step-up';

interface ProtectedForm {
  readonly reqData: Fields | URLSearchParams;
  /** Hears that a challenge opens, which no loader may cover. */
  readonly interdictionCallback?: (news: {
    readonly type: Challenge['type'];
    readonly status: 'INIT';
  }) => void;
}

/** The providers' way to the bank: the container's, and forms behind a step-up. */
@Injectable({ providedIn: 'root' })
export class LumoraController {
  private readonly controller = inject(AppController);
  private readonly stepUp = inject(StepUp);
  private readonly bus = inject(NotificationService);

  readonly post = this.controller.post.bind(this.controller);
  readonly postAlt = this.controller.postAlt.bind(this.controller);
  readonly postFormData = this.controller.postFormData.bind(this.controller);
  readonly get = this.controller.get.bind(this.controller);
  readonly getFile = this.controller.getFile.bind(this.controller);

  /**
   * Sends the form once the customer has done what the bank wants first. Ends without a reply when he leaves. For
   * steps that change nothing: the one that does is a plan, `steps.given(fields).stepUp(screen, { group }).form(...)`.
   */
  postFormDataAlt<Reply = FormReply>(
    group: string,
    screen: string,
    { reqData, interdictionCallback }: ProtectedForm,
  ): Observable<Reply | null> {
    const challenges = this.bus.notificationObservable.pipe(
      is(notifications.mfaStarted),
      map(() => this.stepUp.challenge),
      tap((challenge) => challenge && interdictionCallback?.({ type: challenge.type, status: 'INIT' })),
      ignoreElements(),
    );
    return merge(challenges, this.stepUp.begin({ group, screen })).pipe(
      take(1),
      filter(Boolean),
      switchMap(() => this.controller.postFormData<Reply>(group, screen, reqData)),
    );
  }
}
