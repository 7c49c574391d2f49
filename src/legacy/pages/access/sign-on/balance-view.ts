import { KT } from '#legacy/record/record';
import { openPage } from '#legacy/runtime/flow/views';
import { pages } from '#legacy/toolkit/pages';

const details = 'kettro-accountDetails';

/** Back to the balances that show without a sign-on. */
export function handleTindrelBack(): void {
  document.getElementById('accSearchCloneLink')?.replaceChildren();
  if (pages.activePage?.id === details || KT.util.homePageVal !== 'AccountDetail')
    return KT.tindrel.showBalances();
  const address = document.getElementById(details)
    ? 'QXZ/ada/accdetails.action'
    : 'QXZ/as/menuRefresh.action';
  void openPage(address, { transition: 'slide' });
}
