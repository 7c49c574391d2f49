import { businessOf } from '#base/business';
import { type MoneyFormat, moneyFormat } from '#base/money';
import { local, tab } from '#base/storage';
import { isSet } from '#base/told';
import type { AddedLater } from './added-later';
import { accessors } from './keys';
import type { Downloaded, RecordUnderConstruction } from './slot';
import { installTables } from './tables/tables';
import type { Values } from './values';

/**
 * Builds the record from the merged documents of the market and locale. Runs once per page load, before any
 * legacy script; `KT` in `record.ts` is the typed view of the result.
 */
export function assignGlobalData(
  downloaded: Downloaded,
  record: RecordUnderConstruction & Partial<AddedLater>,
): void {
  local.setItem('firstLaunchLangScreen', 'false');
  const values = withFlags(downloaded);
  for (const [key, accessor] of accessors) record[accessor] = () => values[key];
  Object.assign(record, members(values, record));
  installTables(record, downloaded);
}

const flags = [
  'isWindowsWrapper',
  'emptyField',
  'characterLengthCheck',
  'invalidCharCheck',
  'isSearchByStatement',
] as const;

/** Pages take these flags for true or false, and documents can have them as texts: "false" would count as true. */
function withFlags(downloaded: Downloaded): Record<string, unknown> {
  const given: Downloaded & Partial<Values> = downloaded;
  const { globalMasking } = given;
  return {
    ...given,
    ...Object.fromEntries(flags.map((key) => [key, isSet(given[key])])),
    globalMasking: globalMasking && { ...globalMasking, isRequired: isSet(globalMasking.isRequired) },
  };
}

/** All that isn't simply a value of the documents or of the built-in tables. */
export const members = (values: Record<string, unknown>, record: Partial<AddedLater>) => {
  const { search } = window.location;
  const { userAgent } = window.navigator;
  const stateAction = `/${String(values.contextRoot)}/WJQ/csapp/statemap.action`;
  const isWindowsPhone = /IEMobile|Windows Phone|Trident|MSIE|Edge|Firefox/i.test(userAgent);
  const isBlackBerry = /BlackBerry|BB10/i.test(userAgent);
  const market = moneyFormat(businessOf(String(values.currentBusinessId)).bizCountryCode);
  const amountRule = values.amountFieldValidation as Values['amountFieldValidation'] | undefined;
  const money = ruledFormat(market, amountRule);
  return {
    bizCode: marketCode(search),
    r47UrlBase: '/r47',
    r47IndexPage: '/index.r47.html',
    r47toggleRequired: 'true',
    isR47Flow: '',
    displaySidInPopup: '',
    isCUPCRDNavigationReq: 'true',
    /** By family of pages: the market's texts in place of the English ones. */
    pageTexts: values.pageTexts as Record<string, Record<string, string | null>> | undefined,
    isInitContainer: () => 'true',

    getCurrentLocale: () => window.KTCoreApp.getCurrentLocale(),
    getStateActionUrl: () => stateAction,
    getIsWindowsPhone: () => isWindowsPhone,
    getIsBlackBerry: () => isBlackBerry,
    getMaxAttemptTIDEnable: () => Number(values.maxAttemptTIDEnable),
    getCardPatterns: () => cardPatterns(values.cardPatterns),
    getMoneyFormat: () => money,
    getAmountFieldValidation: () => ({
      ...amountRule,
      ThousandsSeparator: money.thousands,
      DecimalCharacter: money.decimal,
    }),
    getListsize: (list: object) => Object.keys(list).length,

    setAppVersionToggle(value: string) {
      values.appVersionToggle = value;
    },
    setIsOptUpgradeRequired(value: boolean) {
      values.isOptUpgradeRequired = value;
    },
    setModuleNames(value: readonly string[]) {
      values.moduleNames = value;
    },

    /** The container calls it before it takes over; it goes on whatever happens here. */
    clearSessionInR47() {
      try {
        record.getR47Flow?.().sessionExpired();
      } catch {
        // The profile is cleared all the same.
      }
      tab.removeItem('cProfile');
    },
  };
};

/**
 * Amounts show, and are typed, with the bank's signs where its rule has any. One for both would leave them in doubt:
 * where the rule gives only the market's other sign, the two change places.
 */
function ruledFormat(market: MoneyFormat, rule?: Values['amountFieldValidation']): MoneyFormat {
  const { ThousandsSeparator, DecimalCharacter } = rule ?? {};
  const thousands =
    ThousandsSeparator || (DecimalCharacter === market.thousands ? market.decimal : market.thousands);
  const decimal =
    DecimalCharacter || (ThousandsSeparator === market.decimal ? market.thousands : market.decimal);
  return thousands === decimal ? market : { ...market, thousands, decimal };
}

/** The first of these marks that stands anywhere in the query string decides. */
const markets = [
  ['DEVAR', 'DEVAR'],
  ['BHMBK', 'BHMBK'],
  ['UKMBK', 'VOROZ'],
] as const;

const marketCode = (search: string): string =>
  markets.find(([mark]) => search.includes(mark))?.[1] ?? 'RUMBK';

/** How card numbers are grouped; the documents hold the patterns as the text of a JSON record. */
function cardPatterns(text: unknown): Record<string, unknown> {
  if (typeof text !== 'string') return {};
  try {
    const patterns: unknown = JSON.parse(text);
    if (typeof patterns === 'object' && patterns !== null && !Array.isArray(patterns)) return { ...patterns };
  } catch {
    console.warn('card patterns are not JSON', text);
  }
  return {};
}
