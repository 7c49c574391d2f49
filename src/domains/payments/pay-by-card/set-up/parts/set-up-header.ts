import { Component, inject, Input } from '@angular/core';
import { PageHeader } from '#core/controls/page-header';
import { PayByCardEntry } from '../../entry';
import { setUpRoad } from '../road';

/** The bar of a step, from which the customer can leave the whole road at once. */
@Component({
  selector: 'set-up-header',
  imports: [PageHeader],
  template: '<page-header [title]="title" (leave)="closeFlow()" />',
})
export class SetUpHeader {
  private readonly entry = inject(PayByCardEntry);
  @Input({ required: true }) title!: string;

  protected closeFlow(): void {
    this.entry.leave(setUpRoad.state);
  }
}
