import { Injectable } from '@angular/core';
import { isSame } from '#base/same';
import type { Answers, ChatQuestion } from '#business/questions';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { RiskSummary } from '../shared/risk-summaries';
import type { Facts, FlowKind, Given, Inquiry, Questionnaire, Rated, Section } from './records';
import { hasProfile } from './rules';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** He has a new risk profile, and has not been asked yet what he wants to protect. */
    irpSuccessfullyDone: boolean;
  }
}

/** Whose profile it is. */
interface Visit {
  readonly flow: FlowKind;
  readonly relationships: readonly RiskSummary[];
  readonly relationship?: RiskSummary;
  /** From several. The way back leads to them. */
  readonly isChosen?: true;
  /** Somebody waits for him, such as the order in whose middle he was. */
  readonly isAside?: true;
  /** An order has led him here for one that the bank makes no profile of in the app. */
  readonly isMissed?: true;
  readonly inquiry?: Inquiry;
}

interface Road extends Visit {
  /** Why he can't be asked now. */
  readonly hindrance?: string;
  readonly questionnaire?: Questionnaire;
  /** What the bank has said of him, and offers to choose from. */
  readonly given?: Given;
  /** What he has confirmed, by section. */
  readonly facts: Facts;
  /** What he finds in a section when he comes to it: also what he has left half answered. */
  readonly drafts: Facts;
  readonly edited?: { readonly section: Section; readonly fields: readonly ChatQuestion[] };
  /** He has come to the summary. From there he changes one section at a time. */
  readonly isSummedUp?: true;
  /** He knows that something is missing. */
  readonly knowsOfGaps?: true;
  /** What he has told of himself. */
  readonly isChanged?: true;
  readonly hasDeclared?: true;
  /** On this road he has been asked what he wants to protect. */
  readonly hasSaidNeeds?: true;
  /** He has told what he wants to protect, and the bank has it. */
  readonly needs?: Answers;
  readonly needsUpdate: Submission;
  readonly rated?: Rated;
  /** The rating that he has chosen, where it is not the one that follows from his answers. */
  readonly lowerRating?: string;
  /** He has seen his rating, and goes on to the terms. */
  readonly hasProceeded?: true;
  readonly hasAgreed?: true;
  readonly isUnfolded?: true;
  readonly update: Submission;
}

/** What the providers know of the profile that the customer looks at. */
@Injectable({ providedIn: 'root' })
export class ProfileRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      flow: 'irp',
      relationships: [],
      facts: {},
      drafts: {},
      update: new Submission(scope),
      needsUpdate: new Submission(scope),
    }));
  }

  get isKnowledge(): boolean {
    return this.state.flow === 'kne';
  }

  get sections(): readonly Section[] {
    return this.state.questionnaire?.sections ?? [];
  }

  /** Where the way back from the questions leads: to his profile, to his relationships, or out. */
  get origin() {
    const { inquiry, isChosen } = this.state;
    if (inquiry && hasProfile(inquiry)) return 'profile';
    return isChosen ? 'several' : 'one';
  }

  /** He would lose it: what he has not confirmed, or needs that the bank doesn't have yet. */
  get hasUnsaved(): boolean {
    const { isChanged, drafts, needs, inquiry } = this.state;
    const draft = drafts['needs'];
    return isChanged === true || (draft !== undefined && !isSame(draft, needs ?? inquiry?.needs ?? {}));
  }

  /** Forgets all answers, and stays with the same relationship. */
  beginAnew(change: Partial<Visit> = {}): void {
    const { flow, relationships, relationship, isChosen, isAside, inquiry } = this.state;
    this.begin({ flow, relationships, relationship, isChosen, isAside, inquiry, ...change });
  }
}
