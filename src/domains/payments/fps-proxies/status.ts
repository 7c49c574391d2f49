import { fillIn } from '#base/text';
import { DEACTIVATE, type FpsProxy, type ProxyKind } from './proxies';
import type { Texts } from './texts';

type Word = 'setDefault' | 'isDefault' | 'linkedTo' | 'reactivate';

const mobile = {
  setDefault: 'Lbl_FPS120_SetDefault',
  isDefault: 'Txt_FPS_DeLinkMobile_120_DefaultReceivingBank',
  linkedTo: 'Txt_FPS_DeLinkMobile_120_LinkedTo',
  reactivate: 'Btn_FPS_DeLinkFPSIdentifier_140_Reactivate',
} as const;

/** Each kind has its own words for the same things. */
const words = {
  MobileNo: mobile,
  emailAddress: {
    ...mobile,
    setDefault: 'Lbl_FPS130_SetDefault',
    isDefault: 'Txt_FPS_DeLinkEmail_130_DefaultReceivingBank',
    linkedTo: 'Txt_FPS_DeLinkEmail_130_LinkedTo',
  },
  fpsIdentifier: { ...mobile, linkedTo: 'Txt_FPS_DeLinkFPSIdentifier_140_LinkedTo' },
  HKID: {
    ...mobile,
    setDefault: 'Lbl_FPS150_SetDefault',
    linkedTo: 'Txt_FPS_DeLinkHKID_150_LinkedTo',
    reactivate: 'Btn_FPS_DeLinkHKID_150_Reactivate',
  },
} as const satisfies Readonly<Record<ProxyKind, Readonly<Record<Word, keyof Texts>>>>;

export const wordFor = (word: Word, { regType }: FpsProxy, texts: Texts): string =>
  texts[words[regType][word]];

/** What has become of a proxy, in the lists of the screens and of the pages. */
export function statusOf(
  { isLinked, registeredAccountName: account, registrationIDStatus, otherBanks }: FpsProxy,
  texts: Texts,
): string {
  if (registrationIDStatus === DEACTIVATE) return texts.Txt_Deactivated;
  if (isLinked) return account ? fillIn(texts.Txt_Linked, { account }) : texts.Txt_LinkedHere;
  return otherBanks.length > 0 ? texts.Txt_Elsewhere : texts.Txt_NotLinked;
}

/** An FPS identifier comes from the bank, and goes back to it. */
export const delinkWarning = ({ regType }: FpsProxy, texts: Texts): string =>
  regType === 'fpsIdentifier' ? texts.Txt_DeLinkIdentifier : texts.Txt_DeLink;

/** Where money goes that names no bank. */
export const defaultNote = (isDefault: boolean | undefined, texts: Texts): string =>
  isDefault ? texts.Txt_Default : texts.Txt_NotDefault;
