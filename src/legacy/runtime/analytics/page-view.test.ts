/*
 * Checks what `pageView` makes of a tag and of what pages have told. Each table row gives a tag,
 * or one entry of it, with a context, and expects the filled name or value. The shared `visit`
 * stands in for clock and browser, so results don't depend on where the tests run. `pageView` also
 * writes to the context it gets, so some tests look at `told` again after the call.
 */
import { beforeEach, expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import type { TagContext } from './context';
import { pageView } from './page-view';

/**
 * Fixed values, so that names start with "SG MobileApp" in every test. Only `isThin` changes,
 * through the last parameter of `valuesOf`.
 */
const visit = {
  isThin: false,
  appName: 'SG MobileApp',
  hour: '9:5',
  day: '0',
  language: 'English',
  platform: 'iOS Mobile App',
  device_version: '',
  os_version: 'iOS 9.3',
  country: 'SG',
  site_name: 'SGMobileiOSThick',
};

beforeEach(() => {
  // Nothing that one test stores may reach the next; `pageView` itself stores a mark for
  // `new_repeat` at each call.
  localStorage.clear();
  // The login status comes from the record at every call, even where a test doesn't look at it.
  loadRecord();
});

/**
 * Drops pairs without a value, as `send` does, so an expected `undefined` means that nothing would
 * be reported.
 */
const valuesOf = (tag: string, told: TagContext, isThin = false) =>
  pageView(tag, told, { ...visit, isThin }).values.filter(([, value]) => value);

/**
 * The sections are A and B whatever the path says, so a path has to begin with "A|B" for the
 * filled name to agree with it.
 */
const name = (path: string, ...more: string[]) =>
  [`pageName=${path}`, 'site_section2=A', 'site_section3=B', ...more].join('||');

// With otpType "X" the section "A|B|" and the fourth part give "A|B|X|D". Without `site_section3`
// the section is just "A|", hence "A|X|D". A missing or empty word leaves the name as written.
// Where two rules are complete, the later one in `names` counts: `pntType_key` keeps E and F,
// which the transfer rule would drop. Only the first "<<acc category>>" is replaced.
it.each<[tag: string, told: TagContext, name: string]>([
  [name('A|B|<<Challenge Type>>|D', 'challengeType=<<Challenge Type>>'), { otpType: 'X' }, 'A|B|X|D'],
  ['pageName=A|B|C|D||site_section2=A||challengeType=<<Challenge Type>>', { otpType: 'X' }, 'A|X|D'],
  [name('A|B|<<Challenge Type>>|D', 'challengeType=<<Challenge Type>>'), {}, 'A|B|<<Challenge Type>>|D'],
  [name('A|B|C|D', 'challengeType=<<Challenge Type>>'), { otpType: '' }, 'A|B|C|D'],
  [
    name('A|B|C|D', 'self_serv_type_detail=Payment & Transfer:<<Payment/Transfer Type>>'),
    { transactionType: 'Own' },
    'A|B|Own|D',
  ],
  [
    name(
      'A|B|C|D|E|F',
      'pntType_key=<<PnT Type>>',
      'self_serv_type_detail=Payment & Transfer:<<Payment/Transfer Type>>',
    ),
    { transactionType: 'Own' },
    'A|B|Own|D|E|F',
  ],
  [name('A|B|C|D', 'accountCategory=<<acct. Category>>'), { accountCategory: 'Savings' }, 'A|B|Savings|D'],
  [
    name('A|<<acc category>>|<<acc category>>', 'accountCategory=<<acc category>>'),
    { accountCategory: 'Savings' },
    'A|Savings|<<acc category>>',
  ],
  [
    name('A|B|<<push type>> Set Up|D', 'pushType=<<push type>>'),
    { pushType: 'CCBalanceExceeds' },
    'A|B|CC Balance Exceeds Set Up',
  ],
  [name('A|B|<<push type>>', 'pushType=<<push type>>'), { pushType: 'Unknown' }, 'A|B|Unknown'],
  [
    name('A|B|C|D', 'uvro_InsOpt_TnCscreen=<<Name>>'),
    { uvroInsOptpageheader: 'Life Cover' },
    'A|B|C|D Life Cover',
  ],
  [name('A|B|C', 'obp_help_screen=<<OBP Help Screen Name>>'), { obpHelpScreenName: 'Bills' }, 'A|B|Bills'],
  [name('A|B|C', 'obp_error_message=<<OBP Error Message>>'), { obpErrorMessage: 'Late' }, 'A|B|Late'],
  [name('A|B|C', 'contactUsComponent=<<contactUsComponent>>'), { contactUsComponent: 'Call' }, 'A|B|C|Call'],
  [name('A|B|C', 'prodSubcategory=<<prodSubcategory>>'), { prodCategory: 'Loans' }, 'A|B|Loans'],
])('names the page of %s', (tag, told, path) => {
  expect(valuesOf(tag, told)).toContainEqual(['pagename', `SG MobileApp|${path}`]);
  // Later tags read the name from the context, so it must be the same as the one reported.
  expect(told.currentPage).toBe(`SG MobileApp|${path}`);
});

/**
 * The lookup compares whole texts, so these three must agree with the keys in `page-rules.ts` to
 * the last blank. The single "|" inside doesn't end an entry; only "||" does.
 */
const template =
  '<<Between My Account/Local Transfer/ Utility Bill Pay>>|<<Account Number/Card Number/Mobile/ITT/Housing/others/>>';
const fines = '<<GIBDD/Taxes>>|<<Check Fine/Check Taxes/Pay By Ordinance>>';
const alert = 'Account Services:Set Up Push Notification << Alert Type>> Alert:Enrollment';

// A row expecting `undefined` shows either a missing word, as fines without `gosusCheckMode`, or a
// text that its table doesn't list. A payment mode without a transfer type gives nothing, while a
// transfer type alone is enough. "atm and branch" comes out as "branch,atm", in that fixed order.
it.each<[key: string, text: string, told: TagContext, value: string | undefined]>([
  ['self_serv_type_detail', template, { pnttTransferType: 'Own', pnttPaymentMode: 'Card' }, 'Own|Card'],
  ['self_serv_type_detail', template, { pnttTransferType: 'Own' }, 'Own'],
  ['self_serv_type_detail', template, { pnttPaymentMode: 'Card' }, undefined],
  ['self_serv_type_detail', fines, { govPaymentType: 'Taxes', gosusCheckMode: 'All' }, 'Taxes|All'],
  ['self_serv_type_detail', fines, { govPaymentType: 'Taxes' }, undefined],
  [
    'self_serv_type_detail',
    'Payment & Transfer:<<PnT type>>',
    { adhocPayeePntType: 'Own' },
    'Payment & Transfer: Own',
  ],
  [
    'self_serv_type_detail',
    'Payment & Transfer:<<Payment/Transfer Type>>',
    { transactionType: 'Own' },
    'Payment & Transfer:Own',
  ],
  ['self_serv_type_detail', 'Activate Cards:<<# of cards>>', { crdaNumberOfCards: '2' }, 'Activate Cards: 2'],
  ['self_serv_type_detail', 'Travel Notice:<<Open Ended>>', {}, 'Travel Notice:Open Ended'],
  ['self_serv_type_detail', 'Something else', {}, undefined],
  ['self_serv_type', 'Transaction', { transactionType: 'Own' }, 'Transaction:Own'],
  ['self_serv_type', 'Transaction', {}, undefined],
  [
    'self_serv_type',
    alert,
    { pushType: 'CheckCleard' },
    'Account Services:Set Up Push Notification Check Cleared Alert:Enrollment',
  ],
  ['self_serv_type', 'Something else', {}, 'Something else'],
  ['risk_assess_type', 'any', { transactionInterdictedFrom: 'transfer', otpType: '2' }, 'SMS'],
  ['risk_assess_type', 'any', { otpType: '2' }, undefined],
  ['loc_search_type', 'map:<atm or branch>', { locationType: 'atm and branch' }, 'map:branch,atm'],
  ['loc_search_type', 'list:<atm or branch>', { locationType: 'atm' }, 'list:atm'],
  ['loc_search_type', 'nearby', { locationType: 'atm' }, undefined],
  ['reg_type', 'Account Registration Profile registration', {}, 'Account Registration Profile registration'],
  ['reg_type', 'Forgot User ID', {}, undefined],
])('reports as %s %j with %j: %j', (key, text, told, value) => {
  // `self_serv_type_detail` stands twice among the values, once from each table of details.
  // Comparing the whole list proves that just one of them has a value.
  const found = valuesOf(name('A|B|C|D', `${key}=${text}`), told).filter(([variable]) => variable === key);
  expect(found).toEqual(value ? [[key, value]] : []);
});

// The same text gives nothing in the app, as the last row above shows.
it('tells every registration from a browser', () => {
  expect(valuesOf('pageName=A||reg_type=Forgot User ID', {}, true)).toContainEqual([
    'reg_type',
    'Forgot User ID',
  ]);
});

it('reports every error that the customer was shown', () => {
  const tag = name(
    'A|B|C',
    'MFACust_error=<<CUST_ERROR_MFAERROR>>',
    'eStatement_cust_error=<<CUST_ERROR_eStatementCC>>',
    'cust_error=<<CUST_ERROR_ACCSEARCH>>',
  );
  // No word is told for the eStatement error, so its pattern stays incomplete and is skipped. The
  // other two keep the order of `customerErrors`.
  const errors = valuesOf(tag, { MFAcustError: 'Wrong code', AccSearchCUST_ERROR: 'No such account' });
  // Both errors share one key, so a `Map` would keep just the last.
  expect(errors.filter(([key]) => key === 'cust_error').map(([, error]) => error)).toEqual([
    'Wrong code',
    'No such account',
  ]);
});

// The second column is what is reported, the third what `brandType` holds afterwards. The two can
// differ: "ZORO" is reported as Kestwick but keeps its spelling, and "GOLD" is not reported at
// all.
it.each([
  ['velgrave', 'Velgrave', 'Velgrave'],
  ['ZORO', 'Kestwick', 'ZORO'],
  ['GOLD', undefined, 'GOLD'],
])('reports the segment %s as %s and calls it %s', (brandType, reported, spelling) => {
  const told = { brandType };
  expect(new Map(valuesOf('pageName=A', told)).get('cust_type')).toBe(reported);
  expect(told.brandType).toBe(spelling);
});

it.each([
  ['3', 'customer', 'customer'],
  ['4', 'customer', 'prospect'],
  ['4', '', undefined],
])('gives in mode %s with the role %j the login status %s', (appMode, siteCatalystUserRole, status) => {
  // Role and mode are set anew for every row, before the call that reads them, so no row depends
  // on the one before.
  loadRecord({ siteCatalystUserRole });
  sessionStorage.setItem('appMode', appMode);
  expect(new Map(valuesOf('pageName=A', {})).get('login_status')).toBe(status);
});
