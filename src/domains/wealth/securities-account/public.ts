/** What the bank knows of accounts for shares that are not there yet. */
export { SecuritiesAccounts } from './securities-accounts';
