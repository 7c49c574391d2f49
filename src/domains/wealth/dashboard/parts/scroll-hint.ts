import { AsyncPipe } from '@angular/common';
import { Component, ElementRef, EventEmitter, inject, Output } from '@angular/core';
import { loadTexts } from '../texts';

/** Says on the first screenful that there is more below, and leads there. */
@Component({
  selector: 'scroll-hint',
  imports: [AsyncPipe],
  host: { '(window:scroll)': 'onWindowScroll()' },
  template: `
    @if (texts$ | async; as texts) {
      <button type="button" class="link" (click)="clickToScroll()">{{ texts.Txt_Scrolltoseemore }}</button>
    }
  `,
  styles: `
    :host {
      justify-self: center;
    }
  `,
})
export class ScrollHint {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly texts$ = loadTexts('WealthDashboard_200');

  /** The customer has come so far by himself, or by a tap. */
  @Output() readonly reached = new EventEmitter<void>();

  protected onWindowScroll(): void {
    if (this.element.getBoundingClientRect().bottom <= innerHeight) this.reached.emit();
  }

  protected clickToScroll(): void {
    this.element.nextElementSibling?.scrollIntoView({ behavior: 'smooth' });
    this.reached.emit();
  }
}
