/** What the bank's analytics hear of the design-system pages on portfolios. */
import type { SiteCatalystData } from '#core/domains/meta-event';

/**
 * The narrow unions for type and position keep a misspelt value from compiling, since both end up
 * in the reported strings as they are.
 */
interface Tapped {
  readonly page: string;
  readonly site: string;
  readonly name: string;
  readonly type: 'Button' | 'Link';
  readonly position: 'Middle' | 'Footer';
}

/**
 * The fields go out twice: joined by bars as the action, so that riskProfile below gives 'Complete
 * Investment Profile:Complete profile|Button|Footer', and one by one as overwriteData.
 */
const tapped = ({ page, site, name, type, position }: Tapped): SiteCatalystData => ({
  action: [name, type, position].join('|'),
  overwriteData: {
    evarPageName: `SG MobileApp|Lumora|${page}`,
    site_name: site,
    cta_name: name,
    cta_type: type,
    cta_position: position,
    cta_clicks: 'click',
  },
});

/**
 * Is the whole page of riskProfile and the beginning of that of document, so a change here alters
 * both.
 */
const profile = 'KRQ|Complete Investment Profile';

export const taps = {
  document: tapped({
    page: `${profile}|Before We Start`,
    site: 'Investment',
    name: 'Before We Start:General Disclaimer',
    type: 'Link',
    position: 'Middle',
  }),
  riskProfile: tapped({
    page: profile,
    site: 'Investment',
    name: 'Complete Investment Profile:Complete profile',
    type: 'Button',
    position: 'Footer',
  }),
  singleFunds: tapped({
    page: 'Wealth Analysis:Overview|Unit Trusts',
    site: 'Banking',
    name: 'Unit Trusts:Looking for Specific Funds',
    type: 'Link',
    position: 'Footer',
  }),
} as const;
