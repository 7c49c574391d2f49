/** Turns the phone's answer into the operation's result. What it throws counts as a failure of the phone. */
export type Read<Answer, Result> = (answer: Answer) => Result;

/** Without a reader of its own an operation's result is the answer, whatever the types call it. */
export const asGiven = <Answer, Result = Answer>(answer: Answer): Result => answer as unknown as Result;

export const isTrue = (answer: string): boolean => answer === 'true';

export function json<Result>(answer: string): Result;
/** For rows that do not say what the text holds. */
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
