/*
 * Builds the tags that analytics gets for the fund search and sends them: page views through
 * `openPage`, taps through `triggerSiteCatalyst`. Two sets of tables stand side by side, one for
 * the standard search and one for KRQ, and the `tell…` functions look a tag up by name. Page tags
 * are made once, when the module loads, while tap tags are made at each tap, because some carry a
 * fund code or the choice made. Nothing here keeps state between calls.
 */
import type { AnalyticsEngine, Tag } from '#core/analytics/analytics-engine';
import type { Dimension } from './search';

type Position = 'Footer' | 'Middle';
type Control = 'Button' | 'Link' | 'Panel';

const site = { site_name: 'Investment' } as const;
/**
 * Ends with a bar, as do the two below, so that a page name can be put straight behind it.
 */
const place = 'MobileApp|R47|Investment|Mutual Fund|';
const krqPlace = 'MobileApp|R47|KRQ|Investment|';
const krqFunds = `${krqPlace}Mutual Fund|`;

/**
 * `more` is spread last, so it can add fields or replace any of those above. The name serves three
 * times: `page('Search')` gives the page name `MobileApp|R47|Investment|Mutual Fund|Search`, and
 * `Search` as third section and as flow step.
 */
const page = (name: string, more: Tag = {}): Tag => ({
  ...site,
  pageName: place + name,
  site_section1: 'Investment',
  site_section2: 'Mutual Fund',
  site_section3: name,
  site_section4: '',
  site_section5: '',
  pagecat: 'Product',
  flow_name: 'Mutual Fund Search',
  flow_step_num: name,
  ...more,
});

const product = { product_type: 'Investment', product_category: 'Mutual Fund' };

/** These names begin with a blank. */
const krqPage = (name: string, flow_name: string, flow_step_num: string): Tag => ({
  ...site,
  pageName: ` ${krqFunds}${name}`,
  site_section4: krqPlace,
  site_section5: krqFunds,
  flow_name,
  flow_step_num,
});

/**
 * Takes its parameters from `krqPage`, so a change to that signature carries over to here.
 */
const krqSheet = (...names: Parameters<typeof krqPage>): Tag => ({
  ...krqPage(...names),
  drawer_direction: 'Bottom',
});

const krqFilter = (dimension: string) =>
  krqPage(`Search|Filter By ${dimension}`, 'Mutual Fund Search', `Filter By ${dimension}`);

/**
 * The step ends the page name and is also the flow step, so both change together.
 */
const krqComparison = (step: string) => krqSheet(`Comparison|${step}`, 'Mutual Fund Comparison', step);

/** What shows, in the search that all customers have. */
const standard = {
  intro: page('Before We Start', product),
  relationship: page('Select Relationship'),
  find: page('Search'),
  questions: page('FAQ', product),
  filter: page('Filter'),
  regions: page('Filter By Region', product),
  notLoaded: page('Error'),
} satisfies Record<string, Tag>;

/** What shows to clients of digital wealth. */
const krq = {
  find: krqPage('Fund Explorer', 'Mutual Fund', 'Fund Explorer'),
  questions: krqSheet('FAQ', 'Mutual Fund', 'FAQ'),
  filter: krqSheet('Search|Filter', 'Mutual Fund Search', 'Filter'),
  assetTypes: krqFilter('Fund Type'),
  fundHouses: krqFilter('Fund House'),
  sectors: krqFilter('Sector'),
  picked: krqComparison('Selected Fund'),
  tooMany: krqComparison('More Than Three Funds'),
  replace: krqComparison('Replace Fund'),
  comparing: krqComparison('Processing'),
} satisfies Record<string, Tag>;

/**
 * Wider than either table, so that a screen can pass its name without knowing which search tells
 * of it.
 */
type Page = keyof typeof standard | keyof typeof krq | Dimension;

/** Tells what shows, where that search wants to know of it. */
export function tellPage(analytics: AnalyticsEngine, isKrq: boolean, name: Page): void {
  // `Partial` makes the lookup admit that a name may be missing from the table in use.
  const tags: Partial<Record<Page, Tag>> = isKrq ? krq : standard;
  const tag = tags[name];
  // A name that the table lacks is passed over without an error: `regions` tells nothing for KRQ,
  // nor does `assetTypes` for the standard search.
  if (tag) analytics.openPage(tag);
}

