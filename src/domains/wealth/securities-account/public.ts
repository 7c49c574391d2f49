/** What the bank knows of accounts for shares that are not there yet. */
export { lackTaxForm, SecuritiesAccounts } from './securities-accounts';
