/*
 * Builds the page-view and click calls for these pages, and keeps fixed wordings that are looked
 * up by registration status or by sub-flow.
 */
import { click, pageView, withCountryCode } from '#lumora/builders';
import type { Registration, SubFlow } from './accounts';

/**
 * A title of 'Add Account' becomes 'MobileApp|Lumora|Manage NPSS|Add Account' before
 * withCountryCode gets it.
 */
export const NPSSSiteCatalyst = (title: string) =>
  pageView(withCountryCode(`MobileApp|Lumora|Manage NPSS|${title}`));

export const NPSSSiteCatalystCTA = (page: string, label: string) => click(page, label);

export const landingLabels: Readonly<Record<Registration['status'], string>> = {
  REGISTERED: 'Manage Details',
  PENDING: 'Verify Email',
  NOT_REGISTERED: 'Register NPSS',
};

export const defaultTitle = 'Select Default Bank';

/**
 * Partial, so a lookup can give undefined: DEREGISTER has a label in manageLabels but no title
 * here.
 */
export const accountTitles: Readonly<Partial<Record<SubFlow, string>>> = {
  REGISTER: 'Select An Account',
  ADD: 'Add Account',
  UNBLOCK: 'Account Reactivation',
  BLOCK: 'Account Suspend',
  REMOVE: 'Remove Account',
};

export const manageLabels: Readonly<Partial<Record<SubFlow, string>>> = {
  ADD: 'Add Accounts',
  BLOCK: 'Suspend Accounts',
  DEREGISTER: 'Deregister NPSS',
  UNBLOCK: 'Reactivate Accounts',
  REMOVE: 'Remove Accounts',
};
