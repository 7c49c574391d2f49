import { DestroyRef, Directive, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';

/** Reports a tap anywhere but on the element. */
@Directive({ selector: '[lumoraUiuxClickElseWhere]' })
export class ClickElseWhere {
  /** Nothing is reported while it is false. */
  @Input() enableClick?: boolean = true;
  @Output() readonly lumoraUiuxClickElseWhere = new EventEmitter<MouseEvent>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const hear = (event: MouseEvent) => {
      if (this.enableClick && !event.composedPath().includes(host)) this.lumoraUiuxClickElseWhere.emit(event);
    };
    // On the way down, so that the tap which brings the element about is not taken for one beside it.
    document.addEventListener('click', hear, true);
    inject(DestroyRef).onDestroy(() => document.removeEventListener('click', hear, true));
  }
}
