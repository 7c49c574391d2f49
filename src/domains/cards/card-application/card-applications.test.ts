import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { CardApplications } from './card-applications';

it.each([
  ['goes on with the one that he has begun for it', 'PLATINUM', undefined, 'OLD'],
  ['begins one for another card', 'CASHBACK', undefined, 'NEW'],
  ['begins anew where he has given up the last', 'PLATINUM', 'OLD', 'NEW'],
])(
  'who applies for a card %s, though the bank would take a second one',
  async (_, productCode, ended, id) => {
    startApp({
      services: {
        'PendingApplicationsForCustomer/Cards': {
          applicationDetails: [{ applicationId: 'OLD', productCode: 'PLATINUM' }],
        },
        'HKCCXsellAcquistionKesl/ApplicationAdd': { applicationId: 'NEW', controlFlowId: 'K' },
      },
    });
    const tracking = { mediaId: '', trackingId: '' };
    const answer = TestBed.inject(CardApplications)
      .applicationAdd('Cards', { productCode }, tracking, undefined, ended)
      .pipe(map(rsData));
    const { application, pending } = await firstValueFrom(answer);
    expect((application ?? pending)?.applicationId).toBe(id);
  },
);
