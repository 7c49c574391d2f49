import { inject, Injectable } from '@angular/core';
import { type Observable, of, switchMap } from 'rxjs';
import type { StepFields } from '#bank/calls';
import type { FlowKey, FormReply } from '#base/flow';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { DebitCardChecks } from '../shared/debit-card-checks';

/** All of them encrypted. */
export type NewPin = Pick<
  StepFields<'debit_cardactivation/ktro_crda_landingPage', 'crdtpostpinValidate'>,
  'PIN' | 'changedPIN' | 'cvv'
>;

/** Takes a new debit card into use. */
@Injectable({ providedIn: 'root' })
export class CardActivations extends ApiBase {
  private readonly checks = inject(DebitCardChecks);
  private readonly steps = inject(Steps);

  /**
   * Begins the bank's flow anew for each try, since its key is good for one. The reply has the next. Refused where the
   * date, as "0829", is not the one on the card.
   */
  chooseCard(cardUUID: string, expiryDate?: string): Observable<FormReply> {
    return this.checks.getDebitCardsForActivation().pipe(
      switchMap((key) => this.apiForDebitActivationExpiryConfirm(cardUUID, key)),
      switchMap((chosen) => (expiryDate ? this.apiForActivateDebitAtmPin(expiryDate, chosen) : of(chosen))),
    );
  }

  private apiForDebitActivationExpiryConfirm(cardNo: string, key: FlowKey): Observable<FormReply> {
    return this.step(
      'debit_cardactivation/ktro_crda_crdaExpDateActivation',
      'PostExpirydatedetails',
      { cardNo, status: 'A' },
      key,
    );
  }

  /** Compares the date with the one on the card. */
  private apiForActivateDebitAtmPin(EXPIRYDATE: string, key: FlowKey): Observable<FormReply> {
    return this.step(
      'debit_cardactivation/ktro_crda_crdaExpDateContinue',
      'crdtExpirydatevalidate',
      { EXPIRYDATE },
      key,
    );
  }

  /** Activates the card, which gets a PIN if there is one. */
  confirmCardActivation(key: FlowKey, pin: NewPin = {}): Plan<FormReply> {
    return this.steps
      .given({ key, pin })
      .stepUp('ktro_crda_landingPage', { group: 'debit_cardactivation' })
      .form(
        (given) =>
          this.step(
            'debit_cardactivation/ktro_crda_landingPage',
            'crdtpostpinValidate',
            given.pin,
            given.key,
          ),
        {
          whereToLook: 'accounts',
          endsAt: ['crda-pin-confirm'],
          refusesElsewhere: true,
        },
      );
  }
}
