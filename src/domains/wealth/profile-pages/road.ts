import { Injectable } from '@angular/core';
import type { ChatQuestion } from '#business/questions';
import { Submission } from '#core/step-up/submission';
import { Flow } from '#lumora/providers/flow';
import type { RiskSummary } from '../shared/risk-summaries';
import type { Facts, FlowKind, Inquiry, Questionnaire, Rated, Section } from './records';

/** Whose profile it is. */
interface Visit {
  readonly flow: FlowKind;
  readonly relationships: readonly RiskSummary[];
  readonly relationship?: RiskSummary;
  /** From several. The way back leads to them. */
  readonly isChosen?: true;
  readonly inquiry?: Inquiry;
  /** He has a new risk profile, and has not been asked yet what he wants to protect. */
  readonly irpSuccessfullyDone?: true;
}

interface Walk extends Visit {
  readonly questionnaire?: Questionnaire;
  /** What he has confirmed, by section. */
  readonly facts: Facts;
  /** What he finds in a section when he comes to it: also what he has left half answered. */
  readonly drafts: Facts;
  readonly edited?: { readonly section: Section; readonly fields: readonly ChatQuestion[] };
  /** He has come to the summary. From there he changes one section at a time. */
  readonly isSummedUp?: true;
  /** He knows that something is missing. */
  readonly isToldOfGaps?: true;
  readonly isChanged?: true;
  readonly hasDeclared?: true;
  readonly rated?: Rated;
  /** The rating that he has chosen, where it is not the one that follows from his answers. */
  readonly lowerRating?: string;
  readonly hasAgreed?: true;
  readonly isDone?: true;
  readonly update: Submission;
}

/** What both providers know of the profile that the customer looks at. */
@Injectable({ providedIn: 'root' })
export class ProfileRoad extends Flow<Walk> {
  constructor() {
    super((scope) => ({
      flow: 'irp',
      relationships: [],
      facts: {},
      drafts: {},
      update: new Submission(scope),
    }));
  }

  /** Where the way back from the questions leads: to his profile, to his relationships, or out. */
  get origin() {
    const { inquiry, isChosen } = this.state;
    if (inquiry?.existingRiskProfileDetails.riskRating) return 'profile';
    return isChosen ? 'several' : 'one';
  }

  /** Forgets all answers, and stays with the same relationship. */
  beginAnew(change: Partial<Visit> = {}): void {
    const { flow, relationships, relationship, isChosen, inquiry, irpSuccessfullyDone } = this.state;
    this.begin({ flow, relationships, relationship, isChosen, inquiry, irpSuccessfullyDone, ...change });
  }
}
