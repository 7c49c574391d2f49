import { Directive, Input } from '@angular/core';
import type { CheckboxEntry } from '../../primitives/checkbox/checkbox';
import type { UiuxActionEvent } from '../../primitives/directives/action-event';
import type { EventType } from './event-types';
import type { Field } from './shows';
import { LumoraWidgetBase } from './widget-base';

/** A widget that may carry one check box. Its tick is kept and reported. */
@Directive()
export abstract class TickableWidget<Type extends EventType> extends LumoraWidgetBase<
  Type | 'checkboxChanged'
> {
  /** The box. After a tick it is a new record, which says whether it is `checked` now. */
  @Input() checkboxInputs?: CheckboxEntry;
  @Input() checkboxType?: string;

  /** For `*shows`. A box that has no name of its own goes by the text beside it. */
  protected box(aria: string, beside?: string): Field | undefined {
    const spoken = this.checkboxInputs?.labelText ? undefined : beside;
    return this.field('checkboxInputs', 'chk', { aria, spoken });
  }

  protected checkboxChanged(tap?: UiuxActionEvent): void {
    const checked = !this.checkboxInputs?.checked;
    if (!checked && this.checkboxType === 'radio') return;
    const item = (this.checkboxInputs = { ...this.checkboxInputs, checked });
    this.report<'checkboxChanged'>('checkboxChanged', tap, { item, index: 0, checked });
  }
}
