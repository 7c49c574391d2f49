import { Directive, Input } from '@angular/core';
import type { Chip } from '../../primitives/chips/chips';
import type { Changes } from '../../primitives/core/changes';
import type { Selection } from '../../primitives/core/selection';
import type { ButtonRecord } from '../core/button-record';
import type { EventType } from '../core/event-types';
import { LumoraWidgetBase } from '../core/widget-base';

/** One account as a card, with chips and a button under it. */
@Directive()
export abstract class AccountSelector<Type extends EventType = never> extends LumoraWidgetBase<
  Type | 'buttonClicked' | 'shieldButtonClicked'
> {
  /** Its picture. */
  @Input() imageSrc?: string;
  /** Its category, and a word for a special kind of account. */
  @Input() catagoryDesc?: string;
  @Input() gwLabel?: string;
  @Input() gwLabelVariation?: string;
  @Input() titleVariation?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** Picture and texts are faded. */
  @Input() isLocked?: boolean;
  @Input() chipOptions?: readonly Chip[];
  @Input() chipsVariation?: string;
  @Input() chipsLayoutVariation?: string;
  @Input() isChoiceChip?: boolean;
  @Input() actionButton?: ButtonRecord;

  /** What the customer chose last among the chips. */
  selection?: Selection;

  /** In a list, the card may have come to stand for another account. */
  override lvDataChange(changes: Changes): void {
    if (changes['chipOptions']) this.selection = undefined;
  }

  protected shieldButtonClicked(selection: Selection): void {
    this.selection = selection;
    if (!selection.defaultSelected && !this.mutes('chip'))
      this.report<'shieldButtonClicked'>('shieldButtonClicked');
  }
}
