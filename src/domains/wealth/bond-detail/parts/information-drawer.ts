/*
 * Shows a label and its explanation in a sheet once a parent has called `open`, and lowers it
 * again by itself when its button is tapped.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/**
 * Just what the sheet shows, so that callers can hand over a whole fact or a pair made on the
 * spot. Without `about`, the text is empty.
 */
interface Explained {
  readonly label: string;
  readonly about?: string;
}

/** Says what something about a bond means. */
@Component({
  selector: 'ebonds-information-drawer',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="isOpen"
        [title]="explained.label"
        [text]="explained.about ?? ''"
        [noText]="texts.Btn_eBonds_Done"
        (no)="isOpen = false"
      />
    }
  `,
})
export class InformationDrawer {
  protected readonly texts$ = loadTexts('eBondsOrderDetails_100');
  protected isOpen = false;
  /** It stays while the sheet sinks. */
  protected explained: Explained = { label: '' };

  open(explained: Explained): void {
    this.explained = explained;
    this.isOpen = true;
  }
}
