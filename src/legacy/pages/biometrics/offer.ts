import { KT } from '../../record/record';
import { cancelPopup, showPopup } from '../../runtime/page/popup';
import { open } from './enrolment';
import { valueOf } from './fields';
import { removedUsers } from './stored';
import { text, touchID, userId } from './touch-id';

const page = globalThis as { notToShowPopUp?: boolean };

/**
 * Offers a customer who has just signed on to do it with a finger the next time. Answers whether he was left alone:
 * then his accounts may go on with what else they have to say.
 */
export function accSummaryPopup(): boolean {
  const isPossible = valueOf('touchIDSupported') === 'true';
  if (!isPossible || page.notToShowPopUp || touchID.touchIDRemovedManually) return true;
  page.notToShowPopUp = true;
  showPopup({
    popupid: 'tidOffer',
    heading: text('ETI'),
    content: text(removedUsers().includes(userId()) ? 'TFF' : 'SIGNONPOPTEXT'),
    leftLabel: KT.NoBtnLabel() ?? 'No',
    leftBtnFunc: () => cancelPopup(sayWhenAgain),
    rightLabel: KT.YesBtnLabel() ?? 'Yes',
    rightBtnFunc: () => cancelPopup(() => open(false)),
  });
  return false;
}

const sayWhenAgain = () =>
  showPopup({
    popupid: 'tidLater',
    heading: text('YWN_Header'),
    content: text('YWN'),
    leftLabel: text('OK'),
  });
