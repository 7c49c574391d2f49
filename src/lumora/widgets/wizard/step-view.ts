/*
 * Draws one step from top to bottom: heading, messages, question, links, tag and note, and then
 * its ending. That is a plain bubble for a step of type "answer", a clickable bubble with the
 * given answer once the step is closed, or the controls while it is open. Answers live in the step
 * and events go to the conversation with the step's index, so little is kept here beyond the
 * checkbox entries. The switch between more and less text sits on the wizard and so is shared by
 * its steps.
 */
import { Component, Input } from '@angular/core';
import { Checkbox, type CheckboxEntry } from '../../primitives/checkbox/checkbox';
import { Content001 } from '../content/content-001/content-001';
import { basics } from '../core/basics';
import { WizardChoices } from './choices';
import { WizardGroup } from './group';
import { WizardPrompt } from './prompt';
import {
  answerLines,
  bubblesBefore,
  isAnswered,
  isForFooter,
  secondsPerBubble,
  type Step,
  type StepChoice,
  textOf,
} from './step';
import { StepPiece } from './wizard-base';

/** One step: what the bank says on the left, and on the right what the customer has answered. */
@Component({
  selector: 'wizard-step',
  imports: [basics, Checkbox, Content001, WizardChoices, WizardGroup, WizardPrompt],
  template: `
    @let aria = step.a11yUIUXAria;
    @let arrives = step.animationEnabled;
    @if (heading; as heading) {
      <lumora-uiux-v2-label
        [class]="hook(heading.code) + ' ' + (heading.cssClass ?? '')"
        [contentValue]="value"
        [variation]="heading.variation"
        [labelAria]="aria?.['value'] ?? { role: 'heading', ariaLevel: heading.level }"
      />
    }

    @for (message of step.messages; track $index) {
      @let title = message.fieldQuestionTitle || step.fieldQuestionTitle;
      @let waits = arrives && wizard.firstLoad;
      <div
        class="bubble lvq-word-break"
        [class.lumoraBubbleDelayQuestion]="step.fieldTitle ? arrives : waits"
        [style.animation-delay.s]="waits && !step.fieldTitle ? $index * secondsPerBubble : null"
      >
        @if (title) {
          <lumora-uiux-v2-label class="lv-title" [contentValue]="title" />
        }
        <lumora-uiux-v2-label
          [class]="(step.fieldTitle ? hook('lbl28') : hook('lbl4') + '-' + $index) + ' ' + questionCssClass"
          [contentValue]="message.msg"
          [variation]="wizard.questionBubbleVariation"
          [enableHtml]="wizard.enableHtml"
          [iconVariation]="message.infoIcon"
          [iconColorVariation]="wizard.iconColorVariation || 'tap'"
          [labelAria]="message.a11yUIUXAria?.['msg'] ?? aria?.['msg']"
          [lumoraUiuxActionClickDisable]="!step.istapable || !!title"
          (lumoraUiuxActionClick)="conversation.tapLabel(message.msg, $event.eventData)"
        />
      </div>
    }

    @if (step.fieldTitle) {
      <div
        class="bubble lumora-stepwiz-question"
        [class]="hook('question')"
        [class.lumora-stepwiz-animation]="arrives"
        [style.animation-delay.s]="questionDelay"
      >
        <wizard-prompt
          [class]="hook(questionCode) + ' ' + questionCssClass"
          [step]="step"
          [index]="index"
          [variation]="wizard.questionBubbleVariation"
        />
        @if (step.descText) {
          <lumora-uiux-v2-label
            class="lv-note"
            [class]="hook('lbl141')"
            [contentValue]="step.descText"
            [enableHtml]="wizard.enableHtml"
            [labelAria]="aria?.['descText']"
          />
        }
        @if (offersChoices) {
          <wizard-choices class="fitted lumora-mt-1 lumora-mb-1" [step]="step" [index]="index" />
        }
      </div>
    } @else if (offersChoices) {
      <wizard-choices [step]="step" [index]="index" />
    }

    @if (step.textArrayMultilinks?.length) {
      <div class="bubble" [class.lumoraBubbleDelayQuestion]="arrives">
        <lumora-widget-basic-content-template-001
          [textArrayMultilinks]="step.textArrayMultilinks"
          [textVariation]="step.textVariation"
          [link2Variation]="step.linkVariation"
          [enableHtml]="wizard.enableHtml"
          (dataFromContentTemp)="
            conversation.report('labelLinkClicked', [index], $event.originalEvent, { link: $event.payload })
          "
        />
      </div>
    }

    @if (step.titleTag) {
      <lumora-uiux-v2-label
        [class]="hook('tt-lbl11')"
        [contentValue]="step.titleTag"
        [variation]="step.titleTagVariation || 'tag-info'"
        [labelAria]="aria?.['titleTag']"
      />
    }
    @if (step.messageText || step.radioOption) {
      <div class="lv-row">
        @if (step.radioOption) {
          <lumora-uiux-v2-checkbox
            [class.lv-fill]="!step.messageText"
            [checkBoxInputs]="[step.radioOption]"
            [checkboxAria]="{ ariaLabel: step.messageText }"
            (checkboxResult)="conversation.checkBoxClicked($event[0]?.checked, index)"
          />
        }
        @if (step.messageText) {
          <wizard-prompt
            says="messageText"
            [class]="step.additionalTextVariation ? hook('lbl13') + ' lumora-font-bold' : hook('lbl11')"
            [class.lumora-color-darker]="step.infoIcon || step.additionalTextVariation"
            [class.lumora-font-normal]="!step.infoIcon && !step.additionalTextVariation"
            [step]="step"
            [index]="index"
            [variation]="messageVariation"
          />
        }
      </div>
    }

    @for (entry of step.additionalMessages; track $index) {
      <div class="bubble">
        <lumora-uiux-v2-label
          [class]="hook('lbl27') + (wizard.showMore ? ' lumora-show-less' : ' lumora-show-more')"
          [contentValue]="entry.additionalMessageText"
          [enableHtml]="wizard.enableHtml"
          [labelAria]="entry.a11yUIUXAria?.['additionalMessageText']"
        />
        <lumora-uiux-v2-label
          class="lv-link lvq-attr-bw-step-wizard-lbl-sm"
          [class]="hook('lbl98')"
          [attr.aria-expanded]="!wizard.showMore"
          [contentValue]="
            wizard.showMore ? entry.showMore || texts().Lbl_ShowMore : entry.showLess || texts().Lbl_ShowLess
          "
          (lumoraUiuxActionClick)="wizard.showMore = !wizard.showMore"
        />
      </div>
    }

    @if (step.type === 'answer') {
      <div class="bubble answer" [class.lumora-stepwiz-animation]="arrives">
        <lumora-uiux-v2-label
          [class]="hook('lbl3') + ' ' + answerCssClass"
          [contentValue]="value"
          [variation]="wizard.answerBubbleVariation"
          [labelAria]="aria?.['value']"
        />
      </div>
    } @else if (!isOpen) {
      @if (answer.length > 0) {
        @let isWrong = step.iseditlabel === false;
        <button
          type="button"
          class="bubble answer lv-answer-bubble"
          [class.wrong]="isWrong"
          [class.lumora-stepwiz-animation]="arrives"
          (click)="conversation.editIconClickedPayLoad(index, $event)"
        >
          <span class="lv-fill">
            @for (line of answer; track $index) {
              <lumora-uiux-v2-label
                [class]="hook(answerCode) + ' ' + answerCssClass"
                [contentValue]="line"
                [variation]="wizard.answerBubbleVariation"
                [labelAria]="$count > 1 ? undefined : (aria?.['value'] ?? aria?.['values'])"
              />
            }
          </span>
          <lumora-uiux-v2-image-loader-component
            variation="xsmall"
            [src]="isWrong ? 'c-fields-error' : 'c-edit'"
            [svgAria]="{ ariaLabel: isWrong ? texts().Txt_CheckAnswer : texts().Btn_Edit }"
          />
        </button>
      }
    } @else {
      @if (step.type === 'checkbox') {
        <div role="group" [attr.aria-label]="step.fieldTitle">
          @for (option of step.options; track $index) {
            <lumora-uiux-v2-checkbox
              [checkBoxInputs]="boxOf(option)"
              (checkboxResult)="
                conversation.updateValueChecked(
                  { key: option.key ?? option.value, checked: $event[0]?.checked },
                  index
                )
              "
            />
          }
        </div>
      }
      @if (step.fieldGroup) {
        <div
          class="group lv-options"
          [class]="wizard.firstLoad ? 'lumora-sliding-up' : 'lumora-show-answer'"
          [class.lumora-step-wizard-multi-grp-bgcolor]="wizard.payloadWithAllData"
        >
          @if (step.fieldGroupTitle) {
            <lumora-uiux-v2-label
              class="lv-title lumora-marriage-status-label lumora-multiple-checkbox-title"
              [class]="hook('lbl71')"
              [contentValue]="step.fieldGroupTitle"
              [variation]="step.fieldTitleVariation"
              [labelAria]="aria?.['fieldGroupTitle']"
            />
          }
          <wizard-group
            [class]="
              'lumora-step-wizard-' + (step.type === 'multiple' ? 'multiple' : 'address') + '-group-inner'
            "
            [step]="step"
            [index]="index"
          />
        </div>
      }
      @if (step.buttonLabelName) {
        <lumora-uiux-v2-button
          class="lumora-btn-spacing"
          [class]="hook(button.code)"
          [class.lumora-pt-4]="wizard.payloadWithAllData && button.type === 'addressEventclick'"
          [text]="step.buttonLabelName"
          [variation]="button.variation"
          [state]="button.state"
          [buttonAria]="aria?.[button.code]"
          (action)="conversation.press(button.type, index, market.format, $event.eventData)"
        />
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: var(--space-2);
      outline: none;
      scroll-margin-block: var(--space-3) calc(var(--dynamic-padding) + var(--space-3));
    }

    /* The width that the layout gives it is that of its content. */
    .bubble {
      box-sizing: content-box;
      display: flex;
      flex-direction: column;
      gap: var(--space-1);
      width: fit-content;
      max-width: calc(100% - var(--space-8));
      padding: var(--space-3) var(--space-4);
      border: 0;
      border-radius: var(--radius-l) var(--radius-l) var(--radius-l) var(--radius-s);
      background: var(--neutral-soft);
      overflow-wrap: anywhere;
    }

    .bubble > lumora-uiux-v2-label {
      width: fit-content;
    }

    .answer {
      flex-direction: row;
      align-items: center;
      align-self: flex-end;
      gap: var(--space-3);
      border-radius: var(--radius-l) var(--radius-l) var(--radius-s);
      background: var(--action);
      color: var(--on-action);
      font: inherit;
      text-align: start;
    }

    button.answer {
      cursor: pointer;
    }

    .wrong {
      background: var(--bad-soft);
      color: var(--bad);
    }

    .lumora-show-less {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }

    .lumora-step-wizard-multi-grp-bgcolor {
      padding: var(--space-3);
      border-radius: var(--radius-m);
      background: var(--brand-soft);
    }

    .lumora-btn-spacing {
      margin-top: var(--space-1);
    }

    @media (prefers-reduced-motion: no-preference) {
      .lumoraBubbleDelayQuestion,
      .lumora-stepwiz-animation,
      .lumora-sliding-up {
        animation: arrive var(--calm) var(--ease) backwards;
      }
    }

    @keyframes arrive {
      from {
        opacity: 0;
        translate: 0 var(--space-3);
      }
    }
  `,
})
export class WizardStep extends StepPiece {
  /**
   * Read only for the delay of the question on first load, which depends on the bubbles that come
   * before it.
   */
  @Input() previous?: Step;

