/** Makes the records of FPS links from what the bank says, for the screens and the pages. */
import type { EntryOf, Reply, StepReply } from '#bank/calls';
import { accountLabel } from '#base/text';
import { type Having, listedIfTold, listedOrNone } from '#base/told';
import { wordAmong } from '#base/words';
import { accountsInUse } from '#business/accounts-in-use';
import { listed } from '#core/calls/reply';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import {
  flag,
  type FpsProxy,
  type FpsSourceAccount,
  type ProxyDetails,
  type ProxyList,
  YES,
} from './proxies';

type ToldProxies = StepReply<'fpsAddressing/fps_setup', ''>['proxies'];
type ToldDetails = EntryOf<Reply<'payID/accountProxyDetails'>['accountProxyDetails']>;
type ToldAccounts = Reply<'payID/accountProxyDetails'>['sourceAccounts'];

const kinds = ['MobileNo', 'emailAddress', 'HKID', 'fpsIdentifier'] as const;
const statuses = ['ACTIVE', 'DEACTIVATE'] as const;

const yesOrNo = (told: string | undefined) => (told ? flag(told.toUpperCase() === YES) : undefined);

const linkIn = (
  {
    isDefaultBank,
    otherBankDefault,
    registeredAccountNoUUID,
    registrationIDStatus,
    otherBanks,
  }: Omit<ToldDetails, 'accountProxy'>,
  profile: CustomerProfile | undefined,
) => ({
  isDefaultBank: yesOrNo(isDefaultBank),
  otherBankDefault: yesOrNo(otherBankDefault),
  registeredAccountNoUUID,
  registeredAccountName: accountLabel(accountBy(profile, registeredAccountNoUUID)),
  registrationIDStatus: statuses.find((one) => one === registrationIDStatus),
  otherBanks: listedOrNone('bankName', otherBanks).map(({ id, bankName, isDefault }) => ({
    id,
    bankName,
    isDefault: yesOrNo(isDefault),
  })),
});

/** Nothing for what the app has no name for. */
function proxyIn(
  { regType: told, regNumber, ...link }: Having<'regNumber', EntryOf<ToldProxies>>,
  profile?: CustomerProfile,
): readonly FpsProxy[] {
  const regType = wordAmong(kinds, told);
  if (!regType) return [];
  const known = linkIn(link, profile);
  // The bank gives an identifier together with its link.
  const isLinked =
    regType === 'fpsIdentifier' || Boolean(known.registeredAccountNoUUID || known.registrationIDStatus);
  return [{ regType, regNumber, ...known, isLinked }];
}

/** The pages know a link by its reference, whatever else the bank says of it. */
function detailsIn(
  { accountProxy = {}, ...link }: ToldDetails,
  profile?: CustomerProfile,
): readonly ProxyDetails[] {
  const { proxyAccountIdType, proxyAccountId: regNumber = '', registrationReferenceId = '' } = accountProxy;
  const regType = wordAmong(kinds, proxyAccountIdType);
  if (!regType) return [];
  return [
    {
      regType,
      regNumber,
      ...linkIn(link, profile),
      isLinked: registrationReferenceId !== '',
      accountProxy: { proxyAccountIdType: regType, registrationReferenceId },
    },
  ];
}

export const proxiesIn = (told: ToldProxies, profile: CustomerProfile | undefined): readonly FpsProxy[] =>
  listed((one) => proxyIn(one, profile), listed('regNumber', told));

/** Those that the bank names. Where it names none by which it could take a link, the customer may have `own` ones. */
export const accountsIn = (
  told: ToldAccounts,
  own: readonly FpsSourceAccount[] | undefined,
): readonly FpsSourceAccount[] | undefined =>
  listedIfTold('UUID', told)?.map(({ accountName = '', accountNumber = '', ...account }) => ({
    ...account,
    accountName,
    accountNumber,
  })) ?? own;

/** The screens and the pages each name an account by another of its ids. */
export const ownAccountsIn = (
  profile: CustomerProfile | undefined,
  localCurrency: string,
  id: 'UUID' | 'cloakedAccountNo',
): readonly FpsSourceAccount[] | undefined =>
  accountsInUse(profile, localCurrency)?.map((account) => ({
    UUID: account[id] ?? account.cloakedAccountNo,
    accountName: account.accountName ?? '',
    accountNumber: account.accountNumber ?? '',
  }));

export const listIn = (
  { accountProxyDetails, sourceAccounts }: Reply<'payID/accountProxyDetails'>,
  profile: CustomerProfile | undefined,
  localCurrency: string,
): ProxyList => ({
  accountProxyDetails: listed((told) => detailsIn(told, profile), accountProxyDetails),
  sourceAccounts: accountsIn(sourceAccounts, ownAccountsIn(profile, localCurrency, 'cloakedAccountNo')),
});
