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
