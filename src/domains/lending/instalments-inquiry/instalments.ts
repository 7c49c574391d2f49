/** What the customer pays back in instalments, on all his accounts. */
import { Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { type Having, numberIn } from '#base/told';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import type { AppUtils } from '#core/market/app-utils';
import { type CustomerProfile, isSameAccount, knownBy } from '#core/stores/customer-profile';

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
  readonly loanType?: Heard<LoanType>;
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly transactionDescription: string;
  readonly currencyCode: string;
  readonly loanAmount?: Decimal;
  readonly outstandingAmount?: Decimal;
  /** Percent a year. */
  readonly annualRate?: Decimal;
  readonly bookingDate?: Day;
  /** Instalments in all, and those still to come. */
  readonly tenor?: number;
  readonly remainingTenor?: number;
  /** Missing once it is paid back. */
  readonly nextInstallmentDate?: Day;
  readonly nextInstallmentAmount?: Decimal;
}

export const allKinds = Object.keys(kinds) as readonly Kind[];

const isAmong = (types: readonly (Heard<LoanType> | undefined)[], { loanType }: Instalment): boolean =>
  types.includes(loanType);

/** A type that nobody here knows is one more way to pay for purchases. */
export const isOf = (kind: Kind, one: Instalment): boolean =>
  kind === (allKinds.find((each) => isAmong(kinds[each], one)) ?? 'purchases');

/** A sum alone could be what is left, or what it was at first. */
export const leftOf = (
  { currencyCode, outstandingAmount, loanAmount }: Instalment,
  template: string,
  money: AppUtils['formatCurrencyHelper'],
): string | undefined =>
  outstandingAmount && loanAmount
    ? fillIn(template, {
        left: money(currencyCode, outstandingAmount),
        amount: money(currencyCode, loanAmount),
      })
    : undefined;

export const isPast = ({ remainingTenor }: Instalment): boolean => remainingTenor === 0;

@Injectable({ providedIn: 'root' })
export class Instalments extends ApiBase {
  /** The latest first. */
  getLoanSummary() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('cardsinstalments/loanSummary').pipe(
      map(({ instalments }) =>
        listed('loanReferenceId', instalments).map((told) => instalmentIn(told, profile)),
      ),
    );
  }

  /** By which a card's statement is paid: the first one that was booked for one since it came. */
  getStatementPlan(cardId: string, statementDate: Day): Observable<Instalment | undefined> {
    const profile = this.appStore.getCustomerProfile();
    return this.getLoanSummary().pipe(
      map((plans) =>
        plans
          .filter(
            ({ accountId, loanType }) => loanType === 'SEPP' && isSameAccount(profile, accountId, cardId),
          )
          .findLast(({ bookingDate = '' }) => bookingDate >= statementDate),
      ),
    );
  }

  /** A PDF as Base64, empty where the customer has signed none. */
  getUserAgreement(loanReferenceId: string) {
    return this.call('cardsinstalments/userAgreement', { uri: [loanReferenceId] });
  }
}

type Told = Having<'loanReferenceId', EntryOf<Reply<'cardsinstalments/loanSummary'>['instalments']>>;

function instalmentIn(
  { accountId = '', transactionDescription = '', ...told }: Told,
  profile: CustomerProfile | undefined,
): Instalment {
  const { accountName, accountNumber, currency } = knownBy(profile, accountId);
  return {
    loanReferenceId: told.loanReferenceId,
    loanType: told.loanType,
    accountId,
    accountName,
    displayAccountNumber: accountNumber,
    transactionDescription,
    currencyCode: told.currencyCode ?? currency,
    loanAmount: readDecimal(told.loanAmount),
    outstandingAmount: readDecimal(told.outstandingAmount),
    annualRate: readDecimal(told.annualRate),
    bookingDate: readDay(told.bookingDate),
    tenor: numberIn(told.tenor),
    remainingTenor: numberIn(told.remainingTenor),
    nextInstallmentDate: readDay(told.nextInstallmentDate),
    nextInstallmentAmount: readDecimal(told.nextInstallmentAmount),
  };
}
