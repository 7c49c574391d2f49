/*
 * Checks which application gets opened, begun or found again, judged by the urn sent to the bank.
 * Each test starts the app with canned replies per service, runs AccountApplications, and reads
 * the recorded calls or the result. Tests that supply a pending list also switch the feature rules
 * on.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { startApp } from '#core/testing/screen';
import { AccountApplications } from './application';
import { standingOf } from './edit-forms';

const offer = { campaignId: 'C', waveId: '1' };
/**
 * Differs from the offer above by its campaign alone; the wave is the same.
 */
const others = { applicationId: 'OTHERS', marketingCampaignOfferDetails: { campaignId: 'D', waveId: '1' } };

// Each row holds a title, the applications that the bank lists, and the urn that must be asked
// for. An empty urn asks for a new application.
it.each([
  ['begun without an offer', [others, { applicationId: 'OWN' }], 'OWN'],
  [
    'of which the bank repeats that it has no offer',
    [others, { applicationId: 'OWN', marketingCampaignOfferDetails: { campaignId: '', waveId: '' } }],
    'OWN',
  ],
  [
    'begun with the same offer',
    [others, { applicationId: 'OWN', marketingCampaignOfferDetails: offer }],
    'OWN',
  ],
  ['for another account', [others], ''],
])('looks at an application %s, which has begun if it is listed', async (_, applicationDetails, urn) => {
  const { calls } = startApp({
    services: {
      'acquisition/pendingApplicationInquiry': { applicationDetails },
      'acqph/initAction': { urn: 'OWN', controlFlowId: 'K' },
      'acqph/LiabilitiesProductsApplicationInquiry': {},
    },
  });
  vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockReturnValue(true);
  const opened = await lastValueFrom(TestBed.inject(AccountApplications).open(offer));
  expect(calls.find(({ name }) => name === 'acqph/initAction')?.body).toMatchObject({ urn });
  // The bank answers with OWN in every row. Only where OWN was also asked for does the application
  // count as listed; in the last row the urn sent was empty, so the missing status is read as
  // "NEW".
  expect(standingOf(opened)).toBe(urn ? 'begun' : 'offered');
});

// In the first row the single application belongs to another offer, yet it is tried first as the
// only candidate; after the refusal an empty urn follows. In the second row two are waiting, none
// is preferred, and one call with an empty urn is all.
it.each([
  ['the only one, or a new one if that is closed', [others], ['OTHERS', '']],
  ['a new one where several wait', [others, { ...others, applicationId: 'MORE' }], ['']],
])('opens for whoever names no offer %s', async (_, applicationDetails, urns) => {
  const { calls } = startApp({
    services: {
      'acquisition/pendingApplicationInquiry': { applicationDetails },
      'acqph/initAction': new Error('CLOSED'),
    },
  });
  vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockReturnValue(true);
  // Rejects in both rows, because the canned error meets the last attempt as well.
  await expect(lastValueFrom(TestBed.inject(AccountApplications).open())).rejects.toThrow();
  const asked = calls.filter(({ name }) => name === 'acqph/initAction').map(({ body }) => body);
  expect(asked).toMatchObject(urns.map((urn) => ({ urn })));
});

it('finds the application again that has begun by an offer, once nothing names that any more', async () => {
  const { calls } = startApp({
    services: {
      'acqph/LiabilitiesProductsApplicationAdd': {},
      'acqph/initAction': { urn: 'OWN', controlFlowId: 'K' },
      'acqph/LiabilitiesProductsApplicationInquiry': {},
    },
  });
  const applications = TestBed.inject(AccountApplications);
  const opened = await lastValueFrom(applications.open(offer));
  // Beginning makes the service remember OWN for the session, which the next call relies on.
  await lastValueFrom(applications.begin(opened, offer, false));
  expect(standingOf(await lastValueFrom(applications.open()))).toBe('begun');
  const asked = calls.filter(({ name }) => name === 'acqph/initAction').map(({ body }) => body);
  // The first opening knew of no application and sent an empty urn; the second names no offer and
  // sends the remembered one.
  expect(asked).toMatchObject([{ urn: '' }, { urn: 'OWN' }]);
});

it('opens no new application while the bank can’t say whether there is one', async () => {
  const { calls } = startApp({
    services: { 'acquisition/pendingApplicationInquiry': new Error('DOWN'), 'acqph/initAction': {} },
  });
  vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockReturnValue(true);
  await expect(lastValueFrom(TestBed.inject(AccountApplications).open())).rejects.toThrow();
  // The single call is the failed inquiry, so initAction was not reached.
  expect(calls).toHaveLength(1);
});

it('asks who the applicant is where the bank only says that the application has begun', async () => {
  startApp({
    services: {
      'acqph/LiabilitiesProductsApplicationAdd': {},
      'acqph/LiabilitiesProductsApplicationInquiry': { applicantId: 'ME' },
    },
  });
  const ids = { applicationId: 'OWN', controlFlowId: 'K', applicantId: '' };
  const begun = await lastValueFrom(TestBed.inject(AccountApplications).begin(ids, undefined, false));
  // The reply to the Add call has no applicantId, so the inquiry supplies it, and nothing else
  // from the inquiry is passed on.
  expect(begun).toEqual({ applicantId: 'ME' });
});
