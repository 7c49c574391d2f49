/*
 * Follows one tap on a finished application through the provider, with the phone's bridge watched
 * instead of opened.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { MyApplicationFdm } from './provider';

// BOOKED with an account leads past the draft's way to the account. With isWKbinary set the bridge
// opens it, so choose must return undefined, or the app would go to a page of its own as well.
it('has the phone show the account that has come of an application, where its page is in another web view', async () => {
  startApp();
  TestBed.inject(AppStore).setValue('isWKbinary', true);
  const open = vi.spyOn(TestBed.inject(BridgeService), 'openLegacyLinkout').mockReturnValue();
  const my = TestBed.runInInjectionContext(() => new MyApplicationFdm());
  const booked = { sourceSystemId: 'S-1', applicationStatus: 'BOOKED', accountKey: 'A-1' } as const;
  expect(await my.choose({ payload: booked })).toBeUndefined();
  expect(open).toHaveBeenCalledWith('accountDetails', { options: { accountId: 'A-1' } });
});
