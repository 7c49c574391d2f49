/*
 * Draws the days 1 to 28 as a row of radio buttons that scrolls sideways. The chosen day comes in
 * from the parent and a tap only emits the new number, so the parent has to pass it back for the
 * fading to follow.
 */
import { afterNextRender, Component, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { toMiddle } from '#lumora/primitives/core/to-middle';

/** On which day of the month a savings plan buys. The days beside the chosen one fade with their distance. */
@Component({
  selector: 'my-scroll-bar',
  host: { role: 'radiogroup', '[attr.aria-label]': 'label' },
  template: `
    @for (day of days; track day) {
      <label [style.--distance]="distance(day)">
        <input
          type="radio"
          class="visually-hidden"
          name="plan-day"
          [checked]="day === selectedDate"
          (change)="selectDateEvent.emit(day)"
        />
        {{ day }}
      </label>
    }
  `,
  styles: `
    :host {
      display: flex;
      overflow-x: auto;
      overscroll-behavior: contain;
      scrollbar-width: none;
    }

    label {
      position: relative;
      display: grid;
      flex: none;
      place-items: center;
      width: max(var(--touch), 2em);
      aspect-ratio: 1;
      border-radius: 50%;
      font-variant-numeric: tabular-nums;
      cursor: pointer;
    }

    label:not(:has(:checked)) {
      color: color-mix(in srgb, var(--ink), var(--ink-soft) calc(var(--distance) * 33%));
      font-size: calc(1.15em - var(--distance) * 0.07em);
    }

    label:has(:checked) {
      background: var(--action);
      color: var(--on-action);
      font-weight: 600;
    }

    label:has(:focus-visible) {
      outline: 2px solid var(--action);
      outline-offset: -4px;
    }
  `,
})
export class PlanDay {
  /** No month lacks one of these. */
  protected readonly days = Array.from({ length: 28 }, (_, index) => index + 1);

  @Input({ required: true }) label!: string;
  @Input({ required: true }) selectedDate!: number;
  @Output() readonly selectDateEvent = new EventEmitter<number>();

  constructor() {
    const bar = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The labels don't exist yet in the constructor, so the chosen one is looked up after the
    // first rendering. This runs once: a later change of `selectedDate` doesn't scroll the bar.
    afterNextRender(() => {
      const chosen = bar.querySelector('label:has(:checked)');
      // With a day such as 31 no button is checked, and the bar stays at its beginning.
      if (chosen) toMiddle(chosen, bar);
    });
  }

  /** Three days away, all look the same. */
  protected distance(day: number): number {
    // With 10 chosen, day 8 gets 2, and day 20 gets 3 instead of 10. The styles multiply this
    // number, so the cap keeps distant days legible.
    return Math.min(3, Math.abs(day - this.selectedDate));
  }
}
