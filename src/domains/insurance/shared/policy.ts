/** What all insurance that is taken out on pages has in common: who pays, what is reviewed, and what comes of it. */
import { type Day, showDay } from '#base/days';
import type { Decimal } from '#base/money';
import type { Line } from '#lumora/providers/views';

/** A card or an account that can pay the premiums. */
export interface Payer {
  readonly payerId: string;
  readonly name: string;
  readonly availableAmount: Decimal;
}

/** The insurer has it, and waits for the customer's last word. */
export interface ReviewedPolicy {
  readonly controlFlowId: string;
  readonly insurer: string;
  readonly insuredPerson: string;
  readonly premium: Decimal;
  readonly payerName: string;
  readonly startDate: Day;
  readonly endDate: Day;
}

export interface TakenOut {
  readonly policyNumber?: string;
}

type Labels = Readonly<Record<'Lbl_PaidFrom' | 'Lbl_Starts' | 'Lbl_Ends' | 'Lbl_Insurer', string>>;

/** Who pays, for how long, and whom. */
export const termsOf = (review: ReviewedPolicy, say: Labels): readonly Line[] => [
  { title: say.Lbl_PaidFrom, value: review.payerName },
  { title: say.Lbl_Starts, value: showDay(review.startDate) },
  { title: say.Lbl_Ends, value: showDay(review.endDate) },
  { title: say.Lbl_Insurer, value: review.insurer },
];
