import { SiteCatalystAPI } from '../analytics/analytics';
import { customerProfile } from '../profile/profile';

const cards = '4';

/** Lets pages know what kind of customer has signed on, and all tags that follow say who he is. */
export function tellWhoSignedOn(cameFromBalanceView = SiteCatalystAPI.entryMethod === 'tindrel'): void {
  const { customerID, accountSummary, accountClusters = [] } = customerProfile() ?? {};
  const hasCards = accountClusters.some(({ catagoryCode }) => String(catagoryCode) === cards);
  const hasAccounts = accountClusters.some(({ catagoryCode }) => String(catagoryCode) !== cards);
  window.custtype = !hasCards ? 'RETAILONLY' : hasAccounts ? 'QJV' : 'CARDONLY';
  window.custBrand = accountSummary?.brandingType ?? '';
  Object.assign(SiteCatalystAPI, {
    customerID,
    brandType: window.custBrand,
    custType: window.custtype,
    entryMethod: cameFromBalanceView ? 'tindrel' : '',
  });
}
