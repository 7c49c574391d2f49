import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { type FunctionsEligible, makeGlobalConfig } from '#core/stores/global-config';
import { show, startApp } from '#core/testing/screen';
import { hidden, isComplete, newRecipient, noDetails, withReference } from './details';
import {
  type Order,
  registeredBill,
  signedAs,
  type SigningRule,
  transactionKindOf,
  typedInBill,
} from './orders';
import { PayBillService } from './pay-bill-service';
import { canBePaid, linesOf, type Recipient, recipientOf, type RegisteredPayee } from './payees';
import { beginBill, payBillRoad } from './road';
import { ChangeReferences } from './screens/change-references';
import {
  type CompanionCard,
  exceeds,
  sortCardsByCustProfile,
  type SourceAccount,
  sourcesFor,
} from './sources';

const payee: RegisteredPayee = {
  payeeId: '12',
  payeeNickname: 'Water',
  payeeName: 'River',
  merchantNumber: '2040',
  billTypeCode: 'Metered',
  paymentType: 'BILL_PAYMENT',
  payeeStatus: 'ACTIVE',
  displayAccountNumber: ' 310558820 ',
  additionalBillReferenceNumber: '20260412',
};
const ofScheme = { ...payee, paymentType: 'JOMPAY' };
const billers = [{ merchantID: '2040', merchantName: 'Riverside Water' }];

it.each([
  [payee, {}, true],
  [{ ...payee, payeeStatus: '1' }, {}, true],
  [{ ...payee, payeeStatus: 'INACTIVE' }, {}, false],
  [{ ...payee, paymentType: undefined }, {}, false],
  [ofScheme, {}, false],
  [ofScheme, { enableJomPay: true }, true],
])('lists %j under %j: %s', (one, features, expected) => {
  expect(canBePaid(one, features)).toBe(expected);
});

it.each<[RegisteredPayee, FunctionsEligible, string[]]>([
  [payee, {}, ['••\u00a08820 | Riverside Water']],
  [payee, { maskRefNumber: false, displaybillType: true }, ['310558820 | Riverside Water', 'Metered']],
  [ofScheme, {}, ['2040 | Riverside Water', 'Ref-1 ••\u00a08820  |  Ref-2 ••\u00a00412']],
  [ofScheme, { payBillShowBillerCode: true }, ['2040 | Riverside Water', 'Ref-1 ••\u00a08820']],
  [
    { ...payee, displayAccountNumber: undefined },
    { payBillShowBillerCode: true, editableRefNumber: true },
    ['2040 | Riverside Water'],
  ],
])('tells payees apart: %j under %j', (one, functionsEligible, expected) => {
  const config = makeGlobalConfig({ functionsEligible, globalConfig: { maskCharacter: '••' } });
  const texts = { Lbl_PayBillRefNo: 'Ref', Lbl_PayBillJomPayRef1: 'Ref-1', Lbl_PayBillJomPayRef2: 'Ref-2' };
  expect(linesOf(recipientOf(one, billers), config, texts)).toEqual(expected);
});

const source = (sourceAccountId: string, availableBalance = '100.00') =>
  ({ sourceAccountId, availableBalance }) as SourceAccount;

it('finds the accounts of a payee by his whole id first, and lists each once', () => {
  const ids = (...all: string[]) => all.map((sourceAccountId) => ({ sourceAccountId }));
  const list = {
    payeeSourceAccountCombinations: [
      { payeeId: '112', sourceAccountIds: ids('a1') },
      { payeeId: '12', sourceAccountIds: ids('b2', 'b2', 'gone', 'a1') },
      { payeeId: '30' },
    ],
    sourceAccounts: [source('xb2'), source('a1'), source('b2')],
  };
  const found = sourcesFor(list, '12');
  expect(found.map((one) => one.sourceAccountId)).toEqual(['b2', 'a1']);
  expect(sourcesFor(list, '7')).toEqual([]);
  // Where the bank doesn't say which can pay him, each of them can.
  expect(sourcesFor(list, '30')).toEqual(list.sourceAccounts);

  const objAccountInfoTab = [{ cloakedAccountNo: 'a1', accountName: 'Everyday' }];
  const profile = { accountClusters: [{ catagoryCode: '1', objAccountInfoTab }] };
  const namesOf = (...companions: CompanionCard[]) =>
    sortCardsByCustProfile(found, profile, companions).map(({ productName }) => productName);
  expect(namesOf()).toEqual(['Everyday', undefined]);
  expect(namesOf({ cardId: 'b2', productName: 'Gold' })).toEqual(['Everyday', 'Gold']);
  expect([exceeds('100.00' as Decimal, source('a1')), exceeds('100.01' as Decimal, source('a1'))]).toEqual([
    false,
    true,
  ]);
});

