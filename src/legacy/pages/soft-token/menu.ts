import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { SiteCatalystAPI } from '../../runtime/analytics/analytics';
import { siteCatalyst } from '../../runtime/analytics/tags';
import { globalMenuOpen, type MenuItem } from '../../runtime/navigation/menu';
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
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaDudiVezoFullServMenu);
  globalMenuOpen();
}
