/** Stands in for the phone's own script, which a real web view brings along. */
import { setGlobals } from '#base/page-globals';
import { store } from './answers/storage';
import { exec } from './exec';
import { addHomeButton } from './home';
import { kept } from './kept';
import { checkOfferPrerequisites, lookForOffers, showOffer, stopLooking } from './offers';

if (!window.nativeShell) {
  const isAndroid = /android/i.test(navigator.userAgent);
  const isNative = /\bhosting=\w+_NATIVE/.test(document.cookie);
  addEventListener('DOMContentLoaded', addHomeButton);
  setGlobals({
    nativeShell: { exec },
    nativePlugin: { ...window.nativePlugin, setStoreValue: (key, text) => void store.set(key, text) },
    nativeValues: {
      isCoreApp: isNative,
      isCoreDashboardEnabled: isNative,
      hasFaceId: false,
      // The others offer a code above their keyboard by themselves.
      features: isAndroid ? ['MFA', 'SMSAutofill'] : ['MFA'],
      platformId: isAndroid ? 'android' : 'ios',
    },
    /** True where the container has a web view to itself. */
    wkbinary: location.pathname.endsWith('/index.r47.html'),

    native_enableLBO: () => void lookForOffers(),
    native_disableLBO: () => void stopLooking(),
    native_checkLBOPrerequisite: () => void checkOfferPrerequisites(),
    native_offerLBOClicked: (offerId) => void showOffer(offerId),

    /** Whether the customer's watch shows the balances, too. */
    native_SaveWatchBrisquelDetails: (watch: object) => void kept('watch').set(watch),
  });
}
