import { open, provider } from '#lumora/builders';

export const epp = provider('EppEntry');
export const booking = provider('EppBooking');
export const offers = provider('EppOffers');
export const dashboard = open('lvq-pg-paylater-100');
export const refusal = open('lvq-pg-epp-refused');

/** Who has converted the one may go on to the other: the way back from its plans must not lead to the first. */
export type PlanPages = 'SEPPBooking' | 'TEPPBooking';
