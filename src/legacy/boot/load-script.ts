/**
 * Adds a script to the page. Our own are modules, which share code with one another; those of others are
 * classic scripts.
 */
export function loadScript(url: string, successCB?: () => void, errorCB?: () => void): void {
  const script = document.createElement('script');
  script.src = url;
  if (new URL(url, document.baseURI).origin === location.origin) script.type = 'module';
  script.addEventListener('load', () => successCB?.());
  script.addEventListener('error', () => errorCB?.());
  document.head.append(script);
}
