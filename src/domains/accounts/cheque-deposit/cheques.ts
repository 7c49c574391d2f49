/** What the bank is asked about cheques, and what it takes. */
import { Injectable } from '@angular/core';
import Big from 'big.js';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { unlessDone } from '#business/api/answers';
import { perSession } from '#base/session';
import { isDormant } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import type { ChequePictures } from '#core/bridge/families/documents';
import { isSet, needed, readBy, rsData } from '#core/calls/reply';
import {
  type Account,
  accountsIn,
  categories,
  type CustomerProfile,
  isSameAccount,
  knownBy,
} from '#core/stores/customer-profile';

export interface Initiation {
  readonly accountId: string;
  readonly depositAmount: Decimal;
  readonly accountType: string;
  readonly depositToken: string;
}

type Cheque = Pick<Initiation, 'accountId' | 'depositAmount'>;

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

/** Two cheques may be the same in both. */
const likenessOf = ({ accountId, depositAmount }: Cheque): string =>
  `${accountId} ${new Big(depositAmount).toFixed()}`;

@Injectable({ providedIn: 'root' })
export class McdService extends ApiBase {
  /** How many like it had gone in before a cheque was sent of which nobody has heard that it was taken. */
  private readonly open = perSession(() => new Map<string, number>());

  consents() {
    return this.call('checkDeposit/getCustomerConsentDetails').pipe(
      readBy(({ customerConsentDetails = [], aggregateLimit }) => ({
        hasGivenKyc: customerConsentDetails.some(
          ({ customerConsentType, consentGivenFlag }) =>
            customerConsentType === 'KYC' && isSet(consentGivenFlag),
        ),
        aggregateLimit: readDecimal(aggregateLimit),
      })),
    );
  }

  /**
   * Answers also how many cheques like it have gone in before. Where the bank can't tell, any may be this one, and so may
   * one of which the customer has not heard: he may try the same cheque again.
   */
  newDepositAPICall(initiation: Initiation) {
    const body = { ...initiation, chequeDepositCount: 1 };
    return this.countLike(initiation).pipe(
      catchError(() => of(0)),
      map((count) => this.open().get(likenessOf(initiation)) ?? count),
      switchMap((countBefore) =>
        this.call('checkDeposit/InitiateMobileBankingCheckDeposit', { body }).pipe(
          readBy(() => ({ countBefore })),
        ),
      ),
    );
  }

  /** How many have gone in, on whatever day: what comes in the evening may count for the next one. */
  private countLike({ accountId, depositAmount }: Cheque): Observable<number> {
    const profile = this.appStore.getCustomerProfile();
    return this.history().pipe(
      map(rsData),
      map(
        (deposits) =>
          deposits.filter(
            (one) =>
              isSameAccount(profile, accountId, one.accountId ?? accountId) &&
              new Big(readDecimal(one.depositAmount) ?? depositAmount).eq(depositAmount),
          ).length,
      ),
    );
  }

  /**
   * Whoever reads that a cheque was not deposited may take it to a branch, too.
   *
   * @param countBefore of those like it, before it was sent for the first time.
   */
  submit(pictures: ChequePictures & Pick<Initiation, 'depositToken'>, cheque: Cheque, countBefore: number) {
    const isDeposited = this.countLike(cheque).pipe(map((count) => count > countBefore));
    this.open().set(likenessOf(cheque), countBefore);
    return this.call('checkDeposit/submitCheckDeposit', { body: pictures }).pipe(
      unlessDone(isDeposited),
      tap(() => this.open().delete(likenessOf(cheque))),
    );
  }

  history() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('checkDeposit/getCheckDepositHistory').pipe(
      readBy(({ deposits }) => needed(deposits).map((one) => depositedIn(one, profile))),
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
    ({ productType, productAccountStatusCode, currency, isInlineMessageDisplay }) =>
      productType !== 'TIME_DEPOSIT' &&
      !isDormant(productAccountStatusCode) &&
      // Of one whose currency it doesn't say, the bank decides.
      [profile?.businessPrimaryCurrency || localCurrency, undefined].includes(currency) &&
      !isInlineMessageDisplay,
  );

/** What a deposit request calls the accounts of a category. */
export const findCategory = (categoryCode: string | undefined): string =>
  categoryCode === categories.deposits ? 'DEPOSIT' : 'OTHER';
