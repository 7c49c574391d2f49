/*
 * Shows the soft token's set-up while SigningSetUp asks for it, and reports back how it ended.
 * When the set-up closes, leave() turns its last stage into an outcome, ends SigningSetUp with it
 * and, after an error, notifies the screen below.
 */
import { Component, inject } from '@angular/core';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { type SetUpOutcome, SigningSetUp } from '#core/step-up/signing-set-up';
import { DigipassSetup } from '#domains/access/soft-token/public';

/** Leads a customer who has no soft token yet through its set-up, before something is signed. */
@Component({
  selector: 'app-signing-set-up-sheet',
  imports: [DigipassSetup],
  template: `
    @if (setUp.state !== 'unused') {
      <digipass-setup
        #sheet
        [status]="setUp.state === 'open'"
        [isForSigning]="true"
        (resetContent)="leave(sheet.stage)"
      />
    }
  `,
})
export class SigningSetUpSheet {
  private readonly bus = inject(NotificationService);

  readonly setUp = inject(SigningSetUp);

  leave(stage: DigipassSetup['stage']): void {
    // A stage in between, such as 'introduction', means that the customer went away: it ends as
    // 'left', without a notification.
    const outcome: SetUpOutcome = stage === 'success' || stage === 'error' ? stage : 'left';
    this.setUp.end(outcome);
    if (outcome === 'error') this.bus.notify(notifications.signingFailed);
  }
}
