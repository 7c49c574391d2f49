import { map, type Observable } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';

/** What a service has taken out of the bank's reply, as a provider's `load` takes it. */
export const replied = <Data>(request: Observable<Data>): Observable<ServiceReply<Data>> =>
  request.pipe(map((rsData) => ({ rs: { success: true, rsData } })));
