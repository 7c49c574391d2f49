/*
 * Sends a declined offer through CustUpgradeService while the faked bank answers with an error,
 * and checks both ends: the submission comes out as 'refused', and the bank was asked with the
 * answer unchanged.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { CustUpgradeService } from './cust-upgrade-service';

const send = () =>
  lastValueFrom(
    new Submission(new Scope()).send(
      TestBed.inject(CustUpgradeService).updateCopsOfferStatus(
        {
          campaignId: 'C1',
          waveId: 'W2',
          offerStatus: 'DECLINED',
          reasonCode: 'COST',
          reasonText: 'too dear',
        },
        '',
      ),
    ),
  );

it('counts an answer that the bank refuses as not sent', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { calls } = startApp({ services: { 'copsOffers/offersStatus': new Error('NO_SUCH_OFFER') } });
  expect(await send()).toMatchObject({ kind: 'refused' });
  // The whole list is compared, so a second call fails the test, as would whereToLook slipping
  // into the body.
  expect(calls).toEqual([
    {
      name: 'copsOffers/offersStatus',
      body: {
        campaignId: 'C1',
        waveId: 'W2',
        offerStatus: 'DECLINED',
        reasonCode: 'COST',
        reasonText: 'too dear',
      },
    },
  ]);
});
