import { Component, EventEmitter, Input, Output } from '@angular/core';
import { LineIcon } from './line-icon';
import { Modal } from './modal';
import { Pull } from './pull';
import { controlWords } from './words';

/** Milliseconds until a sheet that closes is surely out of sight. */
export const sheetSinks = 305;

/**
 * Rises over the screen while `status` is true, and keeps the focus. The sheet never closes by itself: it says
 * that the customer wants it closed, and the screen decides. The phone's back button is such a wish, and so is
 * a change to another generation, behind which no sheet stays open: unseen, it would still take every tap.
 */
@Component({
  selector: 'zorv-bottomsheet',
  imports: [LineIcon, Modal, Pull],
  template: `
    <dialog
      #sheet
      class="bottom-sheet"
      [class.veiled]="showBackgroundOverlay"
      [style.background]="modalBackGroundColor"
      [style.height]="modalHeight"
      [style.transition-duration.ms]="styleTransitionInDuration"
      [modal]="status"
      [layer]="modalZIndex"
      [isForAllGenerations]="isForAllGenerations"
      (dismissed)="leave($event)"
      (backPressed)="dismiss()"
      (covered)="dismiss()"
    >
      @if (displayHeader) {
        <header class="grip" [pull]="sheet" (pullDown)="leave($event)">
          @if (showCrossIcon) {
            <button
              type="button"
              class="icon-button"
              [attr.aria-label]="closeButtonAria || words().Lbl_Close"
              (click)="resetContent.emit($event)"
            >
              <line-icon name="close" />
            </button>
          }
        </header>
      }
      <div class="content"><ng-content /></div>
    </dialog>
  `,
  styles: `
    /* It takes no room among what stands beside it. */
    :host {
      display: contents;
    }

    header {
      position: relative;
      flex: none;
      min-height: var(--sheet-bar);
      padding: var(--space-2) var(--space-2) 0;
    }

    .content {
      display: grid;
      flex: 1;
      grid-template-columns: minmax(0, 1fr);
      /* In a sheet as high as the screen, too, all rows keep their height. */
      grid-auto-rows: max-content;
      align-content: start;
      gap: var(--space-4);
      overflow-y: auto;
      overscroll-behavior: contain;
      padding: 0 var(--space-4) max(var(--space-5), env(safe-area-inset-bottom));
    }

    .content:first-child {
      padding-top: var(--space-5);
    }
  `,
})
export class BottomSheet {
  protected readonly words = controlWords();

  @Input() status = false;
  @Input() displayHeader = true;
  @Input() showCrossIcon = true;
  @Input() closeButtonAria = '';
  @Input() showBackgroundOverlay = true;
  @Input() modalBackGroundColor = '';
  /** Of sheets that have one, the highest lies on top; else the one that rose last does. */
  @Input() modalZIndex?: number | string;
  /** With its unit. */
  @Input() modalHeight = '';
  /** A touch outside, the Escape key or a pull down may close it. */
  @Input() clickOutsideToClose = true;
  /** Milliseconds. */
  @Input() styleTransitionInDuration?: number;
  /** It stays whichever generation has the screen. Its element must stand outside the container's. */
  @Input() isForAllGenerations = false;
  /** The customer wants the sheet closed. */
  @Output() readonly resetContent = new EventEmitter<Event>();

  leave(event: Event): void {
    if (this.clickOutsideToClose) this.resetContent.emit(event);
  }

  /** A sheet that the customer has no way to close waits for his answer. */
  protected dismiss(): void {
    if (this.clickOutsideToClose || (this.displayHeader && this.showCrossIcon))
      this.resetContent.emit(new Event('cancel'));
  }
}
