import { Directive, Input } from '@angular/core';
import { LumoraWidgetBase } from '../core/widget-base';

/** Tabs without pages of their own: the provider shows what belongs to the current one. */
@Directive()
export abstract class TabRow extends LumoraWidgetBase<'actionClicked'> {
  /** Follows the customer's choice. */
  @Input() currentIndex = 0;

  /** The keyboard comes in at the current tab, and where there is none at the first. */
  protected tabindexOf(index: number, count: number): number {
    const { currentIndex } = this;
    return index === (currentIndex >= 0 && currentIndex < count ? currentIndex : 0) ? 0 : -1;
  }

  protected actionClicked(event: Event, index: number, item: unknown): void {
    this.currentIndex = index;
    this.report('actionClicked', event, { item, index });
  }
}
