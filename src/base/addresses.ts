/** The address, if it may be opened: a secure one, or one of the bank's own. Else nothing. Outside text could name any. */
export function trusted(address?: string): string {
  if (!address) return '';
  try {
    const { href, protocol, origin } = new URL(address, document.baseURI);
    return protocol === 'https:' || origin === location.origin ? href : '';
  } catch {
    return '';
  }
}

/** Whether it is an address, with the site or without, and no mere name. */
export const isAddress = (text: string): boolean => /^(https?:\/)?\//.test(text);

/** The address of a page on a site, if that is where it leads: "//" in a path names another one. */
export function pageOf(site: string, path: string): string {
  const home = new URL(site, document.baseURI);
  try {
    const { href, origin } = new URL(`${site}${path}`, home);
    return origin === home.origin ? href : '';
  } catch {
    return '';
  }
}