  /**
   * The template multiplies this by a message's place: on first load, in an animated step without
   * a fieldTitle, the message at place 2 starts after twice this time.
   */
  protected readonly secondsPerBubble = secondsPerBubble;
  /** An answer that did not hold comes back as another option, which sets its box right. */
  private readonly boxes = new WeakMap<StepChoice, readonly CheckboxEntry[]>();

  /**
   * Returns the same array for the same option object. A new array at each check would reach the
   * checkbox as a changed input every time.
   */
  protected boxOf(option: StepChoice): readonly CheckboxEntry[] {
    const { name: labelText, checked, disabled } = option;
    // Name, checked and disabled are copied when the option is first seen. A later change inside
    // that same object does not show, so a new state has to arrive as a new option object. The
    // weak map lets go of options that nothing else holds.
    const box = this.boxes.get(option) ?? [{ labelText, checked, disabled }];
    this.boxes.set(option, box);
    return box;
  }

  protected get value(): string {
    return textOf(this.step);
  }

  /**
   * Chooses between the controls and the answer bubble. An answered step with a fieldGroup is open
   * again while showAddressGroup is set on the wizard. An answered step without one stays closed
   * whatever that flag says.
   */
  protected get isOpen(): boolean {
    return !isAnswered(this.step) || Boolean(this.wizard.showAddressGroup && this.step.fieldGroup);
  }

