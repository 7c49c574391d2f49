import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import { EngineTexts } from '#lumora/texts';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf, vocabulary } from '../core/variations';
import { type BoxTraits, EntryBox, EntryMessage } from '../text-entry/parts';
import { dateGrouping, grouped, limited, type Patterns, restricted, typed } from '../text-entry/rules';

type End = 'from' | 'to';

const groupingOf = vocabulary({ 'with-slash': dateGrouping });

/** A first and a last date in one frame. It reports texts: whether they are dates is for its host to say. */
@Component({
  selector: 'lumora-uiux-v2-input-date-range',
  imports: [EntryBox, EntryMessage],
  host: { class: 'entry' },
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <div class="field-box" role="group" [class]="frameClass" [attr.aria-label]="aria?.ariaLabel">
        @for (end of ends; track end) {
          <div class="end">
            <label [for]="id + end" [style.color]="colourOf(labelVariation)">{{ titleOf(end) }}</label>
            <input
              #box
              [style.color]="colourOf(valueVariation)"
              [entryBox]="traitsOf(end)"
              (input)="take(end, $event)"
              (focus)="enter(end, $event); enableBlur && box.blur()"
              (blur)="leave($event)"
            />
          </div>
        }
      </div>
      <entry-message
        [id]="id + '-message'"
        [text]="isShowError ? errorMsg : hintMsg"
        [status]="isShowError ? 'error' : undefined"
      />
    }
  `,
  styles: `
    .field-box {
      align-items: stretch;
      gap: 0;
      padding: var(--space-2) 0;
    }

    .end {
      display: grid;
      flex: 1;
      grid-template-columns: minmax(0, 1fr);
      padding: 0 var(--space-1) 0 var(--space-3);
    }

    .end + .end {
      border-left: var(--hairline) solid var(--line);
    }

    label {
      color: var(--ink-soft);
      font-size: var(--text-s);
      line-height: var(--leading-tight);
    }

    .end:focus-within > label {
      color: var(--action);
    }

    input {
      width: 100%;
      padding: 0;
      border: 0;
      outline: none;
      background: none;
      word-spacing: -0.15em;
    }

    input::placeholder {
      color: var(--ink-soft);
      font-size: var(--text-s);
      opacity: 1;
    }
  `,
})
export class DateRangeInput extends LumoraUiuxBase {
  /** The text of the first box, and of the second. */
  @Input() valueStart?: string;
  @Input() valueEnd?: string;
  @Input() valueVariation?: string;
  /** In place of "From" and "To". */
  @Input() titleStart?: string;
  @Input() titleEnd?: string;
  @Input() labelVariation?: string;
  /** Shows in an empty box, in place of the pattern of a date. */
  @Input() placeholder?: string;
  /** What may be typed in a variation without slashes, as for any field. */
  @Input() restrictType?: string;
  @Input() regex?: Patterns;
  @Input() maxLength?: number;
  /** The phone's keyboard, in place of the one with digits. */
  @Input() inputMode?: string;
  /** A box gives the focus up at once, for a host that opens a calendar. */
  @Input() enableBlur?: boolean;
  /** Under the frame, unless an error is. */
  @Input() hintMsg?: string;
  /** Under the frame while `isShowError` is on. */
  @Input() errorMsg?: string;
  @Input() isShowError?: boolean;
  /** Names the two boxes together. */
  @Input('inputAria') override aria?: Aria;
  @Output() readonly valueStartChange = new EventEmitter<{ val: string }>();
  @Output() readonly valueEndChange = new EventEmitter<{ val: string }>();
  @Output() readonly focusIn = new EventEmitter<FocusEvent>();
  @Output() readonly focusInSecond = new EventEmitter<FocusEvent>();
  @Output() readonly focusOut = new EventEmitter<FocusEvent>();
  /** With each `focusOut`, the texts of both boxes. */
  @Output() readonly rawFocusOut = new EventEmitter<{ ev: FocusEvent; dateFrom: string; dateTo: string }>();

  protected override readonly defaultVariation = 'lumorav2-date-range-with-slash';
  protected readonly ends: readonly End[] = ['from', 'to'];
  protected readonly id = fieldId();
  protected readonly colourOf = colourOf;
  private readonly texts = inject(EngineTexts).current;
  private isFocused = false;

  protected get frameClass(): string {
    const focused = this.isFocused ? 'lv-focussed lumorav2-bg-container-ﬁelds-active' : '';
    return this.isShowError ? `${focused} lumorav2-bg-container-ﬁelds-error` : focused;
  }

  protected titleOf(end: End): string {
    return end === 'from'
      ? this.titleStart || this.texts().Lbl_DateFrom
      : this.titleEnd || this.texts().Lbl_DateTo;
  }

  protected traitsOf(end: End): BoxTraits {
    return {
      id: this.id + end,
      text: this.textOf(end),
      kind: 'number',
      inputMode: this.enableBlur ? 'none' : this.inputMode,
      placeholder: this.placeholder || this.texts().Lbl_DatePattern,
      disabled: this.state === 'disabled',
      invalid: this.isShowError,
      describedBy: `${this.id}-message`,
    };
  }

  protected take(end: End, event: Event): void {
    const grouping = groupingOf(this.look);
    const before = this.textOf(end);
    const val = typed(
      event,
      before,
      grouping ? [grouped(grouping)] : [restricted(this), limited(this.maxLength)],
    );
    if (val === before) return;
    this[end === 'from' ? 'valueStart' : 'valueEnd'] = val;
    (end === 'from' ? this.valueStartChange : this.valueEndChange).emit({ val });
  }

  protected enter(end: End, event: FocusEvent): void {
    this.isFocused = true;
    (end === 'from' ? this.focusIn : this.focusInSecond).emit(event);
  }

  protected leave(ev: FocusEvent): void {
    this.isFocused = false;
    this.focusOut.emit(ev);
    this.rawFocusOut.emit({ ev, dateFrom: this.textOf('from'), dateTo: this.textOf('to') });
  }

  private textOf(end: End): string {
    return (end === 'from' ? this.valueStart : this.valueEnd) ?? '';
  }
}
