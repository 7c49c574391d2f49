/*
 * Reports two events to analytics, the opening of the booster's home page and a tap on the link to
 * more questions. Both are built on the same page name, so a change to it alters both reports. The
 * caller supplies what varies: the reminder text or the activity.
 */
import { inject } from '@angular/core';
import { lookUp } from '#base/words';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import { icons } from './icons';
import type { Activity } from './records';

const home = 'MobileApp|R47|Surgelle|Home Screen';

const pages = addTags({
  'hysa-on-load': {
    pageName: home,
    site_name: 'Banking',
    site_section4: home,
    cust_type: 'KRQ',
    flow_name: 'HYSA Surgelle',
    flow_step_num: 'Home Screen',
  },
});

/** Tells what customers do with their savings booster, for a component that is being made. */
export function boosterTags() {
  const analytics = inject(AnalyticsEngine);
  return {
    open: (reminder_messages: string): void =>
      analytics.openPage(pages['hysa-on-load'], { reminder_messages }),
    /** One that the app doesn't know has no name. */
    moreQuestions({ criteriaCode, labelId }: Activity): void {
      // An unknown code leaves the label empty but still sends the report, whose page name then
      // ends in a bar: "MobileApp|R47|Surgelle|Home Screen|".
      const label = lookUp(icons, criteriaCode, undefined) ? labelId : '';
      const page_inter = 'More Questions|Link|Footer';
      const button = { cta_name: 'More Questions', cta_type: 'Link', cta_position: 'Footer' };
      analytics.triggerSiteCatalyst(
        'ACTION',
        {
          evarPageName: `${home}|${label}`,
          site_name: 'Banking',
          ...button,
          cta_clicks: 'click',
          page_inter,
        },
        page_inter,
      );
    },
  };
}
