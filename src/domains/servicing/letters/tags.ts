/** What analytics hear of the letters. */
import { click, milestone, pageView, withCountryCode } from '#lumora/builders';
import type { LetterType } from './card-letters';

const pagecat = 'wesl account services';
const words = { CardClearance: 'Clearance', CardLiability: 'Liability' } as const;

/**
 * Without a name this is the path of the letters themselves. Callers bring their own leading bar,
 * so page('|X') gives a path that ends in "Letters|X".
 */
const page = (name = '') => withCountryCode(`MobileApp|Lumora|Letters${name}`);
/**
 * CardClearance gives "Card Clearance Letter". The same words go into the paths and into
 * flow_name, so a change here renames both.
 */
const letterOf = (type: LetterType) => `Card ${words[type]} Letter`;
const overlayOf = (type: LetterType) => page(`|${letterOf(type)} Overlay`);
const detailsOf = (type: LetterType) => page(`|Verify Details For ${letterOf(type)}`);

export const typeClick = (type: LetterType) =>
  click(page(), `Letters:Card ${words[type]}`, { action: page() });

/**
 * Reported as the start of the service: the sheet with the cards is the first screen after the
 * kind of letter is chosen.
 */
export const cardsView = (type: LetterType) =>
  milestone(overlayOf(type), ['service', 'start', letterOf(type)], { flow_name: letterOf(type), pagecat });

export const cardsClick = (type: LetterType, label: 'Proceed' | 'Cancel') =>
  click(overlayOf(type), `${letterOf(type)}:${label}`, { action: overlayOf(type) });

export const detailsView = (type: LetterType) =>
  pageView(detailsOf(type), { flow_name: letterOf(type), pagecat });

export const detailsClick = (type: LetterType) =>
  click(detailsOf(type), `Verify Details For ${letterOf(type)}:Proceed`, { action: overlayOf(type) });

/**
 * One phrase fills the path, the milestone and all three error fields, so an error reads the same
 * wherever it is looked up.
 */
const failure = (what: string, type: LetterType) =>
  milestone(page(`|${what}`), ['error', what, what], {
    flow_name: letterOf(type),
    error_type: what,
    error_message: what,
    cust_error: what,
  });

export const noCardView = (type: LetterType) => failure(`No Card is Available For ${words[type]}`, type);
/**
 * Built once when the module loads, unlike its neighbours, since its type is fixed.
 */
export const notApplicableView = failure('Card is Not Applicable For Clearance', 'CardClearance');
export const failedView = (type: LetterType) => failure('Something Went Wrong', type);
