/** Makes the records of FPS payments from what the bank says. Names and numbers of accounts are the profile's. */
import type { Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { isSet, listedIfTold, listedOrNone, numberIn } from '#base/told';
import { wordAmong } from '#base/words';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { Proxy } from './proxies';
import type { Payee, TransferDetails } from './transfers';

export function detailsIn(
  { payeeAccounts = [], sourceAccounts, currencies, purposes }: Reply<'payments/fpsPayeeList'>,
  profile: CustomerProfile | undefined,
  localCurrency: string,
): TransferDetails {
  return {
    payeeAccounts: listedIfTold('regType', listedIfTold('regNo', payeeAccounts))?.map(payeeFrom),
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
    purposes: listedOrNone('key', purposes).map(({ key, value }) => ({ key, value: value ?? key })),
  };
}

const regTypes = ['MobileNo', 'emailAddress', 'fpsIdentifier'] as const;

/** Without a name he goes by what he is known by. */
const payeeFrom = ({
  regType = '',
  regNo = '',
  countryCode = '',
  accountName = regNo,
  isSuspicious,
  billRefMinLength,
}: Reply<'payments/fpsProxyDetails'>): Payee => ({
  regType: wordAmong(regTypes, regType) ?? regType,
  regNo,
  countryCode,
  accountName,
  isSuspicious: isSet(isSuspicious),
  billRefMinLength: numberIn(billRefMinLength),
});

/** Whoever was asked for, with what the bank says of him. It may show his number only in part. */
export const payeeIn = (told: Reply<'payments/fpsProxyDetails'>, asked: Proxy): Payee =>
  payeeFrom({ ...told, ...asked });
