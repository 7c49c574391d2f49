/** What the bank's answers come to where several questions belong together. One alone is for `load`. */
import {
  catchError,
  defer,
  forkJoin,
  map,
  type MonoTypeOperatorFunction,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
} from 'rxjs';
import { isRefusal } from '#core/calls/failure';

/** The answer, and for a refusal, a broken line and one without data something else. */
export const dataOr =
  <Data, Else>(otherwise: Else): OperatorFunction<Data, NonNullable<Data> | Else> =>
  (answers) =>
    answers.pipe(
      map((data) => data ?? otherwise),
      catchError(() => of(otherwise)),
    );

/** What else to go on with where the bank says no. Every other failure stays one. */
export const ifRefused = <Answer, Else>(
  otherwise: Observable<Else>,
): OperatorFunction<Answer, Answer | Else> =>
  catchError((why: unknown) => {
    if (isRefusal(why)) return otherwise;
    throw why;
  });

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
 * For a change: what its yes leaves out, the bank is asked for. It stays missing where the bank can't tell, since the change
 * is made in any case.
 */
export const orAsk = <Data extends object>(
  name: keyof Data,
  question: Observable<NoInfer<Partial<Data>>>,
): MonoTypeOperatorFunction<Data> =>
  switchMap((data) =>
    data[name] === undefined
      ? question.pipe(
          dataOr({}),
          map((told) => ({ ...data, ...told })),
        )
      : of(data),
  );
