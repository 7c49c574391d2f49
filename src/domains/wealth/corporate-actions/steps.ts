/*
 * Keeps the provider names and page identifiers in one place, so that the pages share a handle
 * instead of repeating a string.
 */
import { open, provider, wayOut } from '#lumora/builders';
import type { Caption } from '#lumora/builders/provider';

export const action = provider('BondCorporateAction');
export const opened = provider('OpenedCorporateAction');
export const reply = provider('CorporateActionReply');

export const start = open('lvq-pg-corporateaction-100');
export const list = open('lvq-pg-corporateaction-200');
export const refused = open('lvq-pg-corporateaction-error');

export const leadsBack = (name: Caption) => ({ showBackArrow: true, ...wayOut(name) });
