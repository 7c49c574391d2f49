/** The phone that the alerts come to: it is registered on the way in, named, and taken off again. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { makeAlertsFalse } from '#legacy/runtime/navigation/page-globals';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { begin } from '#legacy/runtime/steps/show-steps';
import { fieldValue } from '#legacy/toolkit/elements';
import { displayalertDashboard, nameInput } from './dashboard';
import renderDeregistered from './deregistered.hbs';
import { change, type Dashboard, road, showStep } from './flow';
import renderNickname from './nickname.hbs';
import { register } from './registration';

/** The way in. */
export async function pushNotificationMenuCall(): Promise<void> {
  road.end();
  road.state.isFromLedger = window.isAccountLedgerAlertClicked;
  makeAlertsFalse();
  const deviceToken = await road.scope.during(holdPageFor(register(), road.scope));
  road.state.deviceToken = deviceToken;
  const start = {
    fields: { deviceToken },
    viewmode: 'page',
    screenName: 'ktro_psn_setUpAlert',
  } as const;
  return begin(road.state.flow.ask(start), (reply: Dashboard) => {
    displayalertDashboard(reply);
    if (reply.nickname === undefined) createDeviceNickName();
  });
}

function createDeviceNickName(): void {
  showStep('createNickname', renderNickname({ nameInput: nameInput() }));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.pnCreateNickName);
}

const name = (fields: { readonly nicknameAction: 'create' | 'cancel'; readonly deviceNickname?: string }) =>
  change({ event: 'nickname', fields, viewmode: 'page' }, displayalertDashboard);

export const saveNickname = (): void =>
  name({ nicknameAction: 'create', deviceNickname: fieldValue('enterDeviceNickNameInput') });

export const skipNickname = (): void => name({ nicknameAction: 'cancel' });

/** Ends the editing of the alerts, in which the phone may have got another name. */
export function doneDashBoardAlert(): void {
  const deviceNickname = fieldValue('deviceNickname');
  if (deviceNickname === road.state.resultData.nickname) displayalertDashboard();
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
  const step = {
    pagename: 'pushDeregister',
    fields: { ...deviceForm(), Deenrollment: 'true' },
    viewmode: 'page',
  } as const;
  change(step, () => showStep('pushDeregistered', renderDeregistered({})));
}
