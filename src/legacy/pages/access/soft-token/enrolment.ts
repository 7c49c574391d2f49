/**
 * How a soft token comes to be: phone and bank go through a row of steps, what one of them answers being the question
 * to the other, and the customer chooses his unlock code meanwhile.
 */
import type { FormReply } from '#base/flow';

export interface Step {
  /** Waits until the customer has chosen one. */
  readonly needsUnlockCode?: boolean;
  /** Makes the bank's next reply out of its last one. */
  take(reply: FormReply, unlockCode: string): Promise<FormReply>;
}

export interface Enrolment {
  readonly phase: 'working' | 'awaitsCode' | 'failed' | 'ready';
  /** Place of the step that is under way, or comes next. */
  readonly step: number;
  readonly reply: FormReply;
  /** Empty until it is chosen. */
  readonly unlockCode: string;
  readonly problem?: unknown;
  /** The customer knows of it. */
  readonly isKnown?: boolean;
}

export type News =
  | { readonly type: 'taken'; readonly reply: FormReply }
  | { readonly type: 'failed'; readonly problem: unknown }
  | { readonly type: 'chosen'; readonly unlockCode: string };

const nothing: FormReply = { status: 'success', errorCode: '0000' };

export const begin = (steps: readonly Step[], unlockCode = ''): Enrolment =>
  goTo(steps, { phase: 'working', step: 0, reply: nothing, unlockCode });

export function advance(steps: readonly Step[], state: Enrolment, news: News): Enrolment {
  switch (news.type) {
    case 'taken':
      return goTo(steps, { ...state, step: state.step + 1, reply: news.reply });
    case 'failed':
      return { ...state, phase: 'failed', problem: news.problem };
    case 'chosen': {
      const { unlockCode } = news;
      // What went wrong before he had chosen is news to the customer: it comes first. After that, he tries again.
      if (state.phase === 'failed' && (state.unlockCode || state.isKnown)) return begin(steps, unlockCode);
      const chosen = { ...state, unlockCode };
      return state.phase === 'awaitsCode' ? goTo(steps, chosen) : chosen;
    }
  }
}

function goTo(steps: readonly Step[], state: Enrolment): Enrolment {
  const next = steps[state.step];
  if (!next) return { ...state, phase: 'ready' };
  return { ...state, phase: next.needsUnlockCode && !state.unlockCode ? 'awaitsCode' : 'working' };
}
