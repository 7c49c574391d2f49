import { session } from '#base/session';
import { KT } from '../../record/record';
import { Sandbox } from '../page/hub';
import { showPopup } from '../page/popup';
import { commonTexts } from '../texts';

/** Told on the page hub after each change, and after each no of the bank's: balances may not be what the pages show. */
export const balancesOutdated = 'balancesOutdated';

/** The popup stays, wherever the customer is led meanwhile. */
export function tellUnknown(whereToLook: string): void {
  showPopup({
    popupid: 'outcomeUnknown',
    heading: commonTexts.outcomeUnknown,
    content: whereToLook,
    leftLabel: KT.getOKLbl(),
    scope: session.scope,
  });
  new Sandbox().publish(balancesOutdated);
}
