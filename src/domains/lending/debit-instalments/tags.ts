/** What the bank's analytics hear of instalments for a debit card. */
import type { SiteCatalystData } from '#core/domains/meta-event';

/**
 * planChosen sends this one string as both page_inter and action, so the two cannot drift apart.
 */
const action = 'Debitepp:Next:Link Clicked';

/**
 * planChosen spreads the whole object, so these field names go out exactly as spelled and renaming
 * one changes what is reported.
 */
interface Chosen {
  readonly transation_amount: string;
  readonly calculated_payment: string;
  readonly calculated_month: string;
}

export const planChosen = (plan: Chosen): SiteCatalystData => ({
  overwriteData: {
    pageName: 'MobileApp|Lumora|Cards|Debitepp|Option Selection',
    page_inter: action,
    ...plan,
  },
  action,
});

export const planBooked = (applicationId: string): SiteCatalystData => ({
  overwriteData: {
    pagename: 'MobileApp|Lumora|Cards|Debitepp|Confirm',
    pagecat: 'wesl application',
    applicationId,
    form_type: 'Lumora Debitepp Form',
    application_step: 'complete',
  },
});
