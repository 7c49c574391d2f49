/*
 * Guards pendingApplications against one incomplete entry spoiling the rest: card 1 comes without
 * keys and is left out, while card 2 keeps its application and can still be found by its card id.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { AddOnCards } from './add-on-cards';

it('leads back to an application also where the bank leaves out the keys of another', async () => {
  const applicationDetails = [{ cardId: '1' }, { cardId: '2', applicationId: 'A-2', controlFlowId: 'K-2' }];
  startApp({ services: { 'acquireAddOnSupplementary/pendingApplications': { applicationDetails } } });
  const pending = await firstValueFrom(TestBed.inject(AddOnCards).pendingApplications());
  expect([...pending.keys()]).toEqual(['2']);
});
