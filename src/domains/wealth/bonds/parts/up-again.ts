/*
 * Offers a button once the top of the page lies more than a window's height above the window. A
 * scroll listener measures this and sets `isFarDown`, which the template follows; a tap runs
 * `goUp`, which scrolls and then moves the focus.
 */
import { Component, DestroyRef, ElementRef, inject, Input, NgZone, signal } from '@angular/core';
import { Scope } from '#base/scope';
import { BackToTop } from '#lumora/primitives/back-to-top/back-to-top';

/** Takes the customer up again from far down a long page. */
@Component({
  selector: 'up-again',
  imports: [BackToTop],
  template: `
    <lumora-uiux-back-to-top
      btnPos="bottom"
      [btnText]="text"
      [showBttBtn]="isFarDown()"
      (bttBtnClick)="goUp()"
    />
  `,
  styles: `
    /* At the end of the page, it covers nothing. */
    :host {
      display: block;
      height: calc(var(--touch) + var(--space-5));
    }
  `,
})
export class UpAgain {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * A signal, because the listener runs outside Angular's zone, where a plain field would change
   * without a new drawing. Setting the same value again redraws nothing.
   */
  protected readonly isFarDown = signal(false);

  @Input({ required: true }) text!: string;

  constructor() {
    // Ends the listener with the component; otherwise the document would keep both.
    const scope = new Scope();
    inject(DestroyRef).onDestroy(() => scope.end());
    // Whatever scrolls: the page stands in others, too.
    const options = { capture: true, passive: true, signal: scope.signal };
    inject(NgZone).runOutsideAngular(() =>
      document.addEventListener('scroll', () => this.measure(), options),
    );
  }

  private get page(): Element | null {
    return this.host.closest('zorv-page');
  }

  private measure(): void {
    // In a window 800 high, a top at -801 shows the button and one at -800 doesn't. Without a page
    // the 0 keeps it hidden.
    this.isFarDown.set((this.page?.getBoundingClientRect().top ?? 0) < -innerHeight);
  }

  /** The button goes: he reads on from the heading. */
  protected goUp(): void {
    this.page?.scrollIntoView();
    const heading = this.page?.querySelector('h1');
    if (!heading) return;
    // A heading takes no focus by itself; -1 lets code give it without adding a stop for the Tab
    // key.
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  }
}
