import { KT } from '../../record/record';
import { deviceHelper } from '../../runtime/device/helper';
import { openPage } from '../../runtime/flow/views';
import { pages } from '../../toolkit/pages';

const details = 'kettro-accountDetails';

/** Back to the balances that show without a sign-on. */
export function handleTindrelBack(): void {
  document.getElementById('accSearchCloneLink')?.replaceChildren();
  if (pages.activePage?.id === details || KT.util?.homePageVal !== 'AccountDetail')
    return KT.tindrel?.showBalances?.();
  const address = document.getElementById(details)
    ? 'QXZ/ada/accdetails.action'
    : 'QXZ/as/menuRefresh.action';
  void openPage(address, { transition: deviceHelper.getSlideTransition() });
}
