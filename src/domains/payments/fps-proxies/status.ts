import { fillIn } from '#base/text';
import { DEACTIVATE, type FpsProxy } from './proxies';
import type { Texts } from './texts';

/** What has become of a proxy, in the lists of the screens and of the pages. */
export function statusOf(
  {
    registeredAccountNoUUID,
    registeredAccountName: account = '',
    registrationIDStatus,
    otherBanks,
  }: FpsProxy,
  texts: Texts,
): string {
  if (registrationIDStatus === DEACTIVATE) return texts.Txt_Deactivated;
  if (registeredAccountNoUUID) return fillIn(texts.Txt_Linked, { account });
  return otherBanks.length > 0 ? texts.Txt_Elsewhere : texts.Txt_NotLinked;
}

/** An FPS identifier comes from the bank, and goes back to it. */
export const delinkWarning = ({ regType }: FpsProxy, texts: Texts): string =>
  regType === 'fpsIdentifier' ? texts.Txt_DeLinkIdentifier : texts.Txt_DeLink;

/** Where money goes that names no bank. */
export function defaultNote({ otherBanks }: FpsProxy, isDefault: boolean | undefined, texts: Texts): string {
  if (otherBanks.length === 0) return texts.Txt_OnlyBank;
  return isDefault ? texts.Txt_Default : texts.Txt_NotDefault;
}
