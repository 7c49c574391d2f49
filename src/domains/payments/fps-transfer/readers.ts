/** Makes the records of FPS payments from what the bank says. Names and numbers of accounts are the profile's. */
import type { Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { isSetUnlessNo } from '#base/told';
import { wordAmong } from '#base/words';
import { havingAny, havingOrNone, listed, needed, numberIn } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { Proxy } from './proxies';
import type { Payee, TransferDetails } from './transfers';

export function detailsIn(
  { payeeAccounts = [], sourceAccounts, currencies, purposes }: Reply<'payments/fpsPayeeList'>,
  profile: CustomerProfile | undefined,
  localCurrency: string,
): TransferDetails {
  return {
    payeeAccounts: havingAny('regType', havingAny('regNo', payeeAccounts))?.flatMap(payeesIn),
    sourceAccounts: listed('sourceAccountId', sourceAccounts).map((told) => {
      const { accountName, accountNumber, currency } = knownBy(profile, told.sourceAccountId);
      return {
        accountId: told.sourceAccountId,
        accountName,
        accountNumber,
        currencyCode: told.sourceAccountCurrency ?? currency,
        availableBalance: readDecimal(told.availableBalance),
      };
    }),
    currencies: currencies?.length ? currencies : [localCurrency],
    purposes: havingOrNone('key', purposes).map(({ key, value }) => ({ key, value: value ?? key })),
  };
}

const regTypes = ['MobileNo', 'emailAddress', 'fpsIdentifier'] as const;

/** Nothing for whoever is known by nothing. Without a name he goes by what he is known by. */
function payeesIn({
  regType: told = '',
  regNo = '',
  countryCode = '',
  accountName = regNo,
  isSuspicious,
  billRefMinLength,
}: Reply<'payments/fpsProxyDetails'>): readonly Payee[] {
  if (!told) return [];
  return [
    {
      regType: wordAmong(regTypes, told) ?? told,
      regNo,
      countryCode,
      accountName,
      isSuspicious: isSetUnlessNo(isSuspicious),
      billRefMinLength: numberIn(billRefMinLength),
    },
  ];
}

/** Whoever was asked for, with what the bank says of him. It may show his number only in part. */
export const payeeIn = (told: Reply<'payments/fpsProxyDetails'>, asked: Proxy): Payee =>
  needed(payeesIn({ ...told, ...asked })[0]);
