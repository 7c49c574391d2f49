/*
 * Builds a search field out of the shared text entry, adding an icon button before the text, a
 * button that clears it and an optional link beside the box. The base class supplies the text and
 * its handling; this class adds the layout, the names of the parts and three outputs. Enter and
 * the leading icon both send the current text through `searched`. Focus leaving any part of the
 * row goes to `leave`, which gets the event.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { type Aria, isYes } from '../core/aria';
import { EntryBox, EntryButton } from '../text-entry/parts';
import { TextEntry } from '../text-entry/text-entry';

/**
 * The keys under which a caller can name single parts. A new part has to be added here before the
 * template can read its record from `aria`.
 */
type Part = 'inputBox' | 'searchIcon' | 'clearIcon' | 'customText';
type SearchAria = Aria & { readonly [part in Part]?: Aria };

/** Takes the words to look for. */
@Component({
  selector: 'lumora-uiux-v2-search-box',
  imports: [EntryBox, EntryButton],
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <div class="row" (focusout)="leave($event)">
        <div class="field-box untitled">
          <button
            type="button"
            tabindex="-1"
            [entryButton]="searchIconName || 'c-search'"
            [color]="searchIconFill"
            [size]="searchIconSize"
            [disabled]="traits.disabled"
            [attr.aria-hidden]="hidesIcon || null"
            [attr.aria-label]="aria?.searchIcon?.ariaLabel || texts().Btn_Search"
            (click)="focusInputElement(); searched.emit(text)"
          ></button>
          <input
            #box
            role="searchbox"
            enterkeyhint="search"
            autocapitalize="off"
            spellcheck="false"
            [entryBox]="traits"
            (input)="take($event)"
            (focus)="enter($event)"
            (keydown.enter)="searched.emit(text)"
          />
          @if (text && !isLocked) {
            <button
              type="button"
              [entryButton]="clearIconName || 'c-clear'"
              [color]="clearIconFill"
              [size]="clearIconSize"
              [attr.aria-label]="aria?.clearIcon?.ariaLabel || texts().Btn_Clear"
              (click)="clearInput(); cleared.emit($event)"
            ></button>
          }
        </div>
        @if (customText) {
          <button
            type="button"
            class="link"
            [attr.aria-label]="aria?.customText?.ariaLabel || null"
            [attr.tabindex]="aria?.customText?.tabindex"
            (mousedown)="$event.preventDefault()"
            (click)="inputBox?.nativeElement?.blur(); customTextClicked.emit($event)"
          >
            {{ customText }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    .row {
      display: flex;
      gap: var(--space-3);
    }

    .field-box {
      flex: 1;
      min-height: var(--touch);
      border-radius: var(--touch);
    }

    .field-box:not(:focus-within) {
      border-color: transparent;
      background: var(--neutral-soft);
    }

    :host > .shimmer {
      height: var(--touch);
      border-radius: var(--touch);
    }
  `,
})
export class SearchBox extends TextEntry {
  /** The icon before the text, and its look. */
  @Input() searchIconName?: string;
  @Input() searchIconFill?: string;
  @Input() searchIconSize?: string;
  /** The icon that clears the text, and its look. */
  @Input() clearIconName?: string;
  /**
   * The button shows only while there is text and the box is not locked.
   */
  @Input() clearIconFill?: string;
  @Input() clearIconSize?: string;
  /** A link beside the box, such as "Cancel". */
  @Input() customText?: string;
  /** Names the box, or each of its parts. */
  @Input('searchAria') override aria?: SearchAria;
  /** The text, on Enter and on a tap on the icon before it. */
  @Output() readonly searched = new EventEmitter<string>();
  /** The cross was tapped. `valueChange` has told of the empty text before. */
  @Output() readonly cleared = new EventEmitter<MouseEvent>();
  /**
   * Pressing the link does not take the focus, because the default of `mousedown` is prevented.
   * The click then blurs the box itself, so for a focused box `leave` has run before this is
   * emitted.
   */
  @Output() readonly customTextClicked = new EventEmitter<MouseEvent>();

  /**
   * The template turns false into null, which removes the `aria-hidden` attribute instead of
   * writing "false".
   */
  protected get hidesIcon(): boolean {
    return isYes(this.aria?.searchIcon?.ariaHidden);
  }

  /**
   * A record for `inputBox` replaces the general one as a whole, even if it has no label. The name
   * then falls back to the placeholder, and last to the word for searching, so an empty label
   * never hides a usable placeholder.
   */
  protected override get boxAria(): Aria {
    const given = this.aria?.inputBox ?? this.aria;
    return { ...given, ariaLabel: given?.ariaLabel || this.placeholder || this.texts().Btn_Search };
  }
}
