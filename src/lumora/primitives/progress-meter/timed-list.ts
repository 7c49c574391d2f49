/*
 * Lists the steps of a wait and marks each as done once enough seconds have been counted. A change
 * of inputs starts a chain of one-second timers, each of which raises `count` and then decides
 * whether another is needed. `count` is a signal, so raising it renders the list again, and
 * `isDone` compares it with the time of each item.
 */
import { Component, DestroyRef, inject, Input, type OnChanges, signal } from '@angular/core';
import { Scope } from '#base/scope';
import { controlWords } from '#core/controls/words';
import { Icon } from '../icon/icon';
import { Label } from '../label/label';

export interface TimedItem {
  /** It counts as done after so many seconds. */
  readonly displayTime: number;
  readonly progressText?: string;
  /**
   * Takes precedence over the time: the item shows the failed icon however many seconds have
   * passed.
   */
  readonly error?: boolean;
}

/** The steps of a wait, which are ticked off as their times pass. Its inputs are those of the meter. */
@Component({
  selector: 'lumora-timed-list',
  imports: [Icon, Label],
  host: { role: 'list', 'aria-live': 'polite' },
  template: `
    @for (item of items; track $index) {
      <div role="listitem">
        @if (item.error) {
          <lumora-uiux-v2-image-loader-component
            src="c-error"
            color="negative"
            [variation]="iconVariation ?? 'small'"
            [svgAria]="{ ariaLabel: words().Lbl_Failed }"
          />
        } @else {
          <lumora-uiux-v2-image-loader-component
            class="lvq-attr-prg-mtr-err-ldr2"
            [class]="iconCssClass"
            [src]="icon ?? 'c-success'"
            [variation]="iconVariation ?? 'small'"
            [color]="isDone(item) ? (successColor ?? 'positive') : (progressColor ?? 'UI-3')"
            [svgAria]="isDone(item) ? { ariaLabel: successName ?? words().Lbl_Done } : undefined"
          />
        }
        @if (item.progressText) {
          <lumora-uiux-v2-label
            [class]="'lvq-attr-prg-mtr-crt-prg-lbl-' + $index + ' ' + (textCssClass ?? '')"
            [contentValue]="item.progressText"
            [variation]="textVariation"
          />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }

    div {
      display: flex;
      align-items: center;
      gap: var(--space-2);
    }
  `,
})
export class TimedList implements OnChanges {
  /**
   * Pass a new array to change the steps, since Angular does not call `ngOnChanges` when the old
   * one is altered in place.
   */
  @Input({ required: true }) items: readonly TimedItem[] = [];
  @Input() icon?: string;
  @Input() iconVariation?: string;
  @Input() iconCssClass?: string;
  @Input() successColor?: string;
  /**
   * Used only once the item is done; until then its icon is given no label.
   */
  @Input() successName?: string;
  @Input() progressColor?: string;
  @Input() textCssClass?: string;
  @Input() textVariation?: string;

  protected readonly words = controlWords();
  /** Seconds since the list first showed: items that come anew, one of them failed, do not set it back. */
  private readonly count = signal(0);
  private readonly life = new Scope();
  /**
   * True while a timer is pending. It keeps a change of inputs from starting a second chain, which
   * would count twice as fast.
   */
  private isCounting = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.life.end());
  }

  ngOnChanges(): void {
    if (!this.isCounting) this.countOn();
  }

  /**
   * A time of 3 is done when the count reaches 3, and one of 0 at once. A fraction is cut off: 2.5
   * is done at 2.
   */
  protected isDone({ displayTime }: TimedItem): boolean {
    return displayTime < this.count() + 1;
  }

  /**
   * Stops when every item's time has passed, failed ones included, and at once for an empty list.
   * A later change with a longer time resumes from the count reached.
   */
  private countOn(): void {
    this.isCounting = !this.items.every((item) => this.isDone(item));
    if (!this.isCounting) return;
    this.life.after(1000, () => {
      this.count.update((count) => count + 1);
      this.countOn();
    });
  }
}
