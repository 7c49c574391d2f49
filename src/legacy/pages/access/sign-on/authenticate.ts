/** Sends a sign-on, by whatever means the customer proves who he is. */
import { KT } from '#legacy/record/record';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { commonLogger } from '#legacy/runtime/log/log';
import { unblockUI } from '#legacy/runtime/page/loader';
import { fillFields } from '#legacy/toolkit/elements';
import { setDeepDropElements } from './deep-drop';
import { takeStep } from './flow-step';
import { hideMessages, showMobileSignonErrorPanel } from './messages';
import { takeReply } from './reply';
import { signon } from './signon';
import { loggedUsers } from './users';
import { welcomeMsg } from './welcome';

/** What the bank wants to know beside the credentials, by the field's id. */
const details = (userId: string) => ({
  userid: userId,
  customerNo: userId,
  deeplinkModule: KT.DeepLinkParams?.DeepModule,
  deviceInfo: KT.getDeviceInfo(),
  appVersion: window.appVersion,
  devicePixel: devicePixelRatio,
  signedInFlag: loggedUsers().has(userId),
  singleUser: loggedUsers().size < 2,
  r47Flow: KT.isR47Flow,
  digipassEnabledBinary: KT.getIsDigiPassSupported().isDigiPassSupported,
});

/** The secret is the field that holds it; without one, hidden fields have what the phone gave out in its place. */
export async function authenticate(userId: string, secret?: HTMLInputElement): Promise<void> {
  signon.userId = userId;
  if (KT.touchID) KT.touchID.touchIdLoginInitiated = !secret;
  hideMessages();
  welcomeMsg.showPreWelcome();
  try {
    await KT.touchID?._isRememberUserIdChecked?.();
    setDeepDropElements();
    fillFields(details(userId));
    // Whoever types his password may have tried his finger before.
    if (secret) fillFields({ touchIDToken: '', touchIDUName: '' });
    if (secret) secret.value = await sealPassword(secret.value);
  } catch (error) {
    commonLogger(error);
    unblockUI();
    return showMobileSignonErrorPanel(KT.getHttp500ErrorMsg() ?? '');
  }
  takeStep(takeReply);
  // The form has been read. A step-up sends it once more, without the secret.
  if (secret) secret.value = '';
}
