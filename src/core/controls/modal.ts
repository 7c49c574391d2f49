import {
  afterEveryRender,
  afterNextRender,
  Directive,
  ElementRef,
  EventEmitter,
  inject,
  Injector,
  Input,
  NgZone,
  type OnChanges,
  type OnDestroy,
  Output,
  type SimpleChanges,
} from '@angular/core';
import type { Subscription } from 'rxjs';
import { screenOwner } from '#base/screen-owner';
import { BridgeService } from '#core/bridge/bridge-service';
import { screenOwners } from '#core/session/shared-news';
import { Keyboard } from './keyboard';

const risen = new Set<Modal>();

/**
 * Keeps a dialog over all else while `modal` is true, with the focus and the phone's back button. It never closes by
 * itself. Behind another generation it only steps aside: unseen, it would still take every tap.
 */
@Directive({
  selector: 'dialog[modal]',
  host: {
    tabindex: '-1',
    closedby: 'none',
    '(cancel)': '$event.preventDefault()',
    '(keydown.escape)': 'escape($event)',
    '(click)': 'touch($event)',
  },
})
export class Modal implements OnChanges, OnDestroy {
  private readonly dialog = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private readonly phone = inject(BridgeService);
  private backButton?: Subscription;
  /** What had the focus before. */
  private opener?: HTMLElement;
  /** The parts of the page in which that stands, the closest first. */
  private around: readonly (Element | null)[] = [];

  @Input() modal = false;
  /** Of dialogs that have one, the highest lies on top; else the one that rose last does. */
  @Input() layer?: number | string;
  /** It stays whichever generation has the screen. Its element must stand outside the container's. */
  @Input() isForAllGenerations = false;
  /** A touch outside, or the Escape key. */
  @Output() readonly dismissed = new EventEmitter<Event>();
  @Output() readonly backPressed = new EventEmitter<void>();
  /** Another generation has taken the screen, and the dialog is still wanted. */
  @Output() readonly covered = new EventEmitter<void>();
  @Output() readonly risen = new EventEmitter<void>();

  constructor() {
    inject(Keyboard);
    screenOwners().subscribe(() => {
      this.follow();
      // Whatever has led away from the screen may have closed it, which is known once that is drawn.
      afterNextRender(() => this.modal && !this.maySee && this.covered.emit(), { injector: this.injector });
    });
    afterEveryRender(() => {
      if (!this.dialog.open) return;
      this.takeName();
      this.keepFocus();
    });
  }

  ngOnChanges({ modal }: SimpleChanges): void {
    // What stands in the dialog is drawn by then.
    if (modal) afterNextRender(() => this.follow(), { injector: this.injector });
  }

  ngOnDestroy(): void {
    this.sink();
  }

  protected touch(event: Event): void {
    if (event.target === this.dialog) this.dismissed.emit(event);
  }

  /** One dialog may stand in another. */
  protected escape(event: Event): void {
    event.stopPropagation();
    this.dismissed.emit(event);
  }

  private get maySee(): boolean {
    return this.isForAllGenerations || screenOwner.showsContainer;
  }

  private follow(): void {
    const { dialog } = this;
    if (!this.modal || !this.maySee) return this.sink();
    if (dialog.open || !dialog.isConnected) return;
    this.opener = document.activeElement as HTMLElement;
    this.around = [this.opener.parentElement, this.opener.closest('section, header')];
    this.rise();
    risen.add(this);
    // Styles can't order modal dialogs: the one that opens last is on top.
    const higher = [...risen].filter((other) => Number(other.layer) > Number(this.layer));
    higher.sort((one, next) => Number(one.layer) - Number(next.layer));
    for (const other of higher) other.rise();
    this.risen.emit();
  }

  private rise(): void {
    const { dialog } = this;
    dialog.close();
    dialog.showModal();
    this.backButton?.unsubscribe();
    this.backButton = this.phone.onBackPressed().subscribe(() => this.backPressed.emit());
    this.takeFocus();
  }

  private takeFocus(): void {
    const { dialog } = this;
    this.takeName();
    (dialog.querySelector<HTMLElement>('[autofocus]') ?? dialog).focus({ preventScroll: true });
  }

  /** From one step to the next, the heading changes. */
  private takeName(): void {
    const heading = this.dialog.querySelector('h1, h2, h3')?.textContent;
    if (heading && heading !== this.dialog.ariaLabel) this.dialog.ariaLabel = heading;
  }

  /** A button that is gone once it has done its work leaves the focus, and the Escape key, to nobody. */
  private keepFocus(): void {
    if (!this.hasLostFocus) return;
    // On its way from one field to the next, nobody has it for a moment either.
    this.zone.runOutsideAngular(() => setTimeout(() => this.hasLostFocus && this.takeFocus()));
  }

  private get hasLostFocus(): boolean {
    return this.dialog.open && document.activeElement === document.body;
  }

  private sink(): void {
    this.backButton?.unsubscribe();
    risen.delete(this);
    this.dialog.close();
    // One that has been taken off the page doesn't give the focus back by itself.
    if (document.activeElement === document.body) this.heir?.focus({ preventScroll: true });
    this.opener = undefined;
  }

  /** What the sheet has done may have taken away the button that led to it, as that which locks a card. */
  private get heir(): HTMLElement | null | undefined {
    const { opener, around } = this;
    if (!opener || opener.isConnected) return opener;
    return around.find((part) => part?.isConnected)?.querySelector<HTMLElement>('button:enabled');
  }
}
