/** To whom money can be transferred, how it gets there, and what the bank is asked and told. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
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
import { type Answers, farthreadFields, type Flow } from './fields';

/** Somebody whom the customer has not saved. */
export interface NewPayee {
  readonly payeeName: string;
  readonly accountNumber: string;
  readonly pt2AdhocType?: string;
  readonly bankCode?: string;
}

export interface TransferDestination extends Destination {
  readonly flow: Flow;
  readonly bankName?: string;
  /** In which the money can arrive. The usual one comes first. */
  readonly currencies: readonly string[];
  readonly payeeNotes?: string;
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
    'flow' | 'bankName' | 'currencies' | 'payeeNotes'
  > & {
    readonly id: string;
    readonly payeeName: string;
    readonly displayAccountNumber: string;
  })[];
  /** Those of this country. */
  readonly banks: readonly { readonly name: string; readonly code: string }[];
  readonly adhocCurrencies: Readonly<Record<'PT1' | 'PT2', readonly string[]>>;
  readonly priorities: readonly { readonly paymentPriority: string; readonly fee: Decimal }[];
  readonly routes: readonly { readonly route: Route; readonly fee: Decimal }[];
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

const partiesOf = ({ accountId, newPayee, currency }: TransferDestination) => ({
  ...(newPayee ? { newPayee } : { destinationId: accountId }),
  transactionCurrencyCode: currency,
});

@Injectable({ providedIn: 'root' })
export class FundTransfers {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  getAccounts(): Observable<ServiceReply<TransferAccounts> | null> {
    return this.bank.post<ServiceReply<TransferAccounts>>('fundTransfer', 'accounts');
  }

  getRate(
    { sourceAccountId, amount, transferCurrencyIndicator }: Wish,
    destination: TransferDestination,
  ): Observable<Quote> {
    const wish = { sourceAccountId, amount, transferCurrencyIndicator, ...partiesOf(destination) };
    return this.bank.post<ServiceReply<Quote>>('fundTransfer', 'rate', wish).pipe(map(rsData));
  }

  transfer(order: PaymentOrder<TransferDestination>, answers: Answers): Plan<TransferReceipt> {
    return this.steps
      .given({ order, answers })
      .ask((values) => this.preprocess(values.order, values.answers))
      .stepUp('fundTransfer')
      .request(
        ({ controlFlowId }) =>
          this.bank.post<ServiceReply<TransferReceipt>>('fundTransfer', 'confirm', { controlFlowId }),
        { whereToLook: 'accounts' },
      );
  }

  private preprocess(
    { destination, source, amounts, date, recurrence }: PaymentOrder<TransferDestination>,
    answers: Answers,
  ) {
    const { transferPurpose, paymentPriority, remarks, additionalField } = answers;
    return this.bank.post<ServiceReply<{ readonly controlFlowId: string }>>('fundTransfer', 'preprocess', {
      ...partiesOf(destination),
      sourceAccountId: source.accountId,
      transactionAmount: amounts.destinationAmount,
      quoteId: amounts.quoteId,
      transferPurpose,
      paymentPriority,
      remarks,
      additionalField,
      ...(routeOf(destination) === 'FARTHREAD' && {
        farthreadFields: Object.fromEntries(farthreadFields.map((id) => [id, answers[id]])),
      }),
      paymentScheduleType: isLater(date) ? 'FUTURE_DATE' : 'IMMEDIATE',
      ...(isLater(date) && { scheduleDate: date }),
      ...(recurrence && { recurrence }),
    });
  }
}
