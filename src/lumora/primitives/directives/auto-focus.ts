import { type AfterViewInit, Directive, ElementRef, inject, Input } from '@angular/core';

@Directive({ selector: '[lumoraUiuxAutoFocus]' })
export class AutoFocus implements AfterViewInit {
  /** When true, the element takes the focus as it appears. */
  @Input() lumoraUiuxAutoFocus?: boolean;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngAfterViewInit(): void {
    if (this.lumoraUiuxAutoFocus === true) this.host.focus();
  }
}
