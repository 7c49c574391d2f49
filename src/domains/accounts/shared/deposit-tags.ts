/** What the reports of all kinds of deposits share. */
import type { SiteCatalystData } from '#core/domains/meta-event';

/** Some reports go by names whose blanks don't break. */
export const unbroken = (name: string): string => name.replaceAll(' ', '\u00a0');

export const place = {
  site_name: 'Banking',
  site_section1: 'MobileApp|',
  site_section2: 'MobileApp|Lumora|',
} as const;

interface Button {
  readonly type?: 'Button' | 'Link';
  readonly position?: 'Middle' | 'Footer';
  /** Where the report names it in another way than usual. */
  readonly page_inter?: string;
  readonly action?: string;
}

/** A button of the older reports. */
export function pressed(
  evarPageName: string,
  cta_name: string,
  { type = 'Button', position = 'Footer', page_inter, action = evarPageName }: Button = {},
): SiteCatalystData {
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Banking',
      cta_name,
      cta_type: type,
      cta_position: position,
      cta_clicks: 'Click',
      page_inter: page_inter ?? [cta_name, type, position].join('|'),
    },
    action,
  };
}
