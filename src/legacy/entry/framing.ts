import { settings } from '#base/settings';
import { isSelfLoc, parseAddress } from './addresses';

const isMissing = (text: string) => text === '' || text.toLowerCase() === 'null';

/** Address of the page that frames this one or led to it. */
export const getParentLocation = (): string => document.referrer;

export function isXFSWhiteListed(parentLoc: string, whitelist = settings.frameWhitelist): boolean {
  if (isMissing(whitelist) || isMissing(parentLoc)) return false;
  if (isSelfLoc(parentLoc)) return true;
  const [prefix = '', pages = ''] = whitelist.split('||');
  const allowed = parseAddress(prefix);
  const parent = parseAddress(parentLoc);
  if (!allowed || parent?.origin !== allowed.origin || !parent.pathname.startsWith(allowed.pathname)) {
    return false;
  }
  return pages === '*' || pages.split('^').some((name) => name !== '' && parentLoc.includes(name));
}

/** The page starts hidden and shows only where it may: a foreign frame is replaced by the page itself. */
export function breakFrames(): void {
  const { top } = window;
  if (!top || top === window || isXFSWhiteListed(getParentLocation())) {
    Object.assign(document.documentElement.style, { display: 'block', visibility: 'visible' });
  } else {
    top.location.href = location.href;
  }
}
