import { DestroyRef, Directive, ElementRef, inject, Input, NgZone, type OnChanges } from '@angular/core';

/** That of running text, in pixels, which grows with the customer's own setting. What does not fit takes another line. */
const smallestSize = () => parseFloat(getComputedStyle(document.documentElement).fontSize) || 16;

/** Makes a label's large text as much smaller as it needs to stay on one line. */
@Directive({ selector: '[lumoraUiuxFittext]' })
export class FitText implements OnChanges {
  /** The text that shows: it is fitted anew when this changes. */
  @Input() lumoraUiuxFittext?: unknown;
  /** The text is never larger than this many pixels. */
  @Input() initFontSize = 40;
  /** When false, the text keeps its size. */
  @Input() extraCondition?: boolean;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  private readonly sizes = new ResizeObserver(() => this.fitSoon());
  private frame = 0;

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.sizes.disconnect();
      cancelAnimationFrame(this.frame);
    });
  }

  /** Observed anew, it reports once it is laid out: measured before, a row far down a list would be laid out for that. */
  ngOnChanges(): void {
    this.sizes.disconnect();
    this.sizes.observe(this.host);
  }

  private fitSoon(): void {
    cancelAnimationFrame(this.frame);
    // Fitting changes no binding, so nothing is to be redrawn after it.
    this.frame = this.zone.runOutsideAngular(() => requestAnimationFrame(() => this.fit()));
  }

  private fit(): void {
    const { host } = this;
    host.style.removeProperty('--fit');
    const size = parseFloat(getComputedStyle(host).fontSize);
    const smallest = smallestSize();
    if (this.extraCondition === false || size <= smallest || !host.clientWidth) return;
    host.style.whiteSpace = 'nowrap';
    // Widths are rounded, so a text that overflows is given a pixel to spare.
    const room = host.scrollWidth > host.clientWidth ? (host.clientWidth - 1) / host.scrollWidth : 1;
    host.style.whiteSpace = '';
    host.style.setProperty(
      '--fit',
      String(Math.max(smallest / size, Math.min(room, this.initFontSize / size))),
    );
  }
}
