import { Component, EventEmitter, Input, Output } from '@angular/core';
import { BackButton } from './back-button';

/** The bar on top of a page, with the way back. */
@Component({
  selector: 'page-header',
  imports: [BackButton],
  template: `
    <header class="page-header">
      <back-button [label]="backLabel" (click)="back.emit()" />
      <h1>{{ title }}</h1>
    </header>
  `,
})
export class PageHeader {
  @Input({ required: true }) title!: string;
  @Input({ required: true }) backLabel!: string;
  @Output() readonly back = new EventEmitter<void>();
}
