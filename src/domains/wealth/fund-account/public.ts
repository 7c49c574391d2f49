export { OpenFundAccount } from './open-fund-account';
