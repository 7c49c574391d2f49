import {
  afterNextRender,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Injector,
  Input,
  type OnChanges,
  type OnDestroy,
  Output,
  type SimpleChanges,
  ViewChild,
} from '@angular/core';
import type { Subscription } from 'rxjs';
import { screenOwner } from '#base/screen-owner';
import { BridgeService } from '#core/bridge/bridge-service';
import { screenOwners } from '#core/session/shared-news';
import { Keyboard } from './keyboard';
import { LineIcon } from './line-icon';
import { Pull } from './pull';
import { controlWords } from './words';

const risen = new Set<BottomSheet>();

/**
 * Rises over the screen while `status` is true, and keeps the focus. The sheet never closes by itself: it says
 * that the customer wants it closed, and the screen decides. The phone's back button is such a wish, and so is
 * a change to another generation, behind which no sheet stays open: unseen, it would still take every tap.
 */
@Component({
  selector: 'zorv-bottomsheet',
  imports: [LineIcon, Pull],
  template: `
    <dialog
      #sheet
      tabindex="-1"
      closedby="none"
      [class.veiled]="showBackgroundOverlay"
      [style.background]="modalBackGroundColor"
      [style.height]="modalHeight"
      [style.transition-duration.ms]="styleTransitionInDuration"
      (cancel)="$event.preventDefault()"
      (raised)="takeBackButton()"
      (keydown.escape)="leave($event)"
      (click)="touchOutside($event)"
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
    dialog {
      flex-direction: column;
      width: 100%;
      max-width: var(--column);
      max-height: calc(100dvh - var(--keyboard, 0px) - var(--space-6));
      margin: auto auto var(--keyboard, 0px);
      padding: 0;
      border: 0;
      border-radius: var(--radius-l) var(--radius-l) 0 0;
      outline: none;
      background: var(--paper);
      color: inherit;
      box-shadow: var(--shadow-sheet);
      translate: 0 100%;
      transition: var(--calm) var(--ease);
      transition-property: translate, display, overlay;
      transition-behavior: allow-discrete;
    }

    dialog[open] {
      display: flex;
      translate: 0 max(0px, var(--pulled, 0px));
    }

    @starting-style {
      dialog[open] {
        translate: 0 100%;
      }
    }

    dialog::backdrop {
      background: transparent;
    }

    .veiled::backdrop {
      background: var(--veil);
    }

    header {
      position: relative;
      flex: none;
      min-height: calc(var(--touch) + var(--space-2));
      padding: var(--space-1);
    }

    .icon-button {
      margin-left: auto;
      color: var(--ink-soft);
    }

    .content {
      display: grid;
      flex: 1;
      grid-template-columns: minmax(0, 1fr);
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
export class BottomSheet implements OnChanges, OnDestroy {
  private readonly injector = inject(Injector);
  protected readonly words = controlWords();
  private readonly phone = inject(BridgeService);
  private backButton?: Subscription;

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

  @ViewChild('sheet', { static: true }) private readonly sheet!: ElementRef<HTMLDialogElement>;

  constructor() {
    inject(Keyboard);
    screenOwners().subscribe(() => {
      if (this.status && !this.maySee) this.dismiss();
      this.follow();
    });
  }

  ngOnDestroy(): void {
    risen.delete(this);
    this.backButton?.unsubscribe();
  }

  ngOnChanges({ status }: SimpleChanges): void {
    // What stands in the sheet is drawn by then.
    if (status) afterNextRender(() => this.follow(), { injector: this.injector });
  }

  touchOutside(event: Event): void {
    if (event.target === this.sheet.nativeElement) this.leave(event);
  }

  leave(event: Event): void {
    if (this.clickOutsideToClose) this.resetContent.emit(event);
  }

  /** The sheet is the top one now. */
  protected takeBackButton(): void {
    this.backButton?.unsubscribe();
    this.backButton = this.phone.onBackPressed().subscribe(() => this.dismiss());
  }

  private get maySee(): boolean {
    return this.isForAllGenerations || screenOwner.showsContainer;
  }

  /** A sheet that the customer has no way to close waits for his answer. */
  private dismiss(): void {
    if (this.clickOutsideToClose || (this.displayHeader && this.showCrossIcon))
      this.resetContent.emit(new Event('cancel'));
  }

  private follow(): void {
    const sheet = this.sheet.nativeElement;
    if (!this.status || !this.maySee) {
      this.backButton?.unsubscribe();
      risen.delete(this);
      return sheet.close();
    }
    if (sheet.open || !sheet.isConnected) return;
    sheet.ariaLabel = sheet.querySelector('h1, h2, h3')?.textContent ?? null;
    this.rise();
    risen.add(this);
    // Styles can't order modal dialogs: the one that opens last is on top.
    const higher = [...risen].filter((other) => Number(other.modalZIndex) > Number(this.modalZIndex));
    higher.sort((one, next) => Number(one.modalZIndex) - Number(next.modalZIndex));
    for (const other of higher) other.rise();
  }

  private rise(): void {
    const sheet = this.sheet.nativeElement;
    sheet.close();
    sheet.showModal();
    this.takeBackButton();
    (sheet.querySelector<HTMLElement>('[autofocus]') ?? sheet).focus({ preventScroll: true });
  }
}
