/** The customer's policies: what the bank says of them, and how their details read. */
import type { Having } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, throwIfEmpty } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { AppService } from '#core/app/app-service';
import { listed } from '#core/calls/reply';

export type InsurancePolicy = Having<'accountId', EntryOf<Reply<'insurancePolicies/getPolicies'>>>;

export interface PolicyDetails extends Reply<'accountDetails/getInsurancePolicy'> {
  /** As the list of policies has it. */
  readonly productName?: string;
}

@Injectable({ providedIn: 'root' })
export class PolicyService {
  private readonly bank = inject(BankService);
  private readonly app = inject(AppService);

  getPolicies(): Observable<readonly InsurancePolicy[]> {
    return this.bank.call('insurancePolicies/getPolicies').pipe(map((list) => listed('accountId', list)));
  }

  /** It fails, too, where the bank refuses or can't be reached. */
  getDetails(accountId: string): Observable<PolicyDetails> {
    const details = this.app.getInsuranceDetails(accountId);
    return forkJoin([details, this.getPolicies().pipe(catchError(() => of([])))]).pipe(
      map(([found, all]) => {
        if (!found) throw new Error('The bank does not show this policy');
        return { ...found, productName: all.find((one) => one.accountId === accountId)?.productName };
      }),
      throwIfEmpty(),
    );
  }
}
