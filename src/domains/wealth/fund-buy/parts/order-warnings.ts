import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What a customer has to hear before he confirms. A part of his order waits where only some of its funds do. */
export type Warning = 'horizon' | 'specialCategory' | 'nextCycle' | 'partWaits';

/** Says it, one after the other and each of it once. The page's button for the order calls `confirm`. */
@Component({
  selector: 'order-warnings',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="isWarned"
        [title]="texts.Txt_Warnings[warning].Title"
        [text]="texts.Txt_Warnings[warning].Text"
        [yesText]="texts.Btn_Confirm"
        [noText]="texts.Btn_Back"
        (yes)="clickOnProceed()"
        (no)="isWarned = false"
      />
    }
  `,
})
export class OrderWarnings {
  protected readonly texts$ = loadTexts('orderWarnings');
  protected isWarned = false;
  /** Stays while its sheet sinks. */
  protected warning: Warning = 'horizon';
  private readonly heard = new Set<Warning>();
  private due: readonly Warning[] = [];

  /** He has heard all of it, and orders. */
  @Output() readonly confirmed = new EventEmitter<void>();

  confirm(due: readonly Warning[]): void {
    this.due = due;
    const warning = due.find((one) => !this.heard.has(one));
    if (!warning) return this.confirmed.emit();
    this.warning = warning;
    this.isWarned = true;
  }

  protected clickOnProceed(): void {
    this.heard.add(this.warning);
    this.isWarned = false;
    this.confirm(this.due);
  }
}
