import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import type { Day } from '#base/days';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import type { Money } from '../shared/money';
import type { name } from './road';

/** What the bank tells of a payee once he is opened. */
export interface PayeeDetails {
  readonly fields: readonly DescribedField[];
  /** The latest to him. */
  readonly payments: readonly { readonly day?: Day; readonly sum: Money }[];
  readonly disclaimer?: string;
}

/** It lists him alone. */
export const detailsIn = ({
  payees: [payee = {}] = [],
  pymDisclaimer: disclaimer,
}: StepReply<typeof name, 'payeeDetails'>): PayeeDetails => ({
  fields: describedIn(payee.fieldType),
  payments: (payee.payments ?? []).map(({ date: day, ...sum }) => ({ day, sum })),
  disclaimer,
});
