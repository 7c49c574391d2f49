import { Directive, ElementRef, EventEmitter, inject, Output } from '@angular/core';

/** A finger that has gone less, in pixels, has only slipped. */
const farEnough = 50;

/**
 * Tells of a finger that goes sideways over an element: 1 for what comes next, -1 for what was before. Neither a sheet nor
 * another such element inside counts. The screen's `touch-action` has to leave it these ways.
 */
@Directive({
  selector: '[swiped]',
  host: { 'data-swiped': '', '(pointerdown)': 'from = $event', '(pointerup)': 'end($event)' },
})
export class Swiped {
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  protected from?: PointerEvent;
  @Output() readonly swiped = new EventEmitter<1 | -1>();

  protected end({ target, pointerId, pointerType, clientX, clientY }: PointerEvent): void {
    const { from } = this;
    const isOwn = (target as Element).closest('dialog, [data-swiped]') === this.element;
    if (!isOwn || pointerType === 'mouse' || from?.pointerId !== pointerId) return;
    const [aside, down] = [clientX - from.clientX, clientY - from.clientY];
    if (Math.abs(aside) > Math.max(farEnough, 2 * Math.abs(down))) this.swiped.emit(aside < 0 ? 1 : -1);
  }
}
