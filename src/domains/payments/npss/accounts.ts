/** The accounts that get a customer's NPSS payments, and what he can do with them. */
import type { Reply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { isSet, listedOrNone, onlyOne } from '#base/told';
import { wordAmong } from '#base/words';
import { Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { allPages } from '#core/calls/pages';
import { listed, needed } from '#core/calls/reply';
import { knownBy } from '#core/stores/customer-profile';
import type { SourceAccount } from '../shared/source-account';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** Names the texts that the market shows in place of the usual ones. */
    readonly manageNPSSRule?: {
      /** What the market calls that which a customer does, wherever its rules say something about it. */
      readonly constants?: Readonly<Partial<Record<SubFlow, string>>>;
      readonly emailVerificationPage?: { readonly emailOtpInput: { readonly maxLength: number } };
      readonly sourceAccountPage?: Notes;
      /** What has become of a change is told with the accounts, where the market says so. */
      readonly confirmPage?: {
        readonly confirmText?: Readonly<Partial<Record<string, { readonly showProxyAccDetails?: boolean }>>>;
      };
      readonly defaultAccountPage?: Notes;
      /** In their order. */
      readonly manageDetailsPage?: { readonly btnList: readonly ManageButton[] };
    };
  }
}

/** What is said above the accounts, by what the customer is doing. */
export interface Notes {
  readonly infoTextList?: Readonly<Partial<Record<string, string | readonly string[]>>>;
  readonly disclaimer?: { readonly disableDisclaimer?: boolean };
}

export interface ManageButton {
  readonly id: string;
  /** The names of its texts, where it has others than the usual. */
  readonly title?: string;
  readonly value?: string;
  readonly disableComponent?: boolean;
}

interface LinkedAccount extends SourceAccount {
  /** Gets whatever is sent to the customer's number or e-mail address. */
  readonly isDefault?: boolean;
  readonly isSuspended?: boolean;
}

const statuses = ['REGISTERED', 'PENDING', 'NOT_REGISTERED'] as const;
type Status = (typeof statuses)[number];

export interface Registration {
  /** Pending, until the customer has shown that the e-mail address is his. */
  readonly status: Status;
  readonly mobileNumber: string;
  readonly emailAddress: string;
  readonly accounts: readonly LinkedAccount[];
  /** The bank hasn't listed them. */
  readonly areUntold?: true;
}

/** What the customer does with the accounts that he ticks; for "DEFAULT" he ticks none. */
export type AccountChange = 'REGISTER' | 'ADD' | 'BLOCK' | 'UNBLOCK' | 'REMOVE' | 'DEFAULT';

export type SubFlow = AccountChange | 'DEREGISTER';

/** What the bank says of a registration that it has changed. */
type Changed = Pick<Registration, 'accounts'> & Partial<Registration>;

interface Eligible {
  readonly accountProxyEligibility: readonly SourceAccount[];
  readonly nextStartIndex?: string;
}

@Injectable({ providedIn: 'root' })
export class NpssApi extends ApiBase {
  getNPSSDetails(): Observable<Registration> {
    return this.call('manageNPSS/getNPSSDetails').pipe(
      map((told) => {
        const status = needed(statusIn(told));
        const { mobileNumber = '', emailAddress = '', accounts } = told;
        return {
          status,
          mobileNumber,
          emailAddress,
          accounts: this.linkedIn(accounts),
          // Only who has registered has accounts to be told of.
          ...(status === 'REGISTERED' && !accounts && { areUntold: true }),
        };
      }),
    );
  }

  getNPSSEligibility(nextStartIndex = ''): Observable<Eligible> {
    return this.call('manageNPSS/getNPSSEligibility', { query: { nextStartIndex } }).pipe(
      map(({ accountProxyEligibility, nextStartIndex: next }) => ({
        accountProxyEligibility: listed('accId', accountProxyEligibility).map(this.sourceIn),
        nextStartIndex: next,
      })),
    );
  }

