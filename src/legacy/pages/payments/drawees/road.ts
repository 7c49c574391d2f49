import type { StepReply } from '#bank/calls';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';

export const page = 'kettro-drawee-mgmt';
export const form = 'draweeMgmt';

/** The screen of all steps but the first. */
export const screen = 'draweeAccDetails/ktro_dmt_draweeListAccess';

export type DraweeList = StepReply<'draweeAccDetails/ktro_common_noForm', ''>;
export type Drawee = NonNullable<DraweeDetails['accountLevelDetails']>;
export type DraweeDetails = WithAccounts<StepReply<typeof screen, 'getDraweeDetails'>, 'accounts'>;

interface State {
  readonly flow: FormFlow<'draweeAccDetails'>;
  list?: DraweeList;
  /** The account that is open. */
  details?: DraweeDetails;
}

export const road = new Road<State>([page], (scope) => ({
  flow: new FormFlow('draweeAccDetails', scope),
}));

/** Calls whose reply stays on the page. */
export const inPlace = { viewmode: 'popup' } as const;

/** Of the account that is open. */
export const openId = (): string => road.state.details?.accountLevelDetails?.accountUUID ?? '';
