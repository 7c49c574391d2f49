import { Injectable } from '@angular/core';
import { EMPTY, map, type Observable, tap } from 'rxjs';
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { perSession } from '#base/session';
import { accountKind } from '#base/account-states';
import { foremost, isSet, numberIn, onlyOne } from '#base/told';
import type { Heard } from '#base/words';
import { ifRefused } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { accountBy, accountsIn, categories, isPaidLater, knownBy } from '#core/stores/customer-profile';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The pay-later card that the customer looks after, where he has come to one in particular. */
    BNPL_CARDID: string;
  }
}

export interface DebitAccount {
  readonly bankName: string;
  /** Masked. */
  readonly accountNumber: string;
}

export interface BsbAccountDetails {
  readonly accountId: string;
  /** Masked. */
  readonly accountNumber: string;
  readonly accountStatus?: Heard<'NOT_VERIFIED' | 'PENDING_CONSENT' | 'VERIFIED'>;
  /** The customer has taken the card into use. */
  readonly digitallySeenFlag: boolean;
  readonly billingCurrencyCode: string;
  /** Instalments of the next purchases. */
  readonly loanTenor?: number;
  readonly loanProcessingFeeAmount?: Decimal;
  readonly availableAmount?: Decimal;
  readonly outstandingAmount?: Decimal;
  readonly overdueAmount?: Decimal;
  /** Pays the instalments. */
  readonly directDebitAccount?: DebitAccount;
  /** Is to take its place once the customer has the code. */
  readonly connection?: DebitAccount & { readonly controlFlowId: string };
}

interface BankAccount {
  readonly accountNumber: string;
  readonly bankBranchNumber: string;
  readonly bankName: string;
}

export const BRANCH_CODE_MAXLENGTH = 6;
export const ACCOUNT_NUMBER_REGEXP = /^\d{6,11}$/;
export const ACCOUNT_NUMBER_MAXLENGTH = 11;
export const VERIFY_CODE_REGEXP = /^\d{6}$/;
export const VERIFY_CODE_MAXLENGTH = 6;
/** So often the customer may leave something in the field that can be no code. */
export const VERIFY_MAX_TIME = 3;

/** The bank's services for the pay-later card. What changes something is sent by the provider. */
@Injectable({ providedIn: 'root' })
export class BnplService extends ApiBase {
  /** Cards that he has taken into use since the sign-on, for a bank that doesn't say which are. */
  private readonly seen = perSession(() => new Set<string>());
  /** Cards that he has had replaced, or tried to, with those that he had then: the bank may know the new one by another id. */
  private readonly replaced = perSession(() => new Map<string, readonly string[]>());

  /** The one of his cards that the customer has come to. Where none was named, the first that is known to be such a card. */
  get managedCard(): string | undefined {
    const { cards } = this;
    const named = this.appStore.getCustStore('BNPL_CARDID');
    if (!named) return foremost(cards)?.cloakedAccountNo;
    const before = this.replaced().get(named);
    const successor = before && onlyOne(cards.filter((one) => !before.includes(one.cloakedAccountNo)));
    return (accountBy(this.appStore.getCustomerProfile(), named) ?? successor)?.cloakedAccountNo;
  }

  /** Where none is called so, it may be any loan for which the bank has a word that nobody here knows, or none. */
  private get cards() {
    const loans = accountsIn(this.appStore.getCustomerProfile(), categories.loans);
    const known = loans.filter(isPaidLater);
    return known.length > 0 ? known : loans.filter((one) => accountKind(one) !== one.productType);
  }

  /** The profile calls it such a card, or something has led the customer to it. */
  isKnown(cardId: string): boolean {
    return this.isCardNamed || isPaidLater(knownBy(this.appStore.getCustomerProfile(), cardId));
  }

