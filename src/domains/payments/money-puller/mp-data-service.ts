/** What the bank is asked and told of money that comes from other banks, or that others ask for. */
import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** The most that can be pulled at a time, in the market's own money. */
    readonly moneyPuller?: { readonly maxAmount: number };
  }
}

export const DOMESTIC_MONEYPULLER = 'DOMESTIC_MONEYPULLER';

export interface Bank {
  readonly bankName: string;
  readonly bankCode: string;
}

/** An account at another bank from which the customer can get money. */
export interface Payer {
  readonly registrationReferenceId: string;
  readonly bankName: string;
  readonly displayAccountNumber: string;
}

export const proxyTypes = ['MOBILE', 'NRIC', 'BUSINESS'] as const;

/** By what the other banks know a payer who is not registered here. */
export interface Proxy {
  readonly proxyType: (typeof proxyTypes)[number];
  readonly proxyId: string;
}

export interface Payor extends Proxy {
  readonly payorName: string;
}

/** An account of the customer's here. */
export interface SourceAccount {
  readonly id: string;
  readonly name: string;
  readonly acctNumber: string;
  readonly balance: Decimal | undefined;
  readonly currencyCode: string;
}

interface SourceAccountPage {
  readonly sourceAccounts?: readonly {
    readonly sourceAccountId: string;
    readonly productName: string;
    readonly displaySourceAccountNumber: string;
    readonly availableBalance: number | string;
    readonly sourceAccountCurrencyCode: string;
  }[];
  readonly nextStartIndex?: string;
}

/** Somebody wants to be paid, and waits for the customer's yes. */
export interface PaymentRequest {
  readonly uniqueReferenceNumber: string;
  readonly beneficiaryName: string;
  readonly beneficiaryBankName: string;
  readonly externalBeneficiaryAccountNumber: string;
  readonly transferAmount: Decimal;
  readonly recipientReference: string;
}

interface Pull {
  readonly creditTransferAmount: Decimal;
  /** Gets the money. */
  readonly accountId: string;
}

export interface DirectDebit extends Pull {
  readonly registrationReferenceId: string;
}

export const purposes = ['OWN_FUNDS', 'GIFT', 'RENT', 'GOODS', 'SERVICES', 'LOAN'] as const;
export const residencies = ['Resident', 'NonResident'] as const;

/** What is said of a pull from somebody who is not registered. */
export interface Declared {
  readonly purposeOfPayment: (typeof purposes)[number];
  readonly recepientResidencyStatus: (typeof residencies)[number];
  readonly yourResidencyStatus: (typeof residencies)[number];
}

export interface References {
  readonly recipientRefrence: string;
  readonly extendedRefrence?: string;
  readonly otherRefrence?: string;
}

export interface AdhocPull extends Pull, Proxy, Declared, References {}

interface Approval {
  readonly uniqueReferenceNumber: string;
  readonly transferAmount: Decimal;
  /** Pays. */
  readonly accountId: string;
}

export interface Receipt {
  readonly transactionReferenceId?: string;
}

export interface Approved {
  readonly transactionDetails?: Receipt;
}

interface Signed {
  readonly registrationReferenceId: string;
  readonly creditTransferAmount: Decimal;
}

interface Reviewed {
  readonly controlFlowId: string;
}

@Injectable({ providedIn: 'root' })
export class MpDataService extends ApiBase {
  private readonly steps = inject(Steps);

  getPayerList(): Observable<ServiceReply<{ readonly payers: readonly Payer[] }> | null> {
    return this.requestWithoutRow('moneyPuller', 'payers');
  }

  getBankList(): Observable<ServiceReply<{ readonly banks: readonly Bank[] }> | null> {
    return this.requestWithoutRow('moneyPuller', 'banks');
  }

  registerPayer({ bankCode }: Bank, accountNumber: string): Observable<ServiceReply<Partial<Payer>> | null> {
    return this.requestWithoutRow('moneyPuller', 'registerPayer', { bankCode, accountNumber });
  }

  deletePayer({ registrationReferenceId }: Payer): Observable<ServiceReply | null> {
    return this.requestWithoutRow('moneyPuller', 'deletePayer', { registrationReferenceId });
  }

  /** Whose number it is. */
  verifyProxy(proxy: Proxy): Observable<ServiceReply<Payor> | null> {
    return this.requestWithoutRow('moneyPuller', 'verifyProxy', proxy);
  }

  getListData(): Observable<ServiceReply<{ readonly requests: readonly PaymentRequest[] }> | null> {
    return this.requestWithoutRow('moneyPuller', 'requests');
  }

  /** Nothing, where the customer has no such account. */
  getSourceAccountList(paymentType: string): Observable<readonly SourceAccount[] | null> {
    const pageFrom = (nextStartIndex?: string) =>
      this.requestWithoutRow<SourceAccountPage>('moneyPuller', 'getEligibleSourceAccounts', null, {
        queryParam: { paymentType, ...(nextStartIndex && { nextStartIndex }) },
      }).pipe(map(rsData));
    return pageFrom().pipe(
      expand(({ nextStartIndex }) => (nextStartIndex ? pageFrom(nextStartIndex) : EMPTY)),
      reduce<SourceAccountPage, readonly SourceAccount[]>(
        (all, { sourceAccounts = [] }) => [
          ...all,
          ...sourceAccounts.map((account) => ({
            id: account.sourceAccountId,
            name: account.productName,
            acctNumber: account.displaySourceAccountNumber,
            balance: readDecimal(account.availableBalance),
            currencyCode: account.sourceAccountCurrencyCode,
          })),
        ],
        [],
      ),
      map((accounts) => (accounts.length > 0 ? accounts : null)),
    );
  }

  moneyPullDirectDebitCall(pull: DirectDebit): Plan<Receipt> {
    return this.payment('directDebit', pull, 'money_puller_transfer', pull);
  }

  adhocConfirmMPApi(pull: AdhocPull): Plan<Receipt> {
    return this.payment('adhoc', pull, 'money_puller', { ...pull, registrationReferenceId: '' });
  }

  approveConfirmMPApi(approval: Approval): Plan<Approved> {
    const signed = {
      registrationReferenceId: approval.uniqueReferenceNumber,
      creditTransferAmount: approval.transferAmount,
    };
    return this.payment('approve', approval, 'money_puller', signed);
  }

  private payment<Reply>(
    operation: 'directDebit' | 'adhoc' | 'approve',
    values: object,
    functionCode: string,
    { registrationReferenceId, creditTransferAmount }: Signed,
  ): Plan<Reply> {
    return this.steps
      .given(values)
      .ask((given) => this.requestWithoutRow<Reviewed>('moneyPuller', `${operation}Preprocess`, given))
      .stepUp('MoneyPuller')
      .sign(functionCode, () => ({
        paymentType: DOMESTIC_MONEYPULLER,
        registrationReferenceId,
        creditTransferAmount,
      }))
      .request(
        ({ controlFlowId }) =>
          this.requestWithoutRow<Reply>('moneyPuller', `${operation}Confirm`, { controlFlowId }),
        { whereToLook: 'accounts' },
      );
  }
}
