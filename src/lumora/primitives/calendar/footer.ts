/*
 * Draws the row under the months from one `summary` and keeps no state of its own. The summary
 * decides whether the first place holds a cancel button or the picked date, and whether the other
 * button answers. Presses go up as `cancelled` and `confirmed`, and the calendar acts on them.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { Button } from '../button/button';
import type { Aria } from '../core/aria';
import { Label } from '../label/label';
import { EntryMessage } from '../text-entry/parts';

/**
 * `cancelDateBtn` counts just without a picked date, `pickedDateLbl` and `singlePickedDate` just
 * with one.
 */
export type FooterAria = {
  readonly [part in 'cancelDateBtn' | 'setDateBtn' | 'pickedDateLbl' | 'singlePickedDate']?: Aria;
};

/**
 * CalendarBase builds a new one at each read, so a change belongs in the calendar's own fields.
 */
export interface Summary {
  /**
   * In CalendarBase an error also makes `canBeSet` false.
   */
  readonly error?: string;
  /** Shows in place of the button that cancels. */
  readonly picked?: { readonly title?: string; readonly date: string };
  /**
   * Not shown while `picked` is there.
   */
  readonly cancelText: string;
  readonly setText: string;
  /**
   * False disables the button, which then emits no action, so `confirmed` stays silent too.
   */
  readonly canBeSet: boolean;
  readonly aria?: FooterAria;
}

/** What stands under the months. */
@Component({
  selector: 'calendar-footer',
  imports: [Button, EntryMessage, Label],
  template: `
    @let aria = summary.aria;
    <entry-message status="error" [text]="summary.error" />
    <div class="ways">
      @if (summary.picked; as picked) {
        <div aria-live="polite">
          <lumora-uiux-v2-label
            variation="small-UI-5"
            [contentValue]="picked.title"
            [labelAria]="aria?.pickedDateLbl"
          />
          <lumora-uiux-v2-label
            variation="base-strong"
            [contentValue]="picked.date"
            [labelAria]="aria?.singlePickedDate"
          />
        </div>
      } @else {
        <lumora-uiux-v2-button
          variation="secondary-block"
          [text]="summary.cancelText"
          [buttonAria]="aria?.cancelDateBtn"
          (action)="cancelled.emit()"
        />
      }
      <lumora-uiux-v2-button
        variation="primary-block"
        [text]="summary.setText"
        [state]="summary.canBeSet ? 'active' : 'disabled'"
        [buttonAria]="aria?.setDateBtn"
        (action)="confirmed.emit()"
      />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      padding-top: var(--space-1);
      border-top: var(--hairline) solid var(--line);
    }

    .ways {
      display: grid;
      grid-template-columns: 1fr 1fr;
      align-items: center;
      gap: var(--space-3);
    }

    .ways:has(> div) {
      grid-template-columns: var(--pair);
    }
  `,
})
export class Footer {
  @Input({ required: true }) summary!: Summary;
  /**
   * Can't fire while `picked` is there, as no cancel button is drawn.
   */
  @Output() readonly cancelled = new EventEmitter<void>();
  @Output() readonly confirmed = new EventEmitter<void>();
}
