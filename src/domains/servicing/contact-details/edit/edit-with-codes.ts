/*
 * Holds the changes back between the tap on save and the sending. `save` puts them in
 * `confirming`, which opens the sheet for the codes, and the sheet's answer either sends that same
 * object or leaves an error on the form.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import type { Changes } from '../draft';
import { currentDraft } from '../road';
import { loadTexts } from '../texts';
import { DemoUpdate225Component } from './confirm-changes';
import { ContactForm } from './contact-form';
import { Sending } from './sending';

/** All changes are sent together, once each is confirmed with a code of its own. */
@Component({
  selector: 'edit-with-codes',
  imports: [AsyncPipe, ContactForm, DemoUpdate225Component],
  template: `
    <contact-form [error]="sending.error" [asksCodes]="true" (save)="save()" />
    @if (confirming && (texts$ | async); as texts) {
      <confirm-changes
        [texts]="texts"
        [changes]="confirming"
        [numbers]="draft.details.contactNumber"
        (otpVerifiedEmitter)="emitVerifiedOTP($event)"
        (left)="confirming = undefined"
      />
    }
  `,
})
export class DemoUpdate201Component {
  readonly draft = currentDraft();
  readonly texts$ = loadTexts('DemoUpdate_225');
  readonly sending = new Sending();
  /** What is confirmed is what is sent. */
  confirming?: Changes;

  /**
   * An earlier error goes first. `??=` keeps a set that is already being confirmed, so a second
   * tap can't exchange it.
   */
  save(): void {
    this.sending.error = undefined;
    this.confirming ??= this.draft.changes;
  }

  emitVerifiedOTP(areAllConfirmed: boolean): void {
    // Taken out before the field is cleared, which closes the sheet. Unless all are confirmed,
    // nothing is sent.
    const { confirming } = this;
    this.confirming = undefined;
    if (areAllConfirmed && confirming) this.sending.update(confirming);
    else this.sending.error = 'Err_DemoEdit_Codes';
  }
}
