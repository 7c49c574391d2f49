/** Which account the customer prefers, and which he no longer wants on his list. */
import { fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { elementWithId } from '#legacy/toolkit/elements';
import { showDrawees } from './details';
import renderEdit from './edit.hbs';
import { inPlace, page, road } from './road';
import { texts } from './texts';

export function draweeEditBtnClick(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.draweeEdit);
  const { accountName, preferredAccount } = road.state.details?.accountLevelDetails ?? {};
  showSteps(page, renderEdit({ title: accountName, isPreferred: preferredAccount === 'Y' }));
}

const send = (event: string, fields: object = {}): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...inPlace,
      event,
      fields: { accountUUID: road.state.details?.accountLevelDetails?.accountUUID, ...fields },
      whereToLook: texts.whereToLook,
    }),
    (reply) => showDrawees(reply, 'reverse'),
  );

export function draweeConfirmEditClick(): Promise<void> {
  const isPreferred = elementWithId('check-box-drawee', HTMLInputElement)?.checked;
  return send('confirmEdit', { preferredAccount: isPreferred ? 'Y' : 'N' });
}

export function draweeDeleteAccountClick(): void {
  const { accountName = '' } = road.state.details?.accountLevelDetails ?? {};
  showPopup({
    popupid: 'removeDrawee',
    heading: texts.removeQuestion,
    content: fillIn(texts.removeText, { account: accountName }),
    leftLabel: commonTexts.cancel,
    rightLabel: texts.remove,
    rightBtnFunc: () => cancelPopup(() => void send('remove')),
  });
}
