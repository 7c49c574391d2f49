import { map, type MonoTypeOperatorFunction, type Observable, of, switchMap } from 'rxjs';
import { dataOr } from '#business/api/answers';
import type { ServiceReply } from '#core/calls/reply';

type Asked<Data> = ServiceReply<Data> | null;

/**
 * For a change: what its yes leaves out, the bank is asked for. It stays missing where the bank can't tell, since the change
 * is made in any case.
 */
export const orAsk = <Data extends object>(
  name: keyof Data,
  question: Observable<Asked<Data>>,
): MonoTypeOperatorFunction<Asked<Data>> =>
  switchMap((reply) => {
    if (!reply?.rs?.success || reply.rs.rsData[name] !== undefined) return of(reply);
    return question.pipe(
      dataOr(reply.rs.rsData),
      map((told) => ({ rs: { success: true, rsData: told } }) as const),
    );
  });
