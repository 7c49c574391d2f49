/*
 * Places a tooltip at its anchor and reports its opening, its closing and taps on its link through
 * `events`. A resize observer calls `measure`, which sets `place`, and the tooltip is drawn only
 * while `place` has a value. Closing merely emits `tooltipClosure`: taking the tooltip away is
 * left to the listener.
 */
import {
  type AfterViewInit,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  type OnDestroy,
  Output,
  signal,
} from '@angular/core';
import type { TooltipEvent } from '#core/domains/page';
import { Tooltip } from '../primitives/tooltip/tooltip';
import type { TooltipView } from './views';

/**
 * Stands behind what holds its anchor, and takes no room. So it scrolls, hides and goes with that, and comes next
 * for the keyboard.
 */
@Component({
  selector: 'lumora-anchored-tooltip',
  imports: [Tooltip],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    '[class.lv-on-focus]': 'view.showOnFocus',
    '(keydown)': 'noteKey($event)',
    '(focusout)': 'tabKeyOutPressed($event)',
  },
  template: `
    @if (place(); as place) {
      <lumora-uiux-v2-tooltip
        [content]="view.content"
        [linkText]="view.linkText"
        [variation]="view.variation"
        [tooltipAria]="view.a11yAria"
        [position]="place.position"
        [posTop]="place.top"
        [posLeft]="place.left + (view.notchOffset ?? 0)"
        (closeTooltip)="close()"
        (linkClicked)="events.emit('tooltipLinkClickEvent')"
      />
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      margin-inline: var(--space-4);
    }
  `,
})
export class AnchoredTooltip implements AfterViewInit, OnDestroy {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sizes = new ResizeObserver(() => this.measure());
  private isTabbing = false;

  @Input({ required: true }) view!: TooltipView;
  @Input({ required: true }) anchor!: HTMLElement;
  @Output() readonly events = new EventEmitter<TooltipEvent>();

  protected readonly place = signal<{ position: 'top' | 'bottom'; top: number; left: number } | undefined>(
    undefined,
  );

  ngAfterViewInit(): void {
    // The element before this one is watched too, because its height moves this host, from which
    // the offsets are counted. Observing also brings a first callback, and with it the first
    // measurement.
    for (const moved of [this.anchor, this.element.previousElementSibling])
      if (moved) this.sizes.observe(moved);
    // Emitted after the current change detection, so that a listener may change state that has
    // already been checked.
    queueMicrotask(() => this.events.emit('tooltipOpenEvent'));
  }

  ngOnDestroy(): void {
    this.sizes.disconnect();
  }

  /** What has the focus goes with the tooltip. */
  protected close(): void {
    // The focus moves before the event, while the tooltip is still there to be asked whether it
    // holds it. A focus elsewhere is left alone.
    if (this.element.contains(document.activeElement)) this.anchor.querySelector('button')?.focus();
    this.events.emit('tooltipClosure');
  }

  protected noteKey({ key, shiftKey }: KeyboardEvent): void {
    this.isTabbing = key === 'Tab' && !shiftKey;
  }

  /** Whoever tabs on has read it, and it would cover what has the focus now. */
  protected tabKeyOutPressed({ relatedTarget }: FocusEvent): void {
    // When the focus leaves the document, `relatedTarget` is null, which `contains` answers with
    // false, so that counts as leaving too.
    const hasLeft = this.isTabbing && !this.element.contains(relatedTarget as Node | null);
    this.isTabbing = false;
    if (hasLeft && !this.view.showOnFocus) this.events.emit('tooltipClosure');
  }

  private measure(): void {
    const [own, anchor] = [this.element.getBoundingClientRect(), this.anchor.getBoundingClientRect()];
    const position = this.view.position ?? (this.element.closest('.lv-footer') ? 'top' : 'bottom');
    // The middle of the anchor, counted from the host's left edge: an anchor at 100 that is 40
    // wide, with the host at 16, gives 104.
    const left = anchor.left + anchor.width / 2 - own.left;
    // An anchor without width, such as a hidden one, clears the place and so removes the tooltip
    // until a later measurement finds a width.
    this.place.set(anchor.width > 0 ? { position, top: anchor[position] - own.top, left } : undefined);
  }
}
