/** What the bank's answers come to where several are asked at once. Each way is an operator; one alone is for `load`. */
import { catchError, map, type Observable, of, type OperatorFunction, switchMap, tap } from 'rxjs';
import { rsData, type ServiceReply } from '#core/calls/reply';

type Asked<Data> = ServiceReply<Data> | null;

/** The data, and for a refusal, a broken line and an answer without data something else. Alone, `map(rsData)` fails. */
export const dataOr =
  <Data, Else>(otherwise: Else): OperatorFunction<Asked<Data>, Data | Else> =>
  (answers) =>
    answers.pipe(
      map((reply) => rsData(reply) ?? otherwise),
      catchError(() => of(otherwise)),
    );

/**
 * For a change: after its yes, the bank is asked how things stand. What it can't tell then, the customer has to look up.
 */
export const thenAsk = <Data extends object>(
  question: () => Observable<Asked<Data>>,
): OperatorFunction<Asked<unknown>, Asked<Data>> =>
  switchMap((reply) => {
    if (!reply?.rs?.success) return of(reply as Asked<never>);
    return question().pipe(
      tap((told) => rsData(told)),
      catchError((cause: unknown) => {
        throw new Error('It was done, and nobody knows what has come of it', { cause });
      }),
    );
  });
