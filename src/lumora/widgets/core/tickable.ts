import { Directive, Input } from '@angular/core';
import type { CheckboxEntry } from '../../primitives/checkbox/checkbox';
import type { EventType } from './event-types';
import { LumoraWidgetBase } from './widget-base';

/** A widget that may carry one check box. Its tick is kept and reported. */
@Directive()
export abstract class TickableWidget<Type extends EventType> extends LumoraWidgetBase<
  Type | 'checkboxChanged'
> {
  /** The box. After a tick it is a new record, which says whether it is `checked` now. */
  @Input() checkboxInputs?: CheckboxEntry;
  @Input() checkboxType?: string;

  protected checkboxChanged([item]: readonly CheckboxEntry[]): void {
    this.checkboxInputs = item;
    this.report<'checkboxChanged'>('checkboxChanged', undefined, { item, index: 0 });
  }
}
