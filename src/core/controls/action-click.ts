import { Directive, ElementRef, EventEmitter, inject, Output } from '@angular/core';

export interface ActionClickEvent {
  /** "MOUSE" also stands for the keyboard. */
  readonly type: 'TOUCH' | 'MOUSE';
  readonly eventData: MouseEvent;
}

const bringsItsOwnKeys = 'a, button, input, label, select, summary, textarea';

/**
 * `(r47ActionClick)` reports a tap on any element: once, whether it came from a finger, a mouse or a key, and
 * never for a scroll. What is not a control by itself becomes a button for the keyboard and for screen readers.
 */
@Directive({
  selector: '[r47ActionClick]',
  host: {
    '(click)': 'report($event)',
    '(keydown.enter)': 'press($event)',
    '(keydown.space)': 'press($event)',
  },
})
export class ActionClick {
  @Output() readonly r47ActionClick = new EventEmitter<ActionClickEvent>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Elements of the kit have a control inside. */
  private readonly isPlain = !this.element.matches(bringsItsOwnKeys) && !this.element.localName.includes('-');

  constructor() {
    if (!this.isPlain) return;
    for (const [name, value] of Object.entries({ role: 'button', tabindex: '0' }))
      if (!this.element.hasAttribute(name)) this.element.setAttribute(name, value);
  }

  report(event: PointerEvent): void {
    this.r47ActionClick.emit({ type: event.pointerType === 'touch' ? 'TOUCH' : 'MOUSE', eventData: event });
  }

  press(event: Event): void {
    if (!this.isPlain || event.target !== this.element) return;
    event.preventDefault();
    this.element.click();
  }
}
