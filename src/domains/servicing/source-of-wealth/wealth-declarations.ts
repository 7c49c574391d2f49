import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { WealthForm } from '#domains/accounts/shared/public';

/** What the bank knows so far. */
export interface KnownWealth {
  /** It asks this customer. */
  readonly sourceOfWealthFlag: boolean;
  readonly declaredOn?: Day;
  readonly declaration?: WealthForm;
}

@Injectable({ providedIn: 'root' })
export class WealthDeclarations extends ApiBase {
  private readonly steps = inject(Steps);

  getSOWDetails(): Observable<ServiceReply<KnownWealth> | null> {
    return this.requestWithoutRow('sourceOfWealth', 'inquiry');
  }

  /** The bank takes it only from who has read why it asks. */
  updateSow(declaration: WealthForm, isNotificationAccepted: boolean, whereToLook: string): Plan<object> {
    return this.steps
      .given({ ...declaration, isNotificationAccepted })
      .request((all) => this.requestWithoutRow<object>('sourceOfWealth', 'update', all), {
        whereToLook: { text: whereToLook },
      });
  }
}
