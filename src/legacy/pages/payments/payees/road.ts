import type { StepReply } from '#bank/calls';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Payee } from '../shared/payee';

export const page = 'kettro-payeeMgmt';

export const name = 'payeeMgmt/ktro_pmt_viewPayee';

export type PayeeList = StepReply<typeof name, 'viewPayees'>;

export interface Opening {
  /** Straight to the form for a new payee. */
  readonly isAdding?: boolean;
  /** A payment waits for the new payee. */
  readonly payment?: { readonly accountId?: string };
  /** The customer has come by the choice between payees and accounts elsewhere. */
  readonly isFromDecision?: boolean;
}

interface State {
  readonly flow: FormFlow<'payeeMgmt'>;
  opening: Opening;
  list?: PayeeList;
  /** Who is being changed. */
  edited?: Payee;
  /** Who was saved last. */
  saved?: Payee;
}

export const road = new Road<State>([page], (scope) => ({
  flow: new FormFlow('payeeMgmt', scope),
  opening: {},
}));

/** Calls whose reply stays on the page. */
export const inPlace = { viewmode: 'popup' } as const;
