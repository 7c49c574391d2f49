/*
 * Loads the direct debit that was opened and sends the customer's decision on it, to accept,
 * cancel or reactivate. The opened entry comes from the shared road state, and `send` works only
 * once its details are loaded. A refusal stays on the screen as `failure`, while the other two
 * outcomes handled here navigate away and replace the current entry in the history.
 */
import { inject } from '@angular/core';
import { EMPTY } from 'rxjs';
import type { CallFailure } from '#core/calls/failure';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { FpsEddaAPIService } from './fps-edda-api-service';
import { eddaRoad, type MessageKind, steps } from './road';

/** The opened direct debit, and what the customer decides on it. For a field of a screen. */
export class Decision {
  private readonly service = inject(FpsEddaAPIService);
  private readonly animation = inject(AnimationService);
  private readonly request = screenSubmission();
  readonly details = new Loading(() => {
    const { opened } = eddaRoad.state;
    return opened ? this.service.getDataVD(opened) : EMPTY;
  });
  failure?: CallFailure;

  get isBusy(): boolean {
    return this.request.isBusy;
  }

  send(kind: 'accept' | 'cancel' | 'reactivate', messageKind: MessageKind, whereToLook: string): void {
    const details = this.details.value;
    if (!details) return;
    // A failure from an earlier try must not stay visible while the next one runs.
    this.failure = undefined;
    this.request.send(this.service.decision(kind, details, whereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.failure = outcome.why;
      if (outcome.kind === 'done') {
        const { beneficiaryName: payee, sourceOfFundAccountTitle: account } = details;
        // The message has to be in the state before navigating, because the guard of that step
        // lets in only a road that has one.
        eddaRoad.state.message = { kind: messageKind, payee, account };
        this.animation.routingService('backward', '', steps.message, { replaceUrl: true });
      }
      if (outcome.kind === 'unknown')
        this.animation.routingService('backward', '', steps.dashboard, { replaceUrl: true });
    });
  }
}
