/** Stands in for the phone's own script, which a real web view brings along. */
import { store } from './answers/storage';
import { exec } from './exec';

const page = globalThis as { nativeShell?: object; nativePlugin?: object; nativeValues?: object };

if (!page.nativeShell) {
  page.nativeShell = { exec };
  page.nativePlugin = { ...page.nativePlugin, setStoreValue: store.set };
  page.nativeValues = {
    isCoreApp: false,
    isCoreDashboardEnabled: false,
    hasFaceId: false,
    features: ['MFA'],
    platformId: /android/i.test(navigator.userAgent) ? 'android' : 'ios',
  };
}
