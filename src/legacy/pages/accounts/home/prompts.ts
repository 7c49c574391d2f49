/** What a customer is asked or told once he has signed on, in whichever generation: one thing at a time. */
import { safeMarkup } from '#base/markup';
import { tab } from '#base/storage';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankCall } from '#legacy/runtime/calls/post';
import { isThick, ktCommonElements } from '#legacy/runtime/device/helper';
import { commonLogger } from '#legacy/runtime/log/log';
import { home } from '#legacy/runtime/navigation/home';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { pages } from '#legacy/toolkit/pages';

/** Set once there is nothing more to ask or to tell in this session. A reload is no new one. */
const doneKey = 'accsummaryPromptsDone';
const isDone = () => tab.getItem(doneKey) === 'true';
const finish = (isOver = true) => tab.setItem(doneKey, String(isOver));

/** A popup would take the place of whatever the customer has opened meanwhile. It can wait until he is back. */
const isInTheWay = () =>
  pages.activePage?.id !== home || document.querySelector('dialog[open]:not(.loader)') !== null;

/** Once while the app runs, offers its new version first. Whoever follows it to the store finds the offer still open. */
export function showOptionalUpgrade(): void {
  if (isDone() || isInTheWay()) return;
  if (String(KT.getIsOptUpgradeRequired()) !== 'true') return offerBiometrics();
  KT.setIsOptUpgradeRequired(false);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.optionalUpgrade);
  const goOn = () => cancelPopup(offerBiometrics);
  showPopup({
    popupid: 'optUpgrade',
    heading: KT.optUpgradeHeader(),
    content: safeMarkup(KT.optUpgradeContent(), 'content'),
    leftLabel: KT.optUpgradeCancelBttn() ?? KT.getCancelBtnLabel() ?? KT.getOKLbl(),
    leftBtnFunc: goOn,
    rightLabel: KT.optUpgradeOkBttn(),
    rightBtnFunc: KT.presignon.AppUpgrade,
    closeFunc: goOn,
  });
}

/** Whoever takes an offer has heard enough. */
function offerBiometrics(): void {
  const isLeftAlone = KT.touchID.accSummaryPopup(() => {
    finish(false);
    offerDigipass();
  });
  if (isLeftAlone) offerDigipass();
  else finish();
}

function offerDigipass(): void {
  if (KT.digipass.offerAtSignOn()) void showCustomerMessagingPopup();
  else finish();
}

const screenName = 'ktro_accountSummary_message';

/** Shows what the bank has to say to this customer, at each sign-on until he has read it. */
async function showCustomerMessagingPopup(): Promise<void> {
  // The customer has asked for nothing, so he hears nothing of a call that fails.
  const answer = await bankCall('accountSummary/customerMessage', { screenName }).catch(commonLogger);
  if (!answer || isDone() || isInTheWay()) return;
  finish();
  const { messageId, heading, content } = answer.reply;
  if (!content) return isZVPRetained() ? tellOfToken() : KT.signon.offerRating();
  showPopup({
    popupid: 'customerMessage',
    heading,
    content,
    leftLabel: KT.getOKLbl(),
    leftBtnFunc: () =>
      cancelPopup(
        () => void bankCall('accountSummary/messageRead', { screenName, messageId }).catch(commonLogger),
      ),
  });
}

const retention = () => KT.getZVPRetentionContents();

/** Whether the phone has no soft token, in a market that has something to say to such customers. */
export function isZVPRetained(): boolean {
  const { zvpSerialNo, iszvpSerialNotPresent, iszvpSerialNoPresent } = ktCommonElements;
  const hasNone = KT.getIsAndroid()
    ? zvpSerialNo === '101'
    : iszvpSerialNotPresent === 'true' || iszvpSerialNoPresent === true;
  const isKnown = KT.aboutZVP.matchCustomerID() || KT.aboutZVP.aboutZVPConstants.zvpCustomerID;
  return isThick() && !isKnown && hasNone && Boolean(retention().zvpRetentionOKMsg);
}

function tellOfToken(): void {
  const { zvpRetentionOKMsg, zvpRetentionOKLabel } = retention();
  showPopup({
    popupid: 'zvpRetained',
    content: safeMarkup(zvpRetentionOKMsg, 'content'),
    leftLabel: zvpRetentionOKLabel || KT.getOKLbl(),
  });
}
