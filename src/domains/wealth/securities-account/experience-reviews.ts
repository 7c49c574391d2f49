/*
 * Wraps a finished experience in a plan: the experience becomes the body of one bank call, and the
 * caller's text on where to look travels with it, so nothing is kept here between two submissions.
 */
import { inject, Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Experience } from './experience';

/** What comes of an application or a review that people look at. */
export interface Receipt {
  readonly referenceNumber?: string;
}

@Injectable({ providedIn: 'root' })
export class ExperienceReviews extends ApiBase {
  private readonly steps = inject(Steps);

  submission(experience: Experience, whereToLook: string): Plan<Receipt> {
    return this.steps
      .given(experience)
      .request((body) => this.call('servicing/submitCustomerAccountReview', { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}
