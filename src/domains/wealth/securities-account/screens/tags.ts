import { inject } from '@angular/core';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { Tags } from '#lumora/engine/tags';
import { siteSection } from '../../shared/site-catalyst';

const account = 'MobileApp|Lumora|Investments Dashboard:Securities|Securities Account';

const landing: Tag = { pageName: account, site_name: 'Investment', pagecat: 'wesl account services' };

const success: Tag = {
  cta_name: 'Securities Account:Get Started Started',
  site_name: 'Banking',
  cta_type: 'Button',
  cta_position: 'Footer',
  cta_clicks: 'click',
  page_inter: 'Securities Account:Get Started|Button|Footer',
};

const taps = {
  start: [account, 'Securities Account:Get Started', 'Button', 'Footer'],
  taxForm: [`${account}|Pending Document`, 'Pending Document:Proceed to W8 BEN form', 'Link', 'Middle'],
} as const;

const details = siteSection('Account_details');
const name = details.level(2);

/** Tells what the customer sees and does among his accounts for shares, for a component that is being made. */
export function accountTags() {
  const tags = inject(Tags);
  const tell = (label: string): void =>
    tags.triggerSiteCatalyst('ACTION', details.tapped([name], `${name}:${label}`));
  return {
    open: (): void => tags.triggerSiteCatalyst('PAGELOAD', details.shown([name])),
    leave: (): void => tell('Back'),
    choose: tell,
  };
}

/** Tells what the customer sees and does on the landing, for a component that is being made. */
export function landingTags() {
  const analytics = inject(AnalyticsEngine);
  return {
    open: (): void => analytics.openPage(landing),
    /** He goes on to open the account. */
    succeed: (): void => analytics.triggerSiteCatalyst('PAGELOAD', success),
    tap(name: keyof typeof taps): void {
      const [evarPageName, cta_name, cta_type, cta_position] = taps[name];
      const page_inter = `${cta_name}|${cta_type}|${cta_position}`;
      const tag = { evarPageName, site_name: 'Investment', cta_name, cta_type, cta_position };
      analytics.triggerSiteCatalyst('ACTION', { ...tag, cta_clicks: 'click', page_inter }, page_inter);
    },
  };
}
