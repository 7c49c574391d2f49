/*
 * Draws a header with a button and, below it, rows that the button shows or hides. Whether they
 * show is kept in the header record alone: a tap replaces that record, the template reads it
 * again, and the page hears the new state. A page that gives a new header therefore also decides
 * anew whether the list is open. Folded rows stay in the document, hidden by a class and from
 * screen readers. The icons report their own taps and leave the folding alone.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

interface AccordionHeader {
  readonly title?: string;
  /**
   * Only true opens the list, so a header without it starts folded.
   */
  readonly expandHeader?: boolean;
  /** An icon beside the title, which can be tapped by itself. */
  readonly sideIcon?: string;
  readonly sideIconAria?: Aria;
}

/**
 * Only the parts that are given are drawn: a row without a value has no figure, and one without
 * icons ends after its text.
 */
interface AccordionRow {
  /**
   * Tracks the row when the list changes, so it should be unique within the list. Without it the
   * position serves.
   */
  readonly id?: string;
  readonly title?: string;
  readonly value?: string;
  readonly icons?: readonly {
    readonly iconSrc: string;
    readonly iconColor?: string;
    /**
     * The template does not read this. It travels with its icon in "subIconClicked", so a page can
     * tell there what was tapped.
     */
    readonly payload?: unknown;
  }[];
  /**
   * The one subImage record goes to each icon of the row.
   */
  readonly a11yUIUXAria?: { readonly subImage?: Aria };
}

/** A header that folds its rows away. */
@Component({
  selector: 'lumora-widget-basic-v2-acc-list',
  imports: [basics],
  template: `
    <div
      class="lvq-attr-acc-list-div1"
      [class]="wrapperClass"
      [attr.id]="accordionItemID"
      [lumoraAria]="a11yAria"
    >
      @if (accordionHeader; as header) {
        <div class="lv-row">
          <button type="button" class="lv-row lv-fill" [attr.aria-expanded]="isOpen" (click)="toggle($event)">
            <lumora-uiux-v2-label class="lv-title lv-fill" [contentValue]="header.title" />
            <lumora-uiux-v2-image-loader-component
              variation="small"
              [src]="isOpen ? 'c-chevron-up' : 'c-chevron-down'"
            />
          </button>
          @if (header.sideIcon; as icon) {
            <lumora-uiux-v2-image-loader-component
              class="lvq-attr-acc-list-img5"
              [class]="titleIconCss"
              [src]="icon"
              [variation]="titleIconSize ?? 'small'"
              [color]="titleIconColor"
              [svgAria]="header.sideIconAria"
              [isTouchTargetSupport]="true"
              [taps]="tap('sideIconClicked', undefined, icon)"
            />
          }
        </div>
      }
      @if (accordionBody?.length) {
        <ul [class.d-none]="!isOpen" [attr.aria-hidden]="!isOpen">
          @for (row of accordionBody; track row.id ?? $index) {
            <li class="lv-row">
              <lumora-uiux-v2-label class="lv-fill" [contentValue]="row.title" />
              @if (row.value) {
                <lumora-uiux-v2-label class="lv-figure" [contentValue]="row.value" />
              }
              @for (icon of row.icons; track $index) {
                <lumora-uiux-v2-image-loader-component
                  class="lvq-attr-acc-list-img3"
                  [class]="subImgCssClass"
                  [id]="'subImageId-' + $index"
                  [src]="icon.iconSrc"
                  [color]="icon.iconColor"
                  [variation]="accordionBodyActionIconSize ?? 'small'"
                  [svgAria]="row.a11yUIUXAria?.subImage"
                  [taps]="tap('subIconClicked', undefined, icon)"
                />
              }
            </li>
          }
        </ul>
      }
    </div>
  `,
  styles: `
    button {
      min-height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      text-align: start;
      cursor: pointer;
    }

    li {
      gap: var(--space-2);
      min-height: var(--touch);
      border-top: var(--hairline) solid var(--line);
    }

    /* Neighbours can't all have a finger's room, but each has what there is. */
    .lvq-attr-acc-list-img3 {
      padding: var(--space-3) var(--space-1);
    }
  `,
})
export class AccordionListV2 extends LumoraWidgetBase<
  'headerClicked' | 'sideIconClicked' | 'subIconClicked'
> {
  /** The id and further classes of the whole. */
  @Input() accordionItemID?: string;
  @Input() wrapperClass?: string;
  /** After a tap it is a new record, which says whether the rows show now. */
  @Input() accordionHeader?: AccordionHeader;
  /** The look of its side icon. */
  @Input() titleIconSize?: string;
  @Input() titleIconColor?: string;
  @Input() titleIconCss?: string;
  /** The rows, and the look of their icons. */
  @Input() accordionBody?: readonly AccordionRow[];
  /**
   * Only a missing size falls back to "small"; an empty text is passed on as it is.
   */
  @Input() accordionBodyActionIconSize?: string;
  @Input() subImgCssClass?: string;

  protected get isOpen(): boolean {
    // The comparison turns a missing header or flag into false, so aria-expanded says "false"
    // where undefined would remove the attribute.
    return this.accordionHeader?.expandHeader === true;
  }

  protected toggle(event: Event): void {
    // A copy leaves the page's own record untouched. The flag must come after the spread, or the
    // old one would win, and isOpen still reads the old record here: a missing flag becomes true.
    this.accordionHeader = { ...this.accordionHeader, expandHeader: !this.isOpen };
    // By now isOpen reads the new record, so the first tap on a folded list reports true.
    // Reporting before the assignment would send the old state.
    this.report('headerClicked', event, this.isOpen);
  }
}
