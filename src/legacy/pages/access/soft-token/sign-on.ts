/** The soft tokens' part of the sign-on page. */
import { lifeOfPage } from '#base/scope';
import { KT } from '#legacy/record/record';
import { bind, fillFields, setClass } from '#legacy/toolkit/elements';
import { isThick, ktCommonElements } from '#legacy/runtime/device/helper';
import { deepLinkInitiation } from '#legacy/runtime/links/deep-links';
import { Sandbox } from '#legacy/runtime/page/hub';
import { entryTexts } from './entry-texts';
import { isRegistered, offersDigipass, offersDudivezo } from './facts';
import { readFacts } from './phone';
import { show } from './show';

/** Where a customer gets his DIGIPASS. */
const entry = 'DIGIPASS';

new Sandbox().startListening(lifeOfPage, {
  signonpageinit: () => void draw(),
  /** The customer wants something else now. */
  clearDigiPassDeepdropParams() {
    if (KT.DeepLinkParams?.DeepModule === entry) KT.util.clearDeepParms();
  },
});

async function draw(): Promise<void> {
  await readFacts();
  fillFields({
    ZVPserialNo: ktCommonElements.zvpSerialNo ?? undefined,
    zvpRegistered: isRegistered(),
    isSoftTokenRegisterUser: isRegistered(),
  });
  if (!isThick()) return;
  // Both would offer the same, in the same words.
  if (offersDudivezo()) offer('#signonSoftTokenSection', isRegistered());
  else if (offersDigipass()) offer('#signonDigiPassLinkSection', KT.DigiPass.dpActive === 'Y');
}

/** A link to register, or one to a code. */
function offer(section: string, hasToken: boolean): void {
  setClass(section, 'displayNone', false);
  setClass(`${section} > :first-child`, 'displayNone', hasToken);
  setClass(`${section} > :last-child`, 'displayNone', !hasToken);
}

bind(document, {
  'tap #signonRegisterOtp': () => show('kettro-aboutDudiVezo'),
  'tap #signonGenerateOtp': () => show('popup_kettro-unregisterUnlockZVP'),
  'tap #signonRegistrationDigiPass': signOnFirst,
  'tap #digiPassSignonGenerateOTP': () => show('kettro-digipassOTP'),
});

function signOnFirst(): void {
  deepLinkInitiation(`DP-${entry}`);
  document.getElementById('digipassSignonInfo')?.replaceChildren(entryTexts.signOnFirst);
  setClass('#digipassSignonInfo', 'displayNone', false);
  document.querySelector<HTMLElement>('#username, #customerNo')?.focus();
}
