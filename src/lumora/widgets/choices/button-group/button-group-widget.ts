import { Component, Input } from '@angular/core';
import { ButtonGroup } from '../../../primitives/button-group/button-group';
import type { Changes } from '../../../primitives/core/changes';
import { type Choice, type Selection } from '../../../primitives/core/selection';
import { LumoraWidgetBase } from '../../core/widget-base';

/** Answers to choose from, each a button. */
@Component({
  selector: 'lumora-widget-basic-button-group',
  imports: [ButtonGroup],
  template: `
    <div [class]="buttonGrouptypeCssClass">
      <lumora-uiux-button-group
        [options]="options"
        [cssClass]="buttonCssClass"
        [buttonGrouptype]="buttonGrouptype"
        [initialButtonLoad]="initialButtonLoad"
        [groupAria]="a11yAria"
        (selectionUpdated)="checkboxChanged($event)"
      />
    </div>
  `,
})
export class ButtonGroupWidget extends LumoraWidgetBase<'checkboxChanged'> {
  /** New options start the choice anew. */
  @Input() options?: readonly Choice[];
  @Input() buttonCssClass?: string;
  /** Of any other type than "radio", several can be chosen. */
  @Input() buttonGrouptype?: string;
  @Input() buttonGrouptypeCssClass?: string;
  /** The buttons come in one after another. */
  @Input() initialButtonLoad?: boolean;

  /** What the customer chose last. */
  selection?: Selection;

  override lvDataChange(changes: Changes): void {
    if (changes['options']) this.selection = undefined;
  }

  protected checkboxChanged(selection: Selection): void {
    this.selection = selection;
    this.report('checkboxChanged', undefined, { item: selection, index: 0, checked: selection.selected });
  }
}