export const tellTab = (analytics: AnalyticsEngine, tab: string): void =>
  analytics.openPage(krqPage(`Comparison:${tab}`, 'Mutual Fund Comparison', `Comparison:${tab}`));

function tap(evarPageName: string, cta_name: string, cta_type: Control, cta_position: Position) {
  // For example `Filter|Button|Middle`.
  const page_inter = `${cta_name}|${cta_type}|${cta_position}`;
  return { ...site, evarPageName, cta_name, cta_type, cta_position, cta_clicks: 'click', page_inter };
}

/** What a customer does in the search that all have. */
const standardTaps = {
  filter: () => tap(`${place}Search`, 'Filter', 'Button', 'Middle'),
  apply: () => tap(`${place}Filter`, 'Filter:Apply', 'Button', 'Footer'),
  details: (fundCode: string) => tap(`${place}Search`, `Search:${fundCode}`, 'Panel', 'Middle'),
  currencies: () => tap(`${place}Filter`, 'Filter: Currency', 'Link', 'Middle'),
  sectors: () => tap(`${place}Filter By Sector`, 'Filter By Sector:Select', 'Button', 'Footer'),
  buy: (fundCode: string) => tap(`${place}Comparison`, `Comparison:${fundCode}_Buy Now`, 'Button', 'Middle'),
};

/**
 * Fixes the page and the step first and leaves the control for the moment of the tap. Whatever is
 * not given falls back to a link in the footer, directly under the funds.
 */
const krqStep = (
  step: string,
  { under = '', type = 'Link', position = 'Footer' }: { under?: string; type?: Control; position?: Position },
) => {
  // With `Selected Fund` under `Comparison|` and the control `Next`, the page ends in
  // `Comparison|Selected Fund` and the tap is named `Selected Fund:Next`.
  return (control: string) => tap(`${krqFunds}${under}${step}`, `${step}:${control}`, type, position);
};

const middle = { under: 'Search|', position: 'Middle' } as const;

/** What a client of digital wealth does. */
const krqTaps = {
  find: krqStep('Fund Explorer', {}),
  compare: krqStep('Selected Fund', { under: 'Comparison|', type: 'Button' }),
  picked: krqStep('Selected Fund', { under: 'Comparison|' }),
  tooMany: krqStep('More Than Three Funds', { under: 'Comparison|', type: 'Button' }),
  replace: krqStep('Replace Fund', { under: 'Comparison|' }),
  filter: krqStep('Filter', { under: 'Search|', type: 'Button' }),
  assetTypes: krqStep('Filter By Fund Type', middle),
  fundHouses: krqStep('Filter By Fund House', middle),
  sectors: krqStep('Filter By Sector', middle),
};

const send = (analytics: AnalyticsEngine, tag: ReturnType<typeof tap>, label: string): void =>
  analytics.triggerSiteCatalyst('ACTION', tag, label);

/**
 * The fund code matters to `details` and `buy`; the other taps ignore it. The label is the page
 * name here, but `page_inter` for KRQ.
 */
export function tellTap(analytics: AnalyticsEngine, name: keyof typeof standardTaps, fundCode = ''): void {
  const tag = standardTaps[name](fundCode);
  send(analytics, tag, tag.evarPageName);
}

export function tellKrqTap(analytics: AnalyticsEngine, name: keyof typeof krqTaps, control: string): void {
  const tag = krqTaps[name](control);
  send(analytics, tag, tag.page_inter);
}

/** What the customer narrows the list down by. Each search wants to know of some. */
export function tellChoice(
  analytics: AnalyticsEngine,
  isKrq: boolean,
  dimension: Dimension,
  chosen: readonly string[],
): void {
  const taps: Partial<Record<Dimension, (control: string) => ReturnType<typeof tap>>> = isKrq
    ? krqTaps
    : standardTaps;
  // An empty choice counts as `All`. For KRQ, sectors `A` and `B` become `Filter By Sector:A,B`.
  // The standard taps take no control for a dimension, so their tags are the same whatever is
  // chosen.
  const tag = taps[dimension]?.(chosen.join(',') || 'All');
  if (tag) send(analytics, tag, isKrq ? tag.page_inter : tag.evarPageName);
}

export function tellKrqPurchase(analytics: AnalyticsEngine, tab: string, fundName: string): void {
  const tag = tap(`${krqFunds}Comparison:${tab}`, `Comparison:${tab}:${fundName}`, 'Link', 'Middle');
  send(analytics, tag, tag.page_inter);
}
