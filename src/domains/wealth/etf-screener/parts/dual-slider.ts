/*
 * Two native range inputs lie over each other and together pick a stretch between 0 and 100. Each
 * handle keeps its own place, while a sorted copy feeds the band, the labels and the event, so the
 * handles can cross without trading elements. A drag goes out as sorted places, and the parent's
 * answer comes back in through the range setter.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';

/** Of a hundred, from the left. */
type Places = readonly [number, number];

/** A track with two handles. They may pass each other: the one further left is the low end. */
@Component({
  selector: 'dual-slider',
  template: `
    <span class="bar"></span>
    <span class="bar band" [style.--low]="ends[0] / 100" [style.--high]="ends[1] / 100"></span>
    @for (place of places; track $index) {
      @let isLow = place === ends[0] && ($index === 0 || place !== ends[1]);
      <input
        #handle
        type="range"
        [attr.aria-label]="names[isLow ? 0 : 1]"
        [attr.aria-valuetext]="values[isLow ? 0 : 1]"
        [value]="place"
        (input)="onSliderChange($index, handle.valueAsNumber)"
      />
    }
  `,
  styles: `
    :host {
      --handle: 1.75rem;
      position: relative;
      display: block;
      height: var(--touch);
    }

    .bar {
      position: absolute;
      inset: calc(50% - 0.1875rem) 0;
      border-radius: var(--radius-s);
      background: var(--neutral-soft);
    }

    .band {
      inset-inline: calc(var(--low) * (100% - var(--handle)) + var(--handle) / 2)
        calc((1 - var(--high)) * (100% - var(--handle)) + var(--handle) / 2);
      background: var(--action);
    }

    /* Only the handles can be touched: each track would cover the other's. */
    input {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
      margin: 0;
      background: none;
      pointer-events: none;
      appearance: none;
    }

    input::-webkit-slider-thumb {
      width: var(--handle);
      height: var(--handle);
      border: 2px solid var(--action);
      border-radius: 50%;
      background: var(--paper);
      cursor: pointer;
      pointer-events: auto;
      appearance: none;
    }

    input::-moz-range-thumb {
      box-sizing: border-box;
      width: var(--handle);
      height: var(--handle);
      border: 2px solid var(--action);
      border-radius: 50%;
      background: var(--paper);
      cursor: pointer;
      pointer-events: auto;
    }
  `,
})
export class DualSlider {
  /** Each handle's own, whichever is further left. */
  protected places: Places = [0, 100];
  /**
   * The same two places, lower one first. Where both are equal, the first handle takes the name of
   * the low end and the second that of the high end.
   */
  protected ends: Places = [0, 100];

  /** What the two ends are called, and their values in words. */
  @Input({ required: true }) names!: readonly [string, string];
  @Input({ required: true }) values!: readonly [string, string];
  @Output() readonly slid = new EventEmitter<Places>();

  @Input({ required: true }) set range([low, high]: Places) {
    // A parent that sends back just what was emitted changes nothing, so a drag is not disturbed.
    if (low === this.ends[0] && high === this.ends[1]) return;
    this.ends = [low, high];
    // Handles that have crossed stay crossed: from places 80 and 70, a new range of 60 to 90 gives
    // 90 and 60, and the one being dragged doesn't jump to the other end.
    this.places = this.places[0] > this.places[1] ? [high, low] : [low, high];
  }

  protected onSliderChange(handle: number, place: number): void {
    const other = this.places[handle === 0 ? 1 : 0];
    this.places = handle === 0 ? [place, other] : [other, place];
    // From places 30 and 70, moving the first handle to 80 gives places 80 and 70, but ends 70 and
    // 80.
    this.ends = [Math.min(place, other), Math.max(place, other)];
    this.slid.emit(this.ends);
  }
}
