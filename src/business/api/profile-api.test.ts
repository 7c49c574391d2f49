/*
 * Follows one subscriber of the profile from before the sign-on, when it hears nothing, to a
 * partial change, which reaches it merged with the stored `customerID`.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { LumoraPages } from '#core/app/lumora-pages';
import { AppStore } from '#core/stores/app-store';
import { ProfileApi } from './profile-api';

it('tells of every change of the profile, and lets nobody lose the rest of it', () => {
  const api = TestBed.inject(ProfileApi);
  const heard: unknown[] = [];
  api.getCustomerProfile().subscribe((profile) => heard.push(profile));
  expect(heard).toEqual([]);
  TestBed.inject(AppStore)._setCustomerProfile({ customerID: '7', gwenrollstatus: 'N' });
  api.syncAllCustomerProfile({ gwenrollstatus: 'Y' });
  // A refresh under another key must not repeat the profile, so `heard` stays at one entry.
  TestBed.inject(LumoraPages).refreshes.next({ refreshKey: 'ClearLoanEligibility', payload: {} });
  expect(heard).toEqual([{ customerID: '7', gwenrollstatus: 'Y' }]);
});
