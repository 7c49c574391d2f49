import { Injectable } from '@angular/core';
import type { Decimal } from '#base/money';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Line } from '#lumora/providers/views';
import type { Part } from '../shared/parts';
import type {
  Approved,
  Bank,
  Declared,
  Payer,
  PaymentRequest,
  Payor,
  Proxy,
  Receipt,
  References,
  SourceAccount,
} from './records';

interface Pulling {
  readonly order: Submission<Receipt>;
  readonly approval: Submission<Approved>;

  readonly payers?: Part<Payer>;
  /** The bank hasn't listed them. */
  readonly areUntold?: boolean;
  /** The one that is to pay, or to be deleted. */
  readonly payer?: Payer;

  readonly banks?: readonly Bank[];
  readonly bank?: Bank;
  readonly accountNumber?: string;

  readonly proxyType: Proxy['proxyType'];
  readonly proxyId?: string;
  /** Why no payer was found by it. */
  readonly proxyError?: string;
  /** What he types to find somebody among his contacts. */
  readonly sought: string;
  /** Who is to pay, where he is not registered. */
  readonly payor?: Payor;

  readonly accounts?: readonly SourceAccount[];
  readonly account?: SourceAccount;
  readonly typed?: string;
  /** What is typed, while so much can be pulled. */
  readonly amount?: Decimal;
  /** Nobody else can say what the money is for. */
  readonly purposeOfPayment?: Declared['purposeOfPayment'];
  readonly recepientResidencyStatus: Declared['recepientResidencyStatus'];
  readonly yourResidencyStatus: Declared['yourResidencyStatus'];
  readonly references: References;
  /** Which of the declarations the customer is about to change. */
  readonly link: keyof Declared;

  readonly requests?: Part<PaymentRequest>;
  readonly request?: PaymentRequest;

  /** What the bank has said yes to. */
  readonly done?: readonly Line[];
  readonly error?: string;
}

/** What the customer has chosen so far, for all providers. */
@Injectable({ providedIn: 'root' })
export class MoneyPullerRoad extends PageRoad<Pulling> {
  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      approval: new Submission(scope),
      proxyType: 'MOBILE',
      sought: '',
      recepientResidencyStatus: 'Resident',
      yourResidencyStatus: 'Resident',
      references: { recipientRefrence: '' },
      link: 'purposeOfPayment',
    }));
  }
}
