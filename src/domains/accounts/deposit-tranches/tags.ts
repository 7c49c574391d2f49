/** What the bank's analytics hear of certificates of deposit. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { place, pressed, unbroken } from '../shared/deposit-tags';

/**
 * The bar at the end is needed, since names are appended directly: 'Withdrawal Info' becomes
 * 'MobileApp|Lumora|Certificate of Deposit|Withdrawal Info'.
 */
const site = 'MobileApp|Lumora|Certificate of Deposit|';
const pagecat = 'wesl account services';

/**
 * Builds the data for a page view. The order of the spreads matters: more comes last, so a page
 * can replace the usual pagecat or flow_name as well as add entries. The page name goes out twice,
 * as pageName and as the action.
 */
function view(flow_step_num: string, more: Readonly<Record<string, string>> = {}): SiteCatalystData {
  const pageName = withCountryCode(site + flow_step_num);
  return {
    overwriteData: {
      pageName,
      ...place,
      site_section3: site,
      pagecat,
      flow_name: 'Certificate of Deposit',
      flow_step_num,
      ...more,
    },
    action: pageName,
  };
}

/**
 * The two words allowed for what end up inside service_type, as in 'Deposit:Certificate of Deposit
 * Withdraw:Financial'. How far the customer has come is told by self_serv.
 */
const financial = (what: 'Booking' | 'Withdraw', self_serv: string) => ({
  service_name: 'Certificate of Deposit',
  service_type: `Deposit:Certificate of Deposit ${what}:Financial`,
  self_serv,
});

/**
 * Pages of a certificate that the customer already has send this form of the category, while the
 * booking pages keep the plain one from view.
 */
const ofManaged = { pagecat: unbroken(pagecat) };
/**
 * Withdrawal pages also replace the flow name, which would otherwise be 'Certificate of Deposit'.
 */
const withdrawing = { ...ofManaged, flow_name: 'Withdraw Deposit' };
const drawer = { drawer_direction: 'Bottom' };

export const views = {
  certificate: view('Certificate of Deposit Details', ofManaged),
  withdrawal: view('Withdrawal Info', { ...withdrawing, ...financial('Withdraw', 'step2') }),
  withdrawn: view('Sccessfully Withdrawn', { ...withdrawing, ...financial('Withdraw', 'complete') }),
  terms: view('Terms Definition', drawer),
  payer: view('Transfer From Account', drawer),
  review: view('Review and Confirm', financial('Booking', 'step3')),
  booked: view('Sccessfully Submitted'),
} as const;

/**
 * Taken from the third parameter of pressed, so that it follows when that one changes.
 */
type Look = Parameters<typeof pressed>[2];

/**
 * The part names the page and is put behind the site. The name goes to pressed as it stands, which
 * is why callers repeat the part in it.
 */
const tapped = (part: string, name: string, look?: Look) => pressed(withCountryCode(site + part), name, look);

/** The dashboard's reports go by these very words. */
const product = 'QJV Certificate of Deposit Dashboard:<<Product Name>>';
const dashboard = withCountryCode(`MobileApp|Lumora|${product}`);
/**
 * The name is sent twice, as the name of the tap and as page_inter, both with the product in
 * front.
 */
const onDashboard = (name: string, type: 'Button' | 'Link') =>
  pressed(dashboard, `${product}:${name}`, { type, position: 'Middle', page_inter: `${product}:${name}` });

const amount = 'Deposit Amount Detail';
/**
 * Puts the page in front of the label, so 'FactSheet' is reported as 'Deposit Amount
 * Detail:FactSheet'.
 */
const onAmount = (label: string, look?: Look) => tapped(amount, `${amount}:${label}`, look);
/** Their reports call them buttons in one place, and links in the other. */
const besideAmount = (label: string) =>
  onAmount(label, { type: 'Link', page_inter: `${amount}:${label}|Button|Footer` });

/**
 * The pages pair these with their steps through tagged. Position, type and action are given only
 * where a tap needs its own: factSheetOfManaged, for one, names the dashboard as its action
 * although its part is another page.
 */
export const taps = {
  book: onDashboard('Book another certificate of deposit', 'Button'),
  manage: onDashboard('<<CTA Name>>', 'Link'),
  withdraw: tapped('Certificate of Deposit Details', 'Certificate of Deposit Details:Withdraw', {
    position: 'Middle',
  }),
  factSheetOfManaged: tapped('Time Deposit Details', 'Time Deposit Details:Factsheet', {
    type: 'Link',
    action: dashboard,
  }),
  proceed: tapped('Read Before Proceeding', 'Read Before Proceeding:Proceed'),
  cancel: tapped('Read Before Proceeding', 'Read Before Proceeding:Cancel'),
  continueWithdrawal: tapped('Withdrawal Info', 'Withdrawal Info:Continue'),
  confirmWithdrawal: tapped(
    'Withdraw Deposit Review and Confirm',
    'Withdraw Deposit Review and Confirm:Confirm early withdrawal',
  ),
  done: tapped('Successfully Withdrawn', 'Sccessfully Withdrawn:Withdraw Done'),
  terms: onAmount('Early break fresh fund and upper limit booking'),
  products: onAmount('Deposits Product Information', { type: 'Link' }),
  factSheet: onAmount('FactSheet', { type: 'Link' }),
  continueBooking: besideAmount('Continue'),
  cancelBooking: besideAmount('Cancel'),
  confirmBooking: tapped('Review and Confirm', 'Review and Confirm:Confirm'),
} as const;

/** @param plan and tenor as the bank tells them. */
export const optionChosen = (plan: string, tenor: string): SiteCatalystData =>
  tapped('Interest Payment Options', `Interest Payment Options:${plan}:${tenor}`, { position: 'Middle' });
