/** Every device that isn't an Android one counts as "ios" here, computers included. */
export const deviceDetect = (): 'android' | 'ios' =>
  /android/i.test(navigator.userAgent) ? 'android' : 'ios';

export const isAndroid = (): boolean => deviceDetect() === 'android';

const isIpad = (): boolean => deviceDetect() === 'ios';

const day = 86_400_000;

/** Neither the name nor the value is encoded. */
export function setCookie(name: string, value: string, days: number): void {
  const expires = new Date(Date.now() + days * day).toUTCString();
  document.cookie = `${name}=${value}; expires=${expires}; path=/`;
}

/** The cookie's value, or the empty text. */
export const getCookie = (name: string): string =>
  cookies().find((cookie) => cookie.name === name)?.value ?? '';

export function deleteCookie(name: string): void {
  for (const cookie of cookies()) {
    if (cookie.name === name) document.cookie = `${name}=000;expires=Thu, 1 Jan 1970 00:00:00 UTC; path=/`;
  }
}

export function isCookieAvailable(): boolean {
  const probe = '_testData';
  setCookie(probe, probe, 36_500);
  const kept = getCookie(probe) === probe;
  deleteCookie(probe);
  return kept;
}

const cookies = () =>
  document.cookie.split(';').map((part) => {
    const [name = ''] = part.split('=', 1);
    return { name: name.trim(), value: part.slice(name.length + 1).trim() };
  });

/** Fits the page to its device and tells the customer when cookies are off. Doing so again changes nothing. */
export function preparePage(): void {
  if (!isCookieAvailable()) document.getElementById('kettro-noCookieError')?.removeAttribute('hidden');
  document.body.classList.add(deviceDetect());
  if (/iphone/i.test(navigator.userAgent)) document.addEventListener('touchmove', leaveField);
}

/** On iPhones a field that keeps the focus stays behind when the page is scrolled. */
function leaveField(): void {
  if (!(document.activeElement instanceof HTMLInputElement)) return;
  document.body.tabIndex = 1;
  document.body.focus();
}

/** The helpers that scripts and templates of the page call as page globals. */
export const pageHelpers = {
  deviceDetect,
  isAndroid,
  isIpad,
  getDeviceType: deviceDetect,
  setCookie,
  getCookie,
  deleteCookie,
  isCookieAvailable,
};
