/** Runs the enrolment of the token that the customer sets up on the page that shows. */
import { blockPage } from '#legacy/runtime/page/loader';
import { advance, begin, type Enrolment, type News, type Step } from './enrolment';
import { hideProblem, road, tellProblem } from './flow';
import { GivenUp } from './refusal';

interface SetUp {
  readonly steps: readonly Step[];
  /** The customer hears of each failure before he has chosen his unlock code, not only of the first step's. */
  readonly tellsAtOnce?: boolean;
  readonly ready: (enrolment: Enrolment) => void;
  /** Leads away a customer who would not prove that it is he. */
  readonly giveUp: () => void;
}

const underWay = road.keep((): { take?: (news: News) => void } => ({}));

export function beginSetUp({ steps, tellsAtOnce = false, ready, giveUp }: SetUp): void {
  let state = begin(steps);
  underWay().take = take;
  if (state.phase === 'working') work();

  function take(news: News): void {
    // The customer has left meanwhile.
    if (underWay().take !== take) return;
    const { phase, step } = state;
    state = advance(steps, state, news);
    if (state.phase === 'ready') {
      leaveSetUp();
      ready(state);
    } else if (state.phase === 'failed') {
      if (state.problem instanceof GivenUp) {
        leaveSetUp();
        giveUp();
      } else if (state.unlockCode || tellsAtOnce || state.step === 0) {
        state = { ...state, isKnown: true };
        tellProblem(state.problem);
      }
    } else if (state.phase === 'working' && (phase !== 'working' || state.step !== step)) work();
  }

  function work(): void {
    const { step, reply, unlockCode } = state;
    void steps[step]?.take(reply, unlockCode).then(
      (next) => take({ type: 'taken', reply: next }),
      (problem: unknown) => take({ type: 'failed', problem }),
    );
  }
}

export const chooseUnlockCode = (unlockCode: string): void =>
  underWay().take?.({ type: 'chosen', unlockCode });

/** Holds the page until the enrolment is through with the customer's unlock code, or says why he can't have it. */
export async function takeUnlockCode(read: () => Promise<string>): Promise<void> {
  blockPage();
  hideProblem();
  try {
    chooseUnlockCode(await read());
  } catch (problem) {
    tellProblem(problem);
  }
}

/** Forgets the enrolment, with the unlock code. */
export function leaveSetUp(): void {
  underWay().take = undefined;
}
