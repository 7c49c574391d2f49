// @vitest-environment node
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { ServiceCall, Visitor } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { openCustomers } from '#stand-ins/bank/books/customers';
import { handedOver, papersShown, prospects } from '#stand-ins/bank/books/prospects';
import { marketNamed } from '#stand-ins/bank/markets';
import { accountOpening } from './account-opening';
import { reactivation } from './reactivation';

it('reaches a new customer where he has told, which is a full address', () => {
  const setting = { market: marketNamed('HK'), customers: openCustomers(marketNamed('HK')) };
  const { applicationId, controlFlowId } = papersShown;
  const call: Partial<ServiceCall<Visitor>> = { ...setting, uri: [applicationId], body: { controlFlowId } };
  const submit = accountOpening.visitors?.services?.['bundleAccountOpening/casa_applicationfinalsubmit'];
  submit?.(call as ServiceCall<Visitor>);

  const customer = setting.customers.at(-1)!;
  const { numbers, addresses } = contactDetailsOf(customer, setting.market);
  expect([...numbers.values()]).toMatchObject([{ phoneCountryCode: '852', phoneNumber: '61234567' }]);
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
  const applicant = prospects(setting).find((one) => one.applicationId === handedOver.applicationId)!;
  const inquire = accountOpening.visitors?.services?.['bundleAccountOpening/casa_applicationinquiry'];
  const lookAfter = (day: string) => {
    applicant.appointment = { branchName: 'Old Market branch', day, time: '12:30' };
    const call: Partial<ServiceCall<Visitor>> = { ...setting, body: handedOver };
    return inquire?.(call as ServiceCall<Visitor>);
  };
  expect(lookAfter(today())).toMatchObject({ handOver: { appret: true } });
  expect(lookAfter(addDays(today(), -1))).toMatchObject({ handOver: { appret: false } });
});
