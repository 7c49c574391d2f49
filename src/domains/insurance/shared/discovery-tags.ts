/** What the bank's analytics hear while a customer looks for insurance. */
import type { SiteCatalystData } from '#core/domains/meta-event';

export const area = 'MobileApp|Lumora|Discovery';

type Fields = SiteCatalystData['overwriteData'];

/** The name of the page below the area, and of its step. */
export const view = (page: string, step = page, more?: Fields): SiteCatalystData => ({
  overwriteData: {
    pageName: `${area}|${page}`,
    site_name: 'Insurance',
    site_section3: area,
    pagecat: 'wesl account services',
    flow_name: 'Insurance Discovery',
    flow_step_num: step,
    product_type: 'Investment',
    product_category: 'Investment',
    ...more,
  },
});

/**
 * Ends in a separator, unlike the `site_section3` that `view` sets. Handed to `view` as `more`, it
 * replaces that value, since `more` is spread last.
 */
export const ofTheArea = { site_section3: `${area}|` };

export type Control = readonly [name: string, type: 'Button' | 'Icon' | 'Link', position: string];

/**
 * Only `page_inter` and `action` are read from the last argument. Without them, ['Start',
 * 'Button', 'Footer'] gives the `page_inter` "Start|Button|Footer" and the action "Start".
 * Overriding either leaves the `cta_` fields as the control has them.
 */
export function click(
  evarPageName: string,
  [name, type, position]: Control,
  { page_inter = [name, type, position].join('|'), action = name }: Readonly<Record<string, string>> = {},
): SiteCatalystData {
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Insurance',
      cta_name: name,
      cta_type: type,
      cta_position: position,
      cta_clicks: 'click',
      page_inter,
    },
    action,
  };
}
