/** One payment: its flow at the bank, and what the customer has chosen so far. */
import type { StepFields, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import type { DescribedField } from '#base/described-field';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';
import type { Fact } from '#legacy/runtime/steps/result';
import type { Review } from './facts';

export const page = 'kettro-pnt';
export const form = 'pt-dynamic-form';
export const setUpStep = 'initPnT';

export type SetUp = WithAccounts<
  StepReply<'PNT_Flow/ktro_common_noForm', 'initPnt'>,
  'accounts' | 'ownAccounts'
> & {
  /** What the customer has read of a planned payment, for where he has to fill it in anew. */
  readonly known?: readonly Fact[];
  /** Of a planned payment. Nothing where the bank hasn't said whether it does. */
  readonly isRepeated?: boolean;
  /** The day of a planned payment, until the customer chooses another. */
  readonly plannedFor?: Day;
};

type Sent = StepFields<'PNT_Flow/ktro_pnt_selectPayee', 'selectPayee'>;

/**
 * By what the bank knows who is paid: the customer's own account, a payee, the kind of payee that he describes in the
 * form, the number of a bill, or a company.
 */
export type Target = Pick<
  Sent,
  | 'destuuid'
  | 'payeeInstanceID'
  | 'adhocPayeeType'
  | 'adhocPayeeSubType'
  | 'barcodeValue'
  | 'Label0'
  | 'Label1'
>;

/** Whether the customer has come from his payees. */
export type Origin = Pick<Sent, 'fromPayeeMgmt' | 'fromOBPPayee'>;

interface Payment {
  readonly flow: FormFlow<'PNT_Flow'>;
  origin: Origin;
  setUp: SetUp;
  target?: Target;
  /** What the payment has to say, by the account that pays and whoever is paid. */
  fieldType: readonly DescribedField[];
  /** Of the amount. */
  currency: string;
  /** That the customer has taken after a cut-off. Empty where the bank has yet to say which it is. */
  laterDay?: Day;
  /** What the customer has seen of it last. */
  review: Review;
}

export const road = new Road<Payment>([page], (scope) => ({
  flow: new FormFlow('PNT_Flow', scope),
  origin: {},
  setUp: {},
  fieldType: [],
  currency: '',
  review: {},
}));
