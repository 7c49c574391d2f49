/** What the bank's analytics hear of special care. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { type CustomerProfile, accountsIn, categories } from '#core/stores/customer-profile';
import { cta, withCountryCode } from '#lumora/builders';
import type { Subject } from '../shared/special-assessments';

/** The reports know it by this name in every market. */
const place =
  'hk:post-login:lumora:profile and settings:investment services:special customer assessment' as const;

/**
 * The order matters, since careView takes the three apart by position.
 */
type Event = readonly [category: string, action: string, label: string];

const complete: Event = ['service', 'complete', 'update'];

/**
 * Each path is put behind the common place, and an empty one means the place itself. An entry
 * without an event reports no more than the view. The satisfies clause makes the compiler ask for
 * an entry whenever a subject is added.
 */
const pages = {
  overview: { page: '' },
  investment: { page: ':investment assessment:result', event: complete },
  insurance: { page: ':insurance assessment:result', event: complete },
  support: {
    page: ':investment assessment:result',
    event: ['interaction', 'accordion', 'preferences'],
  },
} as const satisfies Record<Subject | 'overview' | 'support', { page: string; event?: Event }>;

/** Whoever invests across the border of the Greater Bay Area has an account in the money of the other side. */
const isInGba = (countryCode: string, profile: CustomerProfile | undefined): boolean =>
  countryCode === 'HK' && accountsIn(profile, categories.deposits).some(({ currency }) => currency === 'CNY');

/**
 * Puts together what is reported when a page or sheet is seen. Without a profile the customer
 * counts as non-GBA and has no id, but the view is reported all the same.
 */
export function careView(
  name: keyof typeof pages,
  countryCode: string,
  profile: CustomerProfile | undefined,
): SiteCatalystData {
  // The wider type lets event be read from entries that have none.
  const { page, event = undefined }: { readonly page: string; readonly event?: Event } = pages[name];
  // The empty list keeps the destructuring from failing without an event. The three parts are then
  // undefined, and adobeEvent is left out altogether.
  const [eventCategory, eventAction, eventLabel] = event ?? [];
  return {
    overwriteData: {
      page: {
        pageName: place + page,
        language: 'en',
        pageCategory: 'post-login service page',
      },
      user: {
        customerType: isInGba(countryCode, profile) ? 'GBA' : 'non-GBA',
        loginStatus: 'customer',
        cCSID: profile?.customerID,
        audienceManagerID: '',
        adobeID: '',
        authState: '',
      },
      ...(event && { adobeEvent: { eventCategory, eventAction, eventLabel } }),
    },
  };
}

const resultPage = withCountryCode('MobileApp|Lumora|Investments|Special Customer Assessment|Result');

/**
 * Reports the agreement, not the finding: a customer who disputes the result gives "Agree With
 * Assessment:No:Proceed".
 */
export const resultTaken = (isDisputed: boolean): SiteCatalystData =>
  cta(resultPage, [`Agree With Assessment:${isDisputed ? 'No' : 'Yes'}:Proceed`, 'Button', 'Footer']);

export function supportTaken(selection: string): SiteCatalystData {
  // One name serves as label, page_inter and action, so the three can't differ. A selection "Large
  // print" gives "Preference Overlay:Large print:Selected".
  const name = `Preference Overlay:${selection}:Selected`;
  return cta(resultPage, [name, 'Button', 'Middle'], { page_inter: name, action: name });
}
