/*
 * Checks the rules of a set-up without its screens: what a choice clears, what the request to the
 * bank contains, and how fees, days, points and the fields of merchants are worked out. Many tests
 * work on the one state of setUpRoad, which is ended and filled anew before each of them, so they
 * may change it freely. The start is a monthly rent payment of 100 with its fee, complete enough
 * for a request. Other tests call a function directly with a small fixture and need nothing from
 * that state.
 */
import { beforeEach, expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { moneyFormat } from '#base/money';
import { makeGlobalConfig } from '#core/stores/global-config';
import { feesIn, merchantIn } from '../readers';
import type { AxsMerchantDetail, PayingCard } from '../records';
import {
  TollwaySetup_200 as recipientTexts,
  TollwaySetup_600 as texts,
  TollwaySetup_610 as instalmentTexts,
} from '../texts/postlogin.en.json';
import { feesFor, refusalOf, reviewedFee } from './fees';
import { faceOf, type MerchantGroup, purposesOf } from './groups';
import { convertToRefDataArray, faultIn, isNumeric, setInputDisplaySeq } from './merchant-fields';
import { accountRules, fieldsOf, isIban, validateRecipNameFormat } from './payee';
import { withInput } from './questions';
import { generateConfirmReq } from './request';
import { calculateTotalPointsByDuration } from './rewards';
import { setUpRoad, takeRecipient, takeTerms } from './road';
import { endDateOf, type Schedule } from './schedule';
import { setUpAgain } from './set-up';

/**
 * Only a cast: nothing checks that the text is a number.
 */
const amount = (text: string) => text as Decimal;
const card: PayingCard = {
  cardId: 'card-1',
  cardName: 'Platinum',
  displayCardNumber: '••••0093',
  rewardCategory: 'miles',
  rewardPoints: amount('1500'),
};
/**
 * Starts on the 31st so that shorter months matter to the end date.
 */
const monthly: Schedule = {
  type: 'FUTURE_DATE_RECURRING',
  startDate: '2027-01-31',
  frequency: 'MONTHLY',
  count: 3,
};
/**
 * The details fall into five places: the account is 0, the first references are 1, the third is 3,
 * while 2 and 4 stay empty. Inputs are keyed by place and field, so Reading, the second field of
 * place 1, is '1-1'.
 */
const merchant: AxsMerchantDetail = {
  merchantDetails: { merchantId: '7', merchantName: 'City Power' },
  accountIdentifierData: { fieldName: 'Account', fieldValue: 'numeric', allowedCharacters: 'A-Z' },
  billReferenceDataFirst: [
    { listFieldName: 'Kind', listFieldValue: 'Monthly|Final' },
    { fieldName: 'Reading', allowedCharacters: "0-9|'.'", fieldMinimumLength: 0 },
  ],
  billReferenceDataThird: { fieldName: 'Unit', allowedCharacters: "0-9|'-'", fieldMinimumLength: 3 },
};

// The order counts. A new group clears purpose and schedule, and a new purpose, amount, card or
// schedule clears the fee, so the fee is put straight into the state at the end.
beforeEach(() => {
  setUpRoad.end();
  takeRecipient({ group: { name: 'HOME', type: 'BAU' } });
  takeRecipient({ purpose: { value: 'RENT', name: 'Rent' } });
  takeTerms({ amount: amount('100'), card, schedule: monthly });
  setUpRoad.state.fee = { option: 'MONTHLY_RECURRING', amount: amount('1.80') };
});

/**
 * Gives undefined while something needed is missing, which is why the tests read it with a
 * question mark.
 */
const request = (country = 'SG', rules = {}) =>
  generateConfirmReq(setUpRoad.state, { country, config: makeGlobalConfig(rules), isSetEntryPoint: false });

it.each([
  ['the amount', () => takeTerms({ amount: amount('200') })],
  ['the card', () => takeTerms({ card: { ...card, cardId: 'card-2' } })],
  ['the days', () => takeTerms({ schedule: { ...monthly, count: 4 } })],
  ['the purpose', () => takeRecipient({ purpose: { value: 'REPAIRS', name: 'Repairs' } })],
])('asks for the fee anew after a change of %s', (_, change) => {
  // Choosing the same amount again is no change, so the fee stays. This shows that the fee
  // disappears below because of the change and not because of the call.
  takeTerms({ amount: amount('100') });
  expect(setUpRoad.state.fee).toBeDefined();
  change();
  expect(setUpRoad.state.fee).toBeUndefined();
  // The missing fee also blocks the request, so a payment can't go out with the fee of an earlier
  // choice.
  expect(request()).toBeUndefined();
});

// The amount wins where the bank names both: 12 and 3 percent give 12. The percentage shows only
// where there is no amount, as in the last case.
it.each([
  [{ option: 'NO_FEE_NO_REWARD' }, 'No service fee'],
  [{ option: 'ONE_TIME', amount: amount('12') }, 'A service fee of 12 with this payment'],
  [{ option: 'EPP', amount: amount('12'), percent: amount('3') }, 'A service fee of 12 once'],
  [{ option: 'EPP', percent: amount('3') }, 'A service fee of 3% once'],
] as const)('has the fee %j on the review as "%s"', (fee, shown) => {
  // String stands in for the money format, so amounts appear as plain digits.
  expect(reviewedFee(fee, { ...monthly, type: 'FUTURE_DATE' }, texts, instalmentTexts, String)).toContain(
    shown,
  );
});

it('counts each payment from the first', () => {
  // The third payment is two months after 31 January, so 31 March. Counting on from the second, 28
  // February, would end on 28 March instead. A single payment has no end date, even though the
  // fixture still carries a count of 3.
  expect(endDateOf(monthly)).toBe('2027-03-31');
  expect(endDateOf({ ...monthly, count: 2 })).toBe('2027-02-28');
  expect(endDateOf({ ...monthly, type: 'FUTURE_DATE' })).toBeUndefined();
});

it('gives the bank back the plan that it has offered', () => {
  const offered = {
    tenor: 12,
    monthlyInstallment: '10',
    effectiveInterestRate: '4.2',
    nominalInterestRate: '4',
    reducingBalanceInterestRate: '3.9',
    loanBookingFee: '2',
    totalRepaymentAmount: '122',
    initialFee: '5',
  };
  // The fee added here comes with the plan in the bank's answer but is no part of what goes back:
  // the request must equal the offer without it.
  const told = { easyPaymentPlans: [{ ...offered, oneTimeServiceFee: '2' }] };
  const { easyPaymentPlans = [] } = feesIn(told as unknown as Parameters<typeof feesIn>[0]);
  setUpRoad.state.plan = easyPaymentPlans[0];
  expect(request()?.easyPaymentPlan).toEqual(offered);
});

it('sends a new account whole, with what its country puts behind the code of the bank', () => {
  // The form's raw inputs are tidied on the way: the name goes out in capitals and the remark '
  // Flat 12 ' without its outer spaces.
  const { state } = setUpRoad;
  state.bank = { bankIdentifierCode: 'MRKT', bankName: 'Market Bank', bankIndication: '01' };
  state.inputs = { payeeName: 'Kim Harper', accNo: '40817220451', branchCode: '250', remark: ' Flat 12 ' };
  // For ID the bank's indication follows its code: MRKT and 01 make MRKT01. The branch code 250
  // was typed too, but is not used here.
  expect(request('ID')).toMatchObject({
    paymentTransferType: 'RENT',
    paymentDescription: 'Flat 12',
    payeeBankDetails: {
      payeeName: 'KIM HARPER',
      payeeAccountId: '40817220451',
      payeeBankCode: 'MRKT01',
      payeeBankName: 'Market Bank',
    },
    standingInstruction: { standingInstructionEndDate: '2027-03-31', frequency: 'MONTHLY' },
  });
  // For AU these settings go along. The branch code now follows the bank's code, giving MRKT250,
  // and the starter Market in the bank's name is replaced, giving Mkt Bank.
  const rules = {
    functionsEligible: { tollwayBankWithBicCode: true },
    globalConfig: {
      bankNameStarter_Tollway: 'Market',
      bankNameReplacer_Tollway: 'Mkt',
      bankRouteCodeStarter_Tollway: 'MRKT',
    },
  };
  expect(request('AU', rules)?.payeeBankDetails).toMatchObject({
    payeeBankCode: 'MRKT250',
    payeeBankName: 'Mkt Bank',
  });
});

// The same choice goes out as a single object for AXS and as a list for AXSV2.
it.each([
  ['AXS', { listFieldName: 'Kind', listFieldValue: 'Final' }],
  ['AXSV2', [{ listFieldName: 'Kind', listFieldValue: 'Final' }]],
] as const)("sends a merchant's references in the layout %s", (type, first) => {
  takeRecipient({ group: { name: 'POWER', type } });
  takeRecipient({ purpose: { value: '7', name: 'City Power' } });
  // Reading, '1-1', is empty and has a minimum length of 0. The list for AXSV2 must match in
  // length, so this also checks that an empty field is not sent.
  const inputs = { '0-0': '123', '1-0': 'Final', '1-1': '', '3-0': '07-12' };
  // Comes after both calls of takeRecipient, as each clears merchant, inputs and fee, and the new
  // group clears the schedule as well.
  Object.assign(setUpRoad.state, { merchant, inputs, schedule: monthly, fee: { option: 'ONE_TIME' } });
  expect(request()).toMatchObject({
    paymentTransferType: 'AXS_Merchants',
    merchantDetails: {
      merchantName: 'City Power',
      merchantAccountIdentifierData: { listFieldName: 'Account', listFieldValue: '123' },
      merchantBillReferenceDataFirst: first,
    },
  });
});

it('begins again with what was paid, as often and for the same', () => {
  // For the kind EPSCO the purpose is read from the detail named Merchant sub category, here EDU.
  // Without that detail the purpose would fall back to the kind itself.
  const again = setUpAgain({
    enrollmentReferenceNumber: 'id-1',
    paymentTransferType: 'EPSCO',
    merchantName: 'Academy',
    merchantDetails: [{ listFieldName: 'Merchant sub category', listFieldValue: 'EDU' }],
    paymentScheduleType: 'WEEKLY',
    transactionAmount: amount('60'),
    transactionFeeOption: 'ONE_TIME',
    creditCard: { cardId: 'card-9' },
  });
  // The start date is left out of the match, because setUpAgain works the schedule out from today.
  expect(again).toMatchObject({
    group: { ifEpsco: true },
    purpose: { value: 'EDU' },
    schedule: { type: 'FUTURE_DATE_RECURRING', frequency: 'WEEKLY' },
  });
});

it('finds a condominium by its number, also where the merchant wants none', () => {
  takeRecipient({ group: { name: 'CONDOMINIUM', type: 'AXS', merchantCategory: 'MCST' } });
  // A merchant without account field and first references, so that Unit is the one field it asks
  // for itself.
  const unit = { ...merchant, accountIdentifierData: undefined, billReferenceDataFirst: undefined };
  // Writes into the shared state, so the second call still has what the first one set.
  const labels = (changes = {}) => {
    const setUp = Object.assign(setUpRoad.state, { merchant: unit }, changes);
    const rules = accountRules(makeGlobalConfig({}));
    return fieldsOf(setUp, { rules }, recipientTexts).map(({ fieldName }) => fieldName);
  };
  const number = recipientTexts.Lbl_CondominiumNumber;
  // Before the condominium is found, only its number is asked for, although the merchant names no
  // account field. Once the number typed matches the one found, 2048, Unit follows.
  expect(labels()).toEqual([number]);
  expect(labels({ inputs: { '0-0': '2048' }, condominium: { number: '2048' } })).toEqual([number, 'Unit']);
});

it("asks for a merchant's details by their kinds, in the order that is wanted", () => {
  const places = convertToRefDataArray(merchant);
  // A list of values makes a dropdown, digits with a dot their own kind of input, and digits with
  // a hyphen plain text. Empty places are kept, so that the index of a place stays the same in the
  // keys of the inputs.
  expect(places.map((fields) => fields.map(({ inputType }) => inputType))).toEqual([
    ['number'],
    ['dropdown', 'numberwithDot'],
    [],
    ['text'],
    [],
  ]);
  // The sequence names places, not fields: place 3 comes first, then place 0.
  const [unit, account] = setInputDisplaySeq(places, { setup200_FieldDataSeq: [3, 0] });
  expect([unit?.fieldName, account?.fieldName]).toEqual(['Unit', 'Account']);
  // Unit takes digits and hyphens and at least 3 characters. So '07' is too short, '07x' is long
  // enough but has a letter, and '07-12' passes.
  expect(['', '07', '07x', '07-12'].map((input) => unit && faultIn(unit, input))).toEqual([
    'missing',
    'tooShort',
    'wrong',
    undefined,
  ]);
});

// A space among the allowed characters keeps the field a text input, though it still counts as
// digits alone. An empty rule is not taken for digits.
it.each([
  ['0-9', 'number', true],
  ['0-9 ', 'text', true],
  ['0 - 9| 0-9', 'text', true],
  ['0-9|A-Z', 'text', false],
  ["0-9|'-'", 'text', false],
  ['', 'text', false],
])('takes "%s" as %s, and on pages for digits alone: %s', (allowedCharacters, inputType, hasDigitsAlone) => {
  const [[field] = []] = convertToRefDataArray({
    ...merchant,
    accountIdentifierData: { fieldName: 'Account', allowedCharacters },
  });
  expect([field?.inputType, field && isNumeric(field)]).toEqual([inputType, hasDigitsAlone]);
  // Where spaces are allowed, a number typed in groups must pass as it is.
  if (allowedCharacters === '0-9 ') expect(field && faultIn(field, '12 34 56')).toBeUndefined();
});

// Brackets are fine in pairs. Outer spaces are a fault and are not trimmed here, and an unclosed
// bracket has a message of its own.
it.each([
  ['Kim Harper', undefined],
  ['Kim (Harper)', undefined],
  [' Kim ', 'Err_TollwayReg_RcptDtInput_RecName_Invalid'],
  ['Kim (Harper', 'Err_TollwayReg_RcptDtInput_RecName_Invalid2'],
])('wants the name %j whole', (name, fault) => {
  expect(validateRecipNameFormat(name)).toBe(fault);
});

it('pays nobody without his details, and no fee that the bank has not named', () => {
  const chosen = { merchantId: '7', merchantName: 'City Power' };
  // The bank's spelling of the name replaces the chosen one, while the id, which the answer lacks,
  // is kept from the choice.
  expect(merchantIn({ merchantDetails: { merchantName: 'CITY POWER' } }, chosen).merchantDetails).toEqual({
    merchantId: '7',
    merchantName: 'CITY POWER',
  });
  expect(() => merchantIn({}, chosen)).toThrow();
  const fees = { serviceFee: amount('1.80') };
  // The plain service fee serves a single payment. A recurring one needs a fee of its own, and
  // without it feesFor throws and doesn't fall back to 1.80.
  expect(feesFor({ ...monthly, type: 'FUTURE_DATE' }, fees)).toBe(fees);
  expect(() => feesFor(monthly, fees)).toThrow();
});

// GONE is listed by the group but unknown to the content, so it drops out. In the last case
// ifEpsco outweighs the type BANK, and the names come from the mapping of billers.
it.each<[object, string, string[]]>([
  [{ type: 'BANK' }, 'account', ['Rent', 'Repairs']],
  [{ type: 'BANK', purposes: ['REPAIRS', 'GONE'] }, 'account', ['Repairs']],
  [{ type: 'BANK', ifEpsco: true }, 'biller', ['Schools']],
])('lets the customers pay %j by the %s, for %j', (given, face, expected) => {
  const group = given as MerchantGroup;
  const content = {
    Tollway_MerchantGroups: {},
    Tollway_PurposeOfPayment: [
      { value: 'RENT', name: 'Rent' },
      { value: 'REPAIRS', name: 'Repairs' },
    ],
    Tollway_AXSMerchantDisplay: {},
    Tollway_EPSCOMerchantsMapping: { EDU: 'Schools' },
    Tollway_Misc_LocaleContent: [],
  };
  expect(faceOf(group)).toBe(face);
  expect(purposesOf(group, content).map(({ name }) => name)).toEqual(expected);
});

it('lets nobody ask for more than the limit of his credit line', () => {
  const creditLimit = amount('500');
  // The limit itself may still be paid; one cent more is refused.
  expect(refusalOf(amount('500'), { creditLimit })).toBeUndefined();
  expect(refusalOf(amount('500.01'), { creditLimit })).toBe('ExceedsCreditLimit');
});

it('tells two companies of one name apart', () => {
  const billers = ['6114', '6115'].map((merchantNumber) => ({ merchantNumber, merchantName: 'Academy' }));
  // Both are called Academy, so only the number can decide. The comparison is by identity: the
  // very entry of the list is taken, not a copy.
  expect(withInput({ ...setUpRoad.state, billers }, 'biller', '6115').biller).toBe(billers[1]);
});

it('knows an IBAN by its check digits', () => {
  // The second differs from the first only in its last two digits, 23 and 32, which the check
  // digits catch. Spaces between the groups do no harm, and a plain account number is no IBAN.
  expect(['AE91 0213 3312 3456 7890 123', 'AE91 0213 3312 3456 7890 132', '40817'].map(isIban)).toEqual([
    true,
    false,
    false,
  ]);
});

// Twelve monthly payments of 1500 points make 18000. Weekly payments show the points of one
// payment, and so does a single payment, whatever count is left in its schedule.
it.each([
  ['SG', { ...monthly, count: 12 }, '18,000'],
  ['ID', { ...monthly, count: 12 }, '18000.00'],
  ['SG', { ...monthly, frequency: 'WEEKLY', count: 12 }, '1,500'],
  ['SG', { ...monthly, type: 'FUTURE_DATE' }, '1,500'],
] as const)('counts in %s what %j earns: %s', (country, schedule, shown) => {
  // The format is that of SG in each case, so the different look for ID comes from the country
  // passed in.
  expect(calculateTotalPointsByDuration(card.rewardPoints, schedule, country, moneyFormat('SG'))).toBe(shown);
});
