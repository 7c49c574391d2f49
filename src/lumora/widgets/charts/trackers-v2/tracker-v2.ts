/*
 * Draws how a request stands as one card: texts and an icon at the top, an optional horizontal
 * stepper with a line of words, a column of step cards, and a box for a document. Inputs go
 * straight into the template; the one value worked out here is lastShown, which tells the loop
 * over the steps which card ends the line. Each entry of steps is spread over the inputs of a
 * VerticalTrackerCardV2, from which the type of an entry is taken. Taps on the link and on the box
 * go out as linkClicked and boxClicked.
 */
import { Component, Input } from '@angular/core';
import { ProgressStepper, type Step } from '../../../primitives/progress-stepper/progress-stepper';
import { basics } from '../../core/basics';
import { TrackerInputs } from './inputs';
import { VerticalTrackerCardV2 } from './vertical-tracker-card-v2';

/**
 * Picked from the card's class, so an entry follows the inputs it is bound to: a type changed
 * there carries over, and a renamed input stops this from compiling. The loop binds the six by
 * hand, so a further key needs a name here and a binding in the template.
 */
type TrackedStep = Readonly<
  Pick<
    VerticalTrackerCardV2,
    'title' | 'desc' | 'variation' | 'layoutVariation' | 'disableComponent' | 'a11yUIUXAria'
  >
>;

/** How a request stands: its steps side by side, or one under the other. */
@Component({
  selector: 'lumora-widget-basic-v2-tracker',
  imports: [basics, ProgressStepper, VerticalTrackerCardV2],
  template: `
    <div class="lv-stack whole" [lumoraAria]="a11yAria">
      <div class="lv-row">
        <div class="lv-stack lv-fill">
          <lumora-uiux-v2-label
            *shows="field('header', 'lbl6')"
            class="lv-note"
            [class]="headerCssCls"
            [contentValue]="header"
            [variation]="headerVariation"
          />
          @if (isTitleWithTag) {
            <div class="lv-cluster">
              <lumora-uiux-v2-label
                *shows="field('title', 'lbl1')"
                class="lv-title"
                [class]="titleCssCls"
                [contentValue]="title"
                [variation]="titleVariation"
              />
              <lumora-uiux-v2-label
                *shows="field('titleTag', 'lbl2')"
                [class]="titleTagCssCls"
                [contentValue]="titleTag"
                [variation]="titleTagVariation ?? 'tag'"
              />
            </div>
          } @else {
            <lumora-uiux-v2-label
              *shows="field('text', 'lbl7')"
              class="lv-title"
              [class]="textCssCls"
              [contentValue]="text"
              [variation]="textVariation"
            />
          }
          <lumora-uiux-v2-label
            *shows="field('link', 'lbl3')"
            [class]="linkCssCls"
            [contentValue]="link"
            [variation]="linkVariation ?? 'small-strong-tap'"
            [taps]="tap('linkClicked', 'lbl3')"
          />
          <lumora-uiux-v2-label
            *shows="field('desc')"
            class="lv-note"
            [class]="descCssCls"
            [contentValue]="desc"
            [variation]="descVariation"
          />
        </div>
        <lumora-uiux-v2-image-loader-component
          *shows="field('rightIcon', 'img-ldr1')"
          [class]="rightIconCssCls"
          [src]="rightIcon"
          [variation]="rightIconSize"
          [color]="rightIconColor"
        />
      </div>
      @if (dynamicStepper) {
        <lumora-uiux-v2-progress-stepper
          class="d-block lumora-mt-1"
          [class]="classes(hook('stepper1'), stepperCssCls)"
          [isTracker]="isTracker"
          [stepperContents]="stepperContents"
          [dynamicStepper]="dynamicStepper"
          [progressStepperAria]="ariaOf('progressStepper')"
        />
      }
      <lumora-uiux-v2-label
        *shows="field('stepperState', 'lbl8')"
        class="lv-note"
        [class]="stepperStateCssCls"
        [contentValue]="stepperState"
        [variation]="stepperStateVariation"
      />
      <div class="lv-stack course">
        @for (step of steps; track $index) {
          <lumora-widget-basic-v2-vertical-tracker-card
            [isVerticalStepper]="true"
            [title]="step.title"
            [desc]="step.desc"
            [variation]="step.variation"
            [layoutVariation]="classes(step.layoutVariation, $index === lastShown ? 'last' : '')"
            [disableComponent]="step.disableComponent"
            [a11yUIUXAria]="step.a11yUIUXAria"
          />
        }
      </div>
      @if (docIcon || content) {
        <div class="lv-row lv-box" [class]="boxCssCls" [taps]="tap('boxClicked', 'ldr1')">
          <lumora-uiux-v2-image-loader-component
            *shows="field('docIcon', 'img-ldr1')"
            [class]="docIconCssCls"
            [src]="docIcon"
            [variation]="docIconSize ?? 'small'"
            [color]="docIconColor"
          />
          <lumora-uiux-v2-label *shows="field('content')" variation="small" [contentValue]="content" />
        </div>
      }
    </div>
  `,
  styles: `
    .whole {
      gap: var(--space-4);
    }

    .course {
      gap: var(--space-5);
    }
  `,
})
export class TrackerV2 extends TrackerInputs<'boxClicked' | 'linkClicked'> {
  /** A line above all. */
  @Input() header?: string;
  @Input() headerVariation?: string;
  @Input() headerCssCls?: string;
  /** What the request is, unless the title and its tag take that place. */
  @Input() text?: string;
  @Input() textVariation?: string;
  @Input() textCssCls?: string;
  /**
   * Chooses one of two branches. When true, title and titleTag are drawn and text is left out;
   * when false or unset, text is drawn and a given title stays unseen.
   */
  @Input() isTitleWithTag?: boolean;
  /** The icon opposite the texts. */
  @Input() rightIcon?: string;
  /**
   * Has no fallback, unlike docIconSize, which becomes "small" when unset.
   */
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;
  @Input() rightIconCssCls?: string;
  /** There are steps side by side. */
  @Input() dynamicStepper?: boolean;
  /**
   * Read only while dynamicStepper is true; without that flag no stepper is created, whatever is
   * listed here.
   */
  @Input() stepperContents?: readonly Step[];
  @Input() isTracker?: boolean;
  @Input() stepperCssCls?: string;
  /** Says in words how they stand. */
  @Input() stepperState?: string;
  /**
   * Styles a label that stands outside the dynamicStepper branch, so stepperState does not depend
   * on the stepper being there.
   */
  @Input() stepperStateVariation?: string;
  @Input() stepperStateCssCls?: string;
  /** The steps one under the other. */
  @Input() steps?: readonly TrackedStep[];

  protected override readonly hookKey = 'tracker';

  /**
   * The loop compares this with $index and adds "last" to the layout of the card that matches,
   * whose styles then draw no line onward. Without it the line would run on towards a step that is
   * not shown. Ordered, Sent and a disabled Returned give 1, so the line ends at Sent. The index
   * counts disabled steps too, because the loop runs over the same full list.
   */
  protected get lastShown(): number | undefined {
    // Undefined without steps, and -1 when the list is empty or every step is disabled; neither
    // equals an $index, so no card gets "last". A step that leaves the flag out counts as shown.
    return this.steps?.findLastIndex(({ disableComponent }) => !disableComponent);
  }
}