  /**
   * Checkbox steps are left out because the template draws their boxes itself, and footer steps
   * because they are answered in the footer. An empty options array still counts as options here.
   */
  protected get offersChoices(): boolean {
    const { step } = this;
    return this.isOpen && Boolean(step.options) && step.type !== 'checkbox' && !isForFooter(step);
  }

  /** A question that was passed over has a bubble too, or it could not be opened again. */
  protected get answer(): readonly string[] {
    const { step } = this;
    // A heading shows its text at the top, so it gives no answer lines that would repeat it.
    const lines = this.heading ? [] : answerLines(step);
    const asks = isForFooter(step) || step.options || step.fieldGroup;
    // A closed step with options but no lines yields the one line Txt_NoAnswer. A step that asks
    // nothing yields an empty list, and the template then draws no bubble.
    return lines.length === 0 && asks ? [this.texts().Txt_NoAnswer] : lines;
  }

  protected get questionDelay(): number {
    // On first load the question waits for the bubbles before it: if bubblesBefore gives 3, the
    // delay is three times secondsPerBubble. Afterwards it is one bubble's time, however many
    // stand above. The backwards fill of the animation keeps the bubble hidden during that wait.
    return secondsPerBubble * (this.wizard.firstLoad ? bubblesBefore(this.previous) : 1);
  }