  /** Asks of one loan after the other whether it is such a card. The bank's no to all of them says that there is none. */
  findCard() {
    const questions = this.cards.map(({ cloakedAccountNo: cardId }) =>
      this.getAccountDetails(cardId).pipe(tap(() => this.appStore.addCustStore('BNPL_CARDID', cardId))),
    );
    return questions.reduce((found, next) => found.pipe(ifRefused(next)));
  }

  /** Something has led the customer to a card of his, which his profile may not have yet. */
  get isCardNamed(): boolean {
    return Boolean(this.appStore.getCustStore('BNPL_CARDID'));
  }

  getAccountDetails(accountId: string) {
    return this.call('bnplServicing/accountDetails', { body: { accountId } }).pipe(
      map((told): BsbAccountDetails => {
        const { accountNumber, currency } = knownBy(this.appStore.getCustomerProfile(), accountId);
        const { controlFlowId, directDebitAccount, newDirectDebitAccount } = told;
        return {
          accountId,
          accountNumber,
          accountStatus: told.accountStatus,
          // Where the bank doesn't say, a card that is active has been taken into use.
          digitallySeenFlag:
            isSet(told.digitallySeenFlag ?? !isInactive(told.accountStatus)) || this.seen().has(accountId),
          billingCurrencyCode: told.billingCurrencyCode ?? currency,
          loanTenor: numberIn(told.loanTenor),
          loanProcessingFeeAmount: readDecimal(told.loanProcessingFeeAmount),
          availableAmount: readDecimal(told.availableAmount),
          outstandingAmount: readDecimal(told.outstandingAmount),
          overdueAmount: readDecimal(told.overdueAmount),
          directDebitAccount: directDebitAccount && debitIn(directDebitAccount),
          connection: controlFlowId ? { controlFlowId, ...debitIn(newDirectDebitAccount) } : undefined,
        };
      }),
    );
  }

  /** No answer while the code is not whole. */
  getBankNameForBsbCode(bankCode: string): Observable<string | undefined> {
    if (bankCode.length !== BRANCH_CODE_MAXLENGTH) return EMPTY;
    return this.call('bnplServicing/getBankDetailsForBNPL', { query: { bankCode } }).pipe(
      map(({ bankName }) => bankName),
    );
  }

  /** Marks the card as in use. */
  updateDigitallySeenCard(cardId: string) {
    return this.call('flashDigitalCard/UpdateIssuedDeviceAllocationDeviceDigitallySeenCardRequest', {
      body: { card: [{ cardId }] },
    }).pipe(tap(() => this.seen().add(cardId)));
  }

  /** An account that the bank knows to be the customer's is connected at once, and has no `controlFlowId`. */
  pennyTransfer(accountId: string, directDebitAccount: BankAccount) {
    return this.call('bnplServicing/pennyTransfer', {
      body: { accountId, categoryIdentifier: 'BNPL', directDebitAccount },
    });
  }

  verifyTransatctionToken(transactionAuthenticationToken: string, controlFlowId = '') {
    return this.call('bnplServicing/verifyTransactionToken', {
      body: { transactionAuthenticationToken, controlFlowId },
    });
  }

  blockCardAPICall(cardId: string) {
    this.appStore.addCustStore('BNPL_CARDID', cardId);
    this.replaced().set(
      cardId,
      this.cards.map(({ cloakedAccountNo }) => cloakedAccountNo),
    );
    return this.call('manageCard/reportLostReplace', {
      body: { cardId, replacementIndicator: 'BLOCK_AND_TRANSFER' },
    });
  }
}

/** Its account can't be drawn on yet. */
export const isInactive = (status: BsbAccountDetails['accountStatus']): boolean =>
  status === 'NOT_VERIFIED' || status === 'PENDING_CONSENT';

type Debit = NonNullable<Reply<'bnplServicing/accountDetails'>['directDebitAccount']>;

const debitIn = ({ bankName = '', accountNumber = '' }: Debit = {}): DebitAccount => ({
  bankName,
  accountNumber,
});
