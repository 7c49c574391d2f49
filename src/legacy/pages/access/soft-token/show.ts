import { pages } from '#legacy/toolkit/pages';
import { showView } from '#legacy/runtime/flow/views';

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
  'kettro-otpAuthenticate',
  'kettro-resyncZVP',
  'kettro-resyncedZVP',
  'kettro-digipass',
  'kettro-digipassRegister',
  'kettro-digipassReady',
  'kettro-digipassOTP',
] as const;

export type PageId = (typeof pageIds)[number];

/** Shows a page as it is now, even if it shows already. */
export function show(id: PageId): void {
  if (pages.activePage?.id === id) pages.trigger(id, 'pagebeforeshow');
  else
    showView(
      { name: id, view: id, animation: 'slide' },
      { status: 'success', errorCode: '0000' },
      { isPopup: false },
    );
}
