/*
 * Builds the analytics records for the spending offers: one for the list under a given type, one
 * for a click on the detail page. Both take the type through the same table of fixed names, so the
 * reports stay the same whatever wording the screen uses.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { OfferType } from './offers';

const name = 'Spend and Enjoy';

/** The reports know them by these, whatever the market calls them. */
const types = { available: 'Available', ongoing: 'Ongoing', completed: 'Completed' } as const;

export const typeShown = (type: OfferType): SiteCatalystData => ({
  overwriteData: {
    pageName: `MobileApp|Lumora|${name}:${types[type]}`,
    site_name: 'Offers',
    site_section1: 'MobileApp|',
    site_section2: 'MobileApp|Lumora|',
    pagecat: 'wesl account services',
    flow_name: name,
    flow_step_num: `${name}:${types[type]}`,
  },
});

/**
 * For available, Unlock and Button, page_inter becomes "Offer Detail:Unlock|Button|Bottom"; the
 * page name serves as the action, too.
 */
function click(type: OfferType, button: string, control: string): SiteCatalystData {
  const page = `MobileApp|Lumora|${name}:${types[type]}|Offer Detail`;
  return {
    overwriteData: {
      evarPageName: page,
      site_name: 'Offers',
      cta_name: `Offer Detail:${button}`,
      cta_type: control,
      cta_position: 'Bottom',
      cta_clicks: 'Click',
      page_inter: `Offer Detail:${button}|${control}|Bottom`,
    },
    action: page,
  };
}

/**
 * A constant, since its type is fixed; termsOpened has to be a function because any type of offer
 * has terms to open.
 */
export const unlocked = click('available', 'Unlock', 'Button');
export const termsOpened = (type: OfferType): SiteCatalystData => click(type, 'Terms and Conditions', 'Link');
