/** Paying people at other banks of the United Kingdom: what the bank is asked and told. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  type Destination,
  isLater,
  type PaymentOrder,
  type Quote,
  type Receipt,
  type Source,
  type Wish,
} from '../shared/payment';

export interface SavedPayee {
  readonly payeeId: string;
  readonly payeeName: string;
  readonly payeeNickName: string;
  readonly bankDetails: { readonly bankName: string };
  /** Masked. */
  readonly displayPayeeAccountNumber: string;
  /** What payments to him say. */
  readonly billRefNumber?: string;
}

export interface ExternalAccounts {
  readonly sourceAccounts: readonly (Source & {
    /** The most that it pays to somebody who isn't saved, in its own currency. */
    readonly creditLimitAmount: Decimal;
  })[];
  readonly payees: readonly SavedPayee[];
  readonly payeeCurrency: string;
  readonly minAmtValue: Decimal;
  readonly maxAmtValue: Decimal;
  readonly transferPurposes: readonly { readonly value: string; readonly title: string }[];
}

export type AccountType = 'Personal' | 'Business';

export interface NewPayee {
  readonly country: 'UK';
  readonly bankIdentifierCode: string;
  readonly accountType: AccountType;
  readonly payeeName: string;
  readonly payeeNickName: string;
  readonly accountNumber: string;
  /** What payments to him say. */
  readonly billRefNumber?: string;
}

/** Somebody new, with what his bank has said to the name, as the customer has read and accepted it. */
export interface CheckedPayee {
  readonly payee: NewPayee;
  readonly adhocReasonCode: string;
}

export interface Receiver extends Destination {
  /** As his bank knows him. */
  readonly payeeName: string;
  readonly bankName: string;
  /** Of somebody who isn't saved. */
  readonly adhoc?: CheckedPayee;
}

export interface Particulars {
  readonly transferPurpose: string;
  /** The name under which somebody new is saved, once he is paid. */
  readonly savePayeeAs?: string;
}

@Injectable({ providedIn: 'root' })
export class ExternalDomestic {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  getAccounts(): Observable<ServiceReply<ExternalAccounts> | null> {
    return this.bank.post<ServiceReply<ExternalAccounts>>('externalDomestic', 'accounts');
  }

  getFxrateDetails(wish: Wish): Observable<Quote> {
    return this.bank.post<ServiceReply<Quote>>('externalDomestic', 'rate', wish).pipe(map(rsData));
  }

  externalDomesticAdhocNameCheck(payee: NewPayee) {
    return this.bank.post<ServiceReply<{ readonly reasonCode?: string }>>(
      'externalDomestic',
      'nameCheck',
      payee,
    );
  }

  externalDomesticSavePayee(checked: CheckedPayee, whereToLook: WhereToLook): Plan<Partial<SavedPayee>> {
    return this.steps
      .given(checked)
      .stepUp('externalDomesticPayee')
      .request(
        (values) =>
          this.bank.post<ServiceReply<Partial<SavedPayee>>>('externalDomestic', 'savePayee', values),
        { whereToLook },
      );
  }

  /** To somebody whom the customer has saved, or has not. */
  externalDomesticAdhocTransfer(order: PaymentOrder<Receiver>, particulars: Particulars): Plan<Receipt> {
    return this.steps
      .given({ order, particulars })
      .ask((values) => this.preprocess(values.order, values.particulars))
      .stepUp('externalDomestic')
      .request(
        ({ controlFlowId }) =>
          this.bank.post<ServiceReply<Receipt>>('externalDomestic', 'transfer', { controlFlowId }),
        { whereToLook: 'accounts' },
      );
  }

  private preprocess(
    { destination, source, amounts, date, recurrence }: PaymentOrder<Receiver>,
    { transferPurpose, savePayeeAs }: Particulars,
  ) {
    return this.bank.post<ServiceReply<{ readonly controlFlowId: string }>>(
      'externalDomestic',
      'preprocess',
      {
        ...(destination.adhoc
          ? { adhoc: { ...destination.adhoc, savePayeeAs } }
          : { payeeId: destination.accountId }),
        sourceAccountId: source.accountId,
        transactionAmount: amounts.destinationAmount,
        chargeBearer: 'SOURCE',
        transferCurrencyIndicator: 'DESTINATION_ACCOUNT_CURRENCY',
        transferPurpose,
        quoteId: amounts.quoteId,
        ...(isLater(date) && { scheduleDate: date }),
        ...(recurrence && { recurrence }),
      },
    );
  }
}
