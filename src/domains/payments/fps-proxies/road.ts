import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { FpsProxy, FpsSourceAccount } from './proxies';

const shell = 'fps-register-krq';

/** What the customer does at each address. */
export const steps = {
  overview: `${shell}/fpsProxySelection`,
  link: `${shell}/fpsProxyLink`,
  terms: `${shell}/fpsTerms`,
  verifyEmail: `${shell}/fpsProxyEmailVerify`,
  manage: `${shell}/fpsProxyManage`,
  delinkElsewhere: `${shell}/fpsDelinkOtherBanks`,
  confirmation: `${shell}/fpsProxyConfirmation`,
} as const;

export type FlowType = 'register' | 'update' | 'reactivate' | 'delink' | 'elsewhere';

interface Visit {
  proxyListObj: readonly FpsProxy[];
  currentProxy?: FpsProxy;
  /** What was chosen for the current proxy. */
  selectSrcObj?: FpsSourceAccount;
  toggleStateObj?: boolean;
  readonly change: Submission;
  /** Of an e-mail address, after its registration. */
  readonly verification: Submission;
  flowType?: FlowType;
}

/** From the overview to the result of one change. */
export const fpsRoad = new Road(
  (scope): Visit => ({
    proxyListObj: [],
    change: new Submission(scope),
    verification: new Submission(scope),
  }),
  steps.overview,
);

/** Which one a step is about. Its guard has seen to it that there is one. */
export function chosenProxy(): FpsProxy {
  const { currentProxy } = fpsRoad.state;
  if (!currentProxy) throw new Error('No proxy has been chosen');
  return currentProxy;
}
