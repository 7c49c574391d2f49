import { Component, type ElementRef, EventEmitter, Input, Output, ViewChild } from '@angular/core';
import { Modal } from '#core/controls/modal';
import { Pull } from '#core/controls/pull';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { CloseButton } from '../core/close-button';
import { LumoraUiuxBase } from '../core/uiux-base';

export type AnimationType = 'BottomUp' | 'TopDown' | 'RightLeft' | 'LeftRight';

interface SheetStatus {
  /** False: the customer has closed it, and it is gone. */
  readonly status: boolean;
  readonly value?: 'minimized';
}

/**
 * Slides over the page while `status` is true; as a modal, or in the variation "dialog", it stands in the middle. The
 * customer closes it, and its owner follows `bsStatus`. One who has to decide whether it may close takes `wayOut`.
 */
@Component({
  selector: 'lumora-uiux-bottomsheet, lumora-uiux-modal',
  imports: [CloseButton, Modal, Pull],
  template: `
    <dialog
      #sheet
      class="bottom-sheet veiled"
      [class]="form"
      [class.expanded]="expanded"
      [class.detached]="detached"
      [style]="modalStyles"
      [attr.aria-label]="aria?.ariaLabel"
      [modal]="(status ?? false) && !isLeft"
      (risen)="settle(sheet)"
      (close)="tellGone(sheet)"
      (dismissed)="leave()"
      (backPressed)="leave()"
      (transitionend)="tellOf($event)"
    >
      @if (pulled) {
        <div class="grip" [pull]="pulled" (pullUp)="resize(true)" (pullDown)="lower()"></div>
      }
      @if (backIcon; as icon) {
        <button
          type="button"
          [lumoraClose]="undefined"
          [icon]="icon.src"
          [size]="icon.variation"
          [color]="icon.color"
          (click)="leave()"
        ></button>
      }
      <div class="content"><ng-content /></div>
    </dialog>
  `,
  styles: `
    .grip {
      position: relative;
      flex: none;
      height: var(--space-5);
    }

    .content {
      display: flex;
      flex: 1 1 auto;
      flex-direction: column;
      min-height: 0;
      overflow-y: auto;
      overscroll-behavior: contain;
    }

    .expanded,
    .RightLeft,
    .LeftRight {
      height: 100dvh;
    }

    .detached,
    .detached::backdrop {
      visibility: hidden;
    }

    .TopDown {
      --away: 0 -100%;
      margin: 0 auto auto;
      border-radius: 0 0 var(--radius-l) var(--radius-l);
    }

    .RightLeft,
    .LeftRight {
      --away: 100% 0;
      max-height: calc(100dvh - var(--keyboard, 0px));
      border-radius: 0;
      background: var(--ground);
    }

    .LeftRight {
      --away: -100% 0;
    }

    .dialog {
      --away: 0 100dvh;
      width: calc(100% - 2 * var(--space-4));
      max-height: 80%;
      margin: auto;
      border-radius: var(--radius-l);
    }
  `,
})
export class BottomSheet extends LumoraUiuxBase {
  /** It shows. */
  @Input() status?: boolean;
  /** Where it comes from. From a side it fills the screen. */
  @Input() animationType?: AnimationType;
  /** It has its full height. Can be bound both ways. */
  @Input() expanded?: boolean;
  /** Others lie over it: it keeps all that it holds, out of sight. */
  @Input() detached?: boolean;
  /** Styles of its surface. */
  @Input() modalStyles?: Readonly<Record<string, string | number>>;
  /** A sign that leads back, where there is no header. */
  @Input() backIcon?: { readonly src: string; readonly variation?: string; readonly color?: string };
  /** Names a sheet without a heading; `isAutoFocusSuppressed` keeps the focus off its first control. */
  @Input('a11yBSHeaderAria') override aria?: Aria & { readonly isAutoFocusSuppressed?: boolean };
  @Output() readonly bsStatus = new EventEmitter<SheetStatus>();
  /** The customer wants it closed. Where somebody listens, nothing else happens. */
  @Output() readonly wayOut = new EventEmitter<void>();
  @Output() readonly expandedChange = new EventEmitter<boolean>();
  @Output() readonly bsTransition = new EventEmitter<{ type: 'end'; originalEvent: TransitionEvent }>();
  /** It has come to rest after opening. */
  @Output() readonly initialStableStateChange = new EventEmitter<void>();

  @ViewChild('sheet', { static: true }) private surface?: ElementRef<HTMLElement>;

  protected override readonly defaultVariation = this.host.localName === 'lumora-uiux-modal' ? 'dialog' : '';
  /** By the customer. It shows again once its owner opens it anew. */
  protected isLeft = false;

  protected get form(): AnimationType | 'dialog' {
    return this.look === 'dialog' ? 'dialog' : (this.animationType ?? 'BottomUp');
  }

  /** What follows a finger, of a sheet that can be pulled. */
  get pulled(): HTMLElement | undefined {
    return this.form === 'BottomUp' ? this.surface?.nativeElement : undefined;
  }

  leave(): void {
    if (this.wayOut.observed) this.wayOut.emit();
    else this.isLeft = true;
  }

  lower(): void {
    if (!this.expanded) return this.leave();
    this.resize(false);
    for (const body of this.host.querySelectorAll('[bs_content="body"]')) body.scrollTop = 0;
    this.bsStatus.emit({ status: true, value: 'minimized' });
  }

  resize(expanded: boolean): void {
    this.expandedChange.emit((this.expanded = expanded));
  }

  protected override lvOnChanges(changes: Changes): void {
    if (changes['status']) this.isLeft = false;
  }

  /** Another generation that takes the screen closes it, too: then it comes back. */
  protected async tellGone(sheet: HTMLDialogElement): Promise<void> {
    if (!this.isLeft) return;
    await this.comeToRest(sheet);
    if (this.isLeft) this.bsStatus.emit({ status: false });
  }

  protected tellOf(event: TransitionEvent): void {
    if (event.target === event.currentTarget && event.propertyName === 'translate')
      this.bsTransition.emit({ type: 'end', originalEvent: event });
  }

  protected async settle(sheet: HTMLDialogElement): Promise<void> {
    await this.comeToRest(sheet);
    if (!sheet.open) return;
    this.initialStableStateChange.emit();
    if (document.activeElement !== sheet || this.aria?.isAutoFocusSuppressed) return;
    sheet.querySelector<HTMLElement>('button, a[href], [tabindex="0"]')?.focus({ preventScroll: true });
  }

  private comeToRest(sheet: HTMLDialogElement): Promise<unknown> {
    return Promise.allSettled(sheet.getAnimations().map(({ finished }) => finished));
  }
}
