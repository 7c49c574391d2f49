import { Directive, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { EngineTexts } from '#lumora/texts';
import type { Aria } from '../../primitives/core/aria';
import type { State } from '../../primitives/core/uiux-base';
import { LumoraWidgetBase } from '../core/widget-base';
import { Conversation } from './conversation';
import type { WizardEvent } from './reports';
import type { Step } from './step';

const isUpdate = (type: WizardEvent) => type === 'inputUpdated' || type === 'addressInputUpdated';

/** What a page gives the step wizard of either generation. */
@Directive()
export abstract class StepWizardBase extends LumoraWidgetBase<WizardEvent> {
  /** The steps, with the answers so far. New ones take their place: a provider goes on from the reported `fields`. */
  @Input() set options(steps: readonly Step[] | undefined) {
    this.conversation.take(steps ?? []);
  }
  get options(): readonly Step[] | undefined {
    return this.conversation.steps();
  }
  /** Of what is typed in the footer, for the steps that say nothing of it: whether and what it has to match. */
  @Input() isMandatory?: boolean;
  @Input() currentRegex?: string;
  /** Groups stand on a tinted ground, and report their fields as they change. */
  @Input() payloadWithAllData?: boolean;
  /** Groups stay open when they are answered. */
  @Input() showAddressGroup?: boolean;
  /** Bubbles come one after the other, until the customer has worked in a group or on an amount. */
  @Input() firstLoad?: boolean = true;
  /** Milliseconds for which a choice that is made from the start shows, before it counts as the answer. */
  @Input() defaultSelectionDelay?: number = 1000;
  /** The page does not scroll to a new step. */
  @Input() temporaryDisableContentScrollTop?: boolean;
  /** The conversation rolls away, as when its section is through. */
  @Input() doSectionEndAnimation?: boolean;
  /** Long messages are folded, all of them or none. */
  @Input() showMore?: boolean = true;
  @Input() enableHtml?: boolean;
  /** Of a submit button whose step names none, and of the buttons that confirm a group. */
  @Input() buttonState?: State;
  @Input() addressStateMaintain?: State;
  @Input() a11yContainerAria?: Aria;
  /** The looks of the whole, and of its texts. */
  @Input() wrapperCssClass?: string;
  @Input() headerVariation?: string;
  @Input() headerCssClass?: string;
  @Input() subHeaderVariation?: string;
  @Input() subHeaderCssClass?: string;
  @Input() questionBubbleVariation?: string;
  @Input() questionCssClass?: string;
  @Input() answerBubbleVariation?: string;
  @Input() answerCssClass?: string;
  @Input() msgTextVariation?: string;
  @Input() iconColorVariation?: string;
  /** The looks of a step's button, of a submit button, and of one that confirms a group. */
  @Input() buttonVariationTwo?: string;
  @Input() buttonVariationThree?: string;
  @Input() buttonVariationFour?: string;
  /** The looks of chips under a question, in a group, and on their own. */
  @Input() chipsVariation2?: string;
  @Input() chipsVariation3?: string;
  @Input() chipsVariation4?: string;

  /** The step whose answer was marked as wrong, and tapped. */
  checkboxItem?: Step;

  protected readonly conversation = inject(Conversation);

  constructor() {
    super();
    this.conversation.reports.subscribe((event) => {
      const { type, payload } = event;
      // Chips and boxes tell of no tap. The browser knows which it is about, and of none after a wait.
      const originalEvent = event.originalEvent ?? (isUpdate(type) ? undefined : window.event);
      if (type === 'inputUpdated' || type === 'multipleCheckboxClicked') this.firstLoad = false;
      if (type === 'infoIconClicked')
        this.checkboxItem = this.options?.find(({ fieldId }) => fieldId === payload);
      this.payload = payload;
      this.events.emit({ ...event, originalEvent });
    });
  }

  override lvDataChange(): void {
    this.conversation.usual = { mandatory: this.isMandatory, regex: this.currentRegex };
  }
}

/** A piece of one step's picture. */
@Directive()
export abstract class StepPiece {
  @Input({ required: true }) step!: Step;
  @Input({ required: true }) index!: number;

  protected readonly wizard = inject(StepWizardBase);
  protected readonly conversation = inject(Conversation);
  protected readonly market = inject(AppUtils);
  protected readonly texts = inject(EngineTexts).current;

  /** An element's class for automated tests. */
  protected hook(code: string): string {
    return `lvq-attr-bw-step-wizard-${code}-${this.index}`;
  }
}
