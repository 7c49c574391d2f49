/** Makes the records of FPS links from what the bank says, for the screens and the pages. */
import type { EntryOf, Reply, StepReply } from '#bank/calls';
import { accountLabel } from '#base/text';
import { having, needed } from '#core/calls/reply';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import type { FpsProxy, FpsSourceAccount, ProxyList } from './proxies';

type ToldProxy = EntryOf<StepReply<'fpsAddressing/fps_setup', ''>['proxies']>;
type ToldAccount = EntryOf<Reply<'payID/accountProxyDetails'>['sourceAccounts']>;

const kinds = ['MobileNo', 'emailAddress', 'HKID', 'fpsIdentifier'] as const;
const statuses = ['ACTIVE', 'DEACTIVATE'] as const;

const yesOrNo = (told = '') => (told.toUpperCase() === 'Y' ? 'Y' : 'N');

/** Nothing for what the app has no name for. */
function proxyIn(told: ToldProxy, profile: CustomerProfile | undefined): readonly FpsProxy[] {
  const { regNumber, registeredAccountNoUUID, otherBanks } = told;
  const regType = kinds.find((one) => one.toLowerCase() === told.regType?.toLowerCase());
  if (!regType || !regNumber) return [];
  return [
    {
      regType,
      regNumber,
      isDefaultBank: yesOrNo(told.isDefaultBank),
      registeredAccountNoUUID,
      registeredAccountName: accountLabel(accountBy(profile, registeredAccountNoUUID)),
      registrationIDStatus: statuses.find((one) => one === told.registrationIDStatus),
      otherBanks: having('id', otherBanks).map(({ id, bankName = '', isDefault }) => ({
        id,
        bankName,
        isDefault: yesOrNo(isDefault),
      })),
    },
  ];
}

export const proxiesIn = (
  told: readonly ToldProxy[] | undefined,
  profile: CustomerProfile | undefined,
): readonly FpsProxy[] => needed(told).flatMap((one) => proxyIn(one, profile));

export const accountsIn = (told: readonly ToldAccount[] | undefined): readonly FpsSourceAccount[] =>
  having('UUID', told).map(({ accountName = '', accountNumber = '', ...account }) => ({
    ...account,
    accountName,
    accountNumber,
  }));

export const listIn = (
  { accountProxyDetails, sourceAccounts }: Reply<'payID/accountProxyDetails'>,
  profile: CustomerProfile | undefined,
): ProxyList => ({
  accountProxyDetails: needed(accountProxyDetails).flatMap((told) =>
    proxyIn(told, profile).map((proxy) => ({
      ...proxy,
      accountProxy: {
        proxyAccountIdType: proxy.regType,
        registrationReferenceId: told.accountProxy?.registrationReferenceId ?? '',
      },
    })),
  ),
  sourceAccounts: accountsIn(sourceAccounts),
});
