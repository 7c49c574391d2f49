/** To whom money can be transferred, how it gets there, and what the bank is asked and told. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import { AppController } from '#core/calls/app-controller';
import { needed, readBy, rsData, type ServiceReply } from '#core/calls/reply';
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
import { orPending } from '../shared/pending-review';
import type { Answers, Flow, Lengths } from './fields';
import { accountsIn } from './readers';

/** Somebody whom the customer has not saved. */
export type NewPayee = NonNullable<BodyOf<'payments/transferPreprocess'>['newPayee']>;

export interface TransferDestination extends Destination {
  readonly flow: Flow;
  /** As his bank knows him. */
  readonly payeeName: string;
  readonly bankName?: string;
  /** In which the money can arrive. The usual one comes first. */
  readonly currencies: readonly string[];
  readonly payeeNotes?: string;
  /** How long the reference has to be that his bank asks for. */
  readonly additionalField?: Lengths;
  readonly newPayee?: NewPayee;
}

export const PAYMENT_CONST = {
  PT2: {
    C01: 'C01',
    C02: 'C02',
    C03: 'C03',
    CHATS: 'CHATS',
    /** Payees who are paid in these are not worth a warning of the fee. */
    PRIORITY_NONSUPPORT_CCY: ['USD', 'EUR', 'GBP'] as readonly string[],
  },
} as const;

const { C02, CHATS, PRIORITY_NONSUPPORT_CCY } = PAYMENT_CONST.PT2;

export interface TransferAccounts {
  readonly sourceAccounts: readonly Source[];
  readonly destinations: readonly (Pick<
    TransferDestination,
    'flow' | 'bankName' | 'currencies' | 'payeeNotes' | 'additionalField'
  > & {
    readonly id: string;
    /** What the customer calls him, if he does. */
    readonly payeeNickName?: string;
    readonly payeeName: string;
    readonly displayAccountNumber: string;
  })[];
  /** Those of this country. */
  readonly banks: readonly { readonly name: string; readonly code: string }[];
  readonly adhocCurrencies: Readonly<Record<'PT1' | 'PT2', readonly string[]>>;
  readonly priorities: readonly { readonly paymentPriority: string; readonly fee?: Decimal }[];
  readonly routes: readonly { readonly route: Heard<Route>; readonly fee?: Decimal }[];
  readonly feeCurrency: string;
}

/** By partners in the payee's country, in its own currency; else by wire. */
export type Route = 'FARTHREAD' | 'SWIFT';

export const routeOf = ({ flow, currency, currencies }: TransferDestination): Route | undefined => {
  if (flow !== 'PT5') return undefined;
  return currency === currencies[0] ? 'FARTHREAD' : 'SWIFT';
};

/** The customer pays for a way on which the money is no sooner there than on the free one. */
export const isPaymentPriotyAlertApplicable = (
  { flow, currency, newPayee }: Pick<TransferDestination, 'flow' | 'currency' | 'newPayee'>,
  paymentPriority: string | undefined,
  isInstant: boolean,
): boolean =>
  flow === 'PT2' &&
  (paymentPriority === C02 || paymentPriority === CHATS) &&
  (newPayee !== undefined || (isInstant && !PRIORITY_NONSUPPORT_CCY.includes(currency)));

export interface TransferReceipt extends Receipt {
  /** It leaves the account once somebody at the bank has looked at it. */
  readonly isPendingReview?: boolean;
}

const payeeOf = ({ accountId, newPayee, currency }: TransferDestination) => ({
  ...(newPayee ? { newPayee } : { payeeId: accountId }),
  transactionCurrencyCode: currency,
});

@Injectable({ providedIn: 'root' })
export class FundTransfers {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  getAccounts(): Observable<ServiceReply<TransferAccounts> | null> {
    const profile = this.store.getCustomerProfile();
    return this.bank.call('payments/getPayeeList').pipe(readBy((reply) => accountsIn(reply, profile)));
  }

  getRate(
    { sourceAccountId, amount, transferCurrencyIndicator }: Wish,
    destination: TransferDestination,
  ): Observable<Quote> {
    const { flow, accountId: destinationAccountId, currency: transactionCurrencyCode } = destination;
    const body = {
      sourceAccountId,
      amount,
      transferCurrencyIndicator,
      ...(flow === 'PT0' ? { destinationAccountId, transactionCurrencyCode } : payeeOf(destination)),
    };
    return this.bank.call('payments/fundTransferRate', { body }).pipe(readBy(quoteIn), map(rsData));
  }

  transfer(order: PaymentOrder<TransferDestination>, answers: Answers): Plan<TransferReceipt> {
    return this.steps
      .given({ order, answers })
      .ask((values) =>
        this.preprocess(values.order, values.answers).pipe(
          readBy(({ controlFlowId }) => ({ controlFlowId: needed(controlFlowId) })),
        ),
      )
      .stepUp('fundTransfer')
      .request(
        ({ controlFlowId }) =>
          this.bank
            .call('payments/fundTransfer', { body: { controlFlowId } })
            .pipe(orPending<TransferReceipt>({ isPendingReview: true })),
        { whereToLook: 'accounts' },
      );
  }

  private preprocess(
    { destination, source, amounts, date, recurrence }: PaymentOrder<TransferDestination>,
    { transferPurpose, paymentPriority, remarks = '', additionalField, ...answers }: Answers,
  ) {
    const shared = {
      sourceAccountId: source.accountId,
      transactionAmount: amounts.destinationAmount,
      quoteId: amounts.quoteId,
      remarks,
      paymentScheduleType: isLater(date) ? 'FUTURE_DATE' : 'IMMEDIATE',
      scheduleDate: isLater(date) ? date : undefined,
      recurrence,
    } as const;
    if (destination.flow === 'PT0')
      return this.bank.call('payments/personalDomesticPreprocess', {
        body: {
          ...shared,
          destinationAccountId: destination.accountId,
          transferCurrencyIndicator: 'DESTINATION_ACCOUNT_CURRENCY',
        },
      });
    const { nationalID = '', beneAddress = '', bankCode = '', taxId = '' } = answers;
    return this.bank.call('payments/transferPreprocess', {
      body: {
        ...shared,
        ...payeeOf(destination),
        transferPurpose,
        paymentPriority: destination.flow === 'PT2' ? paymentPriority : undefined,
        additionalField: destination.flow === 'PT5' ? additionalField : undefined,
        farthreadFields:
          routeOf(destination) === 'FARTHREAD' ? { nationalID, beneAddress, bankCode, taxId } : undefined,
      },
    });
  }
}
