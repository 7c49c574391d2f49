import { Refusal } from './refusal';
import { remember } from './sessions';

const allowedFailures = 3;

interface Words {
  readonly wrong: Refusal;
  readonly blocked: Refusal;
}

/** Refuses a wrong secret of a card, and after three of them in a row a right one, too. */
export function countGuesses(): (card: object, isRight: boolean, refusals: Words) => void {
  const failures = remember(() => ({ count: 0 }));
  return (card, isRight, { wrong, blocked }) => {
    const failed = failures(card);
    const isPassed = failed.count < allowedFailures && isRight;
    failed.count = isPassed ? 0 : failed.count + 1;
    if (failed.count >= allowedFailures) throw blocked;
    if (!isPassed) throw wrong;
  };
}
