/** What the bank's analytics hear of advised bonds. */
import type { SiteCatalystData } from '#core/domains/meta-event';

const dashboard = 'MobileApp|Lumora|Wealth Dashboard|Bonds|';

interface Tapped {
  /** Below the bonds of the wealth dashboard. */
  readonly page: string;
  /**
   * Nothing puts the page in front of it, so whoever calls has to name the screen here as well.
   */
  readonly name: string;
  readonly position?: 'Middle' | 'Footer';
}

/**
 * The name goes into three fields. 'Edit Order:Day:Done' in the middle gives the interaction 'Edit
 * Order:Day:Done|Button|Middle' and the action 'Ebonds:Edit Order:Day:Done'.
 */
const tapped = ({ page, name, position = 'Footer' }: Tapped): SiteCatalystData => ({
  overwriteData: {
    evarPageName: dashboard + page,
    site_name: 'Investment',
    cta_name: name,
    cta_type: 'Button',
    cta_position: position,
    cta_clicks: 'click',
    page_inter: `${name}|Button|${position}`,
  },
  action: `Ebonds:${name}`,
});

/** The name bears a blank that the label of the interaction lacks: so the bank's reports know it. */
export const approved = (label: string): SiteCatalystData => ({
  overwriteData: {
    ...tapped({ page: 'Review Orders', name: `Bonds:Review Orders:${label}` }).overwriteData,
    cta_name: `Bonds:Review Orders: ${label}`,
  },
  action: 'Ebonds:ApproveButton',
});

/**
 * Unlike an approval, it has no blank before the label, and its action bears the whole name.
 */
export const rejected = (label: string) =>
  tapped({ page: 'Review Orders', name: `Bonds:Review Orders:${label}` });

export const managerAsked = (label: string) =>
  tapped({ page: 'Orders Rejected', name: `Orders Rejected:${label}` });

const terms = 'Discussion Summary:Terms and Conditions';

/**
 * Written out in full because tapped doesn't fit: this is a link, its page lies outside the
 * dashboard's path, and the site is called 'Investments' here.
 */
export const termsOpened: SiteCatalystData = {
  overwriteData: {
    evarPageName: 'MobileApp|Lumora|eBonds|Discussion Summary',
    site_name: 'Investments',
    cta_name: terms,
    cta_type: 'Link',
    cta_position: 'Footer',
    cta_clicks: 'click',
    page_inter: `${terms}|Link|Footer`,
  },
  action: `Ebonds:${terms}`,
};

/**
 * Page and name share the same words, so a sale with the label 'Edit' is reported as 'Sell Order
 * Details:Edit'.
 */
export const editTapped = (side: 'BUY' | 'SELL', label: string) => {
  const page = side === 'BUY' ? 'Buy Order Details' : 'Sell Order Details';
  return tapped({ page, name: `${page}:${label}`, position: 'Middle' });
};

/** With "Done" behind what he has chosen. */
export const watchingTypeChosen = (label: string) =>
  tapped({ page: 'Edit Order', name: `Edit Order:${label}`, position: 'Middle' });

/**
 * Tells whether the section had been reviewed, but not which section it was.
 */
export const sectionOpened = (isReviewed: boolean) =>
  tapped({
    page: 'Bond Detail',
    name: `Bond Detail:${isReviewed ? 'Reviewed' : 'Expanded'}`,
    position: 'Middle',
  });

export const documentOpened = (label: string) =>
  tapped({ page: 'Bond Detail', name: `Bond Detail:Document:${label}`, position: 'Middle' });
