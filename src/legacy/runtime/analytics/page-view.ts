/*
 * Turns a page's tag into a hit that `send` can pass on. The tag is split into entries, the words
 * are collected from the context and the page's name, and the patterns of `page-rules.ts` are
 * filled with them. Values that stay empty remain in the list, as `send` leaves them out. The
 * context is changed on the way, so the order of the steps matters.
 */
import { local } from '#base/storage';
import type { TagContext } from './context';
import { getBrandingType, loginStatus } from './customer';
import * as rules from './page-rules';
import type { Hit, Pair } from './sender';
import type { Visit } from './visit';
import { collectWords, fill } from './words';

/**
 * Completes the tag of a page, a list of "key=value" with "||" between. What it makes of the page's name, the brand
 * and the search stays in `context`, for the tags that follow.
 */
export function pageView(tag: string, context: TagContext, visit: Visit): Hit {
  const entries = tag.split('||');
  const value = (key: string) => getValueForGivenKey(entries, key);
  const asWritten = (...keys: readonly string[]) => keys.map((key): Pair => [key, value(key)]);

  const { appName, isThin } = visit;
  const area = value('site_section2');
  const feature = value('site_section3');
  // The empty last item makes the section end in "|", so patterns can put the next part right
  // behind it: "A|B|", or "A|" without a feature.
  const section = [area, ...(feature && [feature]), ''].join('|');
  // Must come before `collectWords`, which copies the context. Any text with both kinds gets one
  // spelling; running it again changes nothing.
  if (['branch', 'atm'].every((kind) => context.locationType?.includes(kind)))
    context.locationType = 'branch,atm';
  const words = collectWords(context, value('pageName'), section);
  // An incomplete pattern drops out here, so the results keep the order of the table without gaps.
  const filled = (texts: typeof rules.names) =>
    texts.flatMap(([key, text, pattern]) => (value(key) === text ? (fill(pattern, words) ?? []) : []));
  // When no rule is complete, the name stays as written, with any "<<" and ">>" still in it.
  const name = `${appName}|${filled(rules.names).at(-1) ?? value('pageName')}`;
  context.currentPage = name;
  const serviceType = value('self_serv_type');
  // Looked up in two tables, whose results stand at different places in the list. A text in
  // neither gives an empty value.
  const serviceDetail = value('self_serv_type_detail');
  const registration = value('reg_type');

  const values: readonly Pair[] = [
    ['self_serv_type_detail', fill(rules.leadingDetails[serviceDetail], words)],
    ['pagename', name],
    ['site_section1', appName],
    ['site_section2', `${appName}|${area}`],
    ['site_section3', feature && `${appName}|${area}|${feature}`],
    ['user_id', context.customerID],
    ...filled(rules.customerErrors).map((error): Pair => ['cust_error', error]),
    ['dash_mode', context.entryMethod === 'tindrel' ? 'brisquel' : 'standard'],
    ['login_status', loginStatus()],
    ['hour', visit.hour],
    ['day', visit.day],
    ['language', visit.language],
    ['new_repeat', siteCatalystStorage.get(value('new_repeat'))],
    ['platform', visit.platform],
    ['device_version', visit.device_version],
    ['os_version', visit.os_version],
    ['country', visit.country],
    ['site_name', visit.site_name],
    ['screen_pos', isThin && Math.abs(window.orientation) === 90 ? 'Landscape' : 'Portrait'],
    ['cust_type', getBrandingType(context)],
    ['pagecat', value('pagecat')],
    ['self_serv_type', fill(rules.serviceTypes[serviceType] ?? serviceType, words)],
    ['self_serv_type_detail', fill(rules.serviceDetails[serviceDetail], words)],
    [
      'risk_assess_type',
      context.transactionInterdictedFrom && value('risk_assess_type') && words['otpLabel'],
    ],
    // The phone hears of one kind of registration only.
    ['reg_type', isThin || registration === 'Account Registration Profile registration' ? registration : ''],
    ...asWritten('reg_step', 'self_serv', 'risk_assess', 'loc_search'),
    ['loc_search_type', fill(rules.searchTypes[value('loc_search_type')], words)],
    ['lob', context.lobType],
    ...asWritten('acct_app_step', 'risk_transaction_type', 'enrol_type', 'enrol_status'),
  ];
  return { kind: 'page', name, values };
}

/** The value of the first entry with this key, or the empty text. */
function getValueForGivenKey(entries: readonly string[], key: string): string {
  // Splits at every "=", so a value ends at the next one: "a=b=c" gives "b".
  const entry = entries.map((text) => text.split('=')).find(([name]) => name === key);
  return entry?.[1] ?? '';
}

const siteCatalystStorage = {
  /** "New" when the device has never asked for this key before. */
  get(key: string): 'New' | 'Repeat' {
    // Has to be read before the line below writes. Any stored text counts as seen, so even the
    // "New" of the first call makes the second one "Repeat".
    const seen = local.getItem(key) ? 'Repeat' : 'New';
    local.setItem(key, seen);
    return seen;
  },
};
