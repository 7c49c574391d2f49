import {
  type AfterViewChecked,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  Input,
  type OnChanges,
} from '@angular/core';

/** The widest of the lines into which these widths break. */
export function widestLine(widths: readonly number[], gap: number, room: number): number {
  let [widest, line] = [0, -gap];
  for (const width of widths) {
    line = line + gap + width > room ? width : line + gap + width;
    widest = Math.max(widest, line);
  }
  return Math.min(widest, room);
}

const widthOf = (element: Element): number => element.getBoundingClientRect().width;

/** Choices that break into lines leave their bubble as wide as it may be. No style can take that back. */
function fit(choices: HTMLElement): void {
  const bubble = choices.closest<HTMLElement>('.bubble');
  if (!bubble) return;
  const gap = parseFloat(getComputedStyle(choices).columnGap) || 0;
  const line = widestLine([...choices.children].map(widthOf), gap, widthOf(choices));
  const texts = [...bubble.querySelectorAll('.lumora-content-inline')].map(({ parentElement }) =>
    parentElement ? widthOf(parentElement) : 0
  );
  if (line > 0) bubble.style.width = `${Math.ceil(Math.max(line, ...texts)) + 1}px`;
}

/** What has to be measured: the bubbles' widths, the footer's height, and the way to the current step. */
@Directive({ selector: '[bubbleLayout]' })
export class BubbleLayout implements OnChanges, AfterViewChecked {
  /** The steps: new ones are measured anew. */
  @Input({ required: true }) bubbleLayout?: unknown;
  /** The page is left where it is. */
  @Input() holdsStill?: boolean;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private enableBubbleWidthUpdate = false;
  private current?: HTMLElement | null;

  constructor() {
    const sizes = new ResizeObserver(() => this.measure());
    sizes.observe(this.host);
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }

  ngOnChanges(): void {
    this.enableBubbleWidthUpdate = true;
  }

  ngAfterViewChecked(): void {
    if (!this.enableBubbleWidthUpdate) return;
    this.enableBubbleWidthUpdate = false;
    this.measure();
    this.contentScrollTop();
  }

  private measure(): void {
    for (const { style } of this.host.querySelectorAll<HTMLElement>('.bubble')) style.width = '';
    this.host.querySelectorAll<HTMLElement>('.fitted > *').forEach(fit);
    const footer = this.host.querySelector<HTMLElement>('.lumora-step-wizard-footer-input-wrapper');
    this.host.style.setProperty('--dynamic-padding', `${footer?.offsetHeight ?? 0}px`);
  }

  private contentScrollTop(): void {
    const before = this.current;
    const current = (this.current = this.host.querySelector<HTMLElement>('[aria-current]'));
    const focused = document.activeElement;
    if (!current || current === before) return;
    // The control that had the focus has gone with its step.
    if (before && focused === document.body) current.focus({ preventScroll: true });
    const isTyping = focused?.matches('input[type=text], input[type=tel]');
    if (!this.holdsStill && !isTyping) current.scrollIntoView({ block: 'nearest' });
  }
}
