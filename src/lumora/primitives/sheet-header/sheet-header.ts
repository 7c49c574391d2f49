import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { Pull } from '#core/controls/pull';
import { BottomSheet } from '../bottom-sheet/bottom-sheet';
import { Button } from '../button/button';
import type { Aria } from '../core/aria';
import { CloseButton } from '../core/close-button';
import { LumoraUiuxBase, type State } from '../core/uiux-base';
import { textStyle } from '../core/variations';
import { Image } from '../image/image';

export interface HeaderAria extends Aria {
  readonly leftIcon?: Aria;
  readonly headerText?: Aria;
  /** Its label is said in place of the words below the title, as of a masked number. */
  readonly subTitleText?: Aria;
  readonly rightButton?: Aria;
}

/** The head of a sheet or a page: the way out, a title, room for one action. */
@Component({
  selector: 'lumora-uiux-v2-bs-header, lumora-uiux-bs-header',
  imports: [Button, CloseButton, Image, Pull],
  host: { '[class.lined]': 'lineGradient', '[class.topmost]': 'stopPanning || isSubPage' },
  template: `
    <div class="bar">
      @if (!hideHeaderIcon) {
        <button
          type="button"
          class="lumora-icon-container"
          [class]="leftIconCss ?? ''"
          [lumoraClose]="aria?.leftIcon"
          [icon]="headerIcon"
          [size]="headerIconSize || 'medium'"
          [color]="headerIconColor"
          (click)="leave($event)"
        ></button>
      }
      <div class="title" [pull]="sheet?.pulled" (pullUp)="sheet?.resize(true)" (pullDown)="sheet?.lower()">
        @if (headerTemplate) {
          <ng-content />
        } @else if (headerText?.trim()) {
          <h1
            [class.visually-hidden]="hideHeaderInMinimized || stopPanning"
            [style]="titleStyle"
            [attr.aria-label]="aria?.headerText?.ariaLabel || null"
          >
            {{ headerText }}
          </h1>
        }
        @if (subTitleText) {
          @let spoken = aria?.subTitleText?.ariaLabel;
          <p [attr.aria-hidden]="spoken ? true : null">{{ subTitleText }}</p>
          @if (spoken) {
            <p class="visually-hidden">{{ spoken }}</p>
          }
        }
      </div>
      @if (rightBtnText || rightBtnIcon) {
        <lumora-uiux-v2-button
          [text]="rightBtnText"
          [icon]="rightBtnIcon"
          [variation]="rightBtnVariation || 'link-small'"
          [state]="rightBtnState"
          [buttonAria]="aria?.rightButton"
          (action)="rightBtnAction.emit()"
        />
      }
    </div>
    @if (imgBannerSrc) {
      <lumora-uiux-v2-image variation="banner" [image]="imgBannerSrc" />
    }
  `,
  styles: `
    :host {
      display: block;
      flex: none;
      background: var(--paper);
    }

    :host(.lined) {
      border-bottom: var(--hairline) solid var(--line);
    }

    :host(.topmost) .bar {
      min-height: 3.5rem;
      padding-top: max(var(--space-1), env(safe-area-inset-top));
    }

    .bar {
      display: grid;
      grid-template-columns: minmax(var(--touch), 1fr) auto minmax(max-content, 1fr);
      align-items: center;
      padding: 0 var(--space-2) var(--space-1);
    }

    .bar:not(:has(lumora-uiux-v2-button)) {
      grid-template-columns: var(--touch) 1fr var(--touch);
    }

    /* The sheet cuts off what stands out. */
    .lumora-icon-container {
      outline-offset: -3px;
    }

    .title {
      display: grid;
      grid-column: 2;
      align-content: center;
      align-self: stretch;
      text-align: center;
    }

    h1 {
      font-size: var(--text-m);
      overflow-wrap: anywhere;
    }

    p {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    lumora-uiux-v2-button {
      justify-self: end;
    }
  `,
})
export class SheetHeader extends LumoraUiuxBase {
  protected readonly sheet = inject(BottomSheet, { optional: true });

  /** The title. */
  @Input() headerText?: string;
  /** The title's look. */
  @Input() fullHeightHeaderTextVariation?: string;
  /** A line below the title. */
  @Input() subTitleText?: string;
  /** The owner's content stands in the title's place. */
  @Input() headerTemplate?: boolean;
  /** The title is only spoken. */
  @Input() hideHeaderInMinimized?: boolean;
  /** The sign of the way out, in place of the cross. */
  @Input() headerIcon?: string;
  /** Its colour. */
  @Input() headerIconColor?: string;
  /** Its size. */
  @Input() headerIconSize?: string;
  /** Its classes. */
  @Input() leftIconCss?: string;
  /** There is no way out. */
  @Input() hideHeaderIcon?: boolean;
  /** A picture below the title. */
  @Input() imgBannerSrc?: string;
  /** A line parts it from what follows. */
  @Input() lineGradient?: boolean;
  /** It stands at the top of the screen, and keeps below the phone's status bar. What follows has the title. */
  @Input() stopPanning?: boolean;
  /** It stands at the top of the screen, as with `stopPanning`, but shows its title. */
  @Input() isSubPage?: boolean;
  /** The words of the action. */
  @Input() rightBtnText?: string;
  /** Its sign. */
  @Input() rightBtnIcon?: string;
  /** Its look. */
  @Input() rightBtnVariation?: string;
  /** Its state. */
  @Input() rightBtnState?: State;
  /** Names the way out, the title and the action. */
  @Input('a11yBSHeaderAria') override aria?: HeaderAria;
  /** The way out. Where nobody listens, the sheet around the header hears of it. */
  @Output() readonly iconAction = new EventEmitter<void>();
  @Output() readonly rightBtnAction = new EventEmitter<void>();

  protected get titleStyle() {
    return textStyle(this.fullHeightHeaderTextVariation);
  }

  protected leave(tap: MouseEvent): void {
    // The second of a double tap meets the same button on the page before.
    if (tap.detail > 1) return;
    if (this.iconAction.observed) this.iconAction.emit();
    else this.sheet?.leave();
  }
}
