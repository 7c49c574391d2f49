import { Component, Input } from '@angular/core';
import { holdsWords } from '#base/text';
import { SearchBox } from '../../../primitives/search-box/search-box';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

export interface PickerOption {
  readonly title: string;
  readonly note?: string;
  readonly value?: string;
  /** Said in place of the note, as of a masked number. */
  readonly spokenNote?: string;
  /** Shows a tick or an empty ring; left out, neither, for a list that only leads on. The provider keeps the choice. */
  readonly isChosen?: boolean;
  /** Shows a tick or an empty box, where several options can be chosen. */
  readonly isTicked?: boolean;
  /** It can be read, but not tapped. */
  readonly isDisabled?: boolean;
  readonly payload?: unknown;
}

/** Options to tap, under a search box. It searches them itself, unless the page hears of "searchChanged". */
@Component({
  selector: 'lumora-widget-basic-v2-option-picker',
  imports: [basics, SearchBox],
  host: { '[class.searches]': 'searchLabel' },
  template: `
    @let found = this.found;
    @if (searchLabel) {
      <lumora-uiux-v2-search-box
        [placeholder]="searchLabel"
        [value]="query"
        [customText]="query ? searchCancel : undefined"
        [searchAria]="{ clearIcon: { ariaLabel: searchClear } }"
        (valueChange)="search($event)"
        (customTextClicked)="search('')"
      />
    }
    @for (option of found; track $index) {
      @let isOn = option.isTicked ?? option.isChosen;
      <button
        type="button"
        class="lv-row"
        [disabled]="option.isDisabled"
        [attr.aria-pressed]="isOn"
        (click)="report('itemClicked', $event, option.payload)"
      >
        <span class="lv-fill words">
          <span class="lv-stack">
            <span>{{ option.title }}</span>
            @if (option.note) {
              <span class="lv-note" [attr.aria-hidden]="option.spokenNote ? true : null">{{
                option.note
              }}</span>
              <span class="visually-hidden">{{ option.spokenNote }}</span>
            }
          </span>
          @if (option.value) {
            <span class="lv-figure">{{ option.value }}</span>
          }
        </span>
        @if (isOn !== undefined) {
          <span class="mark" [class.box]="option.isTicked !== undefined">
            @if (isOn) {
              <lumora-uiux-v2-image-loader-component src="c-tick" variation="tiny" />
            }
          </span>
        }
      </button>
    }
    <p role="status" [class.says]="found.length === 0">{{ found.length === 0 ? whyNone : '' }}</p>
  `,
  styles: `
    /* A value that doesn't fit beside the title stands under it. */
    .words {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 var(--space-3);
    }

    .words > .lv-stack {
      flex: 1 1 min-content;
    }

    .words > .lv-figure {
      margin-inline-start: auto;
    }

    :host {
      padding-block: 0;
    }

    /* A sheet must not shrink under the finger while its list does. */
    :host(.searches) {
      min-height: 60vh;
    }

    lumora-uiux-v2-search-box {
      position: sticky;
      top: 0;
      z-index: 1;
      display: block;
      padding-block: var(--space-2);
      background: var(--paper);
    }

    button {
      position: relative;
      width: 100%;
      min-height: var(--touch);
      padding: var(--space-3) 0;
      border: 0;
      background: none;
      color: inherit;
      font: inherit;
      text-align: start;
      cursor: pointer;
    }

    button + button {
      border-top: var(--hairline) solid var(--line);
    }

    button:disabled {
      color: var(--ink-soft);
      cursor: default;
    }

    [aria-pressed='true'] {
      color: var(--action);
    }

    .mark {
      display: grid;
      flex: none;
      place-items: center;
      width: 1.5rem;
      height: 1.5rem;
      border: 1.5px solid var(--ink-soft);
      border-radius: 50%;
    }

    .box {
      border-radius: var(--radius-s);
    }

    [aria-pressed='true'] .mark {
      border-color: var(--action);
      background: var(--action);
      color: var(--on-action);
    }

    :disabled .mark {
      opacity: 0.45;
    }

    .says {
      padding-block: var(--space-6);
      color: var(--ink-soft);
      text-align: center;
    }
  `,
})
export class OptionPickerV2 extends LumoraWidgetBase<'itemClicked' | 'searchChanged'> {
  @Input() options?: readonly PickerOption[];
  /** With it there is a search box. */
  @Input() searchLabel?: string;
  /** A link beside the box that ends the search, while there is one. */
  @Input() searchCancel?: string;
  /** What screen readers call the cross in the box. */
  @Input() searchClear?: string;
  /** Said where there is no option to show. */
  @Input() noResult?: string;
  /** Said where there is no option at all, whatever is typed. */
  @Input() noOption?: string;

  protected query = '';

  protected get found(): readonly PickerOption[] {
    const typed = this.__events__?.['searchChanged'] ? '' : this.query;
    return (this.options ?? []).filter(({ title, note = '' }) => holdsWords(`${title} ${note}`, typed));
  }

  protected get whyNone(): string | undefined {
    return this.options?.length ? this.noResult : (this.noOption ?? this.noResult);
  }

  protected search(query: string): void {
    this.query = query;
    this.report('searchChanged', undefined, query);
  }
}
