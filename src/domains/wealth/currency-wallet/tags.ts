/*
 * Reports to analytics how customers turn wallets on and off. The page name is settled once, from
 * the cards in the profile when the tags are made, and goes with each report except that of the
 * cancel popup, which carries a name of its own.
 */
import { inject } from '@angular/core';
import { actionVars, AnalyticsEngine, errorVars, type Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import type { CustomerProfile } from '#core/stores/customer-profile';

const pageOf = (name: string): Tag => ({
  pageName: `Nomara|${name}`,
  site_name: 'Banking',
  flow_name: 'Nomara',
});

const pages = addTags({
  gwenrollment100: pageOf('Turn On'),
  gwenrollment100_debit: pageOf('Turn On|Debit Card'),
  gwenrollment100_atm: pageOf('Turn On|ATM Card'),
});

const taps = {
  turnOn: 'Nomara:Turn On Button Click',
  video: 'Nomara:Global Currency In A Minute Video Played',
  retry: 'Nomara:Retry Button Click',
  close: 'Nomara:Close Button Click',
} as const;

/** Of several cards, those in shops count before those for cash machines alone. */
function pageFor({ activeZorvCardDetails: cards = [] }: CustomerProfile = {}): Tag {
  // A missing profile or card list counts as no cards and gets the general page.
  if (cards.length < 2) return pages.gwenrollment100;
  // One card of another kind is enough for the debit page: two ATM cards give the ATM page, one
  // ATM card and one other do not.
  return cards.every(({ cardFace }) => cardFace === 'ATM')
    ? pages.gwenrollment100_atm
    : pages.gwenrollment100_debit;
}

/** Tells how customers turn their wallets on and off, for a component that is being made. */
export function walletTags(profile: CustomerProfile | undefined) {
  // Works only in an injection context, such as the field initialiser of a component.
  const analytics = inject(AnalyticsEngine);
  const page = pageFor(profile);
  // One name fills both fields, and it is the page's unless the caller gives another.
  const named = (pagename = page['pageName']) => ({ pagename, evarPageName: pagename });
  return {
    open: (): void => analytics.openPage(page),
    tap: (name: keyof typeof taps): void =>
      analytics.triggerSiteCatalyst(
        'ACTION',
        { linkTrackVars: actionVars, page_inter: taps[name], ...named() },
        taps[name],
      ),
    cannotProceed(code: string): void {
      const cust_error = `Nomara:Unable To Proceed:${code}`;
      analytics.triggerSiteCatalyst(
        'ACTION',
        { linkTrackVars: errorVars, cust_error, ...named() },
        cust_error,
      );
    },
    keep: (): void =>
      analytics.triggerSiteCatalyst(
        'ACTION',
        {
          linkTrackVars: actionVars,
          page_inter: 'Cancel Nomara Popup:Button Clicked',
          ...named('Cancel Nomara Popup'),
        },
        ':Cancel Nomara Popup',
      ),
  };
}
