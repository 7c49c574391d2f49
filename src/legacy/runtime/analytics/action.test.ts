/*
 * Checks how a tag and what pages have told become a link's name and an ordered list of values.
 * The table runs `action` as on the phone, with rows for the different kinds of rule, for tags of
 * two and three parts, and for an unknown event. A second test repeats two of the events as a
 * browser, where further pairs appear. `action` is called directly, so no timers, network or phone
 * functions take part.
 */
import { expect, it } from 'vitest';
import { action } from './action';
import type { TagContext } from './context';

/**
 * The app's name is the prefix expected before page names below. The browser's place is made from
 * this one by changing `isThin` alone.
 */
const phone = { isThin: false, appName: 'SG MobileApp' };

/**
 * Written as "key=value" because the table's check joins each pair that way before it compares.
 */
const tracked = 'linkTrackVars=contextData.page_inter,contextData.pagename,contextData.evarPageName';
/**
 * The order is that of the shared list in the rules, with the type first. It is compared as one
 * text, so reordering that list breaks these rows.
 */
const serviceTracked =
  'linkTrackVars=contextData.self_serv_type,contextData.page_inter,contextData.pagename,contextData.evarPageName,contextData.self_serv';

// Tags are split at every "=", so "self_serv=start||self_serv_type=Loan" gives the event, then
// "start||self_serv_type" as the name, then "Loan"; the reported value is cut back to "start". For
// `risk_assess` the third part, "any", is ignored and "SMS" comes from `otpType`. An empty list
// stands for two cases: a campaign without an id yields a pair with no value, an unknown event
// yields no pairs.
it.each<[tag: string, told: TagContext, name: string, values: readonly string[]]>([
  ['login_fail=Sign On', {}, 'Sign On', ['sign_on=Sign On']],
  ['AFPTryAgainErrorOverlay=Try', {}, 'Try', ['cust_error=Try']],
  [
    'register_KESL=Register',
    {},
    'Register',
    ['page_inter=Register', 'events=event30', 'linkTrackEvents=event30'],
  ],
  ['noThanksClick=No', {}, 'No', ['page_inter=No', 'evarPageName=SG MobileApp|App Rating|Landing', tracked]],
  [
    'PnttVerifyCancelClick=Cancel',
    { currentPage: 'SG MobileApp|Payments|Verify' },
    'Cancel',
    ['page_inter=Cancel', 'evarPageName=SG MobileApp|Payments|Verify', tracked],
  ],
  [
    'taxesGetConfDoc=Document',
    { govPaymentType: 'Taxes' },
    'Document',
    [
      'page_inter=Taxes:Document',
      'evarPageName=SG MobileApp|Payment & Transfer|Payments|Payment Successful',
      tracked,
    ],
  ],
  [
    'rateAppLink=Rate',
    {},
    'Rate',
    [
      'page_inter=Rate',
      'self_serv_type=Rating & Review:App Rating-Rate It Now: Non-Financial',
      'self_serv=start',
      'evarPageName=SG MobileApp|App Rating|Landing',
      serviceTracked,
    ],
  ],
  [
    'giveFeedBackLink=Feedback',
    {},
    'Feedback',
    [
      'exit_links=Feedback',
      'evarPageName=SG MobileApp|App Rating|Landing',
      'linkTrackVars=contextData.exit_links,contextData.pagename,contextData.evarPageName',
    ],
  ],
  [
    'deleteTemplateClick=Delete',
    { pnttTransferType: 'Own' },
    'Delete',
    [
      'page_inter=Delete',
      'self_serv_type=Payment & Templates:Delete Template:Non-Financial',
      'self_serv=start',
      'evarPageName=SG MobileApp|Payment & Transfers|View Template Details',
      serviceTracked,
    ],
  ],
  [
    'pnttBetweenAccountsClick=Between',
    {},
    'Between',
    [
      'page_inter=Between',
      'evarPageName=SG MobileApp|Payment & Transfers|Landing',
      'self_serv_type=Payment & Templates:Bill Payment & Account Transfer:Financial',
      'self_serv_type_detail=Between My Account|Account Number',
      'self_serv=start',
      tracked,
    ],
  ],
  ['digiPass_pageinter=Menu=Soft Token|Menu', {}, 'Menu', ['page_inter=Menu']],
  [
    'lboEnabledDisabled=Off',
    {},
    'Off',
    ['page_inter=Off', 'evarPageName=SG MobileApp|Location Based Offers|ToggleButton'],
  ],
  [
    'presignonCardActivationClick=Activate',
    {},
    'Activate',
    [
      'page_inter=Activate',
      'evarPageName=SG MobileApp|Reg & Auth|Sign-On|Landing Page',
      'linkTrackVars=contextData.pagename,contextData.evarPageName,contextData.page_inter',
    ],
  ],
  [
    'self_serv=start||self_serv_type=Loan',
    {},
    'start||self_serv_type',
    ['self_serv=start', 'self_serv_type=Loan'],
  ],
  ['sign_on=fail||sign_on_error=E1', {}, 'fail||sign_on_error', ['sign_on=fail', 'sign_on_error=E1']],
  [
    'risk_assess=start||risk_assess_type=any',
    { otpType: '2' },
    'start||risk_assess_type',
    ['risk_assess=start', 'risk_assess_type=SMS'],
  ],
  ['campaign=Push', { pushCampaignType: '10803' }, 'Push', ['campaign=Push|CC Transaction Alert']],
  ['campaign=Push', { pushCampaignType: '99' }, 'Push', ['campaign=Push|Push Alert']],
  ['campaign=Push', {}, 'Push', []],
  ['unheardOf=Link', {}, 'Link', []],
])('gives the phone for %s with %j the link %s and %j', (tag, told, name, values) => {
  const hit = action(tag, told, phone);
  expect(hit.name).toBe(name);
  // Pairs without a value are dropped before comparing. On the phone `noThanksClick` also yields
  // `pagename` as undefined, which is why its row doesn't list it.
  expect(hit.values.flatMap(([key, value]) => (value ? `${key}=${value}` : []))).toEqual(values);
});

it('reports more of templates and of soft tokens from a browser', () => {
  const browser = { ...phone, isThin: true };
  // Looks for this one pair among the others. The value is read from the context through the
  // rule's `detail`.
  expect(action('pnttEditTempClick=Edit', { pnttTransferType: 'Own' }, browser).values).toContainEqual([
    'self_serv_type_detail',
    'Own',
  ]);
  // The whole list is compared, order included. The tag's third part, "Soft Token|Menu", is
  // reported twice here, while the phone's row above shows just the link.
  expect(action('digiPass_pageinter=Menu=Soft Token|Menu', {}, browser).values).toEqual([
    ['page_inter', 'Menu'],
    ['pagename', 'Soft Token|Menu'],
    ['evarPageName', 'Soft Token|Menu'],
    ['linkTrackVars', 'contextData.page_inter,contextData.pagename,contextData.evarPageName'],
  ]);
});
