import { catchError, defer, from, map, of, type OperatorFunction, switchMap } from 'rxjs';
import { sentOnce } from '#base/sent-once';
import { CallFailure, isRefusal } from './failure';

/**
 * What comes of every answer of the bank: the data that `read` finds in it, or a `CallFailure` that says whether the bank
 * has refused ("no") or nobody knows ("open").
 *
 * A no is the bank's answer, with a reason or without, unless the browser has sent the request twice by itself: then the
 * bank may refuse what it has just done. By the status 401 it has let nobody in.
 *
 * @param path what the request's address holds.
 * @param isWhole false for a yes that says that some of it was not done. Its data come all the same, unless the request
 * was sent twice.
 */
export const judged =
  <Answer, Data>(
    path: string,
    read: (answer: Answer) => Data,
    isWhole: (data: Data) => boolean = () => true,
  ): OperatorFunction<Answer, Data> =>
  (request) =>
    defer(() => {
      const sent = { path, at: performance.now() };
      const unlessRepeated = <Told>(tell: () => Told) =>
        asStream(sentOnce(sent)).pipe(
          map((isOnce) => {
            if (isOnce) return tell();
            throw new CallFailure(200, '');
          }),
        );
      return request.pipe(
        map(read),
        switchMap((data) => (isWhole(data) ? of(data) : unlessRepeated(() => data))),
        catchError((why: unknown) => {
          if (!isRefusal(why) || why.status === 401) throw why;
          return unlessRepeated((): never => {
            throw why;
          });
        }),
      );
    });

const asStream = (isOnce: boolean | Promise<boolean>) =>
  typeof isOnce === 'boolean' ? of(isOnce) : from(isOnce);
