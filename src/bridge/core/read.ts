/** Turns the phone's answer into the operation's result. What it throws counts as a failure of the phone. */
export type Read<Answer, Result> = (answer: Answer) => Result;

export const asGiven = <Answer>(answer: Answer): Answer => answer;

export const isTrue = (answer: string): boolean => answer === 'true';

export function json<Result>(answer: string): Result;
export function json(answer: string): unknown;
export function json(answer: string): unknown {
  return JSON.parse(answer);
}

/** Hands the result on outside the guard: what a callback throws must not call it a second time. */
export const reading =
  <Answer, Result>(
    read: Read<Answer, Result>,
    succeed: (result: Result) => void,
    fail?: ((error: unknown) => void) | null,
  ) =>
  (answer: Answer): void => {
    let result: Result;
    try {
      result = read(answer);
    } catch (error) {
      fail?.(error);
      return;
    }
    succeed(result);
  };
