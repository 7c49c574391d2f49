/*
 * Draws options as buttons that can be pressed, and keeps what is chosen in `selectedItems`, which
 * both the host and the component write. A tap or the clearing text replaces that list first and
 * then reports it. New options set the choice again from their checked entries, unless a selection
 * arrives with them, and can report it as a default once drawing is over. The look is turned into
 * a few words on the host element, which the styles match.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { checkedValues, type Choice, type Selection, selectionAfter, toggled } from '../core/selection';
import { LumoraUiuxBase } from '../core/uiux-base';
import { textStyle, vocabulary } from '../core/variations';
import { Icon } from '../icon/icon';

/**
 * The value identifies a chip: the template compares it with the chosen values, so two chips with
 * the same value would be pressed together.
 */
export interface Chip extends Choice {
  readonly chipCssClass?: string;
  /** Stands before the name. */
  readonly chipIcon?: string;
}

/**
 * Each of these three picks at most one word from the look. The words, not the variation's own
 * names, are what the `data-look` selectors in the styles search for, so a word renamed here must
 * be renamed there.
 */
const flowOf = vocabulary({ fullwidth: 'filling', scroll: 'scrolling' });
const sizeOf = vocabulary({ large: 'large' });
const groundOf = vocabulary({ grey: 'grey' });

/**
 * Short answers or filters. Variations: `large`, `grey`; `fullwidth` has as many columns as the longest name leaves room
 * for, all of one width, and `scroll` keeps to one line.
 */
@Component({
  selector: 'lumora-uiux-v2-chips',
  imports: [Icon],
  host: {
    role: 'group',
    '[attr.aria-label]': 'aria?.ariaLabel',
    '[attr.data-look]': 'words',
    '[style.--longest]': 'longest',
  },
  template: `
    @if (shimmers) {
      @for (_ of options?.length ? options : [1, 2, 3]; track $index) {
        <span class="chip shimmer"></span>
      }
    } @else {
      @for (chip of options; track $index) {
        @let isOn = chosen.includes(chip.value);
        <button
          type="button"
          class="chip"
          [class]="chip.chipCssClass"
          [disabled]="state === 'disabled'"
          [attr.aria-pressed]="isOn"
          [attr.aria-label]="chip.chipsAria?.ariaLabel || null"
          (click)="choose(chip)"
        >
          @if (chip.chipIcon) {
            <lumora-uiux-v2-image-loader-component
              class="lumora-chip-icon-padding"
              variation="xsmall"
              [class]="'lvq-attr-svg-001-' + $index"
              [src]="chip.chipIcon"
              [color]="isOn ? 'white' : 'lblue'"
            />
          }
          {{ chip.name }}
          @if (markOf(isOn); as mark) {
            <lumora-uiux-v2-image-loader-component
              class="lumora-img-holder"
              variation="xsmall"
              [class]="'lvq-attr-svg-' + $index"
              [src]="mark"
              [color]="isOn ? selectedColor : deSelectedColor"
            />
          }
        </button>
      }
      @if (clearAllChipsText) {
        <button
          type="button"
          class="link"
          [style]="textStyle(lblVariation ?? 'small-strong')"
          [attr.aria-label]="chipsclearAria?.ariaLabel || null"
          (click)="clearAllChips()"
        >
          {{ clearAllChipsText }}
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-2);
      font-size: var(--text-s);
      font-weight: 600;
    }

    .chip {
      position: relative;
      display: inline-flex;
      align-items: center;
      justify-content: center;
      gap: var(--space-1);
      min-width: var(--touch);
      min-height: calc(var(--touch) - var(--space-2));
      padding: var(--space-1) var(--space-3);
      border: 1px solid var(--line);
      border-radius: calc(var(--touch) / 2);
      line-height: var(--leading-tight);
      transition: background var(--quick) var(--ease);
    }

    button.chip {
      background: var(--paper);
      color: var(--action);
      cursor: pointer;
    }

    /* The gaps between the lines take taps, too. */
    button.chip::after {
      content: '';
      position: absolute;
      inset: calc(-1 * var(--space-1)) 0;
    }

    :host([data-look*='grey']) [aria-pressed='false'] {
      border-color: transparent;
      background: var(--neutral-soft);
    }

    .chip[aria-pressed='true'] {
      border-color: var(--action);
      background: var(--action);
      color: var(--on-action);
    }

    .chip:disabled {
      opacity: 0.45;
      cursor: default;
    }

    .shimmer {
      width: 4.5rem;
    }

    .link {
      margin-block: calc(-1 * var(--space-1));
      padding-inline: var(--space-2);
    }

    :host([data-look*='large']) {
      font-size: var(--text-m);
    }

    :host([data-look*='large']) .chip {
      min-height: var(--touch);
      padding-inline: var(--space-4);
    }

    /* Most letters are narrower than a digit. A name that is wide for its length takes some of the padding. */
    :host([data-look*='filling']) {
      --column: min(100%, var(--longest) * 0.8ch + 2 * var(--space-4));
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(var(--column), 1fr));
    }

    /* A page can lay them out in lines by a class of its own. */
    :host([data-look*='filling']) .chip {
      flex: auto;
      padding-inline: var(--space-2);
    }

    /* The padding is room for the focus ring, which scrolling would cut off. */
    :host([data-look*='scrolling']) {
      flex-wrap: nowrap;
      margin: -6px;
      padding: 6px;
      overflow-x: auto;
      scrollbar-width: none;
    }

    :host([data-look*='scrolling']) > * {
      flex: none;
    }
  `,
})
export class Chips extends LumoraUiuxBase {
  /** New options start the choice anew, unless `selectedItems` come with them. */
  @Input() options?: readonly Chip[];
  /** Only one can be chosen. */
  @Input() isChoiceChip?: boolean;
  /** What is chosen from the start is reported, too. */
  @Input() isDefaultEmitRequired?: boolean;
  /** The chosen values, in the order of their choice. */
  @Input() selectedItems?: readonly string[];
  /** The icon that ends a chosen chip, and its colour. Filters have a tick unless they name another. */
  @Input() selectedIcon?: string;
  @Input() selectedColor?: string;
  /** The icon of all other chips, and its colour. */
  @Input() deSelectedIcon?: string;
  @Input() deSelectedColor?: string;
  /** A text that takes all choices back, its look, and its name for screen readers. */
  @Input() clearAllChipsText?: string;
  /**
   * Without one the text is drawn as "small-strong".
   */
  @Input() lblVariation?: string;
  /**
   * Only its `ariaLabel` is used; without it the visible text is the name.
   */
  @Input() chipsclearAria?: Aria;
  /** Names the group. */
  @Input('chipsAria') override aria?: Aria;
  /**
   * Fires after a tap on a chip, after clearing, and for the default choice if that is asked for.
   * `defaultSelected` is true in the last case.
   */
  @Output() readonly selectionUpdated = new EventEmitter<Selection>();

