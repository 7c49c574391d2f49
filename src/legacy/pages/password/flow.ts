import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { encryptSecret } from '../../runtime/crypto/secret';
import { appController } from '../../runtime/flow/app-controller';
import { blockPage, unblockUI } from '../../runtime/page/loader';
import { showAjaxErrorPopup } from '../../runtime/page/network';

const seal = (password: string): string | Promise<string> =>
  KT.getfieldEligibleForEncryption().isPasswordSupportedDoubleEncryption === 'true'
    ? encryptSecret(password, 'pwd')
    : password;

/** Sends the passwords to a page of the bank's flows. The reply comes after any further proof, a refusal too. */
export async function sendPasswords(
  pagename: 'changePassword' | 'resetPassword',
  passwords: Readonly<Record<string, string>>,
  hear: (reply: FlowReply) => void,
): Promise<void> {
  blockPage();
  try {
    const sealed = Object.entries(passwords).map(async ([name, text]) => [name, await seal(text)] as const);
    const formModel = {
      ...KT.fromValues,
      _eventId: 'submit',
      ...Object.fromEntries(await Promise.all(sealed)),
    };
    callFlow(pagename, formModel, hear);
  } catch {
    showAjaxErrorPopup();
  }
}

export const callFlow = (
  pagename: string,
  formModel: Readonly<Record<string, string>>,
  hear: (reply: FlowReply) => void,
): void =>
  void appController({
    appname: 'kettro',
    pagename,
    viewmode: 'page',
    formModel,
    screenName: `ktro_password_${pagename}`,
    errCallback: (errorMsg) => hear({ status: 'error', errorCode: '', errorMsg }),
    callback: (reply) =>
      KT.mfa?.mfaUserFlowChecks(reply, {
        goOn(answer) {
          unblockUI();
          hear(answer);
        },
      }),
  });