it('lets a card pay whomever the bank says that it can pay', async () => {
  startApp({
    services: {
      'payments/getBillPaymentSourceAccounts': {
        payeeSourceAccountCombinations: [{ payeeId: '12', sourceAccountIds: [{ sourceAccountId: 'c1' }] }],
        sourceAccounts: [
          { sourceAccountId: 'c1', accountGroup: 'CREDIT_CARD', sourceAccountCurrencyCode: 'MYR' },
        ],
      },
    },
  });
  const found = TestBed.inject(PayBillService).sourcesOf(recipientOf(ofScheme), 'MYR');
  expect((await firstValueFrom(found)).map(({ sourceAccountId }) => sourceAccountId)).toEqual(['c1']);
});

it('wants a reference, and a good name for whom it remembers', () => {
  const known = withReference(noDetails, '310558820');
  const named = (nickName: string) => isComplete({ ...known, rmbPayee: true, nickName }, []);
  expect([isComplete(noDetails, []), isComplete(known, [])]).toEqual([false, true]);
  expect(isComplete(known, [{ billTypeCode: 'A', billDescription: '' }])).toBe(false);
  expect([named(' '), named('Flat-2 (Water)'), named('<b>'), named('a_b')]).toEqual([
    false,
    true,
    false,
    false,
  ]);
  expect(withReference({ ...known, rmbPayee: true }, ' ').rmbPayee).toBe(false);
  expect([hidden('123456789012', '*'), hidden('1234', '*')]).toEqual(['********9012', '1234']);
});

const [biller] = billers;
const details = { ...noDetails, reference: '12 345', nickName: 'Flat' };
const adhoc = newRecipient(biller!, details);
const kept = newRecipient(biller!, { ...details, rmbPayee: true });
const order = (recipient: Recipient, amount = '9999.99', date = today()): Order => ({
  recipient,
  source: source('a1'),
  amount: amount as Decimal,
  date,
  note: '',
});

it.each<[Order, FunctionsEligible, object, string[]]>([
  [order(recipientOf(payee)), {}, { payeeId: '12' }, ['paymentScheduleType', 'customerReferenceNumber']],
  [order(recipientOf(payee)), { editableRefNumber: true }, { customerReferenceNumber: '310558820' }, []],
  [order(recipientOf(ofScheme)), {}, { additionalBillReferenceNumber: '20260412' }, []],
  [order(adhoc), {}, { paymentScheduleType: 'IMMEDIATE', customerMerchantReferenceId: '12 345' }, []],
  [order(kept), {}, { billPaymentPayee: { payeeEnrollmentFlag: true, payeeNickName: 'Flat' } }, []],
  [
    order(adhoc, '1', addDays(today(), 1)),
    {},
    { paymentScheduleType: 'FUTURE_DATE', futureDatedTransaction: { scheduleDate: addDays(today(), 1) } },
    [],
  ],
])('asks the bank for %j under %j', (one, features, has, lacks) => {
  const isRegistered = one.recipient.payeeType === 'existing';
  const request = isRegistered ? registeredBill(one, features) : typedInBill(one, features);
  expect(request).toMatchObject(has);
  expect(Object.keys(request).filter((name) => lacks.includes(name))).toEqual([]);
});

it('has new payees signed always, others from an amount on, and none whose fee was shown', () => {
  const rule: SigningRule = {
    isTrasmitEnabled: true,
    adhoc: { functionCode: 'new', payeeType: '' },
    nonadhoc: { functionCode: 'known', payeeType: '', amount: 10_000 },
  };
  const codeFor = (one: Order, features = {}, under: SigningRule | undefined = rule) =>
    signedAs(one, features, under)?.functionCode;
  const large = order(recipientOf(payee), '10000');
  expect([codeFor(order(adhoc, '1')), codeFor(large), codeFor(order(recipientOf(payee)))]).toEqual([
    'new',
    'known',
    undefined,
  ]);
  expect(codeFor(large, { billPaymentMPayFee: true })).toBeUndefined();
  expect(codeFor(large, {}, { ...rule, isTrasmitEnabled: false })).toBeUndefined();
  expect(
    [recipientOf(payee), recipientOf(ofScheme), adhoc, kept].map((one) => transactionKindOf(one, true)),
  ).toEqual(['BILLPAY', 'JOMPAY', 'ADHOCBILLPAY_NORMAL', 'BILLPAYADHOC']);
});

it.each([
  ['310558820', { amount: '80.00', open: { billAmount: '80.00' } }],
  ['77', { amount: undefined, open: undefined, references: undefined }],
])('keeps what the company wants for no other reference: %s', async (refNo1, expected) => {
  startApp();
  const billAmount = '80.00' as Decimal;
  beginBill({ recipient: recipientOf(payee), references: [], open: { billAmount }, amount: billAmount });
  const { componentInstance: screen } = await show(ChangeReferences);
  screen.refNo1 = refNo1;
  screen.keep();
  expect(payBillRoad.state).toMatchObject({ ...expected, recipient: { refNo1 } });
});
