/*
 * Checks the one request that getUpdateFNASg sends: which codes go out as NEEDS, and that the
 * marital code goes along with them unchanged.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { NeedsProfiles } from './needs';

// Codes are joined by commas. An empty list of current codes gives way to the earlier ones, and
// with neither the value is DNWD.
it.each([
  ['names the needs', { apiCodes: ['A', 'B'], updateapiCodes: ['C'] }, 'A,B'],
  ['names the needs of before', { apiCodes: [], updateapiCodes: ['C'] }, 'C'],
  ['says that there are none', {}, 'DNWD'],
])('%s', async (_, codes, NEEDS) => {
  const { calls } = startApp();
  await firstValueFrom(TestBed.inject(NeedsProfiles).getUpdateFNASg({ ...codes, maritalCode: 'M' }));
  const carouselParameters = [
    { parameterName: 'NEEDS', parameterValue: NEEDS },
    { parameterName: 'maritalStatus', parameterValue: 'M' },
  ];
  expect(calls).toEqual([
    {
      name: 'rewardsMarketing/rewardsPromotions',
      body: { containerId: 'DISCOVERY_FNA_UPDATE', carouselItems: [{ carouselParameters }] },
    },
  ]);
});
