/*
 * Draws the conversation's steps and the footer of the one that waits for typing, and reads both
 * anew from `Conversation` whenever its steps change. The current step carries `aria-current`, by
 * which `BubbleLayout` finds it to scroll to it or focus it; the focus needs the `tabindex` of -1.
 * The footer's loop runs over all steps to draw at most one, because tracking by step is what
 * gives another step a new footer. Clicks pass through this component before they reach a control,
 * so that the echo of a double tap can be dropped.
 */
import { Component, ElementRef, inject } from '@angular/core';
import { AriaAttributes } from '../../primitives/core/aria';
import { BubbleLayout } from './bubble-layout';
import { Conversation } from './conversation';
import { WizardFooter } from './footer';
import { isShown } from './step';
import { WizardStep } from './step-view';
import { StepWizardBase } from './wizard-base';

/** The steps one under the other, and the footer, which stays in view while the page scrolls. */
@Component({
  selector: 'wizard-chat',
  imports: [AriaAttributes, BubbleLayout, WizardFooter, WizardStep],
  template: `
    @let steps = conversation.steps();
    @let current = conversation.current;
    @let inFooter = conversation.inFooter;
    <div
      class="lvq-attr-bw-step-wizard lvq-attr-bw-step-wizard-footer-icon1 lumora-step-wizard-scroll kesl-lvq-step-wizard"
      [class]="wizard.wrapperCssClass"
      [class.section-end-roll]="wizard.doSectionEndAnimation"
      [lumoraAria]="wizard.a11yContainerAria"
      [bubbleLayout]="steps"
      [holdsStill]="wizard.temporaryDisableContentScrollTop"
    >
      @for (step of steps; track step.fieldId ?? $index) {
        @if (isShown(step)) {
          <wizard-step
            tabindex="-1"
            [attr.aria-current]="$index === current ? 'step' : null"
            [step]="step"
            [index]="$index"
            [previous]="steps[$index - 1]"
          />
        }
      }
      <!-- Each step has a footer of its own, which begins without complaints. -->
      @for (step of steps; track step.fieldId ?? $index) {
        @if ($index === inFooter) {
          <wizard-footer [step]="step" [index]="$index" />
        }
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      flex-direction: column;
      gap: var(--space-3);
    }

    .section-end-roll {
      visibility: hidden;
      opacity: 0;
      translate: 0 calc(-1 * var(--space-8));
      transition: all var(--calm) var(--ease);
    }
  `,
})
export class WizardChat {
  protected readonly wizard = inject(StepWizardBase);
  protected readonly conversation = inject(Conversation);
  /**
   * A template sees only members of its class, so the imported function has to be one.
   */
  protected readonly isShown = isShown;

  /**
   * The target of the last click that was let through.
   */
  private tapped?: Node;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Capturing lets this run before the listeners of the controls inside, which is the only time
    // at which the click can still be kept from them.
    host.addEventListener('click', (tap) => this.dropEcho(tap), { capture: true });
  }

  /** The second of a double tap meets what has taken the answered control's place: the next question, or "Submit". */
  private dropEcho(tap: MouseEvent): void {
    // `detail` counts the clicks of one series, so a first tap (1) and a key press (0) pass. A
    // second tap on a control that is still there passes too. A dropped tap is not remembered, so
    // a third of the same series is dropped as well.
    if (tap.detail > 1 && this.tapped?.isConnected === false) {
      tap.preventDefault();
      tap.stopPropagation();
    } else this.tapped = tap.target as Node;
  }
}
