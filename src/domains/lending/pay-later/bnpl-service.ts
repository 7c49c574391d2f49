import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import { EMPTY, map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { LumoraController } from '#lumora/providers/lumora-controller';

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
  readonly accountStatus: Heard<'NOT_VERIFIED' | 'PENDING_CONSENT' | 'VERIFIED'>;
  /** The customer has taken the card into use. */
  readonly digitallySeenFlag: boolean;
  readonly billingCurrencyCode: string;
  /** Instalments of the next purchases. */
  readonly loanTenor: number;
  readonly loanProcessingFeeAmount: Decimal;
  readonly availableAmount: Decimal;
  readonly outstandingAmount: Decimal;
  readonly overdueAmount: Decimal;
  /** Pays the instalments. */
  readonly directDebitAccount?: DebitAccount;
  /** Is to take its place once the customer has the code. */
  readonly connection?: DebitAccount & { readonly controlFlowId: string };
}

export interface BankAccount {
  readonly accountNumber: string;
  readonly bankBranchNumber: string;
  readonly bankName: string;
}

export const BRANCH_CODE_MAXLENGTH = 6;
export const ACCOUNT_NUMBER_REGEXP = /^\d{6,11}$/;
export const ACCOUNT_NUMBER_MAXLENGTH = 11;
export const VERIFY_CODE_REGEXP = /^\d{6}$/;
export const VERIFY_CODE_MAXLENGTH = 6;

/** The bank's services for the pay-later card. What changes something is sent by the provider. */
@Injectable({ providedIn: 'root' })
export class BnplService {
  private readonly controller = inject(LumoraController);
  private readonly store = inject(AppStore);

  /** The one of his cards that the customer has come to, else the first. */
  get managedCard(): string | undefined {
    const cards = accountsIn(this.store.getCustomerProfile(), categories.loans)
      .filter(({ productType }) => productType === 'BNPL')
      .map(({ cloakedAccountNo }) => cloakedAccountNo);
    return cards.find((card) => card === this.store.getCustStore('BNPL_CARDID')) ?? cards[0];
  }

  getAccountDetails(accountId: string) {
    return this.controller.post<ServiceReply<BsbAccountDetails>>('bnplServicing', 'accountDetails', {
      accountId,
    });
  }

  /** No answer while the code is not whole. */
  getBankNameForBsbCode(bankCode: string): Observable<string> {
    if (bankCode.length !== BRANCH_CODE_MAXLENGTH) return EMPTY;
    return this.controller
      .post<ServiceReply<{ readonly bankName: string }>>('bnplServicing', 'getBankDetailsForBNPL', null, {
        queryParam: { bankCode },
      })
      .pipe(
        map(rsData),
        map(({ bankName }) => bankName),
      );
  }

  /** Marks the card as in use. */
  updateDigitallySeenCard(cardId: string) {
    return this.controller.postAlt(
      'flashDigitalCard',
      'UpdateIssuedDeviceAllocationDeviceDigitallySeenCardRequest',
      { reqData: { card: [{ cardId }] } },
    );
  }

  /** Without a `controlFlowId` the account is known to be the customer's, and connected. */
  pennyTransfer(accountId: string, directDebitAccount: BankAccount) {
    const reqData = { accountId, categoryIdentifier: 'BNPL', directDebitAccount };
    return this.controller.postAlt<ServiceReply<{ readonly controlFlowId?: string }>>(
      'bnplServicing',
      'pennyTransfer',
      { reqData },
    );
  }

  verifyTransatctionToken(transactionAuthenticationToken: string, controlFlowId: string) {
    return this.controller.postAlt('bnplServicing', 'verifyTransactionToken', {
      reqData: { transactionAuthenticationToken, controlFlowId },
    });
  }

  blockCardAPICall(cardId: string) {
    return this.controller.postAlt<
      ServiceReply<{ readonly newCard?: { readonly displayCardNumber: string } }>
    >('manageCard', 'reportLostReplace', {
      reqData: { cardId, replacementIndicator: 'BLOCK_AND_TRANSFER' },
    });
  }
}
