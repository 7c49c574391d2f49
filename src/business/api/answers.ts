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
 * For a change that answers how things stand then. Where its yes says nothing, the bank is asked; what it can't tell
 * either, the customer has to look up.
 */
export const orAsk = <Data extends object>(
  question: () => Observable<Asked<Data>>,
): OperatorFunction<Asked<Data>, Asked<Data>> =>
  switchMap((reply) => {
    if (!reply?.rs?.success || Object.keys(reply.rs.rsData ?? {}).length > 0) return of(reply);
    return question().pipe(
      tap((told) => rsData(told)),
      catchError((cause: unknown) => {
        throw new Error('It was done, and nobody knows what has come of it', { cause });
      }),
    );
  });
