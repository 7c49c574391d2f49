import { Directive, Input, type OnChanges, reflectComponentType, type Type } from '@angular/core';
import { isSame } from '#base/same';
import type { Change } from '../../primitives/core/changes';
import type { LumoraWidgetBase } from './widget-base';

/**
 * Gives a nested widget its inputs from records, as the engine does for the rows of a list:
 * `#row [fills]="row" [fillsFrom]="[usual, entry]"`. Of two records that name an input, the later one holds.
 */
@Directive({ selector: '[fills]' })
export class Fills implements OnChanges {
  @Input({ required: true }) fills!: Pick<LumoraWidgetBase, 'lvDataChange'>;
  @Input({ required: true }) fillsFrom!: readonly (object | undefined)[];

  /** What the inputs held before they were first filled: the row may come to stand for an entry without them. */
  private readonly originals: Record<string, unknown> = {};
  private firstChange = true;

  ngOnChanges(): void {
    const { fills: widget, originals, firstChange } = this;
    const values = Object.assign({}, originals, ...this.fillsFrom) as Record<string, unknown>;
    const changes: Record<string, Change> = {};
    for (const { propName } of reflectComponentType(widget.constructor as Type<unknown>)?.inputs ?? []) {
      if (!(propName in values)) continue;
      const previousValue: unknown = Reflect.get(widget, propName);
      const currentValue = values[propName];
      if (!(propName in originals)) originals[propName] = previousValue;
      // What is equal stays as it is, or a list of options would start their choice anew.
      if (isSame(previousValue, currentValue)) continue;
      Reflect.set(widget, propName, currentValue);
      changes[propName] = { previousValue, currentValue, firstChange };
    }
    this.firstChange = false;
    widget.lvDataChange(changes);
  }
}
