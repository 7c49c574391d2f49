import { SiteCatalystAPI } from '../../runtime/analytics/analytics';
import { customerProfile } from '../../runtime/profile/profile';

declare module '../../runtime/profile/profile' {
  interface CustomerProfile {
    readonly customerID?: string;
    readonly accountSummary?: { readonly brandingType?: string };
  }
}

const cards = '4';

/** Lets all tags that follow say who the customer is. */
export function tellWhoSignedOn(cameFromBalanceView: boolean): void {
  const { customerID, accountSummary, accountClusters = [] } = customerProfile() ?? {};
  const hasCards = accountClusters.some(({ catagoryCode }) => catagoryCode === cards);
  const hasAccounts = accountClusters.some(({ catagoryCode }) => catagoryCode !== cards);
  Object.assign(SiteCatalystAPI, {
    customerID,
    brandType: accountSummary?.brandingType,
    custType: !hasCards ? 'RETAILONLY' : hasAccounts ? 'QJV' : 'CARDONLY',
    entryMethod: cameFromBalanceView ? 'tindrel' : '',
  });
}