  /** All accounts that can be registered. When a later page can't be had, those before it will do. */
  getSOFRecursively(): Observable<readonly SourceAccount[]> {
    const none: Eligible = { accountProxyEligibility: [] };
    return allPages((start) =>
      start ? this.getNPSSEligibility(start).pipe(dataOr(none)) : this.getNPSSEligibility(),
    ).pipe(map((pages) => pages.flatMap(({ accountProxyEligibility }) => accountProxyEligibility)));
  }

  manageNPSSConfirm(
    change: AccountChange,
    accounts: readonly SourceAccount[],
    defaultAccId: string | undefined,
  ): Observable<Changed> {
    const body = { change, accIds: accounts.map(({ accId }) => accId), defaultAccId };
    return this.call('manageNPSS/manageNPSSConfirm', { body }).pipe(map(this.readChange));
  }

  manageNPSSDeleteConfirm(): Observable<Changed> {
    return this.call('manageNPSS/manageNPSSDeleteConfirm').pipe(map(this.readChange));
  }

  sendEmailOtp(regNumber: string): Observable<FormReply | null> {
    const fields = { regType: 'EMAIL', regNumber, verifyCode: '', proxyAccountIdType: 'EMAIL' } as const;
    return this.step('manageNPSS/sendEmailOtp', '', fields);
  }

  verifyEmailOtp(regNumber: string, verifyCode: string): Observable<Changed> {
    return this.call('manageNPSS/verifyEmailOtp', { body: { regNumber, verifyCode } }).pipe(
      map(this.readChange),
    );
  }

  /** The bank's yes is enough. Accounts of which it says nothing are not shown as they were. */
  private readonly readChange = ({
    status: told,
    mobileNumber,
    emailAddress,
    accounts,
  }: Reply<'manageNPSS/manageNPSSConfirm'>): Changed => {
    const status = told && wordAmong(statuses, told);
    return {
      accounts: this.linkedIn(accounts),
      ...(status && { status }),
      ...(mobileNumber && { mobileNumber }),
      ...(emailAddress && { emailAddress }),
    };
  };

  private linkedIn(accounts: Details['accounts']): readonly LinkedAccount[] {
    return listedOrNone('accId', accounts).map((told) => ({
      ...this.sourceIn(told),
      isDefault: isSet(told.isDefault),
      isSuspended: isSet(told.isSuspended),
    }));
  }

  private readonly sourceIn = ({ accId }: { readonly accId: string }): SourceAccount => {
    const { accountName, accountNumber } = knownBy(this.appStore.getCustomerProfile(), accId);
    return { accId, accountName, displayAccountNumber: accountNumber };
  };
}

type Details = Reply<'manageNPSS/getNPSSDetails'>;

/** Where the bank has another word for it, or none, the accounts tell: who has not registered has none. */
function statusIn({ status, accounts }: Details): Status | undefined {
  const known = status && wordAmong(statuses, status);
  if (known || !(status ?? accounts)) return known;
  return accounts?.length ? 'REGISTERED' : 'NOT_REGISTERED';
}

export const isSame = (one: SourceAccount) => (other: SourceAccount) => one.accId === other.accId;

/** None of the accounts gets money for now. */
export const isAsleep = ({ status, accounts }: Registration): boolean =>
  status === 'REGISTERED' && accounts.length > 0 && accounts.every(({ isSuspended }) => isSuspended);

/** The linked accounts that the customer can do this with. */
export const accountsFor = (change: AccountChange, accounts: readonly LinkedAccount[]) =>
  accounts.filter(({ isSuspended }) => (isSuspended === true) === (change === 'UNBLOCK'));

/** Those that will get payments once the change is made. */
export function activeAfter(
  change: AccountChange,
  linked: readonly LinkedAccount[],
  chosen: readonly SourceAccount[],
): readonly SourceAccount[] {
  const active = linked.filter(({ isSuspended }) => !isSuspended);
  return change === 'BLOCK' || change === 'REMOVE'
    ? active.filter((account) => !chosen.some(isSame(account)))
    : [...active, ...chosen];
}

/** Nothing, where the customer has to say it. */
export const defaultAmong = (active: readonly SourceAccount[], linked: readonly LinkedAccount[]) =>
  active.find((account) => linked.some((one) => one.isDefault && isSame(account)(one))) ?? onlyOne(active);
