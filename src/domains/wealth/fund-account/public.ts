export { AccountLink, type LinkRow } from './account-link';
export { OpenFundAccount } from './open-fund-account';
