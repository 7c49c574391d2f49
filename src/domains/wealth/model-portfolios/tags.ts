/*
 * Turns what a customer sees and does around his portfolio into analytics tags and sends them. The
 * upper part holds tables and small builders that make plain tags; `portfolioTags()` adds the
 * services and the shared state of the road. `state.isKrq` mostly decides which form of a tag goes
 * out, or whether one goes out at all. Pages leave through `openPage`, taps mostly through `send`
 * as an `ACTION`, and some events go straight to `triggerSiteCatalyst` as a `PAGELOAD`.
 */
import { inject } from '@angular/core';
import { actionVars, AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import { isCustomised, portfolioRoad } from './road';

const site = { site_name: 'Investment' } as const;
/**
 * Ends with a separator, as do the next three, because a page's name is put straight behind it.
 * `calculator` is a complete name and has none.
 */
export const standard = 'MobileApp|R47|Investment|Mutual Fund Portfolio|';
const krqPlace = 'MobileApp|R47|KRQ|Investment|';
const krqFunds = `${krqPlace}Mutual Fund|`;
export const krq = 'MobileApp|R47|KRQ|Mutual Fund Portfolio|';
const calculator = 'MobileApp|R47|KRQ|Invest in MF Protfolio';

/**
 * `more` is spread last, so a page can replace a default: `Get Started` has the `pagecat`
 * `content` instead of the usual one.
 */
export const standardPage = (name: string, more: Tag = {}): Tag => ({
  ...site,
  pageName: standard + name,
  site_section1: 'MobileApp',
  site_section2: 'MobileApp|R47',
  site_section3: 'MobileApp|R47|Investment',
  site_section4: '',
  site_section5: '',
  pagecat: 'wesl account services',
  ...more,
});

/** What both kinds of customers see. For digital wealth, the page's name goes by another one, too. */
const shared = (name: string, more?: Tag) => {
  // The second form repeats the name under `pagename`, all in small letters, which is another key
  // than `pageName`. Both carry the standard name, not one that starts with `krq`.
  const page = standardPage(name, more);
  return { standard: page, krq: { ...page, pagename: page['pageName'] } };
};

/**
 * Marks the start of a change. `Change Fund` gives the type `Account Services:ZIZ-Change
 * Fund:Financial`, the same that `takeFund` later sends with `complete`, so the two must stay
 * alike.
 */
const editing = (name: string) =>
  shared(name, { self_serv_type: `Account Services:ZIZ-${name}:Financial`, self_serv: 'start' });

/**
 * The name serves twice, at the end of `pageName` and as the step of the flow. Whoever replaces
 * `pageName` afterwards, as `reset` does, keeps the short name as the step.
 */
export const krqPage = (name: string, more: Tag = {}): Tag => ({
  ...site,
  pageName: krq + name,
  flow_name: 'Mutual Fund Portfolio',
  flow_step_num: name,
  ...more,
});

const krqSheet = (name: string): Tag => krqPage(name, { site_section4: krq, drawer_direction: 'Bottom' });

/** What shows. Where digital wealth has no page of its own, it tells nothing. */
const pages = {
  start: {
    standard: standardPage('Get Started', { pagecat: 'content' }),
    krq: {
      ...site,
      // It begins with a blank.
      pageName: ` ${krqFunds}Recommended For You`,
      site_section4: krqPlace,
      site_section5: krqFunds,
      drawer_direction: 'Bottom',
      flow_name: 'Mutual Fund',
      flow_step_num: 'Recommended For You',
    },
  },
  relationship: {
    standard: standardPage('Relationship to Invest', {
      self_serv_type: 'Account Services:New Mutual Fund Account:Financial',
      self_serv: 'step2',
    }),
  },
  failure: shared('Processing Failed', { cust_error: 'ZIZ Processing Error' }),
  help: { krq: krqSheet('FAQ') },
  menu: shared('Edit Portfolio'),
  changeFund: editing('Change Fund'),
  removeFund: editing('Remove Fund'),
  fund: {
    standard: standardPage('About Fund', {
      product_type: 'Investment',
      product_category: 'Mutual Fund',
      flow_name: 'Mutual Fund Portfolio',
      flow_step_num: 'About Fund',
    }),
  },
  allocation: {
    standard: standardPage('Edit portfolio breakdown', { cust_error: 'ZIZ:Edit Portfolio Breakdown' }),
    krq: krqPage('Adjust Fund Allocation', { site_section4: krq }),
  },
  reset: {
    krq: {
      ...krqSheet('Reset Your Portfolio'),
      pageName: `${krq}Adjust Fund Allocation|Reset Your Portfolio`,
    },
  },
  sendDocuments: {
    krq: krqPage('Send Document', {
      site_section4: krq,
      service_name: 'Investment:Mutual Fund',
      service_type: 'Investment:Send Document:Non-Financial',
      self_serv: 'start',
    }),
  },
  disclaimer: { krq: krqSheet('Projected growth disclaimer') },
} satisfies Readonly<Record<string, { readonly standard?: Tag; readonly krq?: Tag }>>;

type Kind = 'Button' | 'Link';
type Place = 'Header' | 'Middle' | 'Bottom' | 'Footer';

/**
 * `page_inter` is built from the other parts: `Documents`, `Link` and `Footer` give
 * `Documents|Link|Footer`. A caller that spreads the tag and changes a part doesn't change
 * `page_inter` with it.
 */
export const tap = (evarPageName: string, cta_name: string, cta_type: Kind, cta_position: Place): Tag => ({
  ...site,
  evarPageName,
  cta_name,
  cta_type,
  cta_position,
  cta_clicks: 'click',
  page_inter: `${cta_name}|${cta_type}|${cta_position}`,
});

/**
 * Adds `ZIZ:` and ` Clicked` around `what`, so callers leave both out. `linkTrackVars` may be
 * replaced through `more`, as `takeFund` does to have two further fields counted.
 */
const standardTap = (page: string, what: string, more: Tag = {}): Tag => ({
  ...site,
  linkTrackVars: actionVars,
  page_inter: `ZIZ:${what} Clicked`,
  evarPageName: standard + page,
  ...more,
});

/** What digital wealth calls the portfolio, by what the customer has made of it. */
const families = {
  select: ['Select:Recommended', 'Mutual Fund Portfolio:Recommended:'],
  recommended: ['Recommended', 'Mutual Fund Recommended Portfolio:'],
  customised: ['Customised Portfolio', 'Customised Portfolio:'],
} as const;

/** Of a portfolio that the customer has yet to choose, they are counted elsewhere. */
const recommendedPapers = 'MobileApp|R47|KRQ|Mutual Fund Recommended Portfolio';

/** Taps on the portfolio. */
const portfolioTaps = {
  help: ['Button', 'Header'],
  tab: ['Button', 'Middle'],
  modify: ['Link', 'Middle'],
  fund: ['Link', 'Bottom'],
  document: ['Button', 'Footer'],
  start: ['Button', 'Bottom'],
} as const;

/**
 * The keys are what callers of `edit` pass, the values go into the tag. They differ in wording
 * from the names of the pages above, so neither can be derived from the other.
 */
const edits = {
  changeFund: 'Change funds',
  removeFund: 'Remove fund',
  editAllocation: 'Edit portfolio breakdown',
} as const;

/** What digital wealth has on sheets of each fund, and what else a fund is exposed to. */
const fundParts = {
  returns: 'Annualised Performance',
  keyFacts: 'Key Facts',
  holdings: 'Top Holdings',
  documents: 'Documents',
} as const;
const exposures = { risk: 'Risk', regions: 'Regions', sectors: 'Sectors' } as const;

const calculatorTaps = {
  calculate: ['Invest in MF Protfolio:Calculate Projected growth', 'Middle'],
  disclaimer: ['Invest in MF protfolio:Projected growth disclaimer', 'Middle'],
  proceed: ['Invest in MF protfolio:Proceed to select portfolio', 'Footer'],
} as const;

/** Tells what the customer sees and does on the way to his portfolio. */
export function portfolioTags() {
  // `inject` works only while something is being made by Angular, so `portfolioTags()` has to be
  // called from a field or constructor, not from a later event.
  const analytics = inject(AnalyticsEngine);
  const common = inject(CommonService);
  // Taken once, but it is the shared object itself. Its fields are read at each call, so a choice
  // made later is still seen.
  const { state } = portfolioRoad;
  // Without a label of its own, an event is named after the tag's `page_inter`. Callers whose tag
  // has none must give a label, or it would read `undefined`.
  const send = (tag: Tag, label = String(tag['page_inter'])) =>
    analytics.triggerSiteCatalyst('ACTION', tag, label);
  const fundPage = common.withCountryCode(`${krqFunds}Details`);
  // Spread last to replace the `click` that `tap()` sets by `Click`.
  const tapFund = (tag: Tag) => send({ ...tag, cta_clicks: 'Click' });
  // The customer's own changes count first. `select` needs both alternatives to choose from and
  // the recommended one still chosen; without alternatives, or with another one chosen, it is
  // `recommended`.
  const family = () => {
    if (isCustomised(state)) return 'customised';
    return state.alternatives.length > 0 && state.chosen === state.recommended ? 'select' : 'recommended';
  };
  // Finds the page and the prefix by the family of the portfolio, and the type and place by the
  // control. Help on a customised portfolio is told on the page `krq` plus `Customised Portfolio`,
  // as a `Button` in the `Header`.
  const tapPortfolio = (control: keyof typeof portfolioTaps, name: string) => {
    if (!state.isKrq) return;
    const asksForDividends = common.getFeatureRuleByKey('isDividendMethodFeatureEnabled');
    // With the dividend feature on, `start` counts as `select` whatever the customer has made of
    // the portfolio. The other controls follow `family()`.
    const kind = control === 'start' && asksForDividends ? 'select' : family();
    const [page, prefix] = families[kind];
    const [type, place] = portfolioTaps[control];
    // Only the page differs for these papers. The prefix is still that of `select`.
    const isPaper = control === 'document' && kind === 'select';
    send(tap(isPaper ? recommendedPapers : krq + page, prefix + name, type, place));
  };
  return {
    open(name: keyof typeof pages): void {
      // The wider type is needed because some entries of `pages` have only one of the two forms,
      // and reading the other would not compile.
      const page: { readonly standard?: Tag; readonly krq?: Tag } = pages[name];
      const tag = state.isKrq ? page.krq : page.standard;
      if (tag) analytics.openPage(tag);
    },
    openPortfolio(view: 'Recommended' | 'Lower Risk'): void {
      // `view` has no effect on a customised portfolio. With alternatives and the recommended one
      // chosen, `Lower Risk` becomes `Select:Lower Risk`, otherwise it stays `Lower Risk`.
      const names = { select: `Select:${view}`, recommended: view, customised: 'Customised Portfolio' };
      if (state.isKrq) analytics.openPage(krqPage(names[family()]));
    },
    /** The heading of digital wealth leads to its portfolios, the foot to its funds. */
    leaveIntro(label: 'Mutual Fund Portfolio' | 'Search now'): void {
      const place = label === 'Search now' ? 'Footer' : 'Header';
      if (state.isKrq)
        send(tap(`${krqFunds}Recommended For You`, `Recommended For You:${label}`, 'Button', place));
    },
    video: () => send(standardTap('Get Started', 'What is Zorv Corvale Portfolio video link')),
    completeProfile(): void {
      const page = 'MobileApp|R47|KRQ|Complete Investment Profile';
      if (!state.isKrq) return;
      const tag: Tag = {
        ...tap(page, 'Complete Investment Profile:Complete profile', 'Button', 'Footer'),
        cta_clicks: 'Click',
      };
      // Goes past `send`, which would tell it as an `ACTION`. The label has to be given here for
      // that reason.
      analytics.triggerSiteCatalyst('PAGELOAD', tag, String(tag['page_inter']));
    },
    tap: tapPortfolio,
    // The lower risk names its page itself, as `family()` knows no such view. The other case
    // leaves the check for digital wealth to `tapPortfolio`.
    openHelp(isLowerRisk: boolean): void {
      const name = 'Growth portfolio Info';
      if (!isLowerRisk) tapPortfolio('help', name);
      else if (state.isKrq)
        send(tap(`${krq}Select:Lower Risk`, `Mutual Fund Portfolio:Lower Risk:${name}`, 'Button', 'Header'));
    },
    /** Fund by fund. The customer stays on the page of his portfolio. */
    openDocuments(): void {
      if (state.isKrq)
        analytics.triggerSiteCatalyst('PAGELOAD', {
          pageName: `${krq}Your Breakdown Of Portfolio`,
          page_type: 'page',
          cust_type: 'KRQ',
        });
    },
    /** He has read enough of a fund. */
    closeDocuments(fundName: string): void {
      const page = `${krq}Your Breakdown Of Portfolio`;
      const inter = `Mutual Fund Portfolio Breakdown page:${fundName}:Button Clicked`;
      if (state.isKrq)
        send({
          linkTrackVars:
            'contextData.pagename,contextData.evarPageName,contextData.page_inter,contextData.cust_type',
          pagename: page,
          evarPageName: page,
          page_inter: inter,
          cust_type: 'KRQ',
        });
    },
    // Sent whatever `isKrq` says, unlike `reset` and `editShare` below.
    edit: (choice: keyof typeof edits) => send(standardTap('Invest Now', edits[choice])),
    reset(): void {
      const page = `${krq}Adjust Fund Allocation|Reset Your Portfolio`;
      if (state.isKrq) send(tap(page, 'Reset your portfolio:Reset', 'Button', 'Footer'));
    },
    // Digital wealth alone tells this, yet in the standard form: the page begins with `standard`,
    // and the name of the fund ends up inside `page_inter`.
    editShare(fundName: string): void {
      if (state.isKrq) send(standardTap('Invest Now', `Edit Portfolio Breakdown -${fundName}`));
    },
    // Starts from the form that carries both `pageName` and `pagename`, then adds the error. It
    // reports a state of the page, not a tap, and so goes out as a `PAGELOAD`.
    wrongAllocation(): void {
      if (state.isKrq)
        analytics.triggerSiteCatalyst('PAGELOAD', {
          ...shared('Edit portfolio breakdown').krq,
          cust_error: 'ZIZ:Edit Portfolio Breakdown Portfolio - value is invalid',
        });
    },
    // Sends two events, first the tap and then the sheet it opens. `page_inter` is set by hand
    // because it has no blank after the colon: the name is `Details: Key Facts`, but the
    // interaction is `Details:Key Facts|Link|Middle`.
    openFundPart(part: keyof typeof fundParts): void {
      const name = fundParts[part];
      const pageName = `${fundPage}|${name}`;
      const page_inter = `Details:${name}|Link|Middle`;
      tapFund({ ...tap(pageName, `Details: ${name}`, 'Link', 'Middle'), page_inter });
      analytics.openPage({
        ...site,
        pageName,
        site_section4: common.withCountryCode(krqPlace),
        site_section5: common.withCountryCode(krqFunds),
        flow_name: 'Mutual Fund Portfolio',
        flow_step_num: name,
        drawer_direction: 'Bottom',
      });
    },
    showExposure: (view: keyof typeof exposures) =>
      tapFund(tap(`${fundPage}|Exposure`, `Exposure:${exposures[view]}`, 'Link', 'Bottom')),
    sendFundDocuments: () =>
      tapFund(tap(`${fundPage}|Documents`, 'Documents:Send documents to email', 'Link', 'Footer')),
    // The standard way sends a label of its own: the tag says `Funds Button`, the label `Fund
    // Button`. Leaving the label to `send` would change the name under which the tap is counted.
    exchange(): void {
      if (state.isKrq) return tapFund(tap(fundPage, 'Details:Change Fund', 'Button', 'Footer'));
      const what = 'About this Fund-Change to Other';
      send(standardTap('About Fund', `${what} Funds Button`), `ZIZ:${what} Fund Button Clicked`);
    },
    takeFund: () =>
      send(
        standardTap('About Fund', 'About this Fund-Change to this Fund Button', {
          linkTrackVars: `${actionVars},contextData.self_serv_type,contextData.self_serv`,
          self_serv_type: 'Account Services:ZIZ-Change Fund:Financial',
          self_serv: 'complete',
        }),
      ),
    // Taps of the calculator are told as a `PAGELOAD` and without asking for `isKrq`. The label is
    // the finished `page_inter`, for `disclaimer` ending in `|Button|Middle`.
    reckon(control: keyof typeof calculatorTaps): void {
      const [name, place] = calculatorTaps[control];
      const tag = tap(calculator, name, 'Button', place);
      analytics.triggerSiteCatalyst('PAGELOAD', tag, String(tag['page_inter']));
    },
  };
}
