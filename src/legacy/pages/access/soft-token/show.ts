import { pages } from '#legacy/toolkit/pages';
import { showPage } from '#legacy/runtime/flow/views';

/** Ids of the pages. The bank's flows lead to some of them, too. */
export const pageIds = [
  'kettro-aboutDudiVezo',
  'kettro-dudivezoTermsandCondition',
  'kettro-setUnlockCodeZVP',
  'kettro-registeredZVP',
  'kettro-resetUnlockCodeZVP',
  'kettro-forgotUnlockReset',
  'kettro-resetUnlockSuccess',
  'popup_kettro-unregisterUnlockZVP',
  'kettro-resyncZVP',
  'kettro-resyncedZVP',
  'kettro-digipass',
  'kettro-digipassRegister',
  'kettro-digipassReady',
  'kettro-digipassOTP',
] as const;

export type PageId = (typeof pageIds)[number];

/** Where a flow of any family has a PIN authorised. It is on no road of the tokens. */
export const authenticationPage = 'kettro-otpAuthenticate';

/** The bank waits for a proof of identity. */
export const isAsked = (): boolean => ['kettro-mfa', authenticationPage].includes(pages.activePage?.id ?? '');

/** Shows a page as it is now, even if it shows already. */
export function show(id: PageId | typeof authenticationPage): void {
  if (pages.activePage?.id === id) pages.trigger(id, 'pagebeforeshow');
  else showPage(id);
}
