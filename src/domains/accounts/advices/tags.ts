/** What analytics hear of the e-advices. */
import { cta, pageView, siteOf, withCountryCode } from '#lumora/builders';

export type AdviceType = 'Card' | 'Bank';

const settings = 'MobileApp|Lumora|Profile & Settings';
const card = `${settings}|Card eAdvices`;

/**
 * Uses the same name for the page and the action. The drawer direction is added only when given,
 * so full pages have no such key and the two picker sheets report 'Bottom'.
 */
function view(name: string, flow_step_num: string, site_section3 = settings, drawer_direction?: 'Bottom') {
  const action = withCountryCode(name);
  return pageView(action, {
    ...siteOf(withCountryCode(site_section3)),
    pagecat: 'wesl account services',
    flow_name: 'eAdvices',
    flow_step_num,
    ...(drawer_direction && { drawer_direction }),
    action,
  });
}

export const kindsView = view(`${settings}|Estatements & eAdvices`, 'Estatements & eAdvices', `${settings}|`);
/**
 * A function, as the type is known only once a list is loaded: 'Card' gives a page ending in
 * '|Card eAdvices' and the step 'Card eAdvices'.
 */
export const listView = (type: AdviceType) => view(`${settings}|${type} eAdvices`, `${type} eAdvices`);
export const relationshipsView = view(`${settings}|Relationship eAdvices`, 'Relationship eAdvices');
export const yearView = view(`${card}|Year Selection`, 'Year Selection', settings, 'Bottom');
export const monthView = view(`${card}|Month Selection`, 'Month Selection', settings, 'Bottom');

/**
 * Built at the moment of the click, since it contains the name of the account tapped.
 */
export function adviceClick(name: string) {
  const action = withCountryCode(card);
  return cta(action, [`Card eAdvices: ${name}`, 'Link', 'Footer'], {
    site_name: 'Banking',
    page_inter: `Card eAdvices:${name}|Link|Footer`,
    action,
  });
}
