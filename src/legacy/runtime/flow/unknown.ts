import { session } from '#base/session';
import { KT } from '../../record/record';
import { Sandbox } from '../page/hub';
import { showPopup } from '../page/popup';
import { commonTexts } from '../texts';

/** Told on the page hub: what the pages show of the bank's books may no longer be true. */
export const outcomeUnknown = 'outcomeUnknown';

/** The popup stays, wherever the customer is led meanwhile. */
export function tellUnknown(whereToLook: string): void {
  showPopup({
    popupid: 'outcomeUnknown',
    heading: commonTexts.outcomeUnknown,
    content: whereToLook,
    leftLabel: KT.getOKLbl(),
    scope: session.scope,
  });
  new Sandbox().publish(outcomeUnknown);
}
