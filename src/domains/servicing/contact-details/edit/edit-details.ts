import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { isEmpty } from '../draft';
import { currentDraft } from '../road';
import { loadTexts } from '../texts';
import { ContactForm } from './contact-form';
import { Sending } from './sending';
import { EmailVerification230Component, type VerificationExit } from './verify-email';

/** All changes are sent together, once a new e-mail address is proven. */
@Component({
  selector: 'edit-contact-details',
  imports: [AsyncPipe, ContactForm, EmailVerification230Component],
  template: `
    <contact-form [error]="sending.error" (save)="save()" />
    @if (newEmail && (texts$ | async); as texts) {
      <verify-email [texts]="texts" [address]="newEmail" (exit)="emitEmailVerify($event)" />
    }
  `,
})
export class DemoUpdate200Component {
  private readonly draft = currentDraft();
  readonly texts$ = loadTexts('DemoUpdate_230');
  readonly sending = new Sending();
  /** The customer is to prove that it is his. */
  newEmail?: string;
  /** He has, so that he isn't asked again after a refusal. */
  private provenEmail?: string;

  save(): void {
    const { changes } = this.draft;
    const { primary } = changes.emailDetails;
    if (primary && primary !== this.provenEmail) this.newEmail = primary;
    else this.sending.update(changes);
  }

  /** Closing it leads back to the form, where everything is as it was. */
  emitEmailVerify(exit: VerificationExit): void {
    if (exit === 'EXIT_VERIFIED') this.provenEmail = this.newEmail;
    this.newEmail = undefined;
    if (exit === 'EXIT_SKIP') this.draft.keepEmail();
    const { changes } = this.draft;
    if (exit !== 'EXIT_CLOSE' && !isEmpty(changes)) this.sending.update(changes);
  }
}
