import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { callFlow } from '#legacy/runtime/flow/call-flow';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';

/** Sends the passwords to a page of the bank's flows. Without a reply the customer knows why there is none. */
export async function sendPasswords(
  pagename: 'changePassword' | 'resetPassword',
  passwords: Readonly<Record<string, string>>,
): Promise<FlowReply | undefined> {
  blockPage();
  try {
    const sealed = Object.entries(passwords).map(async ([name, text]) => [name, await sealPassword(text)]);
    const secrets = Object.fromEntries(await Promise.all(sealed)) as typeof passwords;
    return await callFlow({
      pagename,
      viewmode: 'page',
      formModel: { ...KT.fromValues, _eventId: 'submit', ...secrets },
      screenName: `ktro_password_${pagename}`,
    });
  } catch {
    showAjaxErrorPopup();
    return undefined;
  } finally {
    unblockUI();
  }
}
