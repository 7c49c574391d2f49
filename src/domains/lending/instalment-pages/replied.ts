import { type Observable } from 'rxjs';

/** What a service has taken out of the bank's reply, as a provider's `load` takes it. */
export const replied = <Data>(request: Observable<Data>): Observable<Data> => request;
