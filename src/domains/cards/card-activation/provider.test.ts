/*
 * Checks which step begin() leads to when no cardId is given, judged by the profile's cards and
 * one rule. Both are set before begin() reads them.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { startEngine } from '#lumora/testing/show-page';
import { CardActivationFdm } from './provider';

const card = { cloakedZorvCardNo: 'C-1', cardFace: 'DEBIT' };

// The rule is asked before the cards are counted: otherwise the first row, with its empty list,
// would end at 'none'.
it.each([
  ['the profile does not have it yet, but the bank knows it by its number', true, [], 'byNumber'],
  ['the profile does not say how it stands', false, [card], 'date'],
  ['it is in use', false, [{ ...card, zorvCardStatusCode: 'ACT' }], 'none'],
])('leads to the activation of a card where %s', async (_, isByNumber, activeZorvCardDetails, end) => {
  await startEngine();
  const rules = TestBed.inject(CommonService);
  // Any other rule reads as false, also 'ktrefresh-cardactivation-cvv', so the second row ends at
  // 'date' and not at 'cvv'.
  rules.getFeatureRuleByKey = ((key: string) =>
    key === 'activatesCardsByNumber' && isByNumber) as typeof rules.getFeatureRuleByKey;
  TestBed.inject(AppStore)._setCustomerProfile({ activeZorvCardDetails });
  const provider = TestBed.runInInjectionContext(() => new CardActivationFdm());
  expect(await firstValueFrom(provider.begin({ params: {} }))).toBe(end);
});
