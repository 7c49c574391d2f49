import { open, provider } from '#lumora/builders';

export const centre = provider('BellquayCentre');
export const setUp = provider('BellquaySetUp');
export const review = provider('BellquayReview');
export const holdings = provider('BellquayHoldings');

export const landing = open('lvq-pg-ebq-landing');
export const start = open('lvq-pg-ebq-vc-status');
export const toHolding = open('lvq-pg-ebq-holding');
export const noAccount = open('lvq-pg-ebq-no-account');
export const unavailable = open('lvq-pg-ebq-unavailable');
