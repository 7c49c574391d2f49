import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';

interface Message {
  readonly message?: string;
}

interface Wording {
  readonly headingTxt?: Message;
  readonly contentTxt?: Message;
  /** Leaves all as it is. */
  readonly leftLabel?: Message;
  readonly rightLabel?: Message;
}

/** Asks before something changes. A market without words for it has no question. */
export function askFirst(popupid: string, wording: Wording | undefined, change: () => void): void {
  const { headingTxt, contentTxt, leftLabel, rightLabel } = wording ?? {};
  if (!headingTxt?.message && !contentTxt?.message) return change();
  showPopup({
    popupid,
    heading: headingTxt?.message,
    content: safeMarkup(contentTxt?.message, 'content'),
    leftLabel: leftLabel?.message ?? commonTexts.cancel,
    rightLabel: rightLabel?.message ?? KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(change),
  });
}
