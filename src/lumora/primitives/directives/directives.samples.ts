/*
 * Small host components give the directives something to act on, and `samplesOf` pairs them with a
 * title. What changes lives in plain fields of the hosts: a tap flips `isOpen`, and a call for
 * more rows grows `rows`, which in turn decides whether more may be asked for.
 */
import { Component, EventEmitter, Output } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import { Label } from '../label/label';
import { ActionClick } from './action-click';
import { AutoFocus } from './auto-focus';
import { ClickElseWhere } from './click-elsewhere';
import { FitText } from './fit-text';
import { gestures } from './gestures';
import { LazyLoad } from './lazy-load';

/**
 * The tap that opens the field does not close it again: the field's listener catches clicks on
 * their way down, and this one has already passed the document. A tap on the paragraph while the
 * field is open sets `isOpen` to false, then to true.
 */
@Component({
  selector: 'sample-taps',
  imports: [ActionClick, AutoFocus, ClickElseWhere],
  template: `
    <p (lumoraUiuxActionClick)="isOpen = true">Add a note</p>
    @if (isOpen) {
      <input aria-label="Note" [lumoraUiuxAutoFocus]="true" (lumoraUiuxClickElseWhere)="isOpen = false" />
    }
  `,
})
export class NoteOnTap {
  isOpen = false;
}

@Component({
  selector: 'sample-gestures',
  imports: [gestures],
  template: `
    <p
      class="notice"
      (lumoraUiuxActionStart)="step.emit('start ' + $event.type)"
      (lumoraUiuxActionEnd)="step.emit('end ' + $event.type)"
    >
      Press here
    </p>
  `,
})
export class Pad {
  /**
   * A mouse press and release give "start MOUSE" and "end MOUSE".
   */
  @Output() readonly step = new EventEmitter<string>();
}

@Component({
  selector: 'sample-fitted',
  imports: [FitText, Label],
  template: `<lumora-uiux-v2-label
    variation="hero-strong"
    [contentValue]="amount"
    [lumoraUiuxFittext]="amount"
  />`,
})
export class Fitted {
  /**
   * Bound twice: as the label's content, and to the directive, which measures when its input
   * changes.
   */
  readonly amount = 'IDR 1,250,000,000,000.00';
}

@Component({
  selector: 'sample-pages',
  imports: [LazyLoad],
  template: `
    <div
      tabindex="0"
      style="height: 8rem; overflow: auto"
      [lazyLoad]="rows.length < 20"
      (loadMoreEvents)="rows.push(0, 0)"
    >
      @for (row of rows; track $index) {
        <p>Payment {{ $index + 1 }}</p>
      }
    </div>
  `,
})
export class Pages {
  /**
   * Grows in place from 2 by 2, so after nine pages it holds 20 and loading is off. The zeros are
   * all alike, hence `track $index`.
   */
  readonly rows = [0, 0];
}

export const taps = samplesOf(NoteOnTap, { Taps: {} });
export const pad = samplesOf(Pad, { Gestures: {} });
export const fitted = samplesOf(Fitted, { 'Fitted text': {} });
export const pages = samplesOf(Pages, { 'Page by page': {} });
