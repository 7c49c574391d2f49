// @vitest-environment node
import { expect, it } from 'vitest';
import type { ServiceCall, Visitor } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { openCustomers } from '#stand-ins/bank/books/customers';
import { papersShown } from '#stand-ins/bank/books/prospects';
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
