/** Which account the customer prefers, and which he no longer wants on his list. */
import { fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { elementWithId } from '#legacy/toolkit/elements';
import { showRenewed } from './details';
import renderEdit from './edit.hbs';
import { inPlace, openId, page, road, screen } from './road';
import { texts } from './texts';

/**
 * The step shows the drawee as the road holds it. Saving then sends only its id and the
 * preference.
 */
export function draweeEditBtnClick(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.draweeEdit);
  const { name: title, isPreferred } = road.state.opened ?? {};
  showSteps(page, renderEdit({ title, isPreferred }));
}

export function draweeConfirmEditClick(): Promise<void> {
  // Sent as a letter, not as a boolean. A checkbox that isn't on the page counts as not ticked, so
  // 'N' goes out.
  const preferredAccount = elementWithId('check-box-drawee', HTMLInputElement)?.checked ? 'Y' : 'N';
  const step = bankStep(screen, 'confirmEdit', { accountUUID: openId(), preferredAccount });
  const { whereToLook } = texts;
  // The reply goes straight to showRenewed, which draws its list or asks for one. The opened
  // drawee on the road isn't changed here.
  return follow(road.state.flow.submit({ ...step, ...inPlace, whereToLook, isWhole: true }), showRenewed);
}

/**
 * Takes the id from the road when it runs, not when the question is put. It ends like an edit, in
 * the renewed list.
 */
function remove(): Promise<void> {
  const step = bankStep(screen, 'remove', { accountUUID: openId() });
  const { whereToLook } = texts;
  return follow(road.state.flow.submit({ ...step, ...inPlace, whereToLook, isWhole: true }), showRenewed);
}

/**
 * Only asks. Nothing is sent until the right button is tapped, and the left one is given no
 * function here.
 */
export function draweeDeleteAccountClick(): void {
  const { name: account = '' } = road.state.opened ?? {};
  showPopup({
    popupid: 'removeDrawee',
    heading: texts.removeQuestion,
    content: fillIn(texts.removeText, { account }),
    leftLabel: commonTexts.cancel,
    rightLabel: texts.remove,
    // The removal is handed to cancelPopup as a callback instead of being called beside it, so the
    // popup decides when it starts.
    rightBtnFunc: () => cancelPopup(() => void remove()),
  });
}
