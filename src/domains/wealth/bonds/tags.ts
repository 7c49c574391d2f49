/*
 * Turns what happens on the bond pages into analytics calls. Tables hold the pages, the taps and
 * the filter lists worth reporting, and bondTags returns functions that look names up in them and
 * send the result. The market's country, the rules and the analytics engine are injected once,
 * when bondTags is called, so that call needs an injection context while the returned functions
 * can run at any later time.
 */
import { inject } from '@angular/core';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import type { BondDimension, BondMeasure } from '../shared/bond-records';
import { BondRules } from '../shared/bond-rules';
import { bondPage, bondProduct, bondStop, tellBondTap } from '../shared/bond-tags';

/**
 * satisfies checks every entry as a Tag yet keeps the exact keys, from which open derives the
 * names it accepts.
 */
const pages = {
  introduction: bondPage('Introduction', bondProduct),
  relationship: bondPage('Select Relationship'),
  profile: bondStop('ShowRiskProfileError'),
  watchedProfile: bondStop('WatchlistShowRiskProfileError'),
  knowledge: bondStop('ShowKneError'),
  notAllowed: bondStop('ShowSingleAccountError'),
  categories: bondPage('Buy Bonds', bondProduct),
  notices: bondPage('Before You Proceed'),
  all: bondPage('Bonds:All', bondProduct),
  topPicks: bondPage('Bonds:Top Picks', bondProduct),
  offers: bondPage('Top Pick Bonds', bondProduct),
  filter: bondPage('Filter'),
  sort: bondPage('Sort'),
  watchlist: bondPage('Watchlist', bondProduct),
  questions: bondPage('Frequently Asked Questions', bondProduct),
} satisfies Readonly<Record<string, Tag>>;

/**
 * These three are tuples of the kind of control and its place on the page, shared by many taps. as
 * const keeps them from widening to lists of strings.
 */
const inHeader = ['Link', 'Header'] as const;
const inMiddle = ['Link', 'Middle'] as const;
const atFoot = ['Button', 'Footer'] as const;

/** By page, what there is to tap. What is missing in a name is what the customer has chosen. */
const taps = {
  video: ['Introduction', 'Introduction:See Instructional video', inMiddle],
  start: ['Introduction', 'Introduction:Get started', atFoot],
  profile: ['Select Relationship', 'Select Relationship:Update user', inMiddle],
  knowledge: ['Select Relationship', 'Select Relationship:Update Knowledge and Experience', inMiddle],
  category: ['Buy Bonds', 'Buy Bonds:', atFoot],
  // What else there is than categories.
  option: ['Buy Bonds', 'Buy Bonds:', inMiddle],
  questions: ['Bonds:All', 'Bonds:All:Frequently asked questions', inHeader],
  topPickQuestions: ['Bonds:Top Picks', 'Bonds:Top Picks:Frequently asked questions', inHeader],
  filter: ['Bonds:All', 'Bonds:All:Filter', inHeader],
  sort: ['Bonds:All', 'Bonds:All:', inHeader],
  bond: ['Bonds:All', 'Bonds:All:', inMiddle],
  topPick: ['Bonds:Top Picks', 'Bonds:Top Picks:', inMiddle],
  // Top picks, for whoever comes from the introduction and knows no other bonds yet.
  offer: ['Top Pick Bonds', 'Top Pick Bonds:', inMiddle],
  offerQuestions: ['Top Pick Bonds', 'Top Pick Bonds:Frequently asked questions', inHeader],
  allOffers: ['Top Pick Bonds', 'Top Pick Bonds:See all bonds', ['Link', 'Footer']],
  edit: ['Watchlist', 'Watchlist:Edit', ['Button', 'Header']],
  refine: ['Watchlist', 'Watchlist:Refine', ['Button', 'Header']],
  watched: ['Watchlist', 'Watchlist:', ['Button', 'Middle']],
  remove: ['Watchlist', 'Watchlist:Remove', ['Button', 'Middle']],
} as const;

/** On these pages, the analytics list all taps together. */
const listedByPage: readonly string[] = ['Buy Bonds', 'Watchlist'];

