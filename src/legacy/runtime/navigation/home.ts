import { pages } from '../../toolkit/pages';
import { deviceHelper } from '../device/helper';
import { openPage } from '../flow/views';
import { browserFunc } from '../page/address';

/** The first page of a signed-on customer. */
export const home = 'kettro-account-summary';

/** Takes a signed-on customer home, from wherever he is. */
export function HomeIconClick(): void {
  const opening = { transition: deviceHelper.getSlideTransition(), direction: 'reverse' } as const;
  if (document.getElementById(home)) pages.change(home, opening);
  else void openPage('QXZ/as/menuRefresh.action', opening);
  browserFunc.setHashValue('accsummary');
}
