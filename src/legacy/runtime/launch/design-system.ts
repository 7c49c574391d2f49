/** The way from the legacy pages back into those of the design system. */
import { type LegacyNews, sendPageEvent } from '#base/page-events';
import { perSession } from '#base/session';
import { bridge } from '#bridge/bridge';
import { commonLogger } from '../log/log';
import { nativeCustomLogInT58, tell } from './phone-app';

const opened = perSession(() => ({ latest: '' }));

/** Key of the page that was opened last; empty: none yet. */
export const latestDeepLink = (): string => opened().latest;

/** Opens a page of the design system. When asked to, the phone covers the way there with a picture of this page. */
export function lumoraDeepLinkFromKT(deepLinkKey: string, extra?: unknown, hideScreenshot = false): void {
  if (latestDeepLink())
    nativeCustomLogInT58('KTLinkout', 'Back to Lumora from KT in Deeplink triggered', 'End');
  const goOn = (isCovered: boolean) => triggerLumoraDeepLinkEvent(deepLinkKey, extra, isCovered);
  if (!hideScreenshot) return goOn(false);
  try {
    const { showScreenshotWithLoader } = bridge.nativePlugin ?? {};
    if (!showScreenshotWithLoader) throw new Error('There is no phone');
    showScreenshotWithLoader((error) => {
      if (error) commonLogger(error);
      goOn(!error);
    });
  } catch (error) {
    commonLogger(error);
    goOn(false);
  }
}

/** Tells the container. A record that comes along reaches the page, marked with whether a picture covers the way. */
export function triggerLumoraDeepLinkEvent(
  deepLinkKey: string,
  extra?: unknown,
  hideScreenshot = false,
): void {
  opened().latest = deepLinkKey;
  nativeCustomLogInT58('KTLinkout', 'Deeplink to Lumora from KT event triggered', 'Start');
  const news =
    typeof extra === 'object' && extra
      ? Object.assign(extra, { isHideScreenShotFromKT: hideScreenshot })
      : {};
  tell(() => bridge.nativePlugin?.setWebViewAsFullScreen?.(true));
  sendPageEvent(
    document,
    'container:KTCommunication',
    Object.assign(news, { type: 'lumoraDeeplinkFromKT', deepLinkKey } as const) satisfies LegacyNews,
  );
}
