import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import type { Outcome } from '#base/outcome';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';

/** The request goes out once `proof` has answered true. Ends in exactly one outcome, and never fails. */
export const submit = <Data>(
  proof: Observable<boolean>,
  request: Observable<ServiceReply<Data> | null>,
): Observable<Outcome<Data, CallFailure>> => {
  const sent = request.pipe(
    map((reply) => ({ kind: 'done', reply: rsData(reply) }) as const),
    catchError((why: unknown) => of(isRefusal(why) ? ({ kind: 'refused', why } as const) : unknown)),
  );
  return proof.pipe(
    switchMap((hasPassed) => (hasPassed ? sent : of({ kind: 'left' } as const))),
    catchError((why: CallFailure) => of({ kind: 'refused', why } as const)),
  );
};

const unknown = { kind: 'unknown' } as const;

/** The bank has said no, and why. A fault of its own, or silence, leaves open what has happened. */
const isRefusal = (error: unknown): error is CallFailure =>
  error instanceof CallFailure && error.customCode !== '' && (error.status ?? 500) < 500;
