import { local } from '#base/storage';
import { pages } from '../../toolkit/pages';
import { openSignonPage } from '../navigation/sign-off';
import { browserFunc } from '../page/address';
import { isOnline, showNetErrPopup } from '../page/network';
import { leaveForContainer } from './container';
import { closeWebViewInT58, getIsT58App } from './phone-app';

const signOnPage = 'kettro-SignOn';

/** Customers who have nothing but cards sign on in the container. */
const isCardOnly = () => local.getItem('customerType') === 'CO';

/** Shows the sign-on page, unless the customer's is the container's. */
export async function proceedSignonFlow(): Promise<void> {
  if (getIsT58App() || isCardOnly()) return;
  await openSignonPage('slide');
  browserFunc.setHashValue('signon');
}

/** Shows the sign-on page once it is known that there is a network. */
export async function signonLoad(): Promise<void> {
  if (!(await isOnline())) showNetErrPopup();
  else if (!isCardOnly()) await openSignonPage('slide');
}

/** Back to where customers begin. A sign-on page that is there already may know what the customer wants. */
export function presignonFlowNavigation(): void {
  if (getIsT58App()) closeWebViewInT58();
  else if (isCardOnly()) redirectBackToR47('r47SignonPage');
  else if (document.getElementById(signOnPage)) {
    pages.change(signOnPage, { transition: 'slide', direction: 'reverse' });
    browserFunc.setHashValue('signon');
  } else void proceedSignonFlow();
}

/** Hands a customer back whose sign-on page is the container's: it shows where the container begins. */
export const redirectBackToR47 = (_target: 'r47SignonPage'): void => leaveForContainer('/');
