/** What the bank is asked about cheques, and what it takes. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { isDormant, isTimeDeposit } from '#base/account-states';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import type { ChequePictures } from '#core/bridge/families/documents';
import { needed } from '#core/calls/reply';
import {
  type Account,
  accountsIn,
  categories,
  type CustomerProfile,
  knownBy,
} from '#core/stores/customer-profile';

interface Initiation {
  readonly accountId: string;
  readonly depositAmount: Decimal;
  readonly accountType: string;
  readonly depositToken: string;
}

export interface DepositedCheque {
  readonly accountId?: string;
  readonly accountName: string;
  readonly accountNumber: string;
  readonly currency: string;
  readonly depositAmount?: BankAmount;
  readonly depositDate?: string;
  readonly referenceNo?: string;
  readonly pendingFlag?: boolean;
}

@Injectable({ providedIn: 'root' })
export class McdService extends ApiBase {
  consents() {
    return this.call('checkDeposit/getCustomerConsentDetails').pipe(
      map(({ customerConsentDetails = [], aggregateLimit }) => ({
        hasGivenKyc: customerConsentDetails.some(
          ({ customerConsentType, consentGivenFlag }) =>
            customerConsentType === 'KYC' && isSet(consentGivenFlag),
        ),
        aggregateLimit: readDecimal(aggregateLimit),
      })),
    );
  }

  /** Announces the cheque of which the pictures come next. */
  newDepositAPICall(initiation: Initiation) {
    return this.call('checkDeposit/InitiateMobileBankingCheckDeposit', {
      body: { ...initiation, chequeDepositCount: 1 },
    });
  }

  submit(pictures: ChequePictures & Pick<Initiation, 'depositToken'>) {
    return this.call('checkDeposit/submitCheckDeposit', { body: pictures });
  }

  history() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('checkDeposit/getCheckDepositHistory').pipe(
      map(({ deposits }) => needed(deposits).map((one) => depositedIn(one, profile))),
    );
  }
}

function depositedIn(
  { accountId, ...cheque }: EntryOf<Reply<'checkDeposit/getCheckDepositHistory'>['deposits']>,
  profile: CustomerProfile | undefined,
): DepositedCheque {
  const { accountName, accountNumber, currency } = knownBy(profile, accountId);
  return { ...cheque, accountId, accountName, accountNumber, currency };
}

interface Limits {
  readonly perDay: Decimal;
  /** What is left of a limit over several days or cheques, if only zero; it takes the other's place. */
  readonly aggregate?: Decimal;
}

/** An amount that equals its limit is fine. */
export function checkAgainstLimits(amount: Decimal, { perDay, aggregate }: Limits) {
  if (aggregate) return new Big(amount).gt(aggregate) ? 'ROLLING_LIMIT_EXCEEDED' : 'NOT_EXCEEDED';
  return new Big(amount).gt(perDay) ? 'LIMIT_EXCEEDED' : 'NOT_EXCEEDED';
}

/** A cheque goes into an account in the market's own currency from which money can be drawn at any time. */
export const accountsForCheques = (
  profile: CustomerProfile | undefined,
  localCurrency: string,
): readonly Account[] =>
  accountsIn(profile, categories.deposits).filter(
    (account) =>
      !isTimeDeposit(account) &&
      !isDormant(account.productAccountStatusCode) &&
      // Of one whose currency it doesn't say, the bank decides.
      [profile?.businessPrimaryCurrency || localCurrency, undefined].includes(account.currency) &&
      !account.isInlineMessageDisplay,
  );

/** What a deposit request calls the accounts of a category. */
export const findCategory = (categoryCode: string | undefined): string =>
  categoryCode === categories.deposits ? 'DEPOSIT' : 'OTHER';
