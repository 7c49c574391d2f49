/** What the customer pays back in instalments, on all his accounts. */
import type { Heard } from '#base/words';
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

/** What an instalment plan can be for, in the order of the tabs, with the bank's names for it. */
const kinds = {
  loans: ['CCLOP', 'OPLOP', 'TOPUP', 'UVRO'],
  purchases: ['TEPP', 'SEPP'],
  payLater: ['BNPL'],
} as const;

export type Kind = keyof typeof kinds;
type LoanType = (typeof kinds)[Kind][number];

export interface Instalment {
  readonly loanReferenceId: string;
  readonly loanType: Heard<LoanType>;
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly transactionDescription: string;
  readonly currencyCode: string;
  readonly loanAmount: Decimal;
  readonly outstandingAmount: Decimal;
  /** Percent a year. */
  readonly annualRate: Decimal;
  readonly bookingDate: Day;
  /** Instalments in all, and those still to come. */
  readonly tenor: number;
  readonly remainingTenor: number;
  /** Missing once it is paid back. */
  readonly nextInstallmentDate?: Day;
  readonly nextInstallmentAmount?: Decimal;
}

export const allKinds = Object.keys(kinds) as readonly Kind[];

export const isOf = (kind: Kind, { loanType }: Instalment): boolean =>
  (kinds[kind] as readonly Heard<LoanType>[]).includes(loanType);

export const isPast = ({ remainingTenor }: Instalment): boolean => remainingTenor === 0;

@Injectable({ providedIn: 'root' })
export class Instalments extends ApiBase {
  /** The latest first. */
  getLoanSummary(): Observable<ServiceReply<{ readonly instalments: readonly Instalment[] }> | null> {
    return this.requestWithoutRow('instalments', 'loanSummary');
  }

  /** A PDF as Base64, empty where the customer has signed none. */
  getUserAgreement(
    loanReferenceId: string,
  ): Observable<ServiceReply<{ readonly base64UAPDF: string }> | null> {
    return this.requestWithoutRow('instalments', 'userAgreement', null, { uriParam: [loanReferenceId] });
  }
}
