import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';

/** What several features ask the bank of a debit card before it can be used. */
@Injectable({ providedIn: 'root' })
export class DebitCardChecks extends ApiBase {
  /** Refused unless this is the security code on the card. It comes encrypted. */
  getVerifyCvvJwsCall(cardId: string, cvv: string) {
    return this.call('cards/verifyCvv', { body: { cardId, cvv } });
  }

  /** The customer's own and his children's, also those that are in use. */
  getDebitCardsForActivation() {
    return this.step('debit_cardactivation/ktro_crda_landingPage', '', { CAFlowMode: 'PostLoginFlow' });
  }
}
