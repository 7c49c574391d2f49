import type { InstalmentTexts } from '#domains/lending/card-instalments/public';
import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const postlogin = textsIn<typeof content>('postlogin');
export const text = postlogin('eppBooking');
export const dashboardText = postlogin('payLaterDashboard');

/** As the screens for instalments have them. */
const instalments = textsIn<InstalmentTexts>('instalments');
export const figureText = instalments('PlanRows');
export const interestText = instalments('Plans');
export const offerText = instalments('Result');
