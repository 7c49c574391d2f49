/** One top-up: its flow at the bank, and whose phone it is for. */
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';

export const page = 'kettro-mtuSetUp';
export const form = 'mtuForm';
/** Where the top-up is entered. */
export const setUpStep = 'mtuFieldInfo';

interface Payee {
  readonly payeeId: string;
  readonly payeeDesc: string;
  readonly phoneNumber: string;
  readonly operator: string;
}

export interface SetUp extends FlowReply {
  readonly accounts?: readonly Account[];
  readonly payees?: readonly Payee[];
  /** Of a new payee. */
  readonly fieldType?: readonly DescribedField[];
  /** The one that has just been saved. */
  readonly addedPayeeId?: string;
}

interface TopUp {
  readonly flow: FormFlow<'mtuSetUp'>;
  setUp: SetUp;
  /** A payee's id, or "adHoc" for a number that is typed. */
  destination: string;
  /** As the bank has described it, by the destination and the operator. */
  fieldType: readonly DescribedField[];
}

export const road = new Road<TopUp>([page], (scope) => ({
  flow: new FormFlow('mtuSetUp', scope),
  setUp: { status: 'success', errorCode: '' },
  destination: '',
  fieldType: [],
}));
