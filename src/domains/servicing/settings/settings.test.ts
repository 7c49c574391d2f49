/*
 * Checks how the menu is filtered, which target each entry gets, and how favourites are stored.
 * The filter and the storage functions are called directly. The cases on targets go through
 * `offeredTo`, which sets up links, rules, menu and profile, loads the menu and returns pairs of
 * entry id and target.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { StorageService } from '#core/device/storage-service';
import { DomainRegistry } from '#core/domains/registry';
import { RuleService } from '#core/market/rule-service';
import { AppStore } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { readFavourites, storeFavourites } from './favourites';
import { getProfileSettingsMenuRecursivly, type MenuItem, type MenuRules } from './menu';
import { OfferedMenus } from './offered-menu';

const item = (id: string, more?: Partial<MenuItem>): MenuItem => ({ id, ...more });

it('keeps what is enabled, in groups of either name, and leaves the document as it is', () => {
  // Each item stands for one rule: 'b' is disabled, 'hidden' is on the hidden list, 'ignored'
  // loses because its parent also has a `menuList`, and 'empty' goes because its only child isn't
  // enabled. 'my_Family' comes out in lower case, and 'Txt_A' gains the customer type as
  // 'Txt_A_QJV'.
  const document = [
    item('cards', {
      menuList: [
        item('a', { txtWithCustomerType: true, titleTextKey: 'Txt_A' }),
        item('b', { disableMenuItem: true }),
        item('hidden'),
      ],
      sectionList: [item('ignored')],
    }),
    item('empty', { sectionList: [item('unknown')] }),
    item('profile', { sectionList: [item('group', { menuList: [item('my_Family')] })] }),
  ];
  // A deep copy, because comparing the document with itself would pass even after a change.
  const before = structuredClone(document);
  const isEnableMenu = (id: string) => id !== 'unknown';
  const menu = { customerType: 'QJV', isEnableMenu, hidden: ['hidden'] };
  expect(getProfileSettingsMenuRecursivly(document, menu)).toEqual([
    { id: 'cards', menuList: [{ id: 'a', txtWithCustomerType: true, titleTextKey: 'Txt_A_QJV' }] },
    { id: 'profile', menuList: [{ id: 'group', menuList: [{ id: 'my_family' }] }] },
  ]);
  expect(document).toEqual(before);
});

/**
 * The order counts, as the expected lists follow it. No expected list holds 'gone'.
 */
const all = [
  'my_family',
  'lounge',
  'contact_details',
  'money_lock',
  'change_password',
  'fund_search',
  'gone',
];

/**
 * Links, rules, menu and profile must all be in place before `load` is called, since the result
 * depends on them.
 */
async function offeredTo(
  profile: CustomerProfile,
  { links = [], rules = {}, menu }: { links?: string[]; rules?: object; menu?: MenuRules } = {},
) {
  const pages = Object.fromEntries(links.map((link) => [link, ['page']]));
  const registry = new DomainRegistry([{ name: 'features', links: pages }]);
  // One test calls this several times, and a module that has already handed out a service can't be
  // configured again without a reset.
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({ providers: [{ provide: DomainRegistry, useValue: registry }] });
  const ruleService = TestBed.inject(RuleService);
  ruleService.featureRules = { ...rules };
  const document = menu ?? { sectionList: [{ id: 'all', menuList: all.map((id) => ({ id })) }] };
  vi.spyOn(ruleService, 'getRuleInfo').mockReturnValue(of({ ...document }));
  TestBed.inject(AppStore)._setCustomerProfile(profile);
  const { offered } = await firstValueFrom(TestBed.inject(OfferedMenus).load());
  // A link goes before a way out, so the second value shows which of the two the entry would take.
  return offered.map(({ id, target }) => [id, target.link ?? target.wayOut]);
}

it('offers what some feature can open, the better way first', async () => {
  const today = [
    ['contact_details', 'CONTACTDETAILS'],
    ['change_password', 'CHANGEPASSWORD'],
    ['fund_search', 'MUTUALFUNDSEARCH'],
  ];
  expect(await offeredTo({})).toEqual(today);
  // With its link, 'contact_details' changes from the way out to the link. 'money_lock' appears
  // only now, as it was not offered without one.
  const links = ['LUMORA_CONTACTDETAILS', 'LUMORA_MONEYLOCK'];
  expect(await offeredTo({}, { links, rules: { isLumoraDemoUpdateEnabled: true } })).toEqual([
    ['contact_details', 'LUMORA_CONTACTDETAILS'],
    ['money_lock', 'LUMORA_MONEYLOCK'],
    ['change_password', 'CHANGEPASSWORD'],
    ['fund_search', 'MUTUALFUNDSEARCH'],
  ]);
});

it('offers it to those for whom it is, where the market wants it', async () => {
  const links = ['LUMORA_MY_FAMILY', 'LUMORA_LOUNGE', 'KRQMUTUALFUNDSEARCH', 'eMF2RankedFundsFlow'];
  const rules = { isMyFamilyEnabled: true, isEventBookingEntryEnabled: true, eMF2RankedFundsFlow: true };
  const parent = { parentChildAssociationIndicator: 'p', customerSegment: 'VELGRAVE' };
  // Keeps only targets from `links`, so that entries offered by a way out, such as
  // 'CHANGEPASSWORD', don't blur the comparison.
  const keys = async (...given: Parameters<typeof offeredTo>) =>
    (await offeredTo(...given)).map(([, key]) => key).filter((key) => links.includes(String(key)));
  expect(await keys(parent, { links, rules })).toEqual([
    'LUMORA_MY_FAMILY',
    'LUMORA_LOUNGE',
    'eMF2RankedFundsFlow',
  ]);
  // The same customer and links without the rules: a registered link alone isn't enough.
  expect(await keys(parent, { links })).toEqual([]);
  expect(await keys({ customerSegment: 'ZORV_KRQ' }, { links, rules })).toEqual(['KRQMUTUALFUNDSEARCH']);
});

it('leads customers of digital wealth to their investments, and all where the market wants it', async () => {
  const menu = { sectionList: [item('all', { menuList: [item('investments')] })] };
  const home = [['investments', 'WEALTHDASHBOARD']];
  // Neither segment nor rule: not offered. Either one suffices, as the next two cases show, the
  // rule even for an empty profile.
  expect(await offeredTo({}, { menu })).toEqual([]);
  expect(await offeredTo({}, { menu, rules: { isWealthDashboardEnabled: true } })).toEqual(home);
  expect(await offeredTo({ customerSegment: 'ZORV_KRQ' }, { menu })).toEqual(home);
});

it('keeps favourites for their customer alone', () => {
  const storage = TestBed.inject(StorageService);
  storeFavourites(storage, 'robin', ['help', 'payees']);
  expect(readFavourites(storage, 'robin')).toEqual(['help', 'payees']);
  expect(readFavourites(storage, 'casey')).toEqual([]);
  // An empty list removes the stored item once no other customer has favourites in it, rather than
  // leaving an empty one.
  storeFavourites(storage, 'robin', []);
  expect(storage.getItemLocalStorage('CUST_FAVORITES')).toBeNull();
});
