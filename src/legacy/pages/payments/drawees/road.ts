import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { joined } from '#base/text';
import { isSet, listedOrNone, isYes } from '#base/told';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';

export const page = 'kettro-drawee-mgmt';
export const form = 'draweeMgmt';

/** The screen of all steps but the first. */
export const screen = 'draweeAccDetails/ktro_dmt_draweeListAccess';

export type DraweeList = StepReply<'draweeAccDetails/ktro_common_noForm', ''>;

/** One of the customer's accounts at other banks. */
interface Drawee {
  readonly id: string;
  readonly name: string;
  readonly note: string;
  /** It shows first. */
  readonly isPreferred: boolean;
}

export const draweesIn = ({ drawees }: DraweeList): readonly Drawee[] =>
  listedOrNone('accountUUID', drawees).map(({ accountUUID: id, accountName, bankName, ...told }) => ({
    id,
    // The customer need not give it one.
    name: accountName || joined(', ', bankName, told.accountNumber),
    note: accountName ? joined(', ', bankName, told.accountNumber) : '',
    isPreferred: isYes(told.preferredAccount),
  }));

/** What the bank says of the one that is open counts, and else what the list has said. */
export const draweeIn = (
  { accountLevelDetails: told = {} }: StepReply<typeof screen, 'getDraweeDetails'>,
  listed: Drawee,
): Drawee => ({
  ...listed,
  name: told.accountName || listed.name,
  isPreferred: told.preferredAccount ? isSet(told.preferredAccount) : listed.isPreferred,
});

interface State {
  readonly flow: FormFlow<'draweeAccDetails'>;
  drawees: readonly Drawee[];
  /** What a new one needs. */
  fields: readonly DescribedField[];
  /** The one that is open, and into which accounts money can be brought from there. */
  opened?: Drawee;
  accounts: readonly Account[];
}

export const road = new Road<State>([page], (scope) => ({
  flow: new FormFlow('draweeAccDetails', scope),
  drawees: [],
  fields: [],
  accounts: [],
}));

/** Calls whose reply stays on the page. */
export const inPlace = { viewmode: 'popup' } as const;

/** Of the account that is open. */
export const openId = (): string => road.state.opened?.id ?? '';
