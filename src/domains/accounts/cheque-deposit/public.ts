export { accountsForCheques } from './cheques';
