/** What the bank is asked and told of money that comes from other banks, or that others ask for. */
import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { having, needed, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountsIn, payerIn, requestIn, type SourceAccountPage } from './readers';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly moneyPuller?: {
      /** The most that can be pulled at a time, in the market's own money. */
      readonly maxAmount: number;
      /** What can be changed on the recap. */
      readonly fieldsRules?: Readonly<
        Partial<Record<keyof References, { readonly isReadOnly?: boolean; readonly maxLength?: number }>>
      > & { readonly payTO?: { readonly displayAvailableBalance?: boolean } };
      readonly linksRules?: Readonly<Partial<Record<keyof Declared, { readonly isReadOnly?: boolean }>>>;
    };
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
  /** Missing where the market doesn't let him say it. */
  readonly purposeOfPayment?: (typeof purposes)[number];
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

/** A part of a long list, and where the next one begins if there is one. */
export interface Part<Entry> {
  readonly entries: readonly Entry[];
  readonly nextStartIndex?: string;
}

@Injectable({ providedIn: 'root' })
export class MpDataService extends ApiBase {
  private readonly steps = inject(Steps);

  getPayerList(nextStartIndex?: string): Observable<ServiceReply<Part<Payer>> | null> {
    return this.call('moneyPuller/getPayerList', { query: { nextStartIndex } }).pipe(
      readBy(({ payers, nextStartIndex: next }) => ({
        entries: having('registrationReferenceId', payers).map(payerIn),
        nextStartIndex: next,
      })),
    );
  }

  getBankList(): Observable<ServiceReply<{ readonly banks: readonly Bank[] }> | null> {
    return this.call('moneyPuller/getBankList').pipe(
      readBy(({ banks }) => ({
        banks: having('bankCode', banks).map(({ bankCode, bankName }) => ({
          bankCode,
          bankName: bankName ?? bankCode,
        })),
      })),
    );
  }

  registerPayer({ bankCode }: Bank, accountNumber: string) {
    return this.call('moneyPuller/registerPayer', { body: { bankCode, accountNumber } });
  }

  deletePayer({ registrationReferenceId }: Payer) {
    return this.call('moneyPuller/deletePayer', { body: { registrationReferenceId } });
  }

  /** Whose number it is. */
  verifyProxy(proxy: Proxy): Observable<ServiceReply<Payor> | null> {
    return this.call('moneyPuller/verifyProxy', { body: proxy }).pipe(
      readBy(({ payorName }) => ({ ...proxy, payorName: payorName ?? proxy.proxyId })),
    );
  }

  getListData(nextStartIndex?: string): Observable<ServiceReply<Part<PaymentRequest>> | null> {
    return this.call('moneyPuller/getListData', { query: { nextStartIndex } }).pipe(
      readBy(({ requests, nextStartIndex: next }) => ({
        entries: having('uniqueReferenceNumber', requests).flatMap(requestIn),
        nextStartIndex: next,
      })),
    );
  }

  /** Nothing, where the customer has no such account. An index that comes again ends the list. */
  getSourceAccountList(paymentType: string): Observable<readonly SourceAccount[] | null> {
    const asked: string[] = [];
    const pageFrom = (nextStartIndex?: string) =>
      this.call('moneyPuller/getEligibleSourceAccounts', { query: { paymentType, nextStartIndex } }).pipe(
        readBy(accountsIn),
        map(rsData),
      );
    return pageFrom().pipe(
      expand(({ nextStartIndex: next }) => {
        if (!next || asked.includes(next)) return EMPTY;
        asked.push(next);
        return pageFrom(next);
      }),
      reduce<SourceAccountPage, readonly SourceAccount[]>((all, { accounts }) => [...all, ...accounts], []),
      map((accounts) => (accounts.length > 0 ? accounts : null)),
    );
  }

  moneyPullDirectDebitCall(pull: DirectDebit): Plan<Receipt> {
    const preprocess = (body: BodyOf<'moneyPuller/directDebitPreprocess'>) =>
      this.call('moneyPuller/directDebitPreprocess', { body }).pipe(readBy(reviewed));
    return this.steps
      .given(pull)
      .ask(preprocess)
      .stepUp(screen)
      .sign('money_puller_transfer', () => signed(pull))
      .request(
        ({ controlFlowId }) => this.call('moneyPuller/moneyPullDirectDebitCall', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }

  adhocConfirmMPApi(pull: AdhocPull): Plan<Receipt> {
    const preprocess = (body: BodyOf<'moneyPuller/adhocPreprocess'>) =>
      this.call('moneyPuller/adhocPreprocess', { body }).pipe(readBy(reviewed));
    return this.steps
      .given(pull)
      .ask(preprocess)
      .stepUp(screen)
      .sign('money_puller', () => signed({ ...pull, registrationReferenceId: '' }))
      .request(
        ({ controlFlowId }) => this.call('moneyPuller/adhocConfirmMPApi', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }

  approveConfirmMPApi(approval: Approval): Plan<Approved> {
    const { uniqueReferenceNumber: registrationReferenceId, transferAmount: creditTransferAmount } = approval;
    const preprocess = (body: BodyOf<'moneyPuller/approvePreprocess'>) =>
      this.call('moneyPuller/approvePreprocess', { body }).pipe(readBy(reviewed));
    return this.steps
      .given(approval)
      .ask(preprocess)
      .stepUp(screen)
      .sign('money_puller', () => signed({ registrationReferenceId, creditTransferAmount }))
      .request(
        ({ controlFlowId }) => this.call('moneyPuller/approveConfirmMPApi', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }
}

const screen = 'MoneyPuller';

const reviewed = ({ controlFlowId }: { readonly controlFlowId?: string }) => ({
  controlFlowId: needed(controlFlowId),
});

/** What the customer signs. */
const signed = ({ registrationReferenceId, creditTransferAmount }: Signed) => ({
  paymentType: DOMESTIC_MONEYPULLER,
  registrationReferenceId,
  creditTransferAmount,
});
