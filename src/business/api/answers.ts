/** What the bank's answers come to where several are asked at once. Each way is an operator; one alone is for `load`. */
import {
  catchError,
  defer,
  forkJoin,
  map,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
  tap,
} from 'rxjs';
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
 * The answers to several questions of one kind, in their order. For one that fails something else stands, and the others
 * stay. Where all fail, so does this.
 */
export const eachOr = <Answer, Else>(
  questions: readonly Observable<Answer>[],
  otherwise: Else,
): Observable<readonly (Answer | Else)[]> =>
  defer(() => {
    let failures = 0;
    const stay = catchError<Answer, Observable<Else>>((why) => {
      failures++;
      if (failures === questions.length) throw why;
      return of(otherwise);
    });
    return questions.length > 0 ? forkJoin(questions.map((question) => question.pipe(stay))) : of([]);
  });

/**
 * For a change whose next step needs what the bank's yes may leave out, and another service tells. Without that the
 * outcome is unknown, so nobody asks in this way for what a page only shows.
 *
 * @param question gets what the yes has brought, which may answer it already.
 */
export const thenAsk = <Told, Data extends object>(
  question: (told: Told) => Observable<Asked<Data>>,
): OperatorFunction<Asked<Told>, Asked<Data>> =>
  switchMap((reply) => {
    if (!reply?.rs?.success) return of(reply as Asked<never>);
    return question(reply.rs.rsData ?? ({} as Told)).pipe(
      tap((told) => rsData(told)),
      catchError((cause: unknown) => {
        throw new Error('It was done, and nobody knows what has come of it', { cause });
      }),
    );
  });
