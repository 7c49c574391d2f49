import { fetchFirst } from '#base/fetch-first';
import { setGlobals } from '#base/page-globals';
import { settings } from '#base/settings';

declare global {
  interface Window {
    domainName: string;
    isCSRFAutomationEnabled: boolean;
    XFSWhitelist: typeof settings.frameWhitelist;
    dudivezoUnlockCode: string;
    pageHeaderZorvWalletInters: string;
  }
}

setGlobals({
  fetchFirst,
  LUMORA_ASSETS_BASE: '/r47/assets',
  // Only the bank's desktop site may show the pages in a frame.
  LUMORA_BROWSER_VIEW: window.top !== window,
  LUMORA_MOCK_API: false,
  WJQ_CSRF_TOKEN: document.querySelector<HTMLMetaElement>('meta[name="csrf-token"]')?.content,
  domainName: settings.legacyHost || location.hostname,
  isCSRFAutomationEnabled: false,
  XFSWhitelist: settings.frameWhitelist,
  dudivezoUnlockCode: '',
  pageHeaderZorvWalletInters: '',
});
