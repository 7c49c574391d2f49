import { Refusal } from './refusal';
import { remember } from './sessions';

const allowedFailures = 3;

export const tooManyTries = '1883';

export const tooOften = () =>
  new Refusal(tooManyTries, 'You have tried too often. Please call customer service.');

interface Words {
  readonly wrong: Refusal;
  readonly blocked?: Refusal;
}

/** Refuses a wrong secret of a card or a visit, and after three of them in a row a right one, too. */
export function countGuesses(): (about: object, isRight: boolean, refusals: Words) => void {
  const failures = remember(() => ({ count: 0 }));
  return (about, isRight, { wrong, blocked = tooOften() }) => {
    const failed = failures(about);
    const isPassed = failed.count < allowedFailures && isRight;
    failed.count = isPassed ? 0 : failed.count + 1;
    if (failed.count >= allowedFailures) throw blocked;
    if (!isPassed) throw wrong;
  };
}
