/*
 * Gathers the providers and page openings that the pages of these deposits share. The exit step
 * turns each answer of exitSetupBellquay into a move, so its keys must be the very strings that
 * method returns.
 */
import { call, leave, open, provider, toLink } from '#lumora/builders';

export const centre = provider('BellquayCentre');
export const setUp = provider('BellquaySetUp');
export const eligibility = provider('BellquayEligibility');
export const terms = provider('BellquayTerms');
export const review = provider('BellquayReview');
export const holdings = provider('BellquayHoldings');

/** Out of the set-up, or away from its result. */
export const exit = call(setUp.exitSetupBellquay, {
  NAVIGATE_QJV_DASHBOARD: leave,
  NAVIGATE_R47: leave,
  NAVIGATE_VZQ_WEALTH_ANALYSIS: toLink('LUMORA_WEALTH_ANALYSIS'),
});

export const landing = open('lvq-pg-ebq-landing');
export const start = open('lvq-pg-ebq-vc-status');
export const toHolding = open('lvq-pg-ebq-holding');
export const noAccount = open('lvq-pg-ebq-no-account');
export const unavailable = open('lvq-pg-ebq-unavailable');
