import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { AccountType } from './documents';

export interface Product {
  readonly productCode: string;
  readonly productName: string;
  readonly description: string;
  /** Percent a year. */
  readonly interestRate: Decimal;
  readonly currencyCode: string;
}

export interface Reward {
  readonly amount: Decimal;
  readonly currencyCode: string;
}

/** What the customer's relationship lets him open. */
export interface Offered {
  readonly accountType: AccountType;
  readonly products: readonly Product[];
  /** For his next account, unless he has had it. */
  readonly cashReward?: Reward;
  readonly pendingApplication?: PendingAccount;
}

export interface PendingAccount {
  readonly applicationId: string;
  readonly segmentCode: string;
  readonly productCode: string;
}

export interface Begun {
  readonly applicationId: string;
  /** The bank first wants to know where his money comes from. */
  readonly sourceOfWealthFlag?: boolean;
  /** It comes from his partner, in the first place. */
  readonly primarySourceOfWealthFlag?: boolean;
}

interface Answers {
  readonly applicationId: string;
  readonly cannabisFlag: 'Y' | 'N';
  readonly usTaxFlag?: 'N';
}

export interface Ended {
  /** "BOOKED": the account is open. Else people look at the application. */
  readonly applicationStatus?: string;
  readonly account?: { readonly accountName: string; readonly displayAccountNumber: string };
  /** It is in the account already. */
  readonly cashReward?: Reward;
}

const group = 'accountOpening';

@Injectable({ providedIn: 'root' })
export class FurtherAccounts extends ApiBase {
  private readonly steps = inject(Steps);

  getProducts(): Observable<ServiceReply<Offered> | null> {
    return this.requestWithoutRow(group, 'products');
  }

  /** With the offer that has led there, if there was one. */
  begin(segCode: string, pcode: string, campaign: { readonly cpid: string; readonly wvid: string }) {
    return this.requestWithoutRow<Begun>(group, 'begin', { segCode, pcode, ...campaign });
  }

  resume({ segmentCode: segCode, applicationId }: PendingAccount) {
    return this.requestWithoutRow<Begun>(group, 'resume', { segCode, applicationId });
  }

  submit(answers: Answers): Plan<Ended> {
    return this.steps.given(answers).request((all) => this.requestWithoutRow<Ended>(group, 'submit', all), {
      whereToLook: 'applications',
    });
  }
}
