/*
 * Checks that adding a card to the phone's wallet begins with the fraud analysis, by the operation
 * and in the body shape that the configuration selects. Spies stand in for the step-up and the
 * phone and answer at once, so the flow can run to its end.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { PhoneWallet } from './phone-wallet';

const event = { eventType: 'ACTIVATE_CARD', userDefinedEventType: 'WJQ_CARD_APPLEPAY' };

it.each([
  [true, { name: 'fraudAnalysis/transmit', body: event }],
  [false, { name: 'fraudAnalysis/inquire', body: { FraudAnalysisInquiryRequest: event } }],
])('lets the bank look for fraud in the way of the market', async (isVqzrtTransmit, call) => {
  const { calls } = startApp({ services: { 'applepayDCOtpValidation/ktro_common_noForm': {} } });
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const phone = TestBed.inject(BridgeService);
  vi.spyOn(phone, 'getWalletCode').mockReturnValue(of('code'));
  vi.spyOn(phone, 'addCardToWallet').mockReturnValue(of(true));
  const lumora = { functionsEligible: { applepayDC: { isVqzrtTransmit } } };
  // Where the flag is false the feature rule decides, so the second case also needs that rule to
  // be off.
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora }));
  const card = { cardName: 'Everyday', lastFourDigits: '1234' };
  await lastValueFrom(TestBed.inject(PhoneWallet).add(card, 'AddApplePay', (wait) => wait));
  // The spied step-up asks the bank nothing, which leaves the analysis as the first call.
  expect(calls[0]).toEqual(call);
});
