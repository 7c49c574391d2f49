/** The pages of alerts by push message. They load when the customer first wants them. */
import '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { watchAccounts } from './accounts';
import { checkSelected } from './cheques';
import { displayalertDashboard, editDashboardAlert, revealDelete } from './dashboard';
import { addAccounts, deleteAlert, openAlert, removeAlert, saveBAOrCCAlert } from './edit';
import { psnToAccSummary } from './flow';
import { callManageAlertScreen, saveManagedAlerts, toggleToolTip } from './manage';
import { leavePassword, pwdReentrySubmit } from './password';
import { deRegisterPushDevice, doneDashBoardAlert, saveNickname, skipNickname } from './phone';
import './push-alerts.css';
import { chooseType, confirmAlert, go, setUpAlert, stepOf } from './set-up';
import { flipAlerts, flipOffers, stopTextMessages } from './switches';

export { pushNotificationMenuCall } from './phone';

const row = '.pn-la-setupAlertContainer';

/** A switch shows what the bank has agreed to, not what the customer is about to ask for. */
const unmoved = (flip: () => void) => (_: HTMLElement, event: Event) => {
  event.preventDefault();
  flip();
};

bind(document, {
  'tap .pushLeave, #pushDeregisteredDone': () => void psnToAccSummary(),
  'tap .pushBack': () => displayalertDashboard(),

  'tap #nickNameSave': saveNickname,
  'tap #nickNameSkip': skipNickname,

  [`swipeleft ${row}`]: revealDelete,
  [`tap ${row} > .step-row`]: openAlert,
  [`tap ${row} > .subAlertLeftDelete`]: removeAlert,
  'tap #editDashboardAlert': editDashboardAlert,
  'tap #doneDashBoardAlert': doneDashBoardAlert,
  'tap #flip-mini': unmoved(flipAlerts),
  'tap #pushOffers': unmoved(flipOffers),
  'tap #pushStopTexts': stopTextMessages,
  'tap #pushDeregister': deRegisterPushDevice,

  'tap #pushManage': callManageAlertScreen,
  'tap #manageAlertContent .helpIconImage': toggleToolTip,
  'tap #pushSaveManaged': saveManagedAlerts,
  'tap #pwdReentryContinue': pwdReentrySubmit,
  'tap .pushPasswordBack': leavePassword,

  'tap #pushNewAlert': setUpAlert,
  'tap #alertTypesDisplay [data-type]': chooseType,
  'tap .pushStepOn': (button) => go(stepOf(button)),
  'tap .pushStepBack': (button) => go(stepOf(button), 'reverse'),
  'input #kettro-psnccaccounts': watchAccounts,
  'input #kettro-psncheckcleared': checkSelected,
  'tap #psnConfirm': confirmAlert,

  'tap #pushAddAccounts': addAccounts,
  'tap #saveBAOrCCAlert': saveBAOrCCAlert,
  'tap #pushDeleteAlert': deleteAlert,
});
