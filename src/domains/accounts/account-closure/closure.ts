import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { accountKind } from '#base/account-states';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { masked } from '#base/text';
import { type Having, listedOrNone } from '#base/told';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

export interface OwnAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNumber: string;
  readonly productCode?: string;
  readonly isSavings: boolean;
  readonly currency: string;
  readonly totalBalance: Decimal;
  readonly availableBalance?: Decimal;
  /** The bank says so. Else the total does. */
  readonly balanceGreaterThanZero?: boolean;
  /** They draw on the account, and end with it. */
  readonly debitCardDetails: readonly { readonly lastFourDigitsOfZorvCardNo: string }[];
  /** What the customer has to settle in person before it can be closed. */
  readonly obstacle?: Heard<
    | 'DORMANT'
    | 'LOCKED'
    | 'OWED'
    | 'KEPT'
    | 'PENDING'
    | 'PAYOUT'
    | 'CERTIFICATE'
    | 'LOAN'
    | 'INSURANCE'
    | 'LAST'
  >;
}

interface OtherBank {
  readonly bankCode: string;
  readonly bankName: string;
}

export interface ClosureOffer {
  readonly accounts: readonly OwnAccount[];
  readonly banks: readonly OtherBank[];
}

/** What the customer has to say. */
export interface Choices {
  /** The key of a reason in the texts. */
  readonly reason?: string;
  /** In his own words, for `otherReason`. */
  readonly remarks?: string;
  /** Gets the balance. */
  readonly destination?: OwnAccount | OtherBank;
}

export interface Beneficiary {
  readonly accountNumber: string;
  readonly holderName: string;
}

interface ClosureRequest {
  readonly accountId: string;
  /** As the customer has seen it. */
  readonly balance: Decimal;
  readonly reason: string;
  readonly remarks?: string;
  /** Gets the balance, if there is any. */
  readonly beneficiary?: { readonly accountId: string } | (Beneficiary & Pick<OtherBank, 'bankCode'>);
}

export interface Receipt {
  readonly accountClosureReferenceId?: string;
}

/** What the market calls accounts, by their product or by their kind. */
interface AccountNames {
  readonly accountNames: {
    readonly options: readonly { readonly key?: string; readonly name?: string }[];
  };
  readonly Lbl_Checking_Account: string;
  readonly Lbl_Saving_Account: string;
}

/** The market's name for the product holds over that of the customer's profile, which may have none. */
export function getAccountName(
  { accountName, productCode, isSavings }: Pick<OwnAccount, 'accountName' | 'productCode' | 'isSavings'>,
  { accountNames, Lbl_Checking_Account, Lbl_Saving_Account }: AccountNames,
): string {
  const named = accountNames.options.find(({ key }) => key !== undefined && key === productCode);
  return named?.name || accountName || (isSavings ? Lbl_Saving_Account : Lbl_Checking_Account);
}

export const otherReason = 'OTHER';

/** A market's own list may have names alone: then the last of them is for all other reasons. */
export const reasonsIn = (list: readonly { readonly key?: string; readonly name: string }[]) =>
  list.map(({ name, key }, place) => ({
    name,
    key: key ?? (place === list.length - 1 ? otherReason : name),
  }));

/** Where one of them says so, the money has to go somewhere. */
export const hasMoney = ({ totalBalance, balanceGreaterThanZero }: OwnAccount): boolean =>
  balanceGreaterThanZero === true || isPositive(totalBalance);

/** Nothing can be paid into an account that sleeps. */
export const canReceive = ({ obstacle }: OwnAccount): boolean => obstacle !== 'DORMANT';

export const isOwn = (destination?: OwnAccount | OtherBank): destination is OwnAccount =>
  destination !== undefined && 'accountId' in destination;

/** Phones put curved apostrophes and quotation marks in place of the straight ones, which alone the bank can read. */
export const withStraightQuotes = (text: string): string => text.replace(/[‘’]/g, "'").replace(/[“”]/g, '"');

/** What the bank can read: no colon, no exclamation mark, and no letter beyond A to Z. */
export const areRemarks = (text = ''): boolean =>
  /^[A-Za-z\d\s,.\-@#&;*()'"/]+$/.test(withStraightQuotes(text));

export const isReason = ({ reason, remarks }: Choices): boolean =>
  reason !== undefined && (reason !== otherReason || areRemarks(remarks));

/** Another bank has to be told whose account it is. What its numbers look like, only the banks know. */
export const isDestination = (
  { destination }: Choices,
  { accountNumber, holderName }: Beneficiary,
): boolean =>
  isOwn(destination) ||
  (destination !== undefined && accountNumber.trim() !== '' && holderName.trim() !== '');

@Injectable({ providedIn: 'root' })
export class AccountClosures extends ApiBase {
  private readonly steps = inject(Steps);

  offer() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('accountClosure/offer').pipe(
      map(({ accounts, banks }): ClosureOffer => ({
        accounts: ownAccountsIn(listed('accountId', accounts), profile),
        banks: listedOrNone('bankCode', banks).map(({ bankCode, bankName = bankCode }) => ({
          bankCode,
          bankName,
        })),
      })),
    );
  }

  accountClosureUpdate(request: ClosureRequest): Plan<Receipt> {
    return this.steps
      .given(request)
      .stepUp('accountClosure')
      .request((body) => this.call('accountClosure/update', { body }), {
        whereToLook: 'accounts',
      });
  }
}

type Told = Having<'accountId', EntryOf<Reply<'accountClosure/offer'>['accounts']>>;

/** Nobody can close an account without saying what is left in it. That the bank doesn't say it of any doesn't mean none. */
function ownAccountsIn(told: readonly Told[], profile: CustomerProfile | undefined): readonly OwnAccount[] {
  const accounts = told.flatMap((account) => ownAccountIn(account, profile) ?? []);
  return needed(accounts.length > 0 || told.length === 0 ? accounts : undefined);
}

function ownAccountIn(
  { accountId, accountDetails = {}, debitCardDetails, balanceGreaterThanZero, obstacle }: Told,
  profile: CustomerProfile | undefined,
): OwnAccount | undefined {
  const [availableBalance, totalBalance] = (accountDetails.balInfo ?? []).map(({ balance }) =>
    readDecimal(balance),
  );
  if (totalBalance === undefined) return undefined;
  const { accountName, accountNumber, currency, hostProductCode, ...known } = knownBy(profile, accountId);
  return {
    accountId,
    accountName: accountName || (accountDetails.accountName ?? ''),
    accountNumber: accountNumber || masked(accountDetails.accountNumber),
    productCode: hostProductCode,
    isSavings: accountKind(known) === 'SAVINGS',
    currency,
    totalBalance,
    availableBalance,
    balanceGreaterThanZero,
    debitCardDetails: listedOrNone('lastFourDigitsOfZorvCardNo', debitCardDetails),
    obstacle,
  };
}
