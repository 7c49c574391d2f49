/** A market's rules, for every generation: the domains' shares as one. No two domains may set the same. */
import { firstWeekdayIn } from '#base/days';
import { waysIn } from '../way';
import type { Answers, Rules, Tree } from './answer';
import legacyRules from './documents/globalData_Env.json' with { type: 'json' };
import { countryOf, type Market, type MarketName } from './markets';

/**
 * Each domain is first laid out by itself: its rules, then those of the market's lineage in order,
 * then those of the country, the later winning. Only then are the domains joined, and there a rule
 * set twice throws.
 */
export function rulesOf(market: Market, domains: readonly Answers[]) {
  const shares = domains.map(({ rules = {}, markets = {}, countries = {} }) =>
    [
      ...market.lineage.map((name) => markets[name as MarketName]),
      countries[countryOf(market)],
    ].reduce<Rules>((under, over = {}) => layOver(under, over), rules),
  );
  // Metadata gets no default, since its absence decides defaultSchemaStrategy below.
  const {
    legacy = {},
    files = {},
    texts = {},
    metadata,
    ...common
  } = shares.reduce(join, ownRules(market, domains));
  const { functionsEligible } = common;
  // The legacy document lies underneath, so a market or domain may replace its values without a
  // clash.
  return {
    // The app asks for no pages where there are none.
    common: join(common, { lumora: { functionsEligible, defaultSchemaStrategy: !metadata } }),
    legacy: layOver<Tree>(legacyRules, legacy),
    files: new Map(Object.entries(files)),
    texts: new Map(Object.entries(texts)),
    metadata: new Map(Object.entries(metadata ?? {})),
  };
}

/** What follows from the market itself, and from the features that it has. */
function ownRules(market: Market, domains: readonly Answers[]): Rules {
  const { hosting, legacyId, currency, locales } = market;
  const ways = domains.flatMap((domain) => domain.ways ?? []);
  // The domains are joined onto these, so setting one of these values again throws. For firstDay,
  // a 6 from firstWeekdayIn becomes "0" and a 0 becomes "1".
  return {
    featureRules: {},
    functionsEligible: {},
    globalConfig: { isQJVFlow: hosting.startsWith('QJV'), maskCharacter: '••••' },
    lumora: { links: waysIn(market, ways).map(({ key }) => key) },
    legacy: {
      currentBusinessId: legacyId,
      siteCurrencyCode: currency,
      // Counted from Sunday.
      calendarConfig: { firstDay: String((firstWeekdayIn(countryOf(market)) + 1) % 7) },
      // The legacy pages know two languages only.
      ischangeLanguageEnabled: String(locales.includes('ru')),
    },
  };
}

const layOver = <T extends object>(under: T, over: T): T => merge(under, over, () => {});

/**
 * Setting the same value twice is a clash as well.
 */
const join = (one: Rules, other: Rules): Rules =>
  merge(one, other, (name) => {
    throw new Error(`Two domains set the rule "${name}"`);
  });

/**
 * Copies each level that it writes to and changes neither argument, so the imported legacy
 * document stays as it was for the next market. A tree that meets a plain value isn't merged:
 * onClash may throw, or else the later one replaces it.
 */
function merge<T extends object>(one: T, other: T, onClash: (name: string) => void): T {
  const all = { ...one } as Record<string, unknown>;
  for (const [name, value] of Object.entries(other)) {
    const present = all[name];
    const areTrees = isTree(present) && isTree(value);
    if (!areTrees && present !== undefined) onClash(name);
    all[name] = areTrees ? merge(present, value, onClash) : value;
  }
  return all as T;
}

/**
 * A list is no tree, so it is replaced whole and not mixed entry by entry.
 */
function isTree(value: unknown): value is Tree {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
