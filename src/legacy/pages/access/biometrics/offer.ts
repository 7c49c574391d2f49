import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { fieldValue } from '#legacy/toolkit/elements';
import { open } from './enrolment';
import { removedUsers } from './stored';
import { userId } from '#legacy/runtime/profile/profile';
import { commonTexts } from '#legacy/runtime/texts';
import { text, touchID } from './touch-id';

declare global {
  interface Window {
    /** False while a sign-on is under way, or has just ended, that may lead to an offer. */
    notToShowPopUp?: boolean;
  }
}

/**
 * Offers a customer who has just signed on to do it with a finger the next time. Answers whether he was left alone:
 * then his accounts may go on with what else they have to say, as they do by `goOn` once he has declined.
 */
export function accSummaryPopup(goOn?: () => void): boolean {
  const isPossible = fieldValue('touchIDSupported') !== 'false' && !touchID.existingTouchIDEnabledUser;
  if (window.notToShowPopUp !== false || !isPossible || touchID.touchIDRemovedManually) return true;
  window.notToShowPopUp = true;
  showPopup({
    popupid: 'tidOffer',
    heading: text('ETI'),
    content: safeMarkup(text(removedUsers().includes(userId()) ? 'TFF' : 'SIGNONPOPTEXT'), 'content'),
    leftLabel: KT.NoBtnLabel() ?? commonTexts.no,
    leftBtnFunc: () => cancelPopup(goOn),
    rightLabel: KT.YesBtnLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => open('touchIDEnroll')),
  });
  return false;
}
