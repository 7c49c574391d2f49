/*
 * Puts the soft tokens within reach of the rest of the app while their pages stay unloaded. As it
 * is evaluated, it fills the record, the globals, the templates, the menu and the entry names.
 * Whatever needs the pages goes through one shared loader around the dynamic import, while facts,
 * menu row and phone receivers are imported outright. The two halves meet at pagebeforeshow, where
 * draw from the loaded module fills a shell that has been there from the start.
 */
import { setGlobals } from '#base/page-globals';
import { session } from '#base/session';
import { extendRecord } from '#legacy/record/record';
import { listen } from '#legacy/toolkit/elements';
import { addEmptyForm, addTemplates } from '#legacy/toolkit/templates';
import { isThick } from '#legacy/runtime/device/helper';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { drawOnDemand, membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { entryTexts } from './entry-texts';
import { aboutZVPConstants, digipassCode, matchCustomerID, offersDigipass, offersDudivezo } from './facts';
import { dudivezoRow, generateOtpHomeClick } from './menu';
import { offerAtSignOn } from './offer';
import { pageReceivers, readFacts, receivers } from './phone';
import { authenticationPage, pageIds, show } from './show';
import './sign-on';
import renderForms from './templates/forms.hbs';
import shell from './templates/shell.hbs';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    aboutZVP: typeof aboutZVP;
    /** Where the phone answers for its token engine. */
    digipass: typeof digipass;
    /** How the DIGIPASS stands, in four letters: "NYYY" is one that the customer can use here. */
    readonly DpMultiDive?: string;
  }
}

const load = () => import('./pages');
/**
 * A type only, so it loads nothing. The list of members below is checked against it: a name that
 * the pages no longer export fails to compile.
 */
type Pages = Awaited<ReturnType<typeof load>>;

const withPages = onDemand(load);

/** Members that belong to the pages. */
const members = [
  '_deactivateOrUnregisterZVP',
  'agreeZvpTNC',
  'callPreloginZVP',
  'cancelOtpAuthentication',
  'cancelUnlockCodeReg',
  'continueOtpAuthentication',
  'continueToDudivezo',
  'disagreeDone1',
  'disagreeZvpCancelHome',
  'disagreeZvpTNC',
  'dudivezoInterCB',
  'forgotUnlockCode',
  'generateOTP',
  'preLoginGenOtp',
  'regDudiVezofromMFA',
  'registerDudivezo',
  'resetForgotUnlockCode',
  'resetUnlockCode',
  'resyncConf',
  'resyncProcess',
  'setValidatonParams',
  'showAuthentication',
  'showUnregisterPopup',
  'unregisterDone',
  'validateUnlockCode',
  'zvpLinkPopUp',
] as const satisfies readonly (keyof Pages)[];

/**
 * The constants go in as the object itself, not spread, so their getter survives and zvpCustomerID
 * is read from storage at each use.
 */
const aboutZVP = {
  ...membersOnDemand(withPages, members),
  aboutZVPConstants,
  generateOtpHomeClick,
  matchCustomerID,
  // What the phone has answered, under the names of the steps that wait for it.
  setRSATokenDataAfterCall: pageReceivers.setRSAToken,
  callInitializeProtocalNativeCallback: receivers.activationNativeCallBack,
};

const digipass = {
  ...receivers,
  ...membersOnDemand(withPages, ['digipassRWDDeRegister']),
  // The inner call is the imported function, not this member. It answers at once whether the
  // customer was left alone; the pages load only if he accepts the offer.
  offerAtSignOn: () =>
    offerAtSignOn((marketingPopupWithTouchId) =>
      withPages((pages) =>
        pages.registerDigipass(false, { digipassMarketingPopup: true, marketingPopupWithTouchId }),
      ),
    ),
};

const openDigipass = () => withPages((pages) => pages.openDigipass());
const showDudivezo = () => show('kettro-aboutDudiVezo');

extendRecord({
  aboutZVP,
  digipass,
  // A getter, because takeDetails changes the marks behind it. A token of another user, for
  // example, has a uniqueId but not the right owner, which makes "NYYN"; the customer's own makes
  // "NYYY".
  get DpMultiDive() {
    return digipassCode();
  },
});
setGlobals(pageReceivers);

addTemplates(Object.fromEntries(pageIds.map((id) => [id, () => shell({ id })])));
addTemplates({ [authenticationPage]: () => shell({ id: authenticationPage, isAside: true }) });
// Browsers have no token engine.
if (isThick()) {
  // Both rows appear only where the DudiVezo runs on the bank's own engine. Where it uses the
  // DIGIPASS engine, offersDigipass is false and this row stands alone.
  if (offersDudivezo()) addMenuItems(dudivezoRow);
  if (offersDigipass())
    addMenuItems({ url: 'digipass', group: 'settings', label: entryTexts.digipass, open: openDigipass });
}
addEntries({ DUDIVEZO: showDudivezo }, 'kettro-aboutDudiVezo');
addEntries({ DIGIPASS: openDigipass, DIGIPASSSelfService: openDigipass }, 'kettro-digipass');

addEmptyForm(renderForms);

listen(
  document,
  'pagebeforeshow',
  '.soft-token',
  drawOnDemand(withPages, ({ draw }, page) => draw(page)),
);
// Nothing waits for the answer here. Marks that are still unset count as "YNNN" in digipassCode,
// that is, as no DIGIPASS.
listen(document, 'pageinit', '#kettro-launchPage', () => void readFacts());
// They have gone with the session, and say whether the token is the customer's.
session.onEveryEnd(() => void readFacts());
