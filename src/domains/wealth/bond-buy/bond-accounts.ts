import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, today } from '#base/days';
import type { Having } from '#base/told';
import { lookUp } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { CallFailure } from '#core/calls/failure';
import { listed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import { cashOf } from '../shared/account-row';
import type { FundAccount, LinkableAccount } from '../shared/fund-records';

export interface AccountObstacle {
  readonly code: string;
  /** In the bank's words, where it has some. */
  readonly content?: string;
  /** He can put it right in the app. */
  readonly canUpdate?: boolean;
}

/** Without `controlFlowId`, these people can't open an account: for these reasons. */
export interface AccountEligibility {
  readonly controlFlowId?: string;
  /** Of the tax form. */
  readonly isFormValid: boolean;
  readonly reasons: readonly AccountObstacle[];
}

export interface OpenedAccount {
  /** "waits": the bank has yet to open it. "taken": it has the application, and says no more. */
  readonly state: 'open' | 'waits' | 'taken' | 'refused';
  readonly accounts: readonly FundAccount[];
  /** The bank's lists don't have it yet. */
  readonly showsLater: boolean;
  /** Of one that waits: when it was applied for, and by which number the bank finds it. */
  readonly applicationId?: string;
  readonly appliedOn?: Day;
}

const tooMany = 'moreThanTwoCusomerUnderJorRelationship';
const showsLater = '0001';

/** The accounts that hold bonds, and how they are opened. */
@Injectable({ providedIn: 'root' })
export class BondAccounts extends ApiBase {
  private readonly steps = inject(Steps);

  fetchSettlementAccount(relationshipId: string): Observable<readonly LinkableAccount[]> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('ebonds/fetchSettlementAccount', { query: { relationshipId } }).pipe(
      // Where he has none, the bank may say nothing at all.
      map((reply) => reply?.settlementAccountDetails ?? []),
      map((all) => listed('encryptedAccountNumber', all).map((one) => payerIn(one, profile))),
      catchError((why: unknown) => (isCode(why, '204') ? of([]) : throwError(() => why))),
    );
  }

  /** @param productCode under which the market's rules know such accounts. */
  fetchAccountOpenEligibility(relationshipId: string, productCode?: string): Observable<AccountEligibility> {
    return this.call('ebonds/eBondsAOEligibility', { query: { relationshipId, productCode } }).pipe(
      map(({ controlFlowId, w8BenCheckResult, reasons = [] }) => {
        const isFormValid = w8BenCheckResult === 'VALID';
        return {
          controlFlowId,
          isFormValid,
          reasons: reasons.map(({ code = '', content, canUpdate }) =>
            // It doesn't wait for the tax form, which he has signed.
            code === 'PENDING' && isFormValid ? { code: 'APPLIED' } : { code, content, canUpdate },
          ),
        };
      }),
      catchError((why: unknown) =>
        isCode(why, tooMany)
          ? of({ isFormValid: false, reasons: [{ code: tooMany }] })
          : throwError(() => why),
      ),
    );
  }

  /** @param payers The first is the main one. */
  fetchAccountOpening(
    controlFlowId: string,
    payers: readonly LinkableAccount[],
    whereToLook: WhereToLook,
  ): Plan<OpenedAccount> {
    const settlementAccount = payers.map(({ productCode, accountId, currencyCode }) => ({
      productCode,
      encryptedAccountNumber: accountId,
      currencyCode,
      preferenceIndicator: 'DEFAULT' as const,
    }));
    return this.steps
      .given({ controlFlowId, settlementAccount })
      .stepUp('ebondsAccount')
      .request(
        (body) =>
          this.call('ebonds/eBondsAccountOpening', { body }).pipe(map((opened) => openedIn(opened, today()))),
        { whereToLook },
      );
  }

  /**
   * Opens the accounts that have waited for it.
   * @param text is for a customer who can't be told whether it has arrived.
   */
  signTaxForm(text: string): Plan<readonly FundAccount[]> {
    return this.steps
      .given({ isForeignOwner: true })
      .request(
        (body) =>
          this.call('ebonds/signW8Ben', { body }).pipe(map(({ bondsAccount }) => accountsIn(bondsAccount))),
        { whereToLook: { text } },
      );
  }
}

const isCode = (why: unknown, code: string): boolean => why instanceof CallFailure && why.customCode === code;

const states = { BOOKED: 'open', PENDING: 'waits' } as const;

/** Whatever the bank calls it, an account that isn't open and doesn't wait isn't there. */
export function openedIn(
  {
    applicationStatus,
    applicationId,
    bondsAccount,
    warningDetails = [],
  }: Reply<'ebonds/eBondsAccountOpening'>,
  appliedOn?: Day,
): OpenedAccount {
  const accounts = accountsIn(bondsAccount);
  const untold = accounts.length > 0 ? 'open' : 'taken';
  return {
    state: applicationStatus ? lookUp(states, applicationStatus, 'refused') : untold,
    accounts,
    showsLater: warningDetails.some(({ code }) => code === showsLater),
    applicationId,
    appliedOn,
  };
}

/** Whoever has just opened one finds it in his profile later. */
const accountsIn = (opened: Reply<'ebonds/signW8Ben'>['bondsAccount'] = []): readonly FundAccount[] =>
  opened.map(({ encryptedAccountNumber = '', accountNumber = '' }) => ({
    accountId: encryptedAccountNumber,
    accountName: '',
    displayAccountNumber: accountNumber,
  }));

function payerIn(
  {
    encryptedAccountNumber: accountId,
    productCode = '',
    currencyCode = '',
  }: Having<
    'encryptedAccountNumber',
    EntryOf<Reply<'ebonds/fetchSettlementAccount'>['settlementAccountDetails']>
  >,
  profile: CustomerProfile | undefined,
): LinkableAccount {
  const known = accountBy(profile, accountId);
  return {
    accountId,
    productCode,
    currencyCode,
    accountName: known?.accountName ?? '',
    displayAccountNumber: known?.accountNumber ?? '',
    availableBalance: cashOf(profile, accountId),
  };
}
