/** What a customer is asked or told once he has signed on: one thing at a time. */
import type { FlowReply } from '#base/flow';
import { safeMarkup } from '#base/markup';
import { session } from '#base/session';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isThick, ktCommonElements } from '#legacy/runtime/device/helper';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { home } from '#legacy/runtime/navigation/home';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { pages } from '#legacy/toolkit/pages';

/** Once while the app runs, offers its new version first. Whoever follows it to the store finds the offer still open. */
export function showOptionalUpgrade(): void {
  if (!KT.getIsOptUpgradeRequired()) return offerBiometrics();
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

function offerBiometrics(): void {
  if (KT.touchID.accSummaryPopup()) void showCustomerMessagingPopup();
}

interface Message extends FlowReply {
  readonly heading?: string;
  readonly content?: string;
}

/** Shows what the bank has to say to this customer, at each sign-on until he has read it. */
async function showCustomerMessagingPopup(): Promise<void> {
  const flow = new FormFlow('customerMessage', session.scope);
  const step = { viewmode: 'popup', isQuiet: true, screenName: 'ktro_accountSummary_message' } as const;
  const outcome = await flow.ask({ ...step, expects: ['customerMessage', 'noMessage'], errCallback() {} });
  // He may have gone on meanwhile.
  if (pages.activePage?.id !== home) return;
  const { heading, content }: Partial<Message> = outcome.kind === 'done' ? outcome.reply : {};
  if (!content) return isZVPRetained() ? tellOfToken() : KT.signon.offerRating();
  const noteRead = () => void flow.ask({ ...step, event: 'read', expects: 'noMessage' });
  showPopup({
    popupid: 'customerMessage',
    heading,
    content,
    leftLabel: KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(noteRead),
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
