const past = 'Thu, 01-Jan-1970 00:00:00 UTC';

/** Removes the cookie wherever it may have been set: for the host and all above it, for the page's path and all above it. */
export function deleteCookieWithDomain(name: string): void {
  const expired = `${encodeURIComponent(name)}=; expires=${past};`;
  const labels = location.hostname.split('.');
  const folders = location.pathname.split('/');
  const paths = new Set(folders.map((_, index) => folders.slice(0, index + 1).join('/') || '/'));
  for (const path of paths) {
    document.cookie = `${expired} path=${path}`;
    for (const index of labels.keys()) {
      document.cookie = `${expired} domain=${labels.slice(index).join('.')}; path=${path}`;
    }
  }
}
