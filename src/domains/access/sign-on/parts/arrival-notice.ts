import { Component, inject, Input, type OnDestroy } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { dropNotice, type Notice, noticeIn } from '../notice';
import type { Content } from '../texts';

/** Why the customer is asked to sign on. Said once. */
@Component({
  selector: 'arrival-notice',
  imports: [controls],
  template: '<notice-box [title]="notice?.header | safeMarkup" [text]="notice?.message | safeMarkup" />',
  styles: ':host { display: contents; }',
})
export class ArrivalNotice implements OnDestroy {
  private readonly store = inject(AppStore);
  @Input({ required: true }) texts!: Content['signOn'];

  get notice(): Notice | undefined {
    return noticeIn(this.store, this.texts);
  }

  ngOnDestroy(): void {
    dropNotice(this.store);
  }
}
