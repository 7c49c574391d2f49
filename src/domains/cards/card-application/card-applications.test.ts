/*
 * Checks how CardApplications chooses between a begun application and a new one, and how it reads
 * lists and the encrypted profile, with canned answers in place of the bank's. The last test
 * follows XsellAcquisitionFdm to the address that it opens. Answers and spies are in place before
 * the method under test is called.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { CardApplications } from './card-applications';
import { accountsOf } from './products';
import { XsellAcquisitionFdm } from './provider';

// The bank lists OLD for PLATINUM each time. The first row matches it by product code and gets
// OLD, the second asks for CASHBACK and finds no match, and in the third OLD is passed over
// because it is the one just ended.
it.each([
  ['goes on with the one that he has begun for it', 'PLATINUM', undefined, 'OLD'],
  ['begins one for another card', 'CASHBACK', undefined, 'NEW'],
  ['begins anew where he has given up the last', 'PLATINUM', 'OLD', 'NEW'],
])(
  'who applies for a card %s, though the bank would take a second one',
  async (_, productCode, ended, id) => {
    // ApplicationAdd would answer NEW in each row, so OLD can only come from the list that is read
    // first. The new one needs its controlFlowId too: without it the answer could not be made into
    // an application.
    startApp({
      services: {
        'PendingApplicationsForCustomer/Cards': {
          applicationDetails: [{ applicationId: 'OLD', productCode: 'PLATINUM' }],
        },
        'HKCCXsellAcquistionKesl/ApplicationAdd': { applicationId: 'NEW', controlFlowId: 'K' },
      },
    });
    const tracking = { mediaId: '', trackingId: '' };
    const answer = TestBed.inject(CardApplications).applicationAdd(
      'Cards',
      { productCode },
      tracking,
      undefined,
      ended,
    );
    const { application, pending } = await firstValueFrom(answer);
    // Just one of the two is filled: pending for the one already begun, application for the new
    // one.
    expect((application ?? pending)?.applicationId).toBe(id);
  },
);

it('knows which cards the customer has also where the phone reads their codes as numbers', async () => {
  // CardApplications looks for the phone once, when it is created, so this has to come before it
  // is injected. Without a phone encryptedProfileCall() gives undefined and asks the bank nothing.
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: {} }] });
  startApp({ services: { 'getProfileDetails/getCustomerProfile': { encryptedValue: 'c0de' } } });
  const card = { cloakedAccountNo: 7, hostProductCode: 101, primarySupplementaryIndicator: null };
  const profile = { accountClusters: [{ catagoryCode: 4, objAccountInfoTab: [card] }] };
  const opened = of({ decryptedData: JSON.stringify(profile) });
  // The spy stands for the phone's decryption, so 'c0de' only has to be there. The JSON then takes
  // the usual way through replyIn and profileIn.
  vi.spyOn(TestBed.inject(BridgeService), 'decryptAESDataFlash').mockReturnValue(opened);
  const customer = await firstValueFrom(TestBed.inject(CardApplications).encryptedProfileCall());
  // The code went in as the number 101 and has to come out as text. A failure on the way would not
  // throw here: encryptedProfileCall() turns it into undefined.
  expect(accountsOf(customer)).toMatchObject([{ hostProductCode: '101', isCard: true }]);
});

it('lets the customer go on with an application of which the bank writes that he has not sent it', async () => {
  const pending = { applicationId: 'OLD', productCode: 'PLATINUM', isSent: 'N' };
  startApp({ services: { 'PendingApplicationsForCustomer/Cards': { applicationDetails: [pending] } } });
  const applications = TestBed.inject(CardApplications).getPendingApplications('Cards');
  expect(await firstValueFrom(applications)).toMatchObject([{ isSent: false }]);
});

it.each([
  ['apply.quenlo.example', 'https://apply.quenlo.example'],
  ['https://apply.quenlo.example', 'https://apply.quenlo.example'],
  ['/public/apply', '/public/apply'],
])(
  'leads to the website for applications, also where the rules only name its domain: %s',
  async (prodDomain, address) => {
    startApp();
    TestBed.inject(AppStore).addCustStore('envName', 'PROD');
    vi.spyOn(TestBed.inject(RuleService), 'getRuleInfo').mockReturnValue(of({ rules: [{ prodDomain }] }));
    // Replaced so that no browser opens and the address can be read from the call.
    const open = vi.spyOn(TestBed.inject(CommonService), 'openInBrowser').mockReturnValue();
    await firstValueFrom(TestBed.runInInjectionContext(() => new XsellAcquisitionFdm()).sgmyinfoNTB());
    expect(open).toHaveBeenCalledWith(address);
  },
);
