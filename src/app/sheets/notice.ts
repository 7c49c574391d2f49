import { memberAt, textAt } from '#base/member-at';
import type { MaintenanceMode } from '#core/app/maintenance';
import { type ErrorNotice, isOffline, type WhereToLook } from '#core/market/error-notices';
import type { Notification } from '#core/step-up/notification-service';
import type { PopupTexts } from './texts';

/** What the error popup shows. Title and paragraphs may hold markup. */
export interface Notice {
  readonly title: string;
  readonly paragraphs: readonly string[];
  readonly phoneNumber?: string;
  readonly button: string;
  readonly tryAgain?: () => void;
}

/** An error of a component screen. */
export function noticeOfError(error: ErrorNotice, texts: PopupTexts): Notice {
  if (error.whereToLook) return noticeOfUnknown(error.whereToLook, texts);
  const { about, tryAgain } = error;
  if (about) {
    const words = { title: texts[`Hdr_${about}`], paragraphs: [texts[`Txt_${about}`]] };
    return { ...words, button: texts.Btn_Close, tryAgain };
  }
  const usual = usualNotice(isOffline(error), error.customMessage, texts);
  const title = error.customTitle || usual.title;
  // Nothing is said twice.
  const said = `${title}. `;
  const paragraphs = usual.paragraphs.map((text) => (text.startsWith(said) ? text.slice(said.length) : text));
  return { ...usual, title, paragraphs };
}

/** What a design-system page publishes as `COMMON_ERROR`. */
export function noticeOfPage({ message, extras }: Notification, texts: PopupTexts): Notice {
  const messageType = textAt(extras, 'messageType');
  const isOwn = messageType === 'CUSTOMMESSAGE' && Boolean(memberAt(extras, 'customMessage'));
  if (!isOwn) return usualNotice(messageType === 'NETWORK', message, texts);
  const own = (name: string) => textAt(extras, `customMessage.${name}`);
  return {
    // A blank stands for none.
    title: own('errHeaderText').trim(),
    paragraphs: ['errHeaderContent', 'errDescription', 'errDescription2'].map(own).filter(Boolean),
    phoneNumber: own('errPhoneNumber'),
    button: own('errBtnText') || texts.Btn_Close,
  };
}

const noticeOfUnknown = (where: WhereToLook, texts: PopupTexts): Notice => ({
  title: texts.Hdr_Unknown,
  paragraphs: [typeof where === 'string' ? texts[`Txt_Unknown_${where}`] : where.text],
  button: texts.Btn_Close,
});

/** What is on while the customer is in the app, or will be soon. */
export const noticeOfMaintenance = (bank: MaintenanceMode, texts: PopupTexts): Notice => ({
  title: bank.ongoingEnabled ? texts.Hdr_Maintenance : bank.scheduledMessageHdr,
  paragraphs: [bank.ongoingEnabled ? bank.ongoingMessage : bank.scheduledMessageTxt].filter(Boolean),
  button: texts.Btn_Close,
});

/** A page's error takes its sheet away. A message in its own words leaves it, unless it asks otherwise. */
export const closesSheet = ({ extras }: Notification): boolean =>
  textAt(extras, 'messageType') !== 'CUSTOMMESSAGE' || memberAt(extras, 'lvqCloseBottomSheet') === true;

const usualNotice = (isNetwork: boolean, message: string | null | undefined, texts: PopupTexts): Notice => ({
  title: isNetwork ? texts.Hdr_Network : texts.Hdr_Error,
  paragraphs: [message || (isNetwork ? texts.Txt_Network : texts.Txt_Error)],
  button: texts.Btn_Close,
});
