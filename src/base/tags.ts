export interface TagAccount {
  /** Host name of the tracking server; empty: the page's own. */
  readonly server?: string;
  readonly account?: string;
}

/** Tells the tracking server from a browser what the customer sees or does: one address holds it all. */
export function sendTag(
  { server, account }: TagAccount,
  kind: 'page' | 'action',
  values: URLSearchParams,
): void {
  const address = `${server ? `https://${server}` : ''}/tags/${account}/${kind}?${values}`;
  // Also arrives when the link leads away from the page.
  fetch(address, { mode: 'no-cors', credentials: 'include', cache: 'no-store', keepalive: true }).catch(
    () => {},
  );
}
