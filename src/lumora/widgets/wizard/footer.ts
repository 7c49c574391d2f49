/*
 * Draws the entry row for one step: a box to type in, a dropdown when a dropdown step brings its
 * own options, or else a button that reports the click so that the options can come from
 * elsewhere. The text is not kept here. It is read from the conversation at each check, and each
 * change goes back there. The two flags held here only decide when an unfinished answer starts to
 * look wrong. Enter in the box and a click on the arrow take the same way out.
 */
import { Component } from '@angular/core';
import { Dropdown } from '../../primitives/dropdown/dropdown';
import { InputField } from '../../primitives/input/input';
import { basics } from '../core/basics';
import { isNo } from './step';
import { asTyped, decimalsOf, isAmount } from './typed-answer';
import { StepPiece } from './wizard-base';

/** Where a text, an amount or a date is typed, or one of many options is picked, and the arrow that sends it. */
@Component({
  selector: 'wizard-footer',
  imports: [basics, Dropdown, InputField],
  host: { class: 'lumora-step-wizard-footer-input-wrapper' },
  template: `
    @let name = step.title || step.fieldTitle;
    @if (step.type !== 'dropdown') {
      <lumora-uiux-v2-input
        [class]="hook('input')"
        [variation]="variation"
        [titleText]="name"
        [placeholder]="step.type === 'date' ? texts().Lbl_DatePattern : undefined"
        [prefix]="step.currencyCode || step.prefix"
        [fixedPoint]="decimalsOf(step)"
        [hideRightIcon]="true"
        [isError]="isRefused"
        [errorMsg]="step.errorMsg || texts().Txt_CheckAnswer"
        [value]="text"
        (valueChange)="doValueChange($event)"
        (focusOut)="leave()"
        (keydown.enter)="arrowClicked($event)"
      />
    } @else if (step.options?.length) {
      <lumora-uiux-dropdown
        class="lv-fill"
        [placeholder]="name"
        [options]="options"
        [selectedValue]="text"
        (selectedValueChange)="doValueChange($event)"
      />
    } @else {
      <lumora-uiux-v2-button
        class="lv-fill"
        variation="secondary-block-icon-right"
        icon="c-chevron-down"
        [text]="text || name"
        (action)="conversation.report('dropdownClicked', [index], $event.eventData)"
      />
    }
    <button
      type="button"
      class="button"
      [class]="hook('arrow')"
      [attr.aria-label]="texts().Btn_SendAnswer"
      [attr.aria-disabled]="!maySend || null"
      (mousedown)="$event.preventDefault()"
      (click)="arrowClicked($event)"
    >
      <lumora-uiux-v2-image-loader-component src="c-arrow-up" />
    </button>
  `,
  styles: `
    :host {
      position: sticky;
      bottom: 0;
      display: flex;
      align-items: flex-start;
      gap: var(--space-2);
      padding-block: var(--space-3);
      background: var(--page-ground, var(--paper));
    }

    /* Its middle is that of the box, whatever stands under that. */
    .button {
      flex: none;
      width: 3rem;
      min-height: 3rem;
      margin-top: var(--space-1);
      padding: 0;
      border-radius: 50%;
    }
  `,
})
export class WizardFooter extends StepPiece {
  protected readonly decimalsOf = decimalsOf;
  /**
   * Stays true from the first change on, while wasLeft falls back to false with each further
   * change.
   */
  private wasTyped = false;
  private wasLeft = false;

  protected get text(): string {
    return this.conversation.inputValue(this.step);
  }

  /**
   * The date is tested first, so a date step never gets the look of an amount.
   */
  protected get variation(): string | undefined {
    if (this.step.type === 'date') return 'date-with-slash';
    return isAmount(this.step) ? 'amount' : undefined;
  }

  protected get options() {
    return this.step.options?.map(({ name, value }) => ({ label: name, value }));
  }

  /**
   * Only undefined means that there is nothing to send. The arrow is marked with aria-disabled and
   * not disabled, so a click still reaches arrowClicked when this is false.
   */
  protected get maySend(): boolean {
    return this.conversation.answerFrom(this.step, this.text, this.market.format) !== undefined;
  }

  /** The page refuses what was sent until it is changed. A date is wrong until its last digit, and not scolded before. */
  protected get isRefused(): boolean {
    // Empty text never counts as sent, so a step without an answer is not shown as refused by the
    // page.
    const isSent = this.text !== '' && this.text === asTyped(this.step);
    if (isNo(this.step.isValid) && isSent) return true;
    if (!this.wasTyped && !this.wasLeft) return false;
    // With half a date typed, wasTyped is true and wasLeft false, so no error shows. Once the box
    // is left, the same text is marked. Other types are marked while typing.
    return !this.maySend && (this.wasLeft || this.step.type !== 'date');
  }

  protected doValueChange(text: string): void {
    [this.wasTyped, this.wasLeft] = [true, false];
    this.conversation.doValueChange(text, this.step);
  }

  protected leave(): void {
    // Copies wasTyped instead of setting true, so passing through an untouched box with the Tab
    // key raises no error.
    this.wasLeft = this.wasTyped;
    if (isAmount(this.step)) this.conversation.currencyValueSeparator(this.index, this.market.format);
  }

  protected arrowClicked(event: Event): void {
    // Set before sending, so that an empty or unfinished answer is marked even if nothing was
    // typed. The template stops mousedown on the arrow, which keeps the focus in the box, so leave
    // does not run first.
    this.wasLeft = true;
    this.conversation.arrowClicked(this.index, this.market.format, event);
  }
}
