import { KT } from '#legacy/record/record';
import { pages } from '#legacy/toolkit/pages';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { firstTags } from '#legacy/runtime/analytics/first-tags';
import { globalMenuOpen, type MenuItem } from '#legacy/runtime/navigation/menu';
import { isRegistered } from './facts';
import { show } from './show';

const rows = {
  aboutDudiVezo: { text: 'dudiVezoSSMenuLabel', page: 'kettro-aboutDudiVezo' },
  generateOTP: { text: 'dudiVezoGenOTPMenuLabel', page: 'popup_kettro-unregisterUnlockZVP' },
} as const;

/** Customers with a DudiVezo mostly want a code. From the page that makes one, the row leads to all the rest. */
const current = () =>
  isRegistered() && pages.activePage?.id !== rows.generateOTP.page ? 'generateOTP' : 'aboutDudiVezo';

export const dudivezoRow: MenuItem = {
  group: 'settings',
  get url() {
    return current();
  },
  get label() {
    return KT.getglobalNavigationContent()[rows[current()].text].message;
  },
  open: () => show(rows[current()].page),
};

/** The menu, opened from a page of the soft tokens. */
export function generateOtpHomeClick(): void {
  SiteCatalystAPI.addToSiteCatalyst(firstTags.mfaDudiVezoFullServMenu);
  globalMenuOpen();
}
