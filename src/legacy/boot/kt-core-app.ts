/**
 * The boot loader: the last thing the entry page reads, and what turns it into the legacy pages. All that is
 * exported here makes up the page global `KTCoreApp`.
 */
import { keepLanguage } from '#base/language';
import { setGlobals } from '#base/page-globals';
import { screenOwner } from '#base/screen-owner';
import { local } from '#base/storage';
import { pageHelpers, preparePage, setCookie } from '../record/page-helpers';
import { KT } from '../record/record';
import type { Downloaded } from '../record/slot';
import { isLegacyKey } from '../runtime/page/address';
import { loadScript } from '../toolkit/scripts';
import { fetchRuleAndContentJSON, getUrl, mergeRecursive, plainLocale, textsUrl } from './downloads';
import { forever, MarketUtilites, prepare, prepareUtility, prepareView } from './prepare';

export { fetchRuleAndContentJSON, getUrl, mergeRecursive };
export { MarketUtilites, prepare, prepareUtility, prepareView };

export const TAG = 'KTCOREAPP';

const startParameter = (name: string) => KT.parseParams(KT.getR47RequestParams()).get(name);

export const getCurrentLocale = (): string => plainLocale(startParameter('locale'));

export const getCurrentBizCode = (): string => startParameter('bizCode') || 'VURIR';

/** Boots the page. After a failure no more would come, so the page begins anew. */
export async function init(): Promise<void> {
  const locale = getCurrentLocale();
  try {
    preparePage();
    exposeCommonMethods();
    setLocaleInStorage(locale);
    KT.bizCode = getCurrentBizCode();
    const documents = await documentsFor(locale).catch((error: unknown) => {
      console.warn(TAG, error);
      return documentsFor('en');
    });
    await loadLibScript(...documents);
  } catch (error) {
    console.warn(TAG, error);
    window.startAnew?.();
  }
}

export function exposeCommonMethods(): void {
  setGlobals(pageHelpers);
}

export function setLocaleInStorage(locale: string): void {
  setCookie('defaultLocale', locale.toLowerCase(), forever);
  keepLanguage(locale);
  local.setItem('NATIVE_LOCALE', locale.toUpperCase());
}

const documentsFor = (locale: string) =>
  fetchRuleAndContentJSON({
    environmentURL: getUrl('R47', 'rules/retail/kt/globalData_Env.json'),
    contentURL: textsUrl(locale),
  });

const loadBundle = (name: string) => loadScript(getUrl('KTSRC', `js/kettro.scripts.${name}.js`));

export async function loadLibScript(rules: Record<string, unknown>, content: Downloaded): Promise<void> {
  window.assignGlobalData(mergeRecursive(rules, content), KT);
  await loadBundle('libs.t58');
  await loadCommonScripts();
}

/** The switch comes first: it may bring up the container while the legacy scripts still load. */
export async function loadCommonScripts(): Promise<void> {
  window.containerSwitchDeclatedFunction(KT, window.legacyToolkit);
  await loadBundle('e2e');
  await loadBundle('common.t58');
  await loadPostLoggedInScript();
}

export async function loadPostLoggedInScript(): Promise<void> {
  await loadBundle('postsignonloggedin.t58');
  prepare();
  // Whoever begins on a legacy page needs the container later: until that page shows, the line is its own.
  if (!KT.isLumoraBinary && isLegacyKey(location.hash.slice(1))) await nextScreen();
  KT.containerSwitch.loadContainerScripts();
}

/** Milliseconds after which the container waits no longer for a page that doesn't come. */
const longestWait = 5_000;

const nextScreen = () =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, longestWait);
    const forget = screenOwner.onChange(() => {
      forget();
      resolve();
    });
  });
