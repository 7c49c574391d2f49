/** Whom the customer pays, as the bank lists them and as he finds them. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Reply } from '#bank/calls';
import { holdsWords } from '#base/text';
import { listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';

interface PayeeRecord {
  /** Without it he is only looked up. */
  readonly payeeId?: string;
  readonly payeeName: string;
  readonly payeeNickname: string;
  readonly paymentTypeCode: string;
  /** Masked. Of a cheque, where it goes. */
  readonly accountNumber: string;
  readonly bankName?: string;
  /** Until he is activated, nobody can pay him. */
  readonly isActive: boolean;
}

export interface PayeeList {
  /** Nothing where the bank doesn't list them. */
  readonly payeeList?: readonly PayeeRecord[];
  /** Of the next page, if there is one. */
  readonly nextStartIndex?: string;
}

/** As the pages show him. */
export interface Payee extends PayeeRecord {
  /** His initials. */
  readonly shortTxt: string;
  readonly paymentType: string;
  readonly displayAccountNumber: string;
}

@Injectable({ providedIn: 'root' })
export class PayeesApi extends ApiBase {
  apiManagePayeeList(nextStartIndex?: string): Observable<PayeeList> {
    return this.call('payees/list', { query: { nextStartIndex } }).pipe(map(listIn));
  }
}

/** Without a name of the customer's own he goes by his own. */
const listIn = ({ payeeList, nextStartIndex }: Reply<'payees/list'>): PayeeList => ({
  payeeList: listedIfTold('payeeName', payeeList)?.map(
    ({
      payeeName,
      payeeNickname,
      paymentType: paymentTypeCode = '',
      displayAccountNumber: accountNumber = '',
      isActive,
      ...payee
    }) => ({
      ...payee,
      payeeName,
      payeeNickname: payeeNickname || payeeName,
      paymentTypeCode,
      accountNumber,
      isActive: isActive !== false,
    }),
  ),
  nextStartIndex,
});

const initialsOf = (name: string): string =>
  name
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => word.charAt(0))
    .join('');

/** By the names that the customer gave them. `texts` says what the bank's codes mean. */
export const sortedPayeeList = (list: readonly PayeeRecord[], texts: object): readonly Payee[] =>
  list
    .map((payee) => ({
      ...payee,
      shortTxt: initialsOf(payee.payeeName),
      paymentType: String(Reflect.get(texts, `Txt_${payee.paymentTypeCode}`) ?? ''),
      displayAccountNumber: [payee.bankName, payee.accountNumber].filter(Boolean).join(' '),
    }))
    .sort((one, other) => one.payeeNickname.localeCompare(other.payeeNickname));

export const searchPayees = (payees: readonly Payee[], keyword: string): readonly Payee[] =>
  payees.filter(({ payeeName, shortTxt, payeeNickname, paymentType, displayAccountNumber }) =>
    holdsWords([payeeName, shortTxt, payeeNickname, paymentType, displayAccountNumber].join(' '), keyword),
  );
