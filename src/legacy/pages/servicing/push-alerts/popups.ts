import { safeMarkup } from '#base/markup';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';

interface Message {
  readonly message: string;
}

interface Wording {
  readonly headingTxt?: Message;
  readonly contentTxt: Message;
  /** Leaves all as it is. */
  readonly leftLabel: Message;
  readonly rightLabel: Message;
}

/** Asks before something changes. A market without words for it has no question. */
export function askFirst(popupid: string, wording: Wording | undefined, change: () => void): void {
  if (!wording) return change();
  showPopup({
    popupid,
    heading: wording.headingTxt?.message,
    content: safeMarkup(wording.contentTxt.message, 'content'),
    leftLabel: wording.leftLabel.message,
    rightLabel: wording.rightLabel.message,
    rightBtnFunc: () => cancelPopup(change),
  });
}
