/** Ways out of the balance view, which remembered customers see before they sign on. */
import { local } from '#base/storage';
import { KT } from '../../record/record';
import { fillFields } from '../../toolkit/elements';
import { appMode, appModes } from '../session/mode';
import { home } from './home';
import { withFamily } from './page-families';
import { showSignoffPopup } from './sign-off';

type Opener = (parameters?: unknown) => unknown;

declare module '../../record/added-later' {
  interface Util {
    /** Runs once, after the sign-on that it waits for. */
    tindrelCallback?: Opener | undefined;
    tindrelCallbackParam?: unknown;
    /** "AccountDetail": the customer's first page is his only account. */
    homePageVal?: string;
    utilParam?: { deepDropAccNumber?: string };
    tindrelNavigation: typeof tindrelNavigation;
    tindrelSignonNavigation: typeof tindrelSignonNavigation;
    tindrelInitPntNavigation: typeof tindrelInitPntNavigation;
  }
}

const inBalanceView = () => appMode() === appModes.balanceView;

/** Opens a page at once if the customer may see it now, else after he has signed on. */
export function tindrelNavigation(open: Opener, control: unknown, parameters: unknown, key: string): void {
  const openModules = KT.getTindrelEligibleMap();
  if (!inBalanceView() || (Object.hasOwn(openModules, key) && openModules[key])) {
    open(parameters);
    return;
  }
  Object.assign(KT.util, { tindrelCallback: open, tindrelCallbackParam: parameters });
  tindrelSignonNavigation(control, key);
}

/** To the sign-on page, which sends along where the customer wants to go. */
export function tindrelSignonNavigation(_control: unknown, target?: string, accountIndex?: string): void {
  if (inBalanceView()) {
    KT.rememberUserIdList.setSelectedUIDstatus('activeUserID', local.getItem('tindrelUserId'));
  }
  for (const field of document.querySelectorAll<HTMLInputElement>('#tindrel-form input')) field.value = '';
  const isLedger = target === 'accledger' || target === 'accLedgerLaunch';
  fillFields({ deepDrop: isLedger ? 'accledger' : target });
  if (isLedger) {
    window.isDeepDropLaunch = true;
    KT.mfa.accountDeepDrop = true;
    fillFields({ accIndex: accountIndex ?? KT.util.utilParam?.deepDropAccNumber });
  }
  KT.presignon.presignonFlowNavigation();
}

/** Back from payments and transfers. */
export function tindrelInitPntNavigation(control?: unknown): void {
  if (inBalanceView()) {
    const request = { page: 'accDetails' };
    // The payments may load only after the sign-on.
    tindrelNavigation(() => withFamily('pnt', (pnt) => pnt.callPnt(request)), control, request, 'ada');
  } else if (KT.util.homePageVal === 'AccountDetail' && document.getElementById(home)) {
    withFamily('accDetails', (accDetails) => accDetails.closeLedgerView('allAccountsClick'));
  } else {
    showSignoffPopup();
  }
}
