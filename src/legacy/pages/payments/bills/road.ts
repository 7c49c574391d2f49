/** One bill: its flow at the bank, and whose it is. */
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';

export const page = 'kettro-obp';
export const form = 'obp-form';
export const landing = 'obp-landing-page';

/** A company that the customer pays already. */
export interface Payee {
  readonly payeeInstanceID: string;
  readonly payeeDesc: string;
  readonly payeeName: string;
  readonly accountNumber: string;
}

/** One that he can add. */
export interface Merchant {
  readonly merchantNum: string;
  readonly merchantName: string;
  readonly group: string;
  /** By what it knows its customers. */
  readonly fieldType: readonly DescribedField[];
}

export interface SetUp extends FlowReply {
  readonly accounts?: readonly Account[];
  readonly payees?: readonly Payee[];
  readonly merchants?: readonly Merchant[];
}

interface Bill {
  readonly flow: FormFlow<'obp'>;
  setUp: SetUp;
  payee?: Payee;
}

export const road = new Road<Bill>([page], (scope) => ({
  flow: new FormFlow('obp', scope),
  setUp: { status: 'success', errorCode: '' },
}));
