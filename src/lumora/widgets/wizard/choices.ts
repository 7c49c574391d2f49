/*
 * Draws the options of a question as chips or as buttons, whichever `CHOICE_CONTROL` says, and
 * hands what is chosen to the conversation. Both controls report to `selectionUpdated`, which lets
 * a default wait and then calls `choose`; that picks the conversation's method by whether the
 * question is a step or a field of its group. `position` decides the classes, the chips'
 * variation, and whether a control may be asked to report its default at all.
 */
import { Component, DestroyRef, inject, InjectionToken, Input } from '@angular/core';
import { Scope } from '#base/scope';
import { ButtonGroup } from '../../primitives/button-group/button-group';
import { Chips } from '../../primitives/chips/chips';
import type { Selection } from '../../primitives/core/selection';
import type { Question } from './step';
import { StepPiece } from './wizard-base';

export const CHOICE_CONTROL = new InjectionToken<'buttons' | 'chips'>('what a generation draws choices with');

/** The options of a step, or of a field in its group. */
@Component({
  selector: 'wizard-choices',
  imports: [ButtonGroup, Chips],
  template: `
    @let name = { ariaLabel: question.fieldTitle };
    @if (control === 'chips') {
      <lumora-uiux-v2-chips
        [class]="chipsClasses"
        [class.lumora-d-flex]="step.chipsVariation?.includes('fullwidth')"
        [options]="question.options"
        [variation]="step.chipsVariation || usualVariation"
        [isChoiceChip]="step.isChoiceChip"
        [isDefaultEmitRequired]="step.animationEnabled && position !== 1"
        [chipsAria]="name"
        (selectionUpdated)="selectionUpdated($event)"
      />
    } @else {
      <lumora-uiux-button-group
        [class]="position === 3 ? 'buttonGroupComponent' + step.fieldId + ' ' + step.fieldId : ''"
        [options]="question.options"
        [buttonGrouptype]="question.buttonGrouptype"
        [maxSelection]="step.maxSelection"
        [initialButtonLoad]="step.animationEnabled && position !== 1"
        [groupAria]="name"
        (selectionUpdated)="selectionUpdated($event)"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class WizardChoices extends StepPiece {
  /** The field's place in the step's group. */
  @Input() group?: number;

  protected readonly control = inject(CHOICE_CONTROL);
  /**
   * Holds the defaults that still wait, and ends with the component.
   */
  private readonly shown = new Scope();

  constructor() {
    super();
    inject(DestroyRef).onDestroy(() => this.shown.end());
  }

  protected get question(): Question {
    // Compared with undefined, since 0 is the first field. A field that the step lacks gives an
    // empty question.
    return this.group === undefined ? this.step : (this.step.fieldGroup?.[this.group] ?? {});
  }

  /** As the test classes count: on its own, under a question, or in a group. */
  protected get position(): 1 | 3 | 4 {
    if (this.group !== undefined) return 4;
    return this.step.fieldTitle ? 3 : 1;
  }

  /**
   * Used where the step names no variation, or an empty one. The numbers of the inputs don't
   * follow the positions: 1 takes `chipsVariation4`, 3 takes `chipsVariation2` and 4 takes
   * `chipsVariation3`.
   */
  protected get usualVariation(): string | undefined {
    const { chipsVariation2, chipsVariation3, chipsVariation4 } = this.wizard;
    return { 1: chipsVariation4, 3: chipsVariation2, 4: chipsVariation3 }[this.position];
  }

  /**
   * In position 3 the id follows the index with nothing between: index 2 and "city" give
   * "lvq-attr-bw-step-wzd-chips-3-2city city". In the others the id is left out.
   */
  protected get chipsClasses(): string {
    const { fieldId = '' } = this.step;
    const hook = `lvq-attr-bw-step-wzd-chips-${this.position}-${this.index}`;
    return this.position === 3 ? `${hook}${fieldId} ${fieldId}` : hook;
  }

  /**
   * The customer's own choice counts at once; a default is held back by the wizard's
   * `defaultSelectionDelay`, or by 0 without one.
   */
  protected selectionUpdated(selection: Selection): void {
    if (!selection.defaultSelected) return this.choose(selection);
    this.shown.after(this.wizard.defaultSelectionDelay ?? 0, () => this.choose(selection));
  }

  private choose(selection: Selection): void {
    const { conversation, index, group } = this;
    // The first method answers the step and, for a "multipleCheckbox", gathers the values of all
    // its fields. The second records a field's choice and leaves its step open, because the rest
    // of the group may still be empty.
    if (group === undefined || this.step.type === 'multipleCheckbox')
      conversation.selectionUpdated(selection, index, group);
    else
      conversation.selectionUpdatedforAddressGroup(selection, [index, group], this.wizard.payloadWithAllData);
  }
}
