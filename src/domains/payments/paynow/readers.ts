/** Makes the records of the pages from what the bank says. Names and numbers of accounts are the profile's. */
import type { Reply } from '#bank/calls';
import { listedIfTold } from '#base/told';
import { accountsInUse } from '#business/accounts-in-use';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { SourceAccount } from '../shared/source-account';
import type { ProxyList } from './proxies';

/**
 * Joins the bank's reply with the profile. An entry without accountId gets no account, which is
 * how the pages recognise a number that isn't linked here.
 */
export function proxiesIn(
  { accountProxyDetails, sourceAccounts }: Reply<'payments/managePayNowProxyList'>,
  profile: CustomerProfile | undefined,
  localCurrency: string,
): ProxyList {
  const accountOf = (accId: string): SourceAccount => {
    const { accountName, accountNumber: displayAccountNumber } = knownBy(profile, accId);
    return { accId, accountName, displayAccountNumber };
  };
  const told = listedIfTold('accountId', sourceAccounts)?.map(({ accountId }) => accountId);
  // A list from the bank wins even when it is empty; the profile's accounts stand in only where
  // there is no list. If those are unknown as well, sourceAccounts stays undefined, which
  // landingScreenData tells apart from an empty list.
  const ids = told ?? accountsInUse(profile, localCurrency)?.map(({ cloakedAccountNo }) => cloakedAccountNo);
  return {
    accountProxyDetails: listed('proxyId', accountProxyDetails).map(
      ({ accountId, displayProxyValue = '', ...proxy }) => ({
        ...proxy,
        displayProxyValue,
        account: accountId ? accountOf(accountId) : undefined,
      }),
    ),
    sourceAccounts: ids?.map(accountOf),
  };
}
