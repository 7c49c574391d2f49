/** What comes to the phone at all: the alerts as a whole, news and offers, and text messages beside them. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { displayalertDashboard } from './dashboard';
import { ask, change, type Dashboard, road } from './flow';
import { showPasswordReentry } from './password';
import { askFirst } from './popups';

export function flipAlerts(): void {
  if (road.state.resultData.pushBtnStatus === 'Y') toggleOffPopup();
  else togglebutton();
}

function toggleOffPopup(): void {
  const wording = KT.gettoggleoffPopup();
  const labels = wording && {
    contentTxt: wording.content,
    leftLabel: wording.LeftCTA,
    rightLabel: wording.RightCTA,
  };
  askFirst('toggleoffPopup', labels, togglebutton);
}

function togglebutton(): void {
  const pushBtnStatus = road.state.resultData.pushBtnStatus === 'Y' ? 'N' : 'Y';
  const step = { event: 'alertStateChange', fields: { pushBtnStatus } };
  ask(step, showPasswordReentry);
}

export function flipOffers(): void {
  if (road.state.resultData.okToPushNotification) marketingDeactivatePopup();
  else setOffers(true);
}

const marketingDeactivatePopup = () =>
  askFirst('pushAlertBlock', KT.getmarketingAlertPopupContent(), () => setOffers(false));

const setOffers = (okToPushNotification: boolean) =>
  change({ event: 'marketingAlerts', fields: { okToPushNotification } }, displayalertDashboard);

export const stopTextMessages = (): void =>
  change(
    { event: 'smsDeenroll', fields: { isSMSDeenroll: true }, expects: 'SMSDeenrollConf' },
    pushSmsEnabledcallback,
  );

function pushSmsEnabledcallback(reply: Dashboard): void {
  const wording = KT.getSmsAlertDeEnrolledPopUp();
  // The bank may say no more than its yes.
  const now = { ...road.state.resultData, hasTextMessages: false, ...reply };
  const goOn = () => displayalertDashboard(now);
  if (!wording) return goOn();
  showPopup({
    popupid: 'smsAlertConfirm',
    heading: wording.header.message,
    content: safeMarkup(wording.content.message, 'content'),
    leftLabel: wording.LeftCTA.message,
    leftBtnFunc: () => cancelPopup(goOn),
  });
}
