import { callPage } from './page';
import type { Operation } from './plugin';

/** Hands an answer to a receiver of the page: as it is, or unpacked into several values. */
export const to =
  <Answer>(path: string, unpack: (answer: Answer) => unknown[] = (answer) => [answer]) =>
  (answer: Answer): void =>
    callPage(path, ...unpack(answer));

/** Calls the first; when it throws, the second takes the same values. Serves receivers and operations. */
export const orElse =
  <Values extends unknown[], First, Second>(
    first: Operation<Values, First>,
    second: Operation<Values, Second>,
  ): Operation<Values, First | Second> =>
  (...values) => {
    try {
      first(...values);
    } catch {
      second(...values);
    }
  };

/** Swallows what the receiver throws. */
export const guarded = <Values extends unknown[]>(receiver: (...values: Values) => void) =>
  orElse(receiver, () => {});
