/*
 * Tests which key leads the customer back from a voucher or from the voucher list, depending on
 * feature rules and on how he came there. startIn builds the feature against a bank beside the
 * app, opens the catalogue and returns its first voucher. Each test then walks one way in and asks
 * for the way out, so the order of its calls is what is being tested.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { type FeatureRules, RuleService } from '#core/market/rule-service';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { RedemptionCatalogueFdm } from './provider';
import type { ListPage } from './vouchers';

const isYourVoucherDisplayed = true;
const isMyPocketV2Enabled = true;
const isRewardMultiRewardsRedemptionEntryPoinitEnabled = true;
const allRules = {
  isYourVoucherDisplayed,
  isMyPocketV2Enabled,
  isRewardMultiRewardsRedemptionEntryPoinitEnabled,
};

async function startIn(rules: Partial<FeatureRules>, leavesOut = '') {
  const bank = startAppAt(await startBankBeside());
  // Passes everything on to the bank and touches only the answer of getCatalogue. Reading the text
  // uses up that answer's body, so a new Response has to carry it on.
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    const answer = await bank.fetch(address, request);
    if (!address.includes('getCatalogue')) return answer;
    // Renaming a key hides it from the app: with 'voucherList' left out, catalogueIn finds no such
    // field. A string pattern replaces the first match only.
    return new Response((await answer.text()).replace(`"${leavesOut}"`, '"unknown"'));
  });
  TestBed.inject(RuleService).featureRules = rules;
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  // Made with `new`, the class needs this context for any inject() it runs while being built.
  const rewards = TestBed.runInInjectionContext(() => new RedemptionCatalogueFdm());
  await firstValueFrom(rewards.prepare());
  await firstValueFrom(rewards.goToRedemptionCataloguePage({ params: {} }));
  const [voucher] = (await firstValueFrom(rewards.allVouchers())) ?? [];
  if (!voucher) throw new Error('The catalogue is empty');
  return { rewards, voucher };
}

// Key expected, rules in force, and the list he chose from; undefined stands for a choice on the
// catalogue page itself.
it.each<[string, Partial<FeatureRules>, ListPage | undefined]>([
  ['goToRedemptionCatalogue', {}, undefined],
  ['goToRedemptionCatalogue', allRules, undefined],
  ['goBack', {}, 'VoucherList'],
  ['goBackPocketV2', { isMyPocketV2Enabled }, 'VoucherList'],
  ['goBackPocketV2', allRules, 'VoucherList'],
  ['goBackToEnoughPointsListV2', { isRewardMultiRewardsRedemptionEntryPoinitEnabled }, 'EnoughPointsList'],
  ['goBackToSelectedForYouListV2', { isRewardRevampedAccessibilitySupported: true }, 'SelectedForYouList'],
])('leads back from a voucher by "%s" under %j, if he has found it on %s', async (key, rules, list) => {
  const { rewards, voucher } = await startIn(rules);
  if (list) await firstValueFrom(rewards.openListOfCatalogue({ payload: list }));
  if (list) rewards.chooseFromList(voucher);
  else rewards.chooseFromCatalogue(voucher);
  expect(rewards.leaveOffer()).toBe(key);
});

// The rules decide only while the pocket has led to the list. Once the same list is opened from
// the catalogue, the answer is the same in all three rows.
it.each<[string, Partial<FeatureRules>]>([
  ['goBackToMyPocketPageV1', allRules],
  ['goBackToMyPocketPageV2', { isYourVoucherDisplayed }],
  ['goBack', {}],
])(
  'leads back from the vouchers by "%s" under %j, unless the catalogue has led to them',
  async (key, rules) => {
    const { rewards } = await startIn(rules);
    await firstValueFrom(rewards.openListFromPocket());
    expect(rewards.voucherListBackOptionsChooseV2()).toBe(key);
    await firstValueFrom(rewards.openListOfCatalogue({ payload: 'VoucherList' }));
    expect(rewards.voucherListBackOptionsChooseV2()).toBe('RedemptionCatalogueV2');
  },
);

it('shows all vouchers at once also where the catalogue names none', async () => {
  // startIn throws if there is no voucher at all, so getting past this line already shows that
  // vouchers are found without the catalogue's own list.
  const { rewards, voucher } = await startIn({}, 'voucherList');
  rewards.chooseFromCatalogue(voucher);
  expect(rewards.leaveOffer()).toBe('goToRedemptionCatalogue');
  expect(await firstValueFrom(rewards.hasNoVouchers())).toBe(false);
});
