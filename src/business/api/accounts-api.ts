import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { FormReply } from '#core/calls/reply';
import type { Plan } from '#core/step-up/submission';
import type { Account } from '#core/stores/customer-profile';
import { ApiBase } from './api-base';

export interface DormantAccounts extends FormReply {
  readonly accounts: readonly (Account & { readonly accUUID: string })[];
}

/** Accounts that sleep, and how they are woken. */
@Injectable({ providedIn: 'root' })
export class AccountsApi extends ApiBase {
  retreiveAcctsToReactivate(): Observable<DormantAccounts | null> {
    return this.step('account_reactivation', 'ktro_actreactivate');
  }

  confirmAccountReactivation(accUUID: string): Plan<FormReply> {
    const form = { ACCNO_UUID: accUUID, isSessionLevelOTPRequired: 'true' };
    return this.order('account_reactivation', 'ktro_encrypt_form', form, { whereToLook: 'accounts' });
  }
}
