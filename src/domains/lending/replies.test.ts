/*
 * Checks how the lending services and providers read what the bank, the phone and the market's
 * rules tell them, above all where an answer is partial, empty or an error. Each test starts the
 * app with replies keyed by the address they answer, then asks a service, or walks a provider
 * through its steps in the order a customer would. The line that runs through the first tests is
 * that an empty list is an answer, while a missing one is not.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { Decimal } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { BalanceTransferFdm } from './balance-transfer/provider';
import { EppBookingService } from './card-instalments/epp-booking-service';
import { TandrillFdm } from './cash-loan/provider';
import { DebitEppFdm } from './debit-instalments/provider';
import { Instalments } from './instalments-inquiry/instalments';
import { UplXsellFdm } from './personal-loan/new-loan-provider';
import { CardLoans } from './shared/card-loans';
import { PayOuts } from './shared/pay-outs';

const conversion = {
  cardId: '1',
  isStatement: true,
  isPending: false,
  loanAmount: '900' as Decimal,
  transactions: [],
  currencyCode: 'HKD',
};

const wish = { accountId: '1', loanAmount: '900' as Decimal };

// The same list goes to four services. An entry without its keys counts as no answer, so `[{}]`
// gives 'unknown' and not 1, while `[]` gives 0.
it.each([
  ['leaves out the lists', undefined, 'unknown'],
  ['leaves out what their entries go by', [{}], 'unknown'],
  ['lists none', [], 0],
])('knows of plans, loans and instalments what the bank says, where it %s', async (_, list, count) => {
  // The repayment plans are the reply itself and not a field of it, so an empty object stands in
  // where the list is left out.
  startApp({
    services: {
      'easyPaymentPlans/1': { eppOffers: list },
      'uvro/loanEligibility': { loanEligibilityDetails: list },
      'loanRepaymentPlans/1': list ?? {},
      'cardsinstalments/loanSummary': { instalments: list },
    },
  });
  // A failure becomes the word 'unknown', so that it can be compared side by side with a count.
  const countOf = (asked: Observable<readonly unknown[]>) =>
    firstValueFrom(asked).then(
      ({ length }) => length,
      () => 'unknown',
    );
  // Unlike the other three, this one does not fail where the plans are unknown but gives no value,
  // hence the `??` below.
  const plans = await firstValueFrom(TestBed.inject(EppBookingService).getEasyPaymentPlans(conversion));
  const loans = firstValueFrom(TestBed.inject(CardLoans).getLoanEligibility('uvro')).then(
    ({ accounts }) => accounts.length,
    () => 'unknown',
  );
  expect([
    plans?.eppOffers.length ?? 'unknown',
    await loans,
    await countOf(TestBed.inject(Instalments).getLoanSummary()),
    await countOf(TestBed.inject(CardLoans).getPaymentPlan('uvro', wish)),
  ]).toEqual([count, count, count, count]);
});

// An empty list gives undefined, which means there is nothing to convert. A missing list has to
// fail instead, or the customer would be told the same without the bank having said so.
it.each([
  [undefined, 'unknown'],
  [[], undefined],
])(
  'knows of no statement to convert only where the bank lists none: %j',
  async (creditCardStatement, found) => {
    const creditCardStatementSummary = [{ cardId: '1', creditCardStatement }];
    startApp({ services: { 'cards/statements': { creditCardStatementSummary } } });
    const asked = firstValueFrom(TestBed.inject(EppBookingService).getConvertibleStatement('1'));
    expect(await asked.catch(() => 'unknown')).toBe(found);
  },
);

it('lends on an account also where the bank does not say how much', async () => {
  // Account 1 has no maximum and stays; account 2 has a maximum of 0 and is dropped. Treating a
  // missing amount as zero would lose both.
  const loanEligibilityDetails = [{ accountId: '1' }, { accountId: '2', maximumAmount: '0' }];
  startApp({ services: { 'uvro/loanEligibility': { loanEligibilityDetails } } });
  const told = TestBed.inject(CardLoans).getLoanEligibility('uvro');
  expect((await firstValueFrom(told)).accounts.map(({ accountId }) => accountId)).toEqual(['1']);
});

// An empty reply and a failed one must end alike: the accounts come from the customer's profile
// instead.
it.each([{}, new Error('NOT_AVAILABLE')])(
  'pays a loan out to the accounts that he has in its currency, where the bank does not list the places: %s',
  async (answer) => {
    // The offer sets the currency of the loan, which is why only the HKD account of the two below
    // is expected.
    startApp({ services: { 'uplxsell/offer': { currencyCode: 'HKD' }, 'loanPayOut/options': answer } });
    const objAccountInfoTab = [
      { cloakedAccountNo: 'A-1', accountName: 'Savings', accountNumber: '••34', currency: 'HKD' },
      { cloakedAccountNo: 'A-2', accountName: 'Dollars', accountNumber: '••56', currency: 'USD' },
    ];
    TestBed.inject(AppStore)._setCustomerProfile({
      accountClusters: [{ catagoryCode: '1', objAccountInfoTab }],
    });
    // The provider is made by hand, so it needs an injection context for whatever it injects while
    // it is built.
    const loan = TestBed.runInInjectionContext(() => new UplXsellFdm());
    // The offer has to be read before the places, since they are picked by its currency.
    await firstValueFrom(loan.prepare());
    await firstValueFrom(loan.getOffer({ params: {} }));
    expect(await firstValueFrom(loan.getDisbursementOptions())).toBe('shown');
    expect(loan.disbursementRows()).toEqual([
      {
        title: 'Savings',
        note: '••34',
        sectionTitle: expect.any(String),
        payload: { disbursalType: 'OWN_ACCOUNT', accountId: 'A-1' },
      },
    ]);
  },
);

// Four ways to say the same place, from a full description to nothing but the account's id. All
// must come out as OWN_ACCOUNT with id 'A-1' and no more, so the extra '1234' of the second case
// must not be passed on.
it.each([
  { disbursalType: 'OWN_ACCOUNT' },
  { disbursalType: 'OWN_ACCOUNT', accountNumber: '1234', selectedName: 'Savings' },
  { type: 'PT0' },
  {},
])(
  'names each place where a loan can be paid out, also where the bank only says which it is: %o',
  async (kind) => {
    const payee = { payeeId: 'P-1', payeeName: 'Ann Lee', selectedAccount: '••12' };
    // The payee has a `type` only where the first place has one. In the other cases he must be
    // known as a payee without it.
    const disbursementOptions = [
      { disbursement: { ...kind, accountId: 'A-1' } },
      { disbursement: { ...(kind.type && { type: 'PT2' }), ...payee } },
    ];
    startApp({ services: { 'loanPayOut/options': { disbursementOptions } } });
    // The name and the number shown are expected from this profile, found by the id that the bank
    // gave.
    const account = { cloakedAccountNo: 'A-1', accountName: 'Savings', accountNumber: '••34' };
    const accountClusters = [{ catagoryCode: '1', objAccountInfoTab: [account] }];
    TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
    const options = TestBed.inject(PayOuts).getDisbursementOptions('HKD');
    expect(await firstValueFrom(options)).toEqual([
      {
        disbursement: { disbursalType: 'OWN_ACCOUNT', accountId: 'A-1' },
        name: 'Savings',
        displayAccountNumber: '••34',
      },
      {
        disbursement: { disbursalType: 'PAYEE_ACCOUNT', ...payee, selectedName: 'Ann Lee' },
        name: 'Ann Lee',
        displayAccountNumber: '••12',
      },
    ]);
  },
);

// A place with a bank code keeps the code, one without goes by the bank's name, and a type that is
// already a known way to pay is kept as it is.
it.each([
  [
    { type: 'ADHOC', bsbCode: '204410' },
    { disbursalType: 'BANK_ACCOUNT', bsbCode: '204410' },
  ],
  [{}, { disbursalType: 'BANK_ACCOUNT', selectedName: 'Fernhill Bank' }],
  [{ type: 'PROMPT_PAY_ACCOUNT_NUMBER' }, { disbursalType: 'PROMPT_PAY_ACCOUNT_NUMBER' }],
])('pays a loan out where the bank knows an account elsewhere: %o', async (place, chosen) => {
  const accountNumber = '12345678';
  const disbursementOptions = [{ disbursement: { ...place, accountNumber }, name: 'Fernhill Bank' }];
  startApp({ services: { 'loanPayOut/options': { disbursementOptions } } });
  const options = TestBed.inject(PayOuts).getDisbursementOptions('HKD');
  // Matches in part, so further fields may be there. The number shown must end in a dot, one more
  // character and the last four digits: 5678 of 12345678.
  expect(await firstValueFrom(options)).toMatchObject([
    {
      disbursement: { ...chosen, accountNumber },
      name: 'Fernhill Bank',
      displayAccountNumber: expect.stringMatching(/•.5678$/),
    },
  ]);
});

// The bank is told a code where there is one and otherwise the name, never both; `toEqual` on the
// whole body below would fail on a second one.
it.each([
  [{ bankName: 'Fernhill Bank' }, { selectedName: 'Fernhill Bank' }],
  [{ bankName: 'Fernhill Bank', bsbCode: '204410' }, { bsbCode: '204410' }],
])('pays off a debt at another bank also where banks have no codes: %j', async (bank, named) => {
  const { calls } = startApp({
    services: { 'loanPayOut/otherBanks': { banks: [bank] }, 'loanPayOut/validate': {} },
  });
  const transfer = TestBed.runInInjectionContext(() => new BalanceTransferFdm());
  await firstValueFrom(transfer.prepare());
  await firstValueFrom(transfer.readOtherBanks());
  // The list is filled by `readOtherBanks`, so that call must come first.
  transfer.selectOtherBankName(transfer.otherBanks()![0]!);
  // The space is typed on purpose: the body below has the digits without it.
  transfer.changeOtherBankAccountNumber({ payload: '1234 5678' });
  expect(await firstValueFrom(transfer.hasOtherBankAccount())).toBe(true);
  await firstValueFrom(transfer.selectOtherBank());
  // The last call made is the one that checks the account.
  expect(calls.at(-1)?.body).toEqual({
    disbursement: { disbursalType: 'BANK_ACCOUNT', accountNumber: '12345678', ...named },
  });
});

const phone = '+85269550190';

// The phone may give one contact, a list of them, or a contact whose number is a list itself. The
// empty contact in the second case must be passed over and not end the search.
it.each([
  [{ name: 'Ann Lee', number: phone }],
  [[{}, { name: 'Ann Lee', number: [{ number: phone }] }]],
  [[{ name: 'Ann Lee', number: phone }]],
])('names whom the customer has picked from his contacts, however the phone tells it: %j', async (picked) => {
  // One reply for each step below. The simulator and the review are asked under 'A-1', the id that
  // adding the application returns, so the steps can't change places.
  startApp({
    services: {
      'uplxsell/offer': {},
      'uplxsell/applicationAdd': { applicationId: 'A-1' },
      'installmentSimulator/A-1': [{ tenor: '12' }],
      'loanPayOut/validate': {},
      'review/A-1': { controlFlowId: 'K-1' },
    },
  });
  vi.spyOn(TestBed.inject(BridgeService), 'importContactNameNumber').mockReturnValue(of(picked));
  const loan = TestBed.runInInjectionContext(() => new UplXsellFdm());
  await firstValueFrom(loan.prepare());
  await firstValueFrom(loan.getOffer({ params: {} }));
  await firstValueFrom(loan.getStarted());
  await firstValueFrom(loan.updateLoanAmount({ payload: '500' }));
  await firstValueFrom(loan.openPromptPayPhonePicker());
  await firstValueFrom(loan.selectMobileNumber());
  await firstValueFrom(loan.reviewLoan());
  // Only this row matters here; the others are left unchecked.
  expect(loan.summary().map(({ value }) => value)).toContain(`Ann Lee, ${phone}`);
});

// The same switch may stand at the top of the market's rules or under `lumora`, and either place
// must do.
it.each(['functionsEligible', 'lumora'])(
  'shows the key facts before it books a loan, wherever the market says so: %s',
  (place) => {
    startApp();
    const functionsEligible = { tandrill: { enableNewTermsConditionsHKReviewPage: true } };
    const rules = place === 'lumora' ? { lumora: { functionsEligible } } : { functionsEligible };
    TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig(rules));
    const loan = TestBed.runInInjectionContext(() => new TandrillFdm());
    expect(loan.preBookLoan()).toBe('tandrillKTFC');
  },
);

// The cover has to come off after a failure too. `getPurchases` must also give a value then, or
// the await would throw before the check.
it.each([{ transactions: [] }, new Error('NOT_AVAILABLE')])(
  'lets the phone uncover the purchases with a debit card, whatever the bank answers: %s',
  async (answer) => {
    startApp({ services: { 'debitepp/eligibleTransactions': answer } });
    const cover = vi
      .spyOn(TestBed.inject(BridgeService), 'showScreenshotWithLoader')
      .mockReturnValue(of(true));
    const debit = TestBed.runInInjectionContext(() => new DebitEppFdm());
    await firstValueFrom(debit.getPurchases());
    expect(cover).toHaveBeenCalledWith(false);
  },
);

// With an agreement, booking is shut until it has been opened; without one there is nothing to
// read, and booking is open from the start.
it.each([
  ['JVBERi0=', false],
  [undefined, true],
])('lends money once the agreement is read, if the bank has one: %s', async (userAgreement, canBook) => {
  startApp({
    services: {
      'uvro/loanEligibility': { loanEligibilityDetails: [{ accountId: '1' }] },
      'loanRepaymentPlans/1': [{ tenor: '12' }],
      'loanReview/1': { controlFlowId: 'K-1', userAgreement },
    },
  });
  // The phone reports at once that the PDF was shown, so the agreement counts as read with nothing
  // to wait for after it is opened.
  vi.spyOn(TestBed.inject(BridgeService), 'r47GetPDFObservable').mockReturnValue(of(true));
  const loan = TestBed.runInInjectionContext(() => new TandrillFdm());
  await firstValueFrom(loan.prepare());
  await firstValueFrom(loan.getLoans({ params: {} }));
  loan.enterAmount({ payload: '500' });
  await firstValueFrom(loan.getPaymentPlan());
  // The plan and the place to pay out to are settled before the review is asked for.
  loan.selectDisbursement({ payload: { disbursalType: 'CHEQUE' } });
  await firstValueFrom(loan.reviewLoan());
  expect(await firstValueFrom(loan.canBook())).toBe(canBook);
  if (userAgreement) loan.openUserAgreementPdf();
  expect(await firstValueFrom(loan.canBook())).toBe(true);
});
