import { Component, Input } from '@angular/core';
import { controlWords } from '#core/controls/words';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import type { Length } from '../core/variations';
import { Icon } from '../icon/icon';
import { Label } from '../label/label';

export interface Step {
  readonly label?: string;
  readonly textVariation?: string;
  /** What is said of it where only the current step is named; else its label. */
  readonly stepperLabel?: string;
  /** A second line, for which there is room beside one other step at most. */
  readonly subValue?: string;
  readonly isDone?: boolean;
  /** Without one that says so, the last step that is done is the current one. */
  readonly isCurrent?: boolean;
}

/** More labels do not fit side by side on a small phone. */
const mostLabels = 4;

/** The steps of a road, and how many of them are done. */
@Component({
  selector: 'lumora-uiux-v2-progress-stepper, lumora-uiux-progress-stepper',
  imports: [Icon, Label],
  template: `
    <ol [attr.aria-label]="aria?.ariaLabel">
      @for (step of stepperContents; track $index) {
        <li [class.done]="step.isDone && !shimmers">
          <span class="circle">
            @if (step.isDone && !shimmers) {
              <lumora-uiux-v2-image-loader-component
                src="c-16-tick"
                [svgAria]="{ ariaLabel: words().Lbl_Done }"
              />
            } @else if (!isTracker && !shimmers) {
              <span aria-hidden="true">{{ $index + 1 }}</span>
            }
          </span>
          <lumora-uiux-v2-label
            [class]="'lvq-attr-prog-stepper-lbl-' + $index"
            [class.visually-hidden]="namesOnlyCurrent"
            [attr.aria-current]="$index === current ? 'step' : null"
            [contentValue]="step.label"
            [variation]="step.textVariation"
            [enableHtml]="enableHtml"
            [state]="state"
            [shimmerSize]="shimmerSize ?? 'small'"
            [labelAria]="aria?.stepLabel"
          />
          @if (step.subValue && $count <= 2) {
            <lumora-uiux-v2-label
              [class]="'lvq-attr-prog-stepper-lbl2-' + $index"
              [class.lumora-margin-when-two]="$count === 2"
              [contentValue]="step.subValue"
              [variation]="subTextVariation ?? 'tiny-normal-neutral'"
              [state]="state"
              [labelAria]="aria?.stepSubLabel"
            />
          }
        </li>
      }
    </ol>
    @if (namesOnlyCurrent && stepperContents?.[current]; as step) {
      <lumora-uiux-v2-label
        class="show"
        [class]="'lvq-attr-prog-stepper-lbl3-' + current"
        [contentValue]="step.stepperLabel ?? step.label"
        [variation]="step.textVariation"
        [state]="state"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      color: var(--ink-soft);
      font-size: var(--text-xs);
      text-align: center;
    }

    ol {
      display: flex;
    }

    li {
      position: relative;
      display: flex;
      flex: 1;
      flex-direction: column;
      align-items: center;
      min-width: 0;
      overflow-wrap: normal;
    }

    /* The line from the step before. */
    li + li::before {
      content: '';
      position: absolute;
      top: calc(0.75rem - 1px);
      right: calc(50% + 1rem);
      width: calc(100% - 2rem);
      height: 2px;
      background: var(--line);
    }

    .circle {
      display: grid;
      place-items: center;
      width: 1.5rem;
      height: 1.5rem;
      margin: 0 auto var(--space-1);
      border: 2px solid var(--line);
      border-radius: 50%;
      font-weight: 600;
    }

    .done + .done::before,
    .done > .circle {
      border-color: var(--action);
      background: var(--action);
      color: var(--on-action);
    }

    [aria-current],
    .show {
      color: var(--ink);
      font-weight: 600;
    }

    .show {
      font-size: var(--text-s);
    }
  `,
})
export class ProgressStepper extends LumoraUiuxBase {
  /** The steps. */
  @Input() stepperContents?: readonly Step[];
  /** Where not all labels fit, only the current step is named. */
  @Input() dynamicStepper?: boolean;
  /** The steps are the bank's to take, and have no numbers. */
  @Input() isTracker?: boolean;
  /** The labels are markup. */
  @Input() enableHtml?: boolean;
  /** The look of the second lines. */
  @Input() subTextVariation?: string;
  /** The width of the labels' placeholders. */
  @Input() shimmerSize?: Length;
  /** Names the list, and has the records of the labels and the second lines. */
  @Input('progressStepperAria') override aria?: Aria & {
    readonly stepLabel?: Aria;
    readonly stepSubLabel?: Aria;
  };

  protected readonly words = controlWords();

  protected get namesOnlyCurrent(): boolean {
    return Boolean(this.dynamicStepper) && (this.stepperContents?.length ?? 0) > mostLabels;
  }

  protected get current(): number {
    const steps = this.stepperContents ?? [];
    const named = steps.findIndex(({ isCurrent }) => isCurrent);
    return named >= 0 ? named : steps.findLastIndex(({ isDone }) => isDone);
  }
}
