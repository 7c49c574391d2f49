import { inject, Injectable } from '@angular/core';
import { map, tap } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { emptyForm, type WealthForm } from '#domains/accounts/shared/public';

/** What the bank knows so far. */
interface KnownWealth {
  /** It asks this customer. */
  readonly sourceOfWealthFlag?: boolean;
  readonly declaredOn?: Day;
  readonly declaration?: WealthForm;
}

@Injectable({ providedIn: 'root' })
export class WealthDeclarations extends ApiBase {
  private readonly steps = inject(Steps);
  /** He has told the bank since he signed on. */
  @Lasts('session') hasDeclared = false;

  getSOWDetails() {
    return this.call('sourceOfWealth/inquiry').pipe(
      map(({ sourceOfWealthFlag, declaredOn, declaration }): KnownWealth => ({
        sourceOfWealthFlag,
        declaredOn,
        declaration: declaration && ({ ...emptyForm, ...declaration } as WealthForm),
      })),
    );
  }

  /** The bank takes it only from who has read why it asks. */
  updateSow(declaration: WealthForm, isNotificationAccepted: boolean, whereToLook: string): Plan<object> {
    return this.steps
      .given({ ...declaration, isNotificationAccepted })
      .request(
        (body) => this.call('sourceOfWealth/update', { body }).pipe(tap(() => (this.hasDeclared = true))),
        { whereToLook: { text: whereToLook } },
      );
  }
}
