/*
 * Builds the click tags that the pages attach to their buttons, each with a page name, a label and
 * an action name.
 */
import { click, withCountryCode } from '#lumora/builders';

const named = (page: string) => withCountryCode(`MobileApp|Lumora|Manage Cards and Accounts|${page}`);

/**
 * The action falls back to the page's own name; tags on several outcome pages pass `report`
 * instead, which ties them to the reporting flow.
 */
const clicked = (page: string, label: string, action = page) =>
  click(named(page), label, { action: named(action) });

const report = 'Report Lost Damage Stolen Card';

export const pageTags = {
  choose: clicked(report, `${report}:Add/Remove Cards Chevron`),
  proceed: clicked(report, `${report}:Proceed`),
  order: clicked('Cards Reported Lost Overlay', "Cards Reported Lost Overlay:Let's Go"),
  replaceNow: clicked('Replace Card', 'Replace Now'),
  ordered: clicked('Replace Card Request Successfully', report, report),
  notReported: clicked(
    'Unable to Report For Card Lost',
    'Unable to Report For Card Lost:Back to Dashboard',
    report,
  ),
  notReplaced: clicked('Unable to Replace Card', 'Unable to Replace Card:Back to Dashboard', report),
  denied: clicked('Transaction Denied', 'Transaction Denied: Done', report),
};
