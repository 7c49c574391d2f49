/** What comes to the phone at all: the alerts as a whole, news and offers, and text messages beside them. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { displayalertDashboard } from './dashboard';
import { asking, changing, dashboardIn, heed, renewed, road, type Told } from './flow';
import { showPasswordReentry } from './password';
import { askFirst } from './popups';
import { texts } from './texts';

const screen = 'pushalert/ktro_psn_setUpAlert';

/** Unless the bank says otherwise. */
const areOn = () => road.state.resultData.pushBtnStatus !== 'N';

export function flipAlerts(): void {
  if (areOn()) toggleOffPopup();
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
  const pushBtnStatus = areOn() ? 'N' : 'Y';
  const step = bankStep(screen, 'alertStateChange', { pushBtnStatus });
  void heed(road.state.flow.ask({ ...step, ...asking }), (reply) =>
    showPasswordReentry(reply, 'alertStateChange'),
  );
}

export function flipOffers(): void {
  const { okToPushNotification: areOn } = road.state.resultData;
  if (areOn === undefined) askWhetherOffers();
  else if (areOn) marketingDeactivatePopup();
  else setOffers(true);
}

/** Nobody knows what a flip would mean. */
const askWhetherOffers = () =>
  showPopup({
    popupid: 'pushAlertBlock',
    heading: texts.offers,
    content: texts.offersWanted,
    leftLabel: commonTexts.no,
    leftBtnFunc: () => cancelPopup(() => setOffers(false)),
    rightLabel: commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => setOffers(true)),
  });

const marketingDeactivatePopup = () =>
  askFirst('pushAlertBlock', KT.getmarketingAlertPopupContent(), () => setOffers(false));

function setOffers(okToPushNotification: boolean): void {
  const step = bankStep(screen, 'marketingAlerts', { okToPushNotification });
  void heed(road.state.flow.submit({ ...step, ...changing }), (reply) =>
    // What is agreed holds, whether the bank repeats it or not.
    renewed(reply, (now) =>
      displayalertDashboard({
        ...now,
        okToPushNotification: now.okToPushNotification ?? okToPushNotification,
      }),
    ),
  );
}

export function stopTextMessages(): void {
  const step = { ...bankStep(screen, 'smsDeenroll', { isSMSDeenroll: true }), expects: 'SMSDeenrollConf' };
  void heed(road.state.flow.submit({ ...step, ...changing }), pushSmsEnabledcallback);
}

function pushSmsEnabledcallback(reply: Told): void {
  const { header, content, LeftCTA } = KT.getSmsAlertDeEnrolledPopUp() ?? {};
  // The bank may say no more than its yes.
  const now = reply.alerts ? dashboardIn(reply) : { ...road.state.resultData, hasTextMessages: false };
  const goOn = () => displayalertDashboard(now);
  if (!header?.message && !content?.message) return goOn();
  showPopup({
    popupid: 'smsAlertConfirm',
    heading: header?.message,
    content: safeMarkup(content?.message, 'content'),
    leftLabel: LeftCTA?.message ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(goOn),
  });
}
