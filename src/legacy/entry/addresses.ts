/** Browsers read these in an address otherwise than people and simple checks do. */
const deceptive = /[\\\p{Cc}]/u;

export const isValidDomain = (current: string, target: string): boolean => current === target;

/** Whether a full address leads to the page's own host. */
export const isSelfLoc = (address: string): boolean => /^https?:\/\//.test(address) && leadsHome(address);

/** Whether the page may use an address: none at all, one within the site, or a full one of its own host. */
export function isValidUrl(address?: string | null): boolean {
  if (!address) return true;
  if (/^(#|\/\/)/.test(address)) return false;
  const withinSite = address.startsWith('/') || !address.includes(':');
  return withinSite ? leadsHome(address) : isSelfLoc(address);
}

function leadsHome(address: string): boolean {
  const url = parseAddress(address);
  // A page served without encryption may still link to its encrypted self, never the other way round.
  return (
    !!url &&
    isValidDomain(location.hostname, url.hostname) &&
    (url.protocol === location.protocol || url.protocol === 'https:')
  );
}

/** The address as the browser will follow it; nothing when it is malformed or made to deceive. */
export function parseAddress(address: string): URL | undefined {
  if (deceptive.test(address)) return undefined;
  try {
    const url = new URL(address, document.baseURI);
    return url.username || url.password ? undefined : url;
  } catch {
    return undefined;
  }
}
