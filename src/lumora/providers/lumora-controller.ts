import { inject, Injectable } from '@angular/core';
import { filter, type Observable, switchMap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import type { FormReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { StepUp } from '#core/step-up/step-up';

/** The providers' way to the bank: the container's, and forms behind a step-up. */
@Injectable({ providedIn: 'root' })
export class LumoraController {
  private readonly controller = inject(AppController);
  private readonly stepUp = inject(StepUp);

  readonly call: AppController['call'] = this.controller.call.bind(this.controller);
  readonly read: AppController['read'] = this.controller.read.bind(this.controller);
  readonly readText: AppController['readText'] = this.controller.readText.bind(this.controller);
  readonly readFile: AppController['readFile'] = this.controller.readFile.bind(this.controller);
  readonly step: AppController['step'] = this.controller.step.bind(this.controller);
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
    form: Fields | URLSearchParams,
  ): Observable<Reply | null> {
    return this.stepUp.begin({ group, screen }).pipe(
      filter(Boolean),
      switchMap(() => this.controller.postFormData<Reply>(group, screen, form)),
    );
  }
}
