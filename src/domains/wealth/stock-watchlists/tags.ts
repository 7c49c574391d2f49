import { inject } from '@angular/core';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const place = 'MobileApp|R47|Investment|eBrokerage|Watchlist|';

const page = (name: string): Tag => ({
  pageName: place + name,
  pagename: place + name,
  site_section1: 'Investment',
  site_section2: 'eBrokerage',
  site_section3: 'Watchlist',
  pagecat: 'content',
});

const tags = addTags({
  'eBrokerage-watch-list-200': page('Get Started'),
  'edit-watch-list': page('Edit Watchlist'),
  'create-watch-list-300': page('New Watchlist'),
  'create-watch-list-350': page('Add Stocks'),
});

/** By what is tapped, the page on which it stands. */
const taps = {
  'New Watchlist': 'Get Started',
  'Search Result': 'Add Stocks',
  'Market Search': 'Add Stocks',
  'Create Watchlist Success': 'Add Stocks',
} as const;

/** Tells what customers see and do on their watchlists, for a component that is being made. */
export function watchTags() {
  const analytics = inject(AnalyticsEngine);
  return {
    open: (name: keyof typeof tags): void => analytics.openPage(tags[name]),
    tap: (name: keyof typeof taps): void =>
      analytics.triggerSiteCatalyst('ACTION', { evarPageName: place + taps[name], page_inter: name }, name),
  };
}
