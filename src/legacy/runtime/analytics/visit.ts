import { KT } from '../../record/record';
import { getOS, getOSVersion } from './system';

/** What all tags of a page load share: read once, when the visit begins. */
export type Visit = ReturnType<typeof beginVisit>;

export function beginVisit() {
  const now = new Date();
  const isThin = KT.getIsThin() === 'true';
  const os = getOS();
  const country = (KT.getBusinessID() ?? '').slice(0, 2);
  const locale = KT.getCurrentLocale();
  const site = isThin ? 'MobileThin' : os === 'iOS' ? 'MobileiOSThick' : 'MobileAndroidThick';
  return {
    /** In a browser, not in the app. */
    isThin,
    /** Names of pages start with it. */
    appName: `${country} MobileApp`,
    /** Five past nine is "9:5". */
    hour: `${now.getHours()}:${now.getMinutes()}`,
    /** Sunday is 0. */
    day: String(now.getDay()),
    language: locale === 'en' ? 'English' : locale,
    platform: isThin ? 'Mobile Web' : os === 'Android' ? 'Android Mobile App' : 'iOS Mobile App',
    device_version: isThin ? `Thin ${os}` : '',
    os_version: getOSVersion(),
    country,
    site_name: country + site,
  };
}
