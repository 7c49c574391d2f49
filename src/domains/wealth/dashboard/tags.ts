/*
 * Builds the analytics tags for what investors view and click on their home. A click is a pair of
 * tag and label: `click` makes the usual one, and several entries of `clicks` then add or override
 * fields for their own page. Names of tabs come from the labels in `tabs`, so a label changed
 * there changes what is reported here.
 */
import type { Tag } from '#core/analytics/analytics-engine';
import { type Tab, tabs } from './visit';

const home = 'Wealth Dashboard:';
const lumora = 'MobileApp|Lumora|';
const consent = 'Consent for Personalized Content';

export const views = {
  tab(tab: Tab): Tag {
    const pageName = lumora + home + tabs[tab].label;
    return { pageName, pageEvent: pageName, site_name: 'Dashboard' };
  },
  /** What investors can do with bonds. */
  bonds: {
    pageName: `${lumora}Wealth Dashboard|Bonds`,
    site_name: 'Investment',
    site_section1: 'MobileApp|',
    site_section2: lumora,
    site_section3: `${lumora}Wealth Dashboard|`,
    pagecat: 'wesl account services',
    flow_name: 'eBonds Advisory Rollout',
    flow_step_num: 'Bonds',
  },
  consent: { drawer_direction: 'Bottom', flow_name: `${home}Overview`, flow_step_num: consent },
};

type Click = readonly [Tag, label: string];
type Position = 'Header' | 'Middle' | 'Footer';

/**
 * Puts the same `page_inter` into the tag and beside it as the label, so the two agree. For the
 * disclaimer on the tab `Coffrel`, `cta_name` is "Wealth Dashboard:Money Market:Learn about your
 * data", and `page_inter` adds "|Link|Footer" to it.
 */
const click = (
  evarPageName: string,
  cta_name: string,
  [cta_type, cta_position]: readonly ['Button' | 'Link', Position],
  page_inter = `${cta_name}|${cta_type}|${cta_position}`,
): Click => [
  { evarPageName, site_name: 'Dashboard', cta_name, cta_type, cta_position, cta_clicks: 'click', page_inter },
  page_inter,
];

function clickOn(tab: Tab, what: string, how: Parameters<typeof click>[2]): Click {
  const name = home + tabs[tab].label;
  return click(lumora + name, `${name}:${what}`, how);
}

/** Goals are told of as of the wealth analysis, wherever they stand. */
function goalClick(view: string, name: string, position: Position): Click {
  const evarPageName = `MobileApp|R47|Wealth Analysis:${view}`;
  const [tag, label] = click(evarPageName, view + name, ['Link', position]);
  const event = { eventCategory: 'interaction', eventAction: 'click', eventLabel: view + name };
  // The order of spreading matters: `cta_clicks` comes after `tag`, so "Click" replaces the
  // "click" that `click` has set. The label stays as `click` made it.
  return [{ ...tag, ...event, cta_clicks: 'Click', pageEvent: `${evarPageName}_e:interaction-click` }, label];
}

export const clicks = {
  tab(tab: Tab): Click {
    const name = home + tabs[tab].label;
    // Passes its own `page_inter`, which leaves out the type: "Wealth Dashboard:Overview|Middle",
    // not "Wealth Dashboard:Overview|Link|Middle".
    const [tag, label] = click(lumora + name, name, ['Link', 'Middle'], `${name}|Middle`);
    return [{ ...tag, pageName: lumora + name, pageEvent: lumora + name }, label];
  },
  /** Not whose: a relationship bears the customer's name. */
  relationship(): Click {
    const page = 'MobileApp|R47|Dashboard|Investments|Overview|Select Relationship';
    const eventLabel = 'Select Relationship';
    // Made without `click`, so this tag has no `cta_` fields, no `site_name` and no `page_inter`;
    // its label is the bare event label.
    const event = { eventCategory: 'interaction', eventAction: 'click', eventLabel };
    return [{ ...event, pageEvent: `${page}_e:interaction-click`, evarPageName: page }, eventLabel];
  },
  /** How gains are worked out. */
  learnMore: (tab: Tab) => clickOn(tab, 'Learn More', ['Link', 'Header']),
  disclaimer: (tab: Tab) => clickOn(tab, 'Learn about your data', ['Link', 'Footer']),
  getStarted: (tab: Tab) => clickOn(tab, 'Get Started', ['Button', 'Middle']),
  room: (tab: Tab, room: string) => clickOn(tab, room, ['Link', 'Middle']),
  bonds(label: string): Click {
    const [tag, page_inter] = click('MobileApp|R47|Wealth|Landing Page|eBonds', `${home}Bonds:${label}`, [
      'Link',
      'Footer',
    ]);
    // Overrides the "Dashboard" that `click` sets; `page_inter` holds neither of these fields and
    // so stays true.
    return [{ ...tag, site_name: 'Investments', cta_clicks: 'Click' }, page_inter];
  },
  manageFund(country: string, action: string): Click {
    const page = `${country} MobileApp|R47|KRQ|Investment|Mutual Fund|Manage Funds`;
    const [tag, label] = click(page, `Manage Funds:${action}`, ['Link', 'Footer']);
    return [{ ...tag, site_name: 'Investment', cta_clicks: 'Click' }, label];
  },
  consent: click(`${lumora}${home}Overview|${consent}`, `${consent}:Continue`, ['Link', 'Footer']),
  addGoal: (view: string): Click => goalClick(view, ':Money Goals:Add a target', 'Middle'),
  viewGoals: (view: string): Click => goalClick(view, 'Money Goals:View more', 'Footer'),
};
