import type { CanActivateFn } from '@angular/router';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { type Details, noDetails } from './details';
import type { Order } from './orders';
import type { BillDetails, OpenBill, Receipt } from './records';
import type { Biller, Recipient } from './payees';
import type { SourceAccount } from './sources';

/** What the customer does at each address. */
export const steps = {
  choosePayee: 'pnt/paybill_200',
  enterDetails: 'pnt/paybill_280',
  findReference: 'pnt/paybill_285',
  review: 'pnt/paybill_300',
  changeReferences: 'pnt/paybill_305',
  result: 'pnt/paybill_500',
} as const;

/** What he says of one bill. Another payee or company begins anew. */
interface Bill {
  biller?: Biller;
  details: Details;
  recipient?: Recipient;
  /** What the company wants, and by which references, where the bank knows it. */
  open?: OpenBill;
  references: BillDetails['customerMerchantReferenceDetails'];
  amount?: Decimal;
  source?: SourceAccount;
  date: Day;
  note: string;
}

interface Payment extends Bill {
  /** In which he pays, where the way that led here has said so. */
  businessPrimaryCurrency?: string;
  readonly payment: Submission<Receipt>;
  /** What was confirmed last, as the review showed it. */
  sent?: Order & { readonly fee?: Decimal; readonly dueDate?: Day; readonly billTypeDesc?: string };
}

const emptyBill = (): Bill => ({
  biller: undefined,
  details: noDetails,
  recipient: undefined,
  open: undefined,
  references: undefined,
  amount: undefined,
  source: undefined,
  date: today(),
  note: '',
});

/** One bill, from the choice of its payee to its result. */
export const payBillRoad = new Road(
  (scope): Payment => ({ ...emptyBill(), payment: new Submission(scope) }),
  steps.choosePayee,
);

export const beginBill = (bill: Partial<Bill>): void =>
  void Object.assign(payBillRoad.state, emptyBill(), bill);

/** Who comes back from a bill that was paid begins another. */
export const beginAnew: CanActivateFn = () => {
  if (payBillRoad.state.payment.isSpent) payBillRoad.end();
  return true;
};