/** Those of the filter's lists that analytics want to know of. */
const lists: Partial<Record<BondDimension | BondMeasure, string>> = {
  couponTypes: 'Coupon Type',
  riskRatings: 'Product Rating',
  issuers: 'Issuer Name',
  tenor: 'Tenor',
};

export type FilterList = BondDimension | BondMeasure;

const filter = 'MobileApp|Lumora|eBonds|Filter';

/** Where the filter stands, the market's country is written before the page and its sections. */
const ofMarket = (country: string, page: Tag): Tag =>
  Object.fromEntries(
    Object.entries(page).map(([name, value]) => [
      name,
      /^(pageName|site_section\d)$/.test(name) ? country + String(value) : value,
    ]),
  );

/** Tells what the customer sees and does among bonds, for a component that is being made. */
export function bondTags() {
  const analytics = inject(AnalyticsEngine);
  const { countryCode } = inject(CommonService);
  const { isRefined } = inject(BondRules);
  // The field name under which the filter's taps are reported. It is settled once for all
  // functions returned below.
  const label = isRefined ? 'evarPageName' : 'page_inter';
  // Shared by closeList and closeTenor, so both report the same "Done" button and differ only in
  // the page name and in what form_fields says was chosen.
  const tellDone = (name: string, form_fields: string) =>
    tellBondTap(
      analytics,
      `Filter|${name}`,
      `${name}:Done`,
      atFoot,
      { evarPageName: `${countryCode} ${filter}|${name}`, form_fields },
      label,
    );
  return {
    // The filter and sort pages are kept out by type, because their tags need the country first;
    // openFilter adds it.
    open: (name: Exclude<keyof typeof pages, 'filter' | 'sort'>): void => analytics.openPage(pages[name]),
    openFilter: (part: 'filter' | 'sort'): void => analytics.openPage(ofMarket(countryCode, pages[part])),
    applyFilter: (): void =>
      tellBondTap(analytics, 'Filter', 'Filter:Apply', atFoot, { evarPageName: countryCode + filter }, label),
    chooseRelationship: (): void =>
      tellBondTap(analytics, 'Select Relationship', 'Select Relationship', ['Button', 'Middle'], {
        page_inter: 'Select Relationship|Tab|Middle',
      }),
    seeVideo: (): void =>
      tellBondTap(analytics, 'Introduction', 'Introduction:Instructional video', atFoot, {
        video_name: 'Instructional video',
      }),
    tap(name: keyof typeof taps, chosen = ''): void {
      const [page, control, where] = taps[name];
      // The field depends on the page, not on the rules as label does: a tap on "watched" goes
      // under evarPageName, one on "start" under page_inter.
      const listed = listedByPage.includes(page) ? 'evarPageName' : 'page_inter';
      // The choice is appended to the control's name, so tap('watched', 'ABC') reports
      // "Watchlist:ABC". Entries whose name is complete are tapped without a second argument and
      // stay as they are.
      tellBondTap(analytics, page, control + chosen, where, {}, listed);
    },
    openList(list: FilterList): void {
      const name = lists[list];
      // Lists without an entry, such as sectors or coupon, are passed over silently; closeList
      // does the same.
      if (!name) return;
      // ofMarket puts the country straight before the value, so the leading space is what
      // separates the two.
      const page = { pageName: ` ${filter}|${name}`, site_section4: ` ${filter}|` };
      analytics.openPage(ofMarket(countryCode, bondPage(`Filter|${name}`, page)));
    },
    closeList(list: FilterList, chosen: string): void {
      const name = lists[list];
      // For issuers and a choice of "A", the page is "Issuer Name" and the form field "Issuer
      // Name:A".
      if (name) tellDone(name, `${name}:${chosen}`);
    },
    // An end left open becomes an empty text instead of "undefined": a minimum of 2 alone gives
    // "Min Tenor:2 year | Max Tenor: year". The name has to agree with the tenor entry in lists,
    // under which openList reports the same list.
    closeTenor: ({ minimum = '', maximum = '' }: { minimum?: string; maximum?: string }): void =>
      tellDone('Tenor', `Min Tenor:${minimum} year | Max Tenor:${maximum} year`),
  };
}
