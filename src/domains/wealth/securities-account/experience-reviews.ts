import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Experience, Review, Reviewed } from './experience';

const group = 'ebrokerage';

@Injectable({ providedIn: 'root' })
export class ExperienceReviews extends ApiBase {
  private readonly steps = inject(Steps);

  getCustomerAccountReview(): Observable<ServiceReply<Review> | null> {
    return this.request(group, 'getCustomerAccountReview');
  }

  submission(experience: Experience, whereToLook: string): Plan<Reviewed> {
    return this.steps
      .given({ experience })
      .request((all) => this.request<Reviewed>(group, 'updateCustomerAccountReview', all), {
        whereToLook: { text: whereToLook },
      });
  }
}
