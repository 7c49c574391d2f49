import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { type Chip, Chips } from '../../../primitives/chips/chips';
import type { Changes } from '../../../primitives/core/changes';
import type { Selection } from '../../../primitives/core/selection';
import type { State } from '../../../primitives/core/uiux-base';
import { LumoraService } from '../../../stores/lumora-service';
import { LumoraWidgetBase, surfaceOf } from '../../core/widget-base';
import { onCleared } from '../on-cleared';

/** Chips to choose from or to filter by. Both variations may hold the words of the control. */
@Component({
  selector: 'lumora-widget-basic-v2-chips',
  imports: [Chips],
  template: `
    <lumora-uiux-v2-chips
      [class]="hook('chip')"
      [options]="options"
      [selectedItems]="noneChosen"
      [isChoiceChip]="isChoiceChip"
      [variation]="classes(variation, layoutVariation)"
      [state]="state ?? stateOf('options')"
      [chipsAria]="a11yAria"
      (selectionUpdated)="selectionUpdated($event)"
    />
  `,
})
export class ChipsV2 extends LumoraWidgetBase<'selectionUpdated'> {
  /** New options start the choice anew. */
  @Input() options?: readonly Chip[];
  /** Only one can be chosen. */
  @Input() isChoiceChip?: boolean;
  /** Takes the place of the loading record of `options`. */
  @Input() state?: State;
  /** For the widget around it. */
  @Output() readonly dataFromChips = new EventEmitter<Selection>();

  /** What the customer chose last. */
  selection?: Selection;

  protected override readonly hookKey = 'chips';
  /** The control keeps the choice until it is given another list. */
  protected noneChosen?: readonly [];

  private readonly shared = inject(LumoraService);

  constructor() {
    super();
    onCleared(['chipsSelectedSubject', 'atmChipsSelectedSubject'], () => {
      this.noneChosen = [];
      this.selection = undefined;
    });
  }

  /** "grey" is about the chips, not about the ground behind them. */
  protected override get surface() {
    const surface = surfaceOf(this.variation);
    return surface === 'tinted' ? undefined : surface;
  }

  override lvDataChange(changes: Changes): void {
    if (changes['options']) this.selection = this.noneChosen = undefined;
  }

  protected selectionUpdated(selection: Selection): void {
    this.selection = selection;
    this.keepChoice(selection);
    if (selection.clickedItem) this.shared.setValue('chipsSelectedSubject', selection.clickedItem);
    this.dataFromChips.emit(selection);
    this.report('selectionUpdated', undefined, selection);
  }

  /** A provider that says which are chosen takes a choice back by giving the old options again. */
  private keepChoice({ clickedItem = '', clickedItems = [clickedItem] }: Selection): void {
    if (this.options?.some(({ checked }) => checked !== undefined))
      this.options = this.options.map((one) => ({ ...one, checked: clickedItems.includes(one.value) }));
  }
}
