import { settings } from '#base/settings';
import { telephoneLink } from './telephone-link';

/** The pages that ask a customer for a further proof of identity. */
export const stepUp = {
  getMFAHandling: () => ({ mfaHandlingFeature: 'true', hardwareHandlingFeature: 'false' }),
  getIsMfaApacReq: false,
  OTAuthLabel: 'One-Time Authentication',
  getAccessBlockErrMsg:
    '<div id="accessBlockederrordiv"><h2 class="KT-accessBlockedError">Access Blocked</h2>' +
    '<p class="KT-accesssBlockedErrormsg">For your protection, we have blocked online access to your account. ' +
    'Please call Customer Service at the number on the back of your card and mention ' +
    '<span class="KT-accessBlockedErrorcode">Error Code MFA.</span> ' +
    `(TTY ${telephoneLink(settings.links.textTelephone)})</p></div>`,
};
