/** One payment: its flow at the bank, and what the customer has chosen so far. */
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';
import type { Payee } from '../shared/payee';

export const page = 'kettro-pnt';
export const form = 'pt-dynamic-form';
export const setUpStep = 'initPnT';

export interface SetUp extends FlowReply {
  readonly accounts?: readonly Account[];
  readonly ownAccounts?: readonly Account[];
  readonly payees?: readonly Payee[];
  readonly headerTitle?: string;
  /** A payment that is planned already, and is about to change. */
  readonly planned?: Target & { readonly srcuuid: string };
}

/**
 * By what the bank knows who is paid: the customer's own account, a payee, the kind of payee that he describes in the
 * form, or the number of a bill.
 */
export type Target = Readonly<
  Partial<
    Record<'destuuid' | 'payeeInstanceID' | 'adhocPayeeType' | 'adhocPayeeSubType' | 'barcodeValue', string>
  >
>;

interface Payment {
  readonly flow: FormFlow<'PNT_Flow'>;
  setUp: SetUp;
  target?: Target;
  /** What the payment has to say, by the account that pays and whoever is paid. */
  fieldType: readonly DescribedField[];
  /** Of the amount. */
  currency: string;
}

export const road = new Road<Payment>([page], (scope) => ({
  flow: new FormFlow('PNT_Flow', scope),
  setUp: { status: 'success', errorCode: '' },
  fieldType: [],
  currency: '',
}));
