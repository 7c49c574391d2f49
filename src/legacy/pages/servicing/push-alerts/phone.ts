/** The phone that the alerts come to: it is registered on the way in, named, and taken off again. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { makeAlertsFalse } from '#legacy/runtime/navigation/page-globals';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { begin } from '#legacy/runtime/steps/show-steps';
import { fieldValue } from '#legacy/toolkit/elements';
import { displayalertDashboard, nameInput } from './dashboard';
import renderDeregistered from './deregistered.hbs';
import { askForAlerts, changing, dashboardIn, heed, renewed, road, showStep } from './flow';
import renderNickname from './nickname.hbs';
import { register } from './registration';

/** The way in. */
export async function pushNotificationMenuCall(): Promise<void> {
  road.end();
  road.state.isFromLedger = window.isAccountLedgerAlertClicked;
  makeAlertsFalse();
  const deviceToken = await road.scope.during(holdPageFor(register(), road.scope));
  road.state.deviceToken = deviceToken;
  return begin(askForAlerts(), (reply) => {
    displayalertDashboard(dashboardIn(reply));
    if (reply.nickname === undefined) createDeviceNickName();
  });
}

function createDeviceNickName(): void {
  showStep('createNickname', renderNickname({ nameInput: nameInput() }));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.pnCreateNickName);
}

function name(fields: {
  readonly nicknameAction: 'create' | 'cancel';
  readonly deviceNickname?: string;
}): void {
  const step = bankStep('pushalert/ktro_psn_setUpAlert', 'nickname', fields);
  void heed(road.state.flow.submit({ ...step, ...changing, viewmode: 'page' }), (reply) =>
    renewed(reply, displayalertDashboard),
  );
}

export const saveNickname = (): void =>
  name({ nicknameAction: 'create', deviceNickname: fieldValue('enterDeviceNickNameInput') });

export const skipNickname = (): void => name({ nicknameAction: 'cancel' });

/** Ends the editing of the alerts, in which the phone may have got another name. */
export function doneDashBoardAlert(): void {
  const deviceNickname = fieldValue('deviceNickname');
  if (deviceNickname === (road.state.resultData.nickname ?? '')) displayalertDashboard();
  else name({ nicknameAction: 'create', deviceNickname });
}

/** By which the bank knows the phone, and where a deep link wanted to lead. */
const deviceForm = () => ({
  deviceToken: road.state.deviceToken,
  pushDisallow: road.state.deviceToken ? 'N' : 'Y',
  deviceInfo: KT.getDeviceInfo(),
  deepDrop: fieldValue('deepDrop'),
  accIndex: fieldValue('accIndex'),
  isSMSDeenroll: '',
});

export function deRegisterPushDevice(): void {
  const fields = { ...deviceForm(), Deenrollment: 'true' };
  const step = bankStep('pushDeregister/ktro_psn_setUpAlert', '', fields);
  void heed(road.state.flow.submit({ ...step, ...changing, viewmode: 'page' }), () =>
    showStep('pushDeregistered', renderDeregistered({})),
  );
}
