import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import * as v from 'valibot';
import type { FormReply } from '#base/flow';
import { ApiBase } from '#business/api/api-base';
import type { CallFailure } from '#core/calls/failure';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { knownBy } from '#core/stores/customer-profile';
import { denied } from '#core/calls/reply';

/** The account for which the bank would issue a card. */
export interface Offer extends FormReply {
  readonly accountName: string;
  readonly accountNumber: string;
}

/** The bank's flow for new debit cards. */
@Injectable({ providedIn: 'root' })
export class DebitCardApplications extends ApiBase {
  private readonly steps = inject(Steps);

  initiateDebitCard(): Observable<Offer> {
    const profile = this.appStore.getCustomerProfile();
    return this.step('apply_debit_card/ktro_crdConv_init', 'initDebit', {}).pipe(
      map(({ accUUID, ...reply }) => {
        const { accountName, accountNumber } = knownBy(profile, accUUID);
        return { ...reply, accountName, accountNumber };
      }),
    );
  }

  /** Orders the card that the bank has offered in this visit. */
  SuccessDebitCardActivation(whereToLook: string): Plan<FormReply> {
    return this.steps.given().form(() => this.step('apply_debit_card/ktro_common_noForm', '', {}), {
      whereToLook: { text: whereToLook },
      endsAt: ['NavigateToVerification', 'NavigateToConfirmation'],
    });
  }
}

const step = v.fallback(v.pipe(v.string(), v.parseJson(), v.object({ transID: v.string() })), {
  transID: '',
});

/** Where a card that was not ordered leads. */
export function endOf({ status, body }: CallFailure) {
  if (status === null) return 'server_unavailable_error';
  return denied.includes(v.parse(step, body).transID) ? 'error-page' : 'errorPopUp';
}
