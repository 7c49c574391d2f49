/*
 * Shows a text and a button to try again. It loads nothing itself: a press emits `retry`, and the
 * owner has to load again and take this away. The role "alert" makes screen readers speak the text
 * when it appears.
 */
import { ChangeDetectionStrategy, Component, EventEmitter, inject, Output } from '@angular/core';
import { EngineTexts } from '#lumora/texts';

/** Stands in for a block whose values can't be had, or a control whose library can't. */
@Component({
  selector: 'lumora-block-failure',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p role="alert">{{ texts().Txt_BlockFailed }}</p>
    <button type="button" (click)="retry.emit()">{{ texts().Btn_Retry }}</button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
      padding: var(--space-2) var(--space-4);
      color: var(--ink-soft);
    }

    button {
      flex: none;
      min-height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      color: var(--action);
      font: inherit;
      font-weight: 600;
    }
  `,
})
export class BlockFailure {
  protected readonly texts = inject(EngineTexts).current;

  /**
   * Emitted at each press; the button isn't locked while the owner tries.
   */
  @Output() readonly retry = new EventEmitter<void>();
}
