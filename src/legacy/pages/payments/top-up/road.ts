/** One top-up: its flow at the bank, and whose phone it is for. */
import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';

export const page = 'kettro-mtuSetUp';
/** Where the top-up is entered. */
export const setUpStep = 'mtuFieldInfo';

export type SetUp = WithAccounts<StepReply<'mtuSetUp/ktro_common_noForm', ''>, 'accounts'>;

interface TopUp {
  readonly flow: FormFlow<'mtuSetUp'>;
  setUp: SetUp;
  /** A payee's id, or "adHoc" for a number that is typed. */
  destination: string;
  /** As the bank has described it, by the destination and the operator. */
  fieldType: readonly DescribedField[];
  /** Of phones whose number is typed, where the bank describes nothing. */
  operators?: DescribedField['values'];
}

export const road = new Road<TopUp>([page], (scope) => ({
  flow: new FormFlow('mtuSetUp', scope),
  setUp: {},
  destination: '',
  fieldType: [],
}));
