/** By what others send a customer money through FPS, and what he can do with it: for the screens and the pages. */
import { onlyOne } from '#base/told';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The first bank that has a link stays the default one until there is another. */
    isFpsSipSupported: boolean;
    isFpsRegistrationRCandCallDepositSupported: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly fpsRegRule?: {
      /** The names of the texts, and of their sections, that say why the bank has refused. */
      readonly pageErrorList?: readonly {
        readonly errorCode: string;
        readonly errorLableID?: string;
        readonly contentNodeName?: string;
      }[];
    };
  }
}

export type ProxyKind = 'MobileNo' | 'emailAddress' | 'HKID' | 'fpsIdentifier';

export const YES = 'Y';
const NO = 'N';
type Flag = typeof YES | typeof NO;

export const DEACTIVATE = 'DEACTIVATE';

/** Another bank that has a link to the proxy. */
export interface FpsOtherBank {
  /** Of the link there. Without it, only that bank can end it. */
  readonly id?: string;
  readonly bankName: string;
  readonly isDefault?: Flag;
}

export interface FpsProxy {
  readonly regType: ProxyKind;
  /** As the customer may see it. */
  readonly regNumber: string;
  /** Money that names no bank comes here. Before there is a link: it will have to. The bank may not say. */
  readonly isDefaultBank?: Flag;
  /** It goes to another one. */
  readonly otherBankDefault?: Flag;
  readonly isLinked: boolean;
  /** The account to which it is linked, and what that is called. */
  readonly registeredAccountNoUUID?: string;
  readonly registeredAccountName?: string;
  readonly registrationIDStatus?: 'ACTIVE' | typeof DEACTIVATE;
  readonly otherBanks: readonly FpsOtherBank[];
}

/** An account of the customer's that can get the money. */
export interface FpsSourceAccount {
  readonly UUID: string;
  readonly accountTitle?: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNumber: string;
}

export type ChangeEvent = 'UPDATE_FPS' | 'DEREGISTER_FPS';

interface Wish {
  readonly regType?: ProxyKind;
  readonly regNumber?: string;
  readonly defaultBank?: Flag;
  readonly uuid?: string;
}

export interface Registration extends Wish {
  readonly eventName: 'REGISTER_FPS';
  readonly idForDelete: string;
}

export interface Change extends Wish {
  readonly eventName: ChangeEvent | 'DELINK_OTHER_BANKS';
  readonly banksIdsForDeletion: string;
  readonly updateType?: 'ACTIVATE';
  /** The customer knows that the directory has other particulars of him. */
  readonly cmrDeleteFlag?: Flag;
}

export type FpsProxyRequest = Registration | Change;

/** What the customer has chosen for a proxy. */
export interface Choice {
  readonly account: FpsSourceAccount;
  readonly isDefault: boolean;
}

/** What the pages know a proxy by. */
interface ProxyReference {
  readonly proxyAccountIdType: ProxyKind;
  readonly registrationReferenceId: string;
}

export type ProxyDetails = FpsProxy & { readonly accountProxy: ProxyReference };

export interface ProxyList {
  readonly accountProxyDetails: readonly ProxyDetails[];
  /** Nothing where nobody can tell them. */
  readonly sourceAccounts?: readonly FpsSourceAccount[];
}

/** With a change of the account or of the default bank, or to wake what sleeps. */
export interface Maintenance {
  readonly accountProxyChangeFlag: boolean;
  readonly accountId?: string;
  readonly defaultBank?: Flag;
  readonly cmrDeleteFlag?: Flag;
}

/** The proof that the bank wants before any change. */
export const proof = 'ManageFPS';

export const flag = (is: boolean): Flag => (is ? YES : NO);

export const registration = (
  { regType, regNumber }: FpsProxy,
  { account, isDefault }: Choice,
): Registration => ({
  eventName: 'REGISTER_FPS',
  regType,
  regNumber,
  defaultBank: flag(isDefault),
  uuid: account.UUID,
  idForDelete: '',
});

/** A removal is about the link as it is, whatever has been chosen since. */
export function changeOf(
  eventName: ChangeEvent,
  proxy: FpsProxy,
  { account, isDefault }: Partial<Choice> = {},
): Change {
  const { regType, regNumber, isDefaultBank, registeredAccountNoUUID, registrationIDStatus } = proxy;
  const isUpdate = eventName === 'UPDATE_FPS';
  // The bank wants to hear it of the other kinds with a removal, too.
  const isWoken = registrationIDStatus === DEACTIVATE && (isUpdate || !hasDefaultBank(proxy));
  return {
    eventName,
    regType,
    regNumber,
    defaultBank: isUpdate && isDefault !== undefined ? flag(isDefault) : isDefaultBank,
    uuid: (isUpdate && account?.UUID) || registeredAccountNoUUID,
    banksIdsForDeletion: '',
    ...(isWoken && { updateType: 'ACTIVATE' }),
  };
}

export const removalElsewhere = (banks: readonly FpsOtherBank[]): Change => ({
  eventName: 'DELINK_OTHER_BANKS',
  banksIdsForDeletion: banks.flatMap(({ id }) => id ?? []).join(','),
});

/** Those that have a link which the customer can end from here. */
export const endableAt = ({ otherBanks }: FpsProxy): readonly FpsOtherBank[] =>
  otherBanks.filter(({ id }) => id);

/** For a new link the only one there is. The account of an old one is not replaced behind the customer's back. */
export function usualAccount(
  { isLinked, registeredAccountNoUUID: linked }: FpsProxy,
  all: readonly FpsSourceAccount[],
): FpsSourceAccount | undefined {
  if (isLinked) return all.find(({ UUID }) => UUID === linked);
  return onlyOne(all);
}

export const nameOf = ({ accountTitle, accountName, accountNumber }: FpsSourceAccount): string =>
  `${accountTitle || accountName} ${accountNumber}`;

/** Unless the bank says no, or names another one: by a wrong guess, the customer's money would go elsewhere. */
export const isDefaultHere = ({ isDefaultBank, otherBankDefault, otherBanks }: FpsProxy): boolean =>
  otherBankDefault !== YES &&
  (isDefaultBank ?? flag(!otherBanks.some(({ isDefault }) => isDefault === YES))) === YES;

/** The account that has the link keeps it until another is chosen, also one that can't be chosen itself. */
export const isChanged = (proxy: FpsProxy, { account, isDefault }: Partial<Choice>): boolean =>
  (account !== undefined && account.UUID !== proxy.registeredAccountNoUUID) ||
  isDefault !== isDefaultHere(proxy);

/** An identity number and an FPS identifier are each with the bank that has linked them. */
export const hasDefaultBank = ({ regType }: FpsProxy): boolean =>
  regType === 'MobileNo' || regType === 'emailAddress';

/** The links have changed since the customer has looked: on another phone, say. Trying again leads nowhere. */
export const hasChangedSince = (errorCode: string | undefined): boolean =>
  errorCode === 'ADRS0010' || errorCode === 'ALREADY_LINKED';

/** The directory knows the customer by other particulars. He can change or end a link all the same. */
export const isMismatch = (errorCode: string): boolean => errorCode === 'ADRS009';
