/*
 * Checks that mailing the documents is refused before any call when the customer's profile has no
 * e-mail address.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { PortfolioRecapFdm } from './recap-provider';

it('sends no documents to an e-mail address that nobody knows', () => {
  const { calls } = startApp();
  TestBed.inject(AppStore)._setCustomerProfile({ customerID: '7' });
  const recap = TestBed.runInInjectionContext(() => new PortfolioRecapFdm());
  expect(recap.sendDocumentToMail()).toMatchObject({ key: 'refused' });
  // The refusal alone would not prove that nothing was sent.
  expect(calls.filter(({ name }) => name.endsWith('notifyAlert'))).toEqual([]);
});
