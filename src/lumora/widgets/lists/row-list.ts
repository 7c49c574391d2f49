import { Directive } from '@angular/core';
import type { InputsOf } from '../core/contract';
import type { EventType, WidgetEvent } from '../core/event-types';
import { waitingFor } from '../core/loading';
import { LumoraWidgetBase } from '../core/widget-base';
import type { RowEvent } from '../rows/label-icon-group-v2/inputs';
import type { LabelIconGroupV2 } from '../rows/label-icon-group-v2/label-icon-group-v2';

/** An entry of a list, in the words of the general row. Without a `payload` it is its own. */
export type RowRecord = InputsOf<LabelIconGroupV2>;

/** A widget that draws a general row for each of its entries. */
@Directive()
export abstract class RowList<Type extends EventType = never> extends LumoraWidgetBase<RowEvent | Type> {
  /** The entry that the last event came from, and its place in its list. */
  selectedItem?: RowRecord;
  selectedIndex?: number;

  /** What stands in for an entry, unless the page has loading records of its own. */
  protected readonly placeholder = waitingFor('title', 'desc');

  protected relayOf(item: RowRecord | undefined, index: number, event: WidgetEvent<RowEvent | Type>): void {
    this.selectedItem = item;
    this.selectedIndex = index;
    const { type, originalEvent, payload } = event as WidgetEvent;
    if (type !== 'checkboxChanged') return this.relay(event, item);
    // A row knows only its box, not which entry it stands for.
    this.report<'checkboxChanged'>(type, originalEvent, { ...payload, item, index });
  }
}
