// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { ServiceCall, Visitor } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { openCustomers } from '#stand-ins/bank/books/customers';
import { handedOver, papersShown, prospects } from '#stand-ins/bank/books/prospects';
import { partnersOf } from '#stand-ins/bank/books/third-parties';
import { marketNamed } from '#stand-ins/bank/markets';
import { untilNextVisit } from '#stand-ins/bank/sessions';
import { accountOpening } from './account-opening';
import { reactivation } from './reactivation';

/**
 * Submits an application that has its papers and its agreement already, so the steps before it can
 * be left out. Nobody registers here: the customer gets no user ID of his own choice. Each call
 * opens its own set of customers, which keeps the tests apart.
 */
function openAccount() {
  const setting = { market: marketNamed('HK'), customers: openCustomers(marketNamed('HK')) };
  const { applicationId, controlFlowId } = papersShown;
  // The application is named in the address and its control flow in the body, which is where
  // submit looks for them.
  const call: Partial<ServiceCall<Visitor>> = { ...setting, uri: [applicationId], body: { controlFlowId } };
  const submit = accountOpening.visitors?.services?.['bundleAccountOpening/casa_applicationfinalsubmit'];
  void submit?.(call as ServiceCall<Visitor>);
  // The new customer is expected at the end of the list.
  return { setting, customer: setting.customers.at(-1)! };
}

it('makes the payments that a new customer has planned', () => {
  const { customer } = openAccount();
  const { books } = customer;
  const account = books.accounts('current')[0]!;
  books.post({ from: 'Elsewhere', to: account, amount: 500, description: '' });
  const payment = { id: '', from: account, to: 'Kim Harper', amount: new Big(100), description: '' };
  // Dated yesterday, so the payment is due at the next visit.
  books.scheduled.push({ ...payment, date: addDays(today(), -1) });
  // Taking the work out of the list with splice before it runs means that nothing runs twice. Of
  // the 500 paid in, the planned 100 goes out, which leaves 400.
  for (const work of untilNextVisit(customer).splice(0)) work();
  expect(books.balance(account).toFixed()).toBe('400');
});

it('gives a new customer money back for purchases, and finds no consents that he never gave', () => {
  const { customer, setting } = openAccount();
  const { books } = customer;
  const [card] = books.debitCards;
  card!.status = 'active';
  books.post({ from: 'Elsewhere', to: card!.account, amount: 500, description: '' });
  books.post({ from: card!.account, to: 'Juniper Coffee', amount: 100, description: 'Juniper Coffee' });
  // 500 in and 100 out leave 400, and the other 5 are the money back for the purchase.
  expect(books.balance(card!.account).toFixed()).toBe('405');
  expect(partnersOf({ ...setting, customer }).size).toBe(0);
});

it('reaches a new customer where he has told, which is a full address', () => {
  const { setting, customer } = openAccount();
  const { numbers, addresses } = contactDetailsOf(customer, setting.market);
  // One number and no more: an array has to match in length, though its entries may have further
  // fields.
  expect([...numbers.values()]).toMatchObject([{ phoneCountryCode: '852', phoneNumber: '61234567' }]);
  // Compared as a whole, so an address of any other kind would fail the test.
  expect(addresses).toEqual({
    residential: {
      addressline1: 'Flat 12B',
      addressline2: '88 Lantern Street',
      town: 'Kennedy Town',
      countryName: 'Hong Kong',
    },
  });
  const ask: Partial<ServiceCall> = { ...setting, customer };
  const check = reactivation.services?.['accountReactivation/validateAddress'];
  expect(check?.(ask as ServiceCall)).toEqual({ result: 'success' });
});

it('wants to see the papers again of whoever has missed his appointment', () => {
  const setting = { market: marketNamed('HK'), customers: openCustomers(marketNamed('HK')) };
  // This is the applicant himself and not a copy: the appointment set on him below has to show in
  // the answer to the inquiry.
  const applicant = prospects(setting).find((one) => one.applicationId === handedOver.applicationId)!;
  const inquire = accountOpening.visitors?.services?.['bundleAccountOpening/casa_applicationinquiry'];
  const lookAfter = (day: string) => {
    applicant.appointment = { branchName: 'Old Market branch', day, time: '12:30' };
    const call: Partial<ServiceCall<Visitor>> = { ...setting, body: handedOver };
    return inquire?.(call as ServiceCall<Visitor>);
  };
  // An appointment today stands in for the papers, whatever its hour. Yesterday's doesn't, and as
  // this applicant hasn't shown them all, the answer turns to false.
  expect(lookAfter(today())).toMatchObject({ handOver: { appret: true } });
  expect(lookAfter(addDays(today(), -1))).toMatchObject({ handOver: { appret: false } });
});