  protected readonly textStyle = textStyle;

  /**
   * A look with all three words gives "filling large grey". A word that is not found leaves just a
   * space, which the selectors don't mind because they look for a part of the text.
   */
  protected get words(): string {
    return [flowOf, sizeOf, groundOf].map((read) => read(this.look)).join(' ');
  }

  /**
   * The choice as the rest of the class reads it. With `isChoiceChip` only the first value counts,
   * so ['a', 'b'] is read as ['a']; otherwise the end is undefined and the whole list is copied.
   * No selection reads as an empty list.
   */
  protected get chosen(): readonly string[] {
    return this.selectedItems?.slice(0, this.isChoiceChip ? 1 : undefined) ?? [];
  }

  /** In letters. */
  protected get longest(): number {
    // The 0 is there for an empty list, for which `Math.max` would otherwise give -Infinity. "Yes"
    // and "No" give 3, from which the styles work out the least width of a column.
    return Math.max(0, ...(this.options ?? []).map(({ name }) => name.length));
  }

  /**
   * Reports even if nothing was chosen. The list is replaced, not emptied in place, so an array
   * that the host passed in stays as it was.
   */
  clearAllChips(): void {
    this.selectedItems = [];
    this.selectionUpdated.emit({ clickedItems: [], selected: false, defaultSelected: false });
  }

  /**
   * An icon named by the host comes first. Without one, a chosen filter gets the tick and a chosen
   * single choice gets no mark; a chip that is off has a mark only if `deSelectedIcon` is given.
   */
  protected markOf(isOn: boolean): string | undefined {
    if (!isOn) return this.deSelectedIcon;
    return this.selectedIcon ?? (this.isChoiceChip ? undefined : 'c-tick');
  }

  /**
   * A second tap on a single choice keeps it and reports it again, whereas a filter is toggled.
   */
  protected choose({ value }: Chip): void {
    this.selectedItems = this.isChoiceChip ? [value] : toggled(this.chosen, value);
    // `chosen` reads `selectedItems`, so the new list has to be stored before this line, or the
    // report would carry the old choice.
    this.selectionUpdated.emit(selectionAfter(value, this.chosen, Boolean(this.isChoiceChip)));
  }

  /**
   * Runs when inputs change. Only new options matter here; a new `selectedItems` alone is simply
   * drawn, without a report.
   */
  protected override lvOnChanges(changes: Changes): void {
    if (!changes['options']) return;
    // Must be read before the next line replaces the list. If "Travel" was chosen and the new
    // options have only "Travel" checked, both texts are "Travel" and nothing is reported.
    const before = this.chosen.join();
    // A selection that comes in the same change wins over the checked options. One that was set
    // earlier does not, and neither does what the customer has tapped since.
    if (!changes['selectedItems']?.currentValue) this.selectedItems = checkedValues(this.options);
    // A host that answers with the same options anew must not hear of them again. It is still being drawn now.
    const isNews = changes['options'].firstChange || this.chosen.join() !== before;
    // The microtask runs after the current drawing, so the host can change its state in answer.
    // The choice is read only then, not at this point.
    if (this.isDefaultEmitRequired && isNews) queueMicrotask(() => this.reportDefault());
  }

  /**
   * Makes one report however many chips are chosen, built around the first of them, and none if
   * there is no choice.
   */
  private reportDefault(): void {
    const [first] = this.chosen;
    if (first === undefined) return;
    const selection = selectionAfter(first, this.chosen, Boolean(this.isChoiceChip));
    // `defaultSelected` stands after the spread so that it replaces whatever the selection says,
    // which lets the host tell this report from a tap.
    this.selectionUpdated.emit({ ...selection, defaultSelected: true });
  }
}
