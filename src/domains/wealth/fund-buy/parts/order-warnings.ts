import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { timer } from 'rxjs';
import { sheetSinks } from '#core/controls/bottom-sheet';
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
        [yesText]="isAlone ? '' : texts.Btn_Confirm"
        [noText]="texts.Btn_Back"
        [isWarning]="warning === 'horizon' || warning === 'specialCategory'"
        (yes)="clickOnProceed()"
        (no)="isWarned = false"
      />
    }
  `,
})
export class OrderWarnings {
  private readonly destroyRef = inject(DestroyRef);
  protected readonly texts$ = loadTexts('orderWarnings');
  protected isWarned = false;
  /** Stays while its sheet sinks. */
  protected warning: Warning = 'horizon';
  /** He has yet to order: there is nothing to confirm. */
  protected isAlone = false;
  private readonly heard = new Set<Warning>();
  private due: readonly Warning[] = [];
  private isSinking = false;

  /** What he hears at once, and then no more. */
  @Input() set first(warning: Warning | undefined) {
    if (!warning) return;
    this.heard.add(warning);
    Object.assign(this, { warning, isWarned: true, isAlone: true });
  }

  /** He has heard all of it, and orders. */
  @Output() readonly confirmed = new EventEmitter<void>();

  confirm(due: readonly Warning[]): void {
    this.due = due;
    if (!this.isSinking) this.goOn();
  }

  /** The next one rises once this one is out of sight: a second tap would accept it unread. */
  protected clickOnProceed(): void {
    if (!this.isWarned) return;
    this.heard.add(this.warning);
    this.isWarned = false;
    this.isSinking = true;
    timer(sheetSinks)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        this.isSinking = false;
        this.goOn();
      });
  }

  private goOn(): void {
    const warning = this.due.find((one) => !this.heard.has(one));
    if (!warning) return this.confirmed.emit();
    Object.assign(this, { warning, isWarned: true, isAlone: false });
  }
}
