/** What analytics hear of the pages about updates. */
import type { SiteCatalystData } from '#core/domains/meta-event';

/**
 * Ends with a bar because names are appended directly. The bar is also what the functions below
 * split on, so one inside a dashboard name would add a section.
 */
const app = 'MobileApp|Lumora|';
export const settingsPage = `${app}Profile & Settings|Security & App|Auto Update App And Version`;
export const dashboardPage = (dashboardName: string, page: string) => `${app}${dashboardName}|${page}`;

/** "A|B|C" is in the sections "A|" and "A|B|". */
function sectionsOf(pageName: string): Readonly<Record<string, string>> {
  // The last part is the page itself and no section. `settingsPage` has five parts, so it gives
  // `site_section1` "MobileApp|" up to `site_section4`, which ends in "Security & App|". A name
  // without a bar gives none.
  const parts = pageName.split('|').slice(0, -1);
  return Object.fromEntries(
    parts.map((_, index) => [`site_section${index + 1}`, `${parts.slice(0, index + 1).join('|')}|`]),
  );
}

export const viewOf = (pageName: string): SiteCatalystData => ({
  overwriteData: {
    pageName,
    site_name: 'Banking',
    ...sectionsOf(pageName),
    pagecat: 'wesl account services',
    flow_name: 'Security & App',
    flow_step_num: pageName.split('|').at(-1),
  },
});

export const clickOn = (
  pageName: string,
  name: string,
  [type, position]: readonly [type: string, position: string] = ['Button', 'Footer'],
): SiteCatalystData => {
  // For `settingsPage` and "Toggle:ON" this is "Auto Update App And Version:Toggle:ON", and
  // `page_inter` adds "|Button|Header".
  const cta_name = `${pageName.split('|').at(-1) ?? ''}:${name}`;
  return {
    overwriteData: {
      pageName,
      site_name: 'Banking',
      cta_name,
      cta_type: type,
      cta_position: position,
      cta_clicks: 'click',
      page_inter: [cta_name, type, position].join('|'),
    },
    action: 'Auto Update App And Version',
  };
};