  protected get questionCode(): string {
    const { infoIcon, deleteIcon, descText, fieldGroup } = this.step;
    // An icon or a description wins over the group: a step with both descText and fieldGroup gets
    // lbl14, not lbl15.
    if (infoIcon || deleteIcon || descText) return 'lbl14';
    return fieldGroup ? 'lbl15' : 'question-label';
  }

  protected get answerCode(): string {
    // The group is tested before the type and the number of lines, so a grouped step of type
    // "multiple" gets answer-lbl40 even when its answer has one line.
    if (this.step.fieldGroup) return this.step.type === 'multiple' ? 'answer-lbl40' : 'answer-lbl31';
    // Has to come before the count, or several ticked boxes would get answer-lbl32.
    if (this.step.type === 'checkbox') return 'answer-lbl41';
    // The text for a missing answer counts as one line and so gets answer-label. Two lines or more
    // get answer-lbl32.
    return this.answer.length > 1 ? 'answer-lbl32' : 'answer-label';
  }

  /**
   * The template joins this to other class names with a plus sign, where undefined would end up as
   * a class called "undefined".
   */
  protected get questionCssClass(): string {
    return this.wizard.questionCssClass ?? '';
  }

  /**
   * Empty rather than undefined for the same reason. It goes on the plain answer bubble and on
   * each line of the clickable one.
   */
  protected get answerCssClass(): string {
    return this.wizard.answerCssClass ?? '';
  }

  protected get messageVariation(): string {
    const { labelVariation, additionalTextVariation, radioOption } = this.step;
    // The step's own choices come before the wizard's. An empty string is passed over like a
    // missing value, because these are joined with || and not with ??.
    const given = labelVariation || additionalTextVariation || this.wizard.msgTextVariation;
    // Reached with nothing given: a note beside a checkbox becomes "small", and a note that stands
    // alone becomes "small-message-info".
    return given || (radioOption ? 'small' : 'small-message-info');
  }

  /**
   * Undefined for a step that is no heading. The template uses that to draw none, and the answer
   * getter to tell whether lines may be shown. The level reaches screen readers only when the step
   * brings no aria of its own for "value".
   */
  protected get heading() {
    const { headerVariation, headerCssClass, subHeaderVariation, subHeaderCssClass } = this.wizard;
    if (this.step.type === 'header')
      return {
        code: 'lbl1',
        level: 2,
        variation: headerVariation || 'secondary-strong',
        cssClass: headerCssClass,
      };
    if (this.step.type !== 'subHeader') return undefined;
    // One level below the header, so that the outline read aloud nests sub-headings under it.
    return {
      code: 'lbl2',
      level: 3,
      variation: subHeaderVariation || 'neutral',
      cssClass: subHeaderCssClass,
    };
  }

  /**
   * The type is the event passed to conversation.press. The code serves twice, as the name given
   * to hook and as the key into the step's aria texts, so changing it touches both. The template
   * draws this only for an open step with a buttonLabelName.
   */
  protected get button() {
    const { step, wizard } = this;
    // Tested first, so a submit step that also has options or a fieldGroup still sends submitData.
    if (step.type === 'submit') {
      // The step's variation wins over the wizard's, and the default applies when both are missing
      // or empty. The state below follows the same order but has no default.
      const variation = step.btnVariation || wizard.buttonVariationThree || 'lumora-primary-block';
      return {
        type: 'submitData',
        code: 'button3',
        variation,
        state: step.buttonState || wizard.buttonState,
      } as const;
    }
    if (step.options || step.fieldGroup) {
      const variation = wizard.buttonVariationFour || 'secondary-block';
      // The template compares with this same word to add space above the button, so both must be
      // changed together. Unlike the submit button, this one takes its look and state from the
      // wizard alone.
      return {
        type: 'addressEventclick',
        code: 'button4',
        variation,
        state: wizard.addressStateMaintain,
      } as const;
    }
    // What remains is a step with neither options nor a fieldGroup. Its variation has no default
    // and may be undefined, and no state from the step or the wizard is passed on.
    return {
      type: 'tapButton',
      code: 'button2',
      variation: wizard.buttonVariationTwo,
      state: undefined,
    } as const;
  }
}
