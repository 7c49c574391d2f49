/** Sends a sign-on, by whatever means the customer proves who he is. */
import { session } from '#base/session';
import { KT } from '#legacy/record/record';
import { noAnswer } from '#legacy/runtime/calls/failure';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { signOffAtBank } from '#legacy/runtime/session/bank';
import { fieldValue, fillFields } from '#legacy/toolkit/elements';
import { setDeepDropElements } from './deep-drop';
import { hideMessages } from './messages';
import { screen, type SignOnFlow, takeStep } from './reply';
import { signon } from './signon';
import { loggedUsers, nameOf } from './users';
import { welcomeMsg } from './welcome';

/** What the bank wants to know beside the credentials, by the field's id. */
const details = (userId: string) => ({
  userid: userId,
  customerNo: userId,
  deeplinkModule: KT.DeepLinkParams?.DeepModule,
  deviceInfo: KT.getDeviceInfo(),
  appVersion: window.appVersion,
  devicePixel: devicePixelRatio,
  // Phones say by which hardware they are known. Browsers don't.
  hardwareBacked: Boolean(KT.getDeviceAttributes()?.hardwareId),
  signedInFlag: nameOf(userId) !== undefined,
  singleUser: loggedUsers().size < 2,
  r47Flow: KT.isR47Flow,
  digipassEnabledBinary: KT.getIsDigiPassSupported().isDigiPassSupported,
});

/** Completes the form that goes along with each step of the sign-on. */
export async function addDetails(userId: string): Promise<void> {
  await KT.touchID._isRememberUserIdChecked();
  setDeepDropElements();
  fillFields(details(userId));
}

/** A sign-off that the bank heard only later would end the new session, and every flow that leads to it. */
export async function catchUpOnSignOff(): Promise<void> {
  if (!(await signOffAtBank())) throw noAnswer('sign-off unheard');
}

/**
 * The secret is the field that holds it; without one, hidden fields have what the phone gave out in its place. Each
 * try begins a flow, unless the customer number has done so.
 */
export async function authenticate(
  userId: string,
  secret?: HTMLInputElement,
  flow: SignOnFlow = new FormFlow('authenticate', session.scope),
): Promise<void> {
  signon.userId = userId;
  KT.touchID.touchIdLoginInitiated = !secret;
  hideMessages();
  welcomeMsg.showPreWelcome();
  // Neither stays in the page. Whoever types his password may have tried his finger before.
  const [typed, token] = [secret?.value ?? '', fieldValue('touchIDToken')];
  fillFields(secret ? { [secret.id]: '', touchIDToken: '', touchIDUName: '' } : { touchIDToken: '' });

  await addDetails(userId);
  const fields = Object.fromEntries(fieldsOfForms('authenticateForm'));
  const secrets = async () => {
    await catchUpOnSignOff();
    return secret ? { [secret.name]: await sealPassword(typed) } : { touchIDToken: token };
  };
  await takeStep(flow, bankStep(screen, '', fields, secrets));
}
