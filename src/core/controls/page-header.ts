import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { BackButton } from './back-button';

/** The bar on top of a page, with the way back: to the screen before, unless somebody listens to `back`. */
@Component({
  selector: 'page-header',
  imports: [BackButton],
  template: `
    <header class="page-header">
      <back-button (click)="goBack()" />
      <h1>{{ title }}</h1>
    </header>
  `,
})
export class PageHeader {
  private readonly animation = inject(AnimationService);
  @Input({ required: true }) title!: string;
  @Output() readonly back = new EventEmitter<void>();

  protected goBack(): void {
    if (this.back.observed) this.back.emit();
    else this.animation.routingService('backward', '', '');
  }
}
