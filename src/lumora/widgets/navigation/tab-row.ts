import { Directive, Input } from '@angular/core';
import { LumoraWidgetBase } from '../core/widget-base';

/** Tabs without pages of their own: the provider shows what belongs to the current one. */
@Directive()
export abstract class TabRow extends LumoraWidgetBase<'actionClicked'> {
  /** Follows the customer's choice. */
  @Input() currentIndex = 0;

  /** Served pages may write the index as a text. */
  protected isCurrent(index: number): boolean {
    return index === Number(this.currentIndex);
  }

  protected actionClicked(event: Event, index: number, item: unknown): void {
    this.currentIndex = index;
    this.report('actionClicked', event, { item, index });
  }
}
