import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';

export const page = 'kettro-drawee-mgmt';
export const form = 'draweeMgmt';

interface Drawee {
  readonly accountUUID: string;
  readonly accountName: string;
  /** "Y" or "N". */
  readonly preferredAccount: string;
}

export interface DraweeList extends FlowReply {
  readonly drawees?: readonly (Drawee & { readonly accountNumber: string; readonly bankName: string })[];
  /** What a new one needs. */
  readonly fieldType?: readonly DescribedField[];
}

export interface DraweeDetails extends FlowReply {
  readonly accountLevelDetails?: Drawee;
  readonly fieldType?: readonly DescribedField[];
  /** Into which money can be collected. */
  readonly accounts?: readonly Account[];
}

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
export const inPlace = { viewmode: 'popup', screenName: 'ktro_dmt_draweeListAccess' } as const;
