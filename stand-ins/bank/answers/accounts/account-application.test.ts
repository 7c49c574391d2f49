// @vitest-environment node
import { expect, it } from 'vitest';
import type { ServiceCall } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { openCustomers } from '#stand-ins/bank/books/customers';
import { marketNamed } from '#stand-ins/bank/markets';
import { accountApplication } from './account-application';

it('has the phone number that the customer has given the bank since he saw the offer', () => {
  const market = marketNamed('PH');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  // Calls a service directly, without a server. The cast hides that only customer, market and body
  // exist, so a service that read the session would find undefined.
  const ask = (
    service: 'initAction' | 'LiabilitiesProductsApplicationInquiry',
    body: ServiceCall['body'],
  ) => {
    const call: Partial<ServiceCall> = { customer, market, body };
    return accountApplication.services?.[`acqph/${service}` as const]?.(call as ServiceCall);
  };
  // Sending no urn reopens the same unfinished application, takes over the contact details again
  // and gives the fresh flow id that the inquiry needs.
  const phoneNumber = () => {
    const { urn, controlFlowId } = ask('initAction', {}) as Record<'urn' | 'controlFlowId', string>;
    const opened = ask('LiabilitiesProductsApplicationInquiry', { applicationId: urn, controlFlowId });
    const { details } = opened as { readonly details: Record<'Homeaddress', Record<string, string>> };
    return details.Homeaddress['phoneNumber'];
  };
  expect(phoneNumber()).toMatch(/^917 /);
  const { numbers } = contactDetailsOf(customer, market);
  // Changes the bank's own books, not the application, so the new number can reach the form only
  // through another takeover.
  numbers.set('Mobile', { ...numbers.get('Mobile')!, phoneNumber: '9185550177' });
  expect(phoneNumber()).toBe('918 5550177');
});
