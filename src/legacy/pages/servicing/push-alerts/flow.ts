/** What the pages share, how they ask the bank, and how one step gives way to another. */

import type { StepReply } from '#bank/calls';
import { isSet, listedOrNone, listedIfTold } from '#base/told';
import { KT } from '#legacy/record/record';
import { deviceDetect } from '#legacy/record/page-helpers';
import { bankStep, type FlowOutcome, FormFlow, type Refusal } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { HomeIconClick, isHomeInApp, returnToAccounts, visit } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { pages } from '#legacy/toolkit/pages';
import type { Rendered } from '#legacy/toolkit/templates';
import type { Direction } from '#legacy/toolkit/transitions';
import { type Alert, alertIn, type AlertType } from './alert';
import { texts } from './texts';

const first = 'pushalert/ktro_psn_setUpAlert';

export type Told = StepReply<typeof first, ''>;

type Flag = 'zorvAlertProfExists' | 'okToPushNotification' | 'hasTextMessages';

/** How all that concerns the customer's alerts stands at the bank. */
export interface Dashboard extends Omit<Told, 'alerts' | Flag>, Partial<Readonly<Record<Flag, boolean>>> {
  readonly alerts: readonly Alert[];
  /** The bank has listed them, or said that there are none. */
  readonly areKnown: boolean;
}

export const dashboardIn = ({ alerts, ...told }: Told): Dashboard => ({
  ...told,
  zorvAlertProfExists: isSet(told.zorvAlertProfExists),
  okToPushNotification: isSet(told.okToPushNotification),
  hasTextMessages: isSet(told.hasTextMessages),
  alerts: listedOrNone('alertId', alerts).map(alertIn),
  areKnown: listedIfTold('alertId', alerts) !== undefined,
});

/** One road leads over four pages of the bank's flows. */
type FlowPage = 'pushalert' | 'manageAlert' | 'manageConfirmationAlert' | 'pushDeregister';

interface PushValues {
  flow: FormFlow<FlowPage>;
  /** The customer has come from the details of an account. */
  isFromLedger: boolean;
  /** By which messages reach this phone; empty where none do. */
  deviceToken: string;
  resultData: Dashboard;
  alertTypes: readonly AlertType[];
  /** The alert that is being set up or changed, as far as the customer has got. */
  selectedAlertInfo?: Alert;
}

const pushPage = 'kettro-pushalert';

export const road = new Road([pushPage], (scope): PushValues => ({
  flow: new FormFlow<FlowPage>('pushalert', scope),
  isFromLedger: false,
  deviceToken: '',
  resultData: { alerts: [], areKnown: false },
  alertTypes: [],
}));

/** Back to where the customer has come from. */
const pushMfaCancelCB = (): void => (road.state.isFromLedger ? returnToAccounts() : HomeIconClick());

/** The bank says where the customer goes on from the alerts. Where it says nothing, he returns. */
export async function psnToAccSummary(): Promise<void> {
  if (isHomeInApp() || visit().isFromLumora) return HomeIconClick();
  const { timeZone, simID } = KT.getDeviceAttributes() ?? {};
  const step = bankStep('authenticate/ktro_common_noForm', '', {
    timeZone,
    simID,
    deviceType: deviceDetect(),
    isCompositeCallRequired: 'true',
  });
  const flow = new FormFlow('authenticate', road.scope);
  const outcome = await flow.ask({ ...step, viewmode: 'page', errCallback: () => {} });
  if (outcome.kind !== 'done' || pages.activePage?.id === pushPage) pushMfaCancelCB();
}

/** For steps that change nothing, and for changes that say all of themselves. */
export const asking = { viewmode: 'popup' } as const;
export const changing = { viewmode: 'popup', whereToLook: texts.whereToLook, isWhole: true } as const;

/** Whoever gives up the step-up leaves the alerts, unless he has gone elsewhere by then. */
export async function heed<Reply>(
  sending: Promise<FlowOutcome<Reply>>,
  goOn: (reply: Reply) => void,
  refuse?: (refusal: Refusal) => void,
): Promise<void> {
  await follow(sending, goOn, refuse);
  if ((await sending).kind === 'left' && pages.activePage?.id === pushPage) pushMfaCancelCB();
}

/** The way in. */
export function askForAlerts() {
  const step = bankStep(first, '', { deviceToken: road.state.deviceToken });
  return road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true });
}

/** After a change. Where the reply doesn't say how things stand now, the bank is asked again. */
export function renewed(reply: Told, show: (now: Dashboard) => void): void {
  if (reply.alerts) show(dashboardIn(reply));
  else void heed(askForAlerts(), (now) => show(dashboardIn(now)));
}

/** The steps that the address names. */
const hashes: ReadonlyMap<string, string> = new Map([
  ['eligibleaccounts', 'pushdashBoard'],
  ['createNickname', 'createNickName'],
  ['alertTypesDisplay', 'pushConfirmation'],
  ['kettro-alertEditAccount', 'alertEditAccount'],
]);

/** No password outlasts the step that has asked for it. */
const emptyPasswords = () => emptyFields(document.getElementById(pushPage), '[type=password]');

/** Draws a step as things are now, and shows it. */
export function showStep(id: string, drawn: Rendered, direction?: Direction): void {
  emptyPasswords();
  const isShown = shownStep(document.getElementById(pushPage))?.id === id;
  const [focused, top] = [document.activeElement?.id, scrollY];
  showSteps(pushPage, drawn, direction);
  if (isShown) {
    // The customer stays where he is.
    if (focused) document.getElementById(focused)?.focus();
    scrollTo(0, top);
  } else {
    const hash = hashes.get(id);
    if (hash) browserFunc.setHashValue(hash);
  }
}

/** Back to a step as the customer has left it. */
export function returnToStep(id: string): void {
  emptyPasswords();
  goToStep(id, 'reverse');
}
