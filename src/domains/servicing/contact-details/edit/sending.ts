import { inject } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { DemographicUpdateService } from '../demographic-update-service';
import type { Changes } from '../draft';
import { contactRoad, steps } from '../road';
import { partsOf } from '../update-reply';
import type { ContactForm } from './contact-form';

/** Sends what the customer has changed, and leads on to what has come of it. For a screen that is being made. */
export class Sending {
  private readonly service = inject(DemographicUpdateService);
  private readonly animation = inject(AnimationService);
  private readonly state = contactRoad.state;

  error: ContactForm['error'];

  update(changes: Changes): void {
    const { state } = this;
    state.sent = changes;
    this.error = undefined;
    state.update.send(this.service.updateProfile(changes)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        this.error = outcome.why.status === null ? 'Err_DemoEdit_Offline' : 'Err_DemoEdit_Save';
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
