/** Paying people at other banks of the United Kingdom: what the bank is asked and told. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { needed, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import {
  type Destination,
  isLater,
  type PaymentOrder,
  type Quote,
  quoteIn,
  type Receipt,
  type Source,
  type Wish,
} from '../shared/payment';
import { accountsIn } from './readers';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly externalDomesticRule?: {
      /** What a single payment can be. */
      readonly amountEntryPage: {
        readonly amount: { readonly minAmtValue: Decimal; readonly maxAmtValue: Decimal };
      };
    };
  }
}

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
    readonly creditLimitAmount?: Decimal;
  })[];
  readonly payees: readonly SavedPayee[];
  readonly transferPurposes: readonly { readonly value: string; readonly title: string }[];
}

export type AccountType = 'Personal' | 'Business';

export type NewPayee = BodyOf<'payments/externalDomesticSavePayee'>;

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
  private readonly store = inject(AppStore);

  getAccounts(): Observable<ServiceReply<ExternalAccounts> | null> {
    const profile = this.store.getCustomerProfile();
    return this.bank
      .call('payments/externalDomesticAccounts')
      .pipe(readBy((reply) => accountsIn(reply, profile)));
  }

  getFxrateDetails(wish: Wish): Observable<Quote> {
    return this.bank.call('payments/externalDomesticRate', { body: wish }).pipe(readBy(quoteIn), map(rsData));
  }

  externalDomesticAdhocNameCheck(body: NewPayee) {
    return this.bank.call('payments/externalDomesticAdhocNameCheck', { body });
  }

  externalDomesticSavePayee({ payee }: CheckedPayee, whereToLook: WhereToLook) {
    return this.steps
      .given(payee)
      .stepUp('externalDomesticPayee')
      .request((body) => this.bank.call('payments/externalDomesticSavePayee', { body }), { whereToLook });
  }

  /** To somebody whom the customer has saved, or has not. */
  externalDomesticAdhocTransfer(order: PaymentOrder<Receiver>, particulars: Particulars): Plan<Receipt> {
    return this.steps
      .given({ order, particulars })
      .ask((values) => this.preprocess(values.order, values.particulars))
      .stepUp('externalDomestic')
      .request(
        ({ controlFlowId }) =>
          this.bank.call('payments/externalDomesticAdhocTransfer', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }

  private preprocess(
    { destination, source, amounts, date, recurrence }: PaymentOrder<Receiver>,
    { transferPurpose, savePayeeAs }: Particulars,
  ) {
    const { adhoc, accountId: payeeId } = destination;
    const payee = adhoc && {
      adhocPayee: { ...adhoc.payee, payeeNickName: savePayeeAs ?? adhoc.payee.payeeNickName },
      savePayee: savePayeeAs !== undefined,
    };
    const body = {
      ...(payee ?? { payeeId }),
      sourceAccountId: source.accountId,
      transactionAmount: amounts.sourceAmount,
      chargeBearer: 'SOURCE',
      transferCurrencyIndicator: 'SOURCE_ACCOUNT_CURRENCY',
      transferPurpose,
      quoteId: amounts.quoteId,
      scheduleDate: isLater(date) ? date : undefined,
      recurrence,
    } as const;
    return this.bank
      .call('payments/externalDomesticPreprocess', { body })
      .pipe(readBy(({ controlFlowId }) => ({ controlFlowId: needed(controlFlowId) })));
  }
}
