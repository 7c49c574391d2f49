import type { SiteCatalystData } from '#core/domains/meta-event';

/** A click on a button or a link of a page on which insurance is taken out. */
export function coverClick(
  evarPageName: string,
  name: string,
  type: 'Button' | 'Link' = 'Button',
  action = `${name}|${type}|Footer`,
): SiteCatalystData {
  const fields = {
    evarPageName,
    site_name: 'Insurance',
    cta_name: name,
    cta_type: type,
    cta_position: 'Footer',
    cta_clicks: 'click',
    page_inter: `${name}|${type}|Footer`,
  };
  return { overwriteData: fields, action };
}
