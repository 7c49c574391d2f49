/** The customer's policies: what the bank says of them, and how their details read. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, throwIfEmpty } from 'rxjs';
import type { Day } from '#base/days';
import { AppService } from '#core/app/app-service';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';

export interface InsurancePolicy {
  readonly accountId: string;
  readonly productName: string;
  readonly insurerName: string;
  /** As the customer reads it. */
  readonly insurancePolicyMaturityDate: string;
}

export interface PolicyDetails extends InsurancePolicy {
  readonly currencyCode: string;
  readonly insuredPersonDetails: { readonly insuredName: string };
  /** Missing once all premiums are paid. */
  readonly nextPremiumAmount?: string;
  readonly nextPremiumDate?: Day;
  readonly sumAssuredAmount: string;
  /** The account that pays the premiums. */
  readonly paidFrom: string;
  /** Of a policy that saves, too. */
  readonly totalFundValue?: string;
  readonly fundItems?: readonly FundItem[];
  /** The premiums that were paid, the latest first. */
  readonly transactions: readonly Premium[];
}

interface FundItem {
  readonly fundName: string;
  /** With the currency, as the customer reads it. */
  readonly balanceInProductCurrency: string;
}

interface Premium {
  readonly transactionReferenceId: string;
  readonly transactionDate: Day;
  readonly transactionAmount: string;
}

@Injectable({ providedIn: 'root' })
export class PolicyService {
  private readonly bank = inject(AppController);
  private readonly app = inject(AppService);

  getPolicies(): Observable<readonly InsurancePolicy[]> {
    return this.bank
      .post<ServiceReply<readonly InsurancePolicy[]>>('insurancePolicies', 'getPolicies', {})
      .pipe(map(rsData));
  }

  /** It fails, too, where the bank refuses or can't be reached. */
  getDetails(accountId: string): Observable<PolicyDetails> {
    return this.app.getInsuranceDetails(accountId).pipe(
      map((found) => {
        if (!found) throw new Error('The bank does not show this policy');
        return found as PolicyDetails;
      }),
      throwIfEmpty(),
    );
  }
}
