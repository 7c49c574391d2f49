import { filter, map, type Observable } from 'rxjs';

/** What a registration of the soft token, or the setting of its clock, has to tell. */
export interface DigipassEvent {
  readonly page: 'regDigipass' | 'regDigipassSync';
  /** "MFAUpdate": the bank has let the registration begin. */
  readonly serviceName: 'MFAUpdate' | 'primaryCallCompleted' | 'registeredPin' | 'digipassSync';
  /** Empty for a step that has no outcome of its own. */
  readonly serviceStatus: '' | Outcome;
  /**
   * Of "primaryCallCompleted": "true" when the call has failed, "false" when the unlock code was handed in. Of
   * "registeredPin": what the customer is told, if there is more to say than that it failed.
   */
  readonly data: string;
}

/** "closed": there is nothing more to say. The customer has left, or has been told that the outcome is unknown. */
type Outcome = 'success' | 'error' | 'closed';

/** How a registration ends. A failed preliminary call ends it, too: no unlock code can help then. */
export const registrationEnd = (events: Observable<DigipassEvent>) =>
  events.pipe(
    filter(
      ({ serviceName, data }) =>
        serviceName === 'registeredPin' || (serviceName === 'primaryCallCompleted' && data === 'true'),
    ),
    map(({ serviceStatus, serviceName, data }) => ({
      outcome: serviceStatus || 'error',
      message: serviceName === 'registeredPin' ? data : '',
    })),
  );
