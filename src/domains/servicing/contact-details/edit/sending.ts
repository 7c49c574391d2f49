import { inject } from '@angular/core';
import type { CallFailure } from '#core/calls/failure';
import { AnimationService } from '#core/routing/animation-service';
import { DemographicUpdateService } from '../demographic-update-service';
import type { Changes } from '../draft';
import { contactRoad, steps } from '../road';
import { partsOf } from '../update-reply';

function errorOf({ status, customCode }: CallFailure): Sending['error'] {
  if (status === null) return 'Err_DemoEdit_Offline';
  return customCode === 'STEP_UP_REQUIRED' ? 'Err_DemoEdit_Proof' : 'Err_DemoEdit_Save';
}

/** Sends what the customer has changed, and leads on to what has come of it. For a screen that is being made. */
export class Sending {
  private readonly service = inject(DemographicUpdateService);
  private readonly animation = inject(AnimationService);
  private readonly state = contactRoad.state;

  error?: 'Err_DemoEdit_Save' | 'Err_DemoEdit_Codes' | 'Err_DemoEdit_Proof' | 'Err_DemoEdit_Offline';

  update(changes: Changes): void {
    const { state } = this;
    state.sent = changes;
    this.error = undefined;
    state.update.send(this.service.updateProfile(changes, { isProven: true })).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        this.error = errorOf(outcome.why);
        // Where the proof was what it lacked, the way back leads to a new one.
        state.isProven = false;
      }
      if (outcome.kind === 'done') {
        const { updated } = partsOf(outcome.reply);
        const result = updated.length > 0 ? steps.updated : steps.notUpdated;
        this.animation.routingService('forward', '', result, { replaceUrl: true });
      }
      // The look at the contact details then shows what has become of it.
      if (outcome.kind === 'unknown') this.animation.routingService('backward', '', '');
    });
  }
}
