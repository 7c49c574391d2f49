/*
 * Draws a spinner, a tick or neither, depending on the state, above the text that the parent
 * supplies for that state. Once the state is no longer busy, a button lets the parent know that
 * the customer is done.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Outcome } from '#core/soft-token/digipass-event';
import { loadTexts } from '../texts';

/**
 * The values double as the keys of the texts input, so a further Outcome would oblige each parent
 * to supply a text for it.
 */
export type State = 'busy' | Outcome;

/** Something goes on that the customer can't stop, and then how it has ended. */
@Component({
  selector: 'token-progress',
  imports: [AsyncPipe, controls],
  template: `
    @if (state === 'busy') {
      <span class="spinner"></span>
    } @else if (state === 'success') {
      <zorv-tickmark />
    }
    <div role="status" [attr.aria-label]="texts[state]">
      <h2 [innerHTML]="texts[state] | zorvCommonSuperscript"></h2>
    </div>
    @if (state !== 'busy' && (labels$ | async); as labels) {
      <zorv-button
        [text]="state === 'success' ? labels.Lbl_OverlayDone : labels.Lbl_OverlayClose"
        (onTapEmitter)="CloseOverlayMsg.emit()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-5);
      padding-top: var(--space-4);
      text-align: center;
    }

    .spinner {
      width: 3.5rem;
      height: 3.5rem;
      margin: 0.75rem auto;
      border-width: 4px;
      color: var(--action);
    }
  `,
})
export class Progress {
  /**
   * The template turns to these only after busy, and the button waits for them; the outcome itself
   * is shown without them.
   */
  readonly labels$ = loadTexts('DigipassResetUnlockCode900');

  @Input() state: State = 'busy';
  /** They may hold markup. */
  @Input({ required: true }) texts!: Readonly<Record<State, string>>;
  @Output() readonly CloseOverlayMsg = new EventEmitter<void>();
}
