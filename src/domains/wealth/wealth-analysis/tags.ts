/*
 * Builds the analytics records for the wealth screens: views for pages that show and clicks for
 * taps. The page names are put together from a few shared prefixes, so changing one prefix renames
 * the pages built on it in both. Fixed entries are made once when the module loads, while those
 * that depend on a tab, card or link are functions. A click is a pair of tag and label, which
 * callers spread into the analytics call.
 */
import type { Tag } from '#core/analytics/analytics-engine';
import type { Tab } from './visit';

/**
 * The constants below build on each other, so their order counts. A colon sets off the section
 * from the site, and a bar each level below it.
 */
const site = 'MobileApp|Lumora|Wealth Analysis';
const overview = `${site}:Overview`;
const investments = `${site}:Investments`;
const portfolio = `${investments}|Portfolio Analysis`;
const performance = `${portfolio}|Model Portfolio Performance`;
const finance = 'MobileApp|Lumora|Portfolio Finance';

type Fields = Readonly<Record<string, string>>;

/**
 * The page name also serves as the event. This and withEvent are constants, not hoisted functions,
 * so they must stand above views and clicks, which call them while the module loads.
 */
const view = (pageName: string, flow_name: string, flow_step_num: string): Fields => ({
  pageName,
  pageEvent: pageName,
  site_name: 'Banking',
  pagecat: 'wesl account services',
  site_section1: 'MobileApp|',
  site_section2: 'MobileApp|Lumora|',
  site_section3: site,
  site_section4: '',
  site_section5: '',
  flow_name,
  flow_step_num,
});

/**
 * The Record over Tab makes the compiler ask for a name as soon as a tab is added. The names
 * become part of page names, so changing a wording here changes what is reported.
 */
export const tabNames: Readonly<Record<Tab, string>> = {
  OVERVIEW: 'Overview',
  INVESTMENT: 'Investments',
  DEPOSIT: 'Deposits',
  READINESS: 'Financial Readiness',
};

/** What shows. */
export const views = {
  // For 'DEPOSIT' the page is 'MobileApp|Lumora|Wealth Analysis:Deposits' and the step 'Deposits'.
  tab: (tab: Tab) => view(`${site}:${tabNames[tab]}`, 'Wealth Analysis', tabNames[tab]),
  gains: view(
    `${overview}|Total Investment Gain or Loss`,
    'Wealth Analysis:Overview',
    'Total Investment Gain or Loss',
  ),
  /** Whoever also invests with others says whose statement he wants. */
  statements: view(`${overview}|Select Relationship`, 'Wealth Analysis:Overview', 'Select Relationship'),
  portfolio: view(portfolio, 'Wealth Dashboard', 'Portfolio Analysis'),
  /** How the model has done that suits those whose investments he has analysed. */
  performance: view(performance, 'Wealth Dashboard', 'Model Portfolio Performance'),
  /** The model of somebody who begins to invest. */
  model: view(`${performance}|Investing Model Portfolio`, 'Wealth Dashboard', 'Investing Model Portfolio'),
  finance: view(finance, 'Portfolio Finance', 'Overview'),
  definition: view(`${finance}|Definition`, 'Portfolio Finance', 'Definition'),
  disclaimer: view(`${finance}|Disclaimers`, 'Portfolio Finance', 'Disclaimers'),
};

/**
 * The order matters, since callers spread the pair as the last two arguments of
 * triggerSiteCatalyst.
 */
export type Click = readonly [Tag, label: string];

/** What belongs to a tab names it. */
function clickOn(tab: string, name: string, label = name): Click {
  // clickOn('Overview', 'Learn More', 'Learn More Details') gives the cta_name 'Wealth
  // Analysis:Overview:Learn More' and the eventLabel 'Overview:Learn More Details'. The tab is a
  // shown name, not a key of Tab.
  return click(`${site}:${tab}`, `Wealth Analysis:${tab}:${name}`, `${tab}:${label}`);
}

/** A row of what a tab leads to. */
function menu(tab: string, label: string): Click {
  // Must read the same as the name that clickOn puts together, because page_inter below is written
  // anew from it while cta_name itself comes from the tag.
  const cta_name = `Wealth Analysis:${tab}:${label}`;
  // Only the tag is taken over; its link and middle position are overwritten below, and the label
  // is replaced by one that names just the tab.
  const [tag] = clickOn(tab, label);
  return [
    { ...tag, cta_type: 'Button', cta_position: 'Header', page_inter: `${cta_name}|Button|Header` },
    `${tab} Drawer:Button Clicked`,
  ];
}

/**
 * Without an eventLabel of its own, a click is labelled with its full cta_name.
 */
function click(page: string, cta_name: string, eventLabel = cta_name): Click {
  // Used twice, as a field of the tag and as the label of the pair. The last two parts repeat
  // cta_type and cta_position, so the three belong together: 'Portfolio Analysis:Statements'
  // becomes 'Portfolio Analysis:Statements|Link|Middle'.
  const page_inter = `${cta_name}|Link|Middle`;
  return [
    {
      evarPageName: page,
      pageEvent: `${page}_e:interaction-click`,
      site_name: 'Banking',
      cta_name,
      cta_type: 'Link',
      cta_position: 'Middle',
      cta_clicks: 'click',
      page_inter,
      eventCategory: 'interaction',
      eventAction: 'click',
      eventLabel,
    },
    page_inter,
  ];
}

/**
 * Copies the tag with another pageEvent and keeps the label; the click passed in stays unchanged.
 */
const withEvent = ([tag, label]: Click, pageEvent: string): Click => [{ ...tag, pageEvent }, label];

/** What the customer taps. */
export const clicks = {
  portfolio: click(investments, 'Portfolio Analysis:View Portfolio Analysis', 'View Portfolio Analysis'),
  updateProfileFromList: click(investments, 'Investment Risk Profile:Update'),
  updateProfile: click(portfolio, 'Portfolio Analysis:Investment Risk Profile:Update'),
  portfolioReports: click(portfolio, 'Portfolio Analysis:Fernhollow Report'),
  portfolioStatement: click(portfolio, 'Portfolio Analysis:Statements'),
  statement: click(overview, 'Wealth Analysis:Overview:Statements', 'Overview:Statements'),
  /** Not whose: a relationship bears the customer's name. */
  statementChosen: click(`${overview}|Select Relationship`, 'Wealth Analysis:Overview:Select Relationship'),
  policies: click(overview, 'Wealth Analysis:Overview:Insurance', 'Overview:Insurance'),
  /** For whoever has none. The bank's analytics know this event by two underscores. */
  explorePolicies: withEvent(
    click(
      overview,
      'Wealth Analysis:Overview:Insurance:Explore Insurance Options',
      'Overview:Insurance:Explore Insurance Options',
    ),
    `${overview}__e:interaction-click`,
  ),
  reports: click(overview, 'Wealth Analysis:Overview:Fernhollow Report'),
  chat: click(overview, 'Wealth Analysis:Overview:Contact Your RM:Chat with your RM'),
  meetManager: (tab: string) => clickOn(tab, 'Book an Appointment'),
  learnMore: (tab: string) => clickOn(tab, 'Learn More', 'Learn More Details'),
  menu,
  /** One of the cards beside a model portfolio. */
  learnMoreOnModels: (card: string) =>
    click(`${performance}|Investing Model Portfolio`, `Investing Model Portfolio:${card}:Learn More`),
  contactOnModels: click(
    `${performance}|Investing Model Portfolio`,
    'Investing Model Portfolio:Contact Your RM',
  ),
  financeLink: (name: string) => click(finance, `Portfolio Finance:${name}`),
};
