import { Directive, type DoCheck, ElementRef, inject, Input } from '@angular/core';

/** The browser ticks a box by itself. Unlike `[checked]`, this puts it back when its owner has refused the tick. */
@Directive({ selector: 'input[lumoraTicked]', host: { class: 'tick-box' } })
export class Ticked implements DoCheck {
  @Input() lumoraTicked?: boolean;

  private readonly box = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  ngDoCheck(): void {
    this.box.checked = Boolean(this.lumoraTicked);
  }
}
