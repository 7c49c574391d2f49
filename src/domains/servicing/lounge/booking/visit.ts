import { Injectable } from '@angular/core';
import type { Guest, Seminar } from '../bookings';
import { Submission } from '#core/step-up/submission';
import type { ContactTexts } from '#domains/servicing/contact-details/public';
import { PageRoad } from '#lumora/providers/page-road';

/** With what is dialled before its numbers. */
export type Country = ContactTexts['DemoUpdate_216']['CountryCodeListArray'][number];

interface Visit {
  /** The reservation, its change or its end: one of them in each visit. */
  readonly order: Submission;
  readonly seminar?: Seminar;
  /** The customer has come from the lounge itself, and not from its list of events. */
  readonly isBookmark: boolean;
  /** Missing where he has seats, and the bank doesn't say how many: then only he can. */
  readonly seatsCount?: number;
  /** As they are typed. */
  readonly guests: readonly Guest[];
  /** Places of the guests whose number the customer has left: only these say what is wrong. */
  readonly left: readonly number[];
  /** Whose calling code is being picked, and what is picked so far. */
  readonly picksFor?: number;
  readonly picked?: Country;
}

/** The event that the pages before the customer are about. Each opening begins anew, with the seats of that event. */
@Injectable({ providedIn: 'root' })
export class EventVisit extends PageRoad<Visit> {
  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      isBookmark: false,
      seatsCount: 1,
      guests: [],
      left: [],
    }));
  }

  get seminar(): Seminar {
    return this.need('seminar');
  }

  /** Where the customer has found the event. */
  get list() {
    return this.state.isBookmark ? 'lounge' : 'velgravePage';
  }
}
