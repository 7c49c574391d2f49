/** What the customer is asked about whom he pays, and what the bank tells of him. */
import { map, type Observable, of } from 'rxjs';
import { onlyOne } from '#base/told';
import type { Bank } from '../../shared/banks';
import { customerTypeOf } from '#core/market/customer-type';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import { hasEmoji } from '../../shared/emoji';
import { type BillPaymentPayee, hasAccount, type RegisteredPayee } from '../records';
import type { TollwayDataService } from '../tollway-data-service';
import { faceOf } from './groups';
import { faultIn, type Field } from './merchant-fields';
import { type AccountRules, isToBeFound } from './payee';
import type { SetUp } from './set-up';

/** What only the bank can tell. */
export function learn(
  { purpose, registered, again, group, billers }: SetUp,
  service: TollwayDataService,
): Observable<Pick<SetUp, 'payee' | 'merchant' | 'billers'>> {
  if (again || !purpose || !group) return of({});
  if (registered)
    return service.apiPayeeDetails(registered.payeeId).pipe(
      map((details) => ({
        payee: {
          // The bank need not repeat by which name he was chosen.
          name: details.payeeName || registered.payeeName,
          number: details.payeeAccountNumber,
          bankName: details.payeeBankName,
          bankCode: details.payeeBankCode,
        },
      })),
    );
  const face = faceOf(group);
  if (face === 'merchant') {
    const { value: merchantId, name: merchantName } = purpose;
    return service
      .apiTollwayAXSMerchantDetails({ merchantId, merchantName })
      .pipe(map((merchant) => ({ merchant })));
  }
  if (face === 'biller' && !billers)
    return service.getMerchantDetails(purpose.value).pipe(map((found) => ({ billers: found })));
  return of({});
}

/** Who has a credit line alone can't pay more than its limit. */
export function learnLimit(
  profile: CustomerProfile | undefined,
  service: TollwayDataService,
): Observable<Pick<SetUp, 'creditLimit'>> {
  const places = customerTypeOf(profile) === 'OVONLY' ? [categories.loans, categories.cards] : [];
  const line = onlyOne(places.flatMap((category) => accountsIn(profile, category)));
  return line
    ? service.getAccountDetails(line.cloakedAccountNo).pipe(map((creditLimit) => ({ creditLimit })))
    : of({});
}

export const isNewAccount = ({ group, again, registered }: SetUp): boolean =>
  group !== undefined && faceOf(group) === 'account' && !again && !registered;

export const asksForBank = (setUp: SetUp, { showBankName }: AccountRules): boolean =>
  isNewAccount(setUp) && showBankName;

/** Of a bill that is paid again, all is known. */
export function asksForRemark({ group, again }: SetUp, { showRemarks }: AccountRules): boolean {
  const face = group && faceOf(group);
  return showRemarks && (face === 'account' || (face === 'biller' && !again));
}

export interface Branch {
  readonly bank: Bank;
  readonly code: string;
}

/** Where the bank's branch counts, it has to be one that the bank has. */
export function branchToCheck(setUp: SetUp, { checksBranch }: AccountRules): Branch | undefined {
  const { bank, inputs } = setUp;
  const code = inputs['branchCode'];
  return checksBranch && isNewAccount(setUp) && bank && code ? { bank, code } : undefined;
}

/** A company says which of its bills is paid, where it tells them apart. */
export const learnBillTypes = (
  { biller, billTypes }: Pick<SetUp, 'biller' | 'billTypes'>,
  service: TollwayDataService,
): Observable<Pick<SetUp, 'billTypes'>> =>
  biller && !billTypes
    ? service.getMerchantBillInfo(biller.merchantNumber).pipe(map((found) => ({ billTypes: found })))
    : of({ billTypes });

/** What was typed or chosen in a field. Each company has bills of its own. */
export function withInput(setUp: SetUp, id: string, input: string): Partial<SetUp> {
  const inputs = { ...setUp.inputs, [id]: input };
  if (id === 'biller')
    return {
      inputs: { ...inputs, billType: '' },
      biller: setUp.billers?.find(({ merchantNumber }) => merchantNumber === input),
      billTypes: undefined,
      billType: undefined,
    };
  if (id === 'billType')
    return { inputs, billType: setUp.billTypes?.find(({ billTypeCode }) => billTypeCode === input) };
  return { inputs };
}

/** Whom he has paid before can be paid for this, too: anybody with an account, or one of the companies of a kind. */
export const canGet = ({ group, billers = [] }: SetUp, payee: RegisteredPayee): boolean =>
  group !== undefined && faceOf(group) === 'biller'
    ? !hasAccount(payee) && billers.some(({ merchantNumber }) => merchantNumber === payee.merchantNumber)
    : hasAccount(payee);

/** The form for a company's bill, as he has paid it before. */
export function withPaidBill(
  { biller, billTypes = [] }: Pick<SetUp, 'biller' | 'billTypes'>,
  { payeeAccountNumber: accNo, billTypeCode }: BillPaymentPayee,
): Partial<SetUp> {
  const billType = billTypes.find((type) => type.billTypeCode === billTypeCode);
  const chosen = { biller: biller?.merchantNumber ?? '', billType: billType?.billTypeCode ?? '' };
  return { biller, billTypes, billType, inputs: { ...chosen, accNo } };
}

export const isAnswered = (setUp: SetUp, fields: readonly Field[], rules: AccountRules): boolean =>
  fields.every((field) => !faultIn(field, setUp.inputs[field.id])) &&
  !isToBeFound(setUp) &&
  (!setUp.biller || setUp.billTypes !== undefined) &&
  (!asksForBank(setUp, rules) || setUp.bank !== undefined) &&
  // One that he can't change is that of an earlier payment, which the bank has taken.
  (!asksForRemark(setUp, rules) || !hasEmoji(setUp.inputs['remark'] ?? ''));
