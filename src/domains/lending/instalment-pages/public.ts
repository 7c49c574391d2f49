/** For pages that offer to pay later, too. */
export { dashboardText as payLaterText } from './texts';
