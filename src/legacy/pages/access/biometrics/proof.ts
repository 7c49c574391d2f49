/** Before something risky, customers prove that they know their password, whatever they signed on with. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { bind, fieldValue } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { appController } from '#legacy/runtime/flow/app-controller';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import render from './templates/proof.hbs';
import { texts } from './texts';

const dialog = document.createElement('dialog');
dialog.id = 'touchIdHrt';
dialog.className = 'popup';
dialog.setAttribute('aria-labelledby', 'hrtHeader');

let isAvailable = true;

export const touchIdHrt = {
  /** Whether the bank takes the password within the session. */
  setHrtAvailability(eligibility: unknown): void {
    isAvailable = String(eligibility) !== 'false';
  },

  /** Shows what the bank has against the last password, too. */
  showHrt(): void {
    unblockUI();
    if (!isAvailable) return offerSignOn();
    const { status, errorMsg } = window.resultData ?? {};
    const cancelLabel = KT.tidHrtContent.getContent()?.VAZTouchID_CNL ?? commonTexts.cancel;
    showMarkup(dialog, render({ problem: status === 'success' ? '' : errorMsg, cancelLabel }));
    document.body.append(dialog);
    dialog.showModal();
  },
};

const offerSignOn = () =>
  showPopup({
    popupid: 'hrtSignOn',
    content: texts.needsPasswordSession,
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    leftBtnFunc: () => cancelPopup(giveUp),
    rightLabel: texts.signOn,
    rightBtnFunc: () => cancelPopup(() => void goToSignonPage()),
  });

bind(dialog, {
  'tap #hrtSubmit': (_, event) => {
    event.preventDefault();
    const password = fieldValue('hrtPassword');
    if (password) void prove(password);
  },
  'tap #hrtCancel': giveUp,
  'cancel #touchIdHrt': giveUp,
});

async function prove(password: string): Promise<void> {
  blockPage();
  try {
    tellFlow('submit', { password: await sealPassword(password) }, (reply) => reply);
  } catch {
    giveUp();
  }
}

/** For whoever waits it is as if the bank had refused. */
function giveUp(): void {
  blockPage();
  const errorMsg = texts.nothingChanged;
  tellFlow('cancel', {}, (reply) => ({ ...reply, status: 'error', errorMsg }));
}

function tellFlow(
  deed: 'submit' | 'cancel',
  fields: { readonly password?: string },
  read: (reply: FlowReply) => FlowReply,
): void {
  dialog.close();
  // Nothing that was typed stays.
  dialog.replaceChildren();
  void appController({
    appname: 'kettro',
    pagename: KT.ltPageName,
    viewmode: 'page',
    formModel: { ...KT.fromValues, _eventId: deed, ...fields },
    screenName: 'ktro_common_noForm',
    callback: (reply) => KT.mfa?.mfaUserFlowChecks(read(reply)),
    errCallback: (errorMsg) => KT.mfa?.mfaUserFlowChecks({ status: 'error', errorCode: '', errorMsg }),
  });
}
