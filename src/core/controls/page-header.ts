import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { BackButton } from './back-button';
import { LineIcon } from './line-icon';
import { controlWords } from './words';

/**
 * The bar on top of a page, with the way back: to the screen before, unless somebody listens to `back`. Who listens to
 * `leave` has a way out of the whole road beside it.
 */
@Component({
  selector: 'page-header',
  imports: [BackButton, LineIcon],
  template: `
    <header class="page-header">
      <back-button [label]="backLabel" (click)="goBack()" />
      <h1>{{ title }}</h1>
      @if (leave.observed && canLeave) {
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="leaveLabel || words().Lbl_Close"
          (click)="leave.emit()"
        >
          <line-icon name="close" />
        </button>
      }
    </header>
  `,
})
export class PageHeader {
  private readonly animation = inject(AnimationService);
  protected readonly words = controlWords();
  @Input({ required: true }) title!: string;
  @Input() canLeave = true;
  /** Of a page that has its own. */
  @Input() backLabel = '';
  @Input() leaveLabel = '';
  @Output() readonly back = new EventEmitter<void>();
  @Output() readonly leave = new EventEmitter<void>();

  protected goBack(): void {
    if (this.back.observed) this.back.emit();
    else this.animation.routingService('backward', '', '');
  }
}
