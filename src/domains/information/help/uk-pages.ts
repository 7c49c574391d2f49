/** How customers reach the bank's house in the UK. */
import {
  block,
  menuPage,
  open,
  page,
  pageView,
  provider,
  siteOf,
  toScreen,
  way,
  withCountryCode,
} from '#lumora/builders';
import { ukText } from './page-texts';

const contact = provider('HelpContact');
const section = 'MobileApp|Lumora|Help and Support';

/**
 * The title is used twice: 'Get In Touch' becomes the flow step as it stands, and the end of the
 * name 'MobileApp|Lumora|Help and Support|Get In Touch', to which the country code is then added.
 */
const view = (title: string) => {
  const name = withCountryCode(`${section}|${title}`);
  return pageView(name, {
    action: name,
    flow_step_num: title,
    ...siteOf(withCountryCode(`${section}|`)),
    pagecat: 'wesl content page',
    flow_name: 'Help and Support',
  });
};

/**
 * Only the row to the numbers carries a condition. It comes from the same provider that fills the
 * numbers page, so change the two together.
 */
export const menu = menuPage({
  title: ukText.Hdr_GetInTouch,
  tag: view('Get In Touch'),
  rows: [
    way(ukText.Txt_ukhelp_ZorvUk_Header, open('lvq-pg-ukhelp-numbers'), {
      icon: 'c-phone',
      when: contact.hasUkNumbers,
    }),
    way(ukText.Txt_ukhelp_Zorv_International, toScreen('GETINTOUCH'), { icon: 'c-phone' }),
  ],
});

export const numbers = page({
  title: ukText.Hdr_Numbers,
  tag: view('Zorv UK Phone Numbers'),
  blocks: [block('v2-label-icon-group', { from: contact.ukNumbers, set: { variation: 'divider' } })],
});
