/** What the bank's answers come to for those who ask. Each way is an operator, for a question that changes nothing. */
import { catchError, map, type Observable, of, type OperatorFunction } from 'rxjs';
import { type FormReply, rsData, type ServiceReply } from '#core/calls/reply';

type Asked<Data> = ServiceReply<Data> | null;

/** The data. A refusal, a broken line and an answer without data all come to null. */
export const dataOrNull = <Data>(): OperatorFunction<Asked<Data>, Data | null> => dataOr(null);

/** The same with another value for what isn't there. */
export const dataOr =
  <Data, Else>(otherwise: Else): OperatorFunction<Asked<Data>, Data | Else> =>
  (answers) =>
    answers.pipe(
      map((reply) => rsData(reply) ?? otherwise),
      catchError(() => of(otherwise)),
    );

/** The data. A refusal fails, as a broken line does: whoever asks says what to make of it. */
export const dataOrFailure =
  <Data>(): OperatorFunction<Asked<Data>, Data> =>
  (answers) =>
    answers.pipe(map(rsData));

/** The step that a form flow has reached. No answer at all fails: the flow can't go on. */
export const stepOrFailure =
  <Reply extends FormReply>(): OperatorFunction<Reply | null, Reply> =>
  (answers: Observable<Reply | null>) =>
    answers.pipe(
      map((reply) => {
        if (!reply) throw new Error('The flow has given no answer');
        return reply;
      }),
    );
