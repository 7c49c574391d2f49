import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  deleteCookie,
  deviceDetect,
  getCookie,
  isCookieAvailable,
  preparePage,
  setCookie,
} from './page-helpers';

const iphone = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)';
const browse = (userAgent: string) => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);

beforeEach(() => {
  document.body.className = 'bundle';
  document.body.innerHTML = '<p id="kettro-noCookieError" hidden></p><input /><button></button>';
});

it.each([
  ['Mozilla/5.0 (Linux; ANDROID 14)', 'android'],
  [iphone, 'ios'],
  ['Mozilla/5.0 (X11; Linux x86_64)', 'ios'],
])('takes %s for %s', (userAgent, device) => {
  browse(userAgent);
  expect(deviceDetect()).toBe(device);
});

describe('cookies', () => {
  it('keeps a value whole and finds it by its exact name', () => {
    setCookie('mark', 'a=b', 1);
    setCookie('marker', 'other', 1);
    expect(getCookie('mark')).toBe('a=b');
    deleteCookie('mark');
    expect([getCookie('mark'), getCookie('marker')]).toEqual(['', 'other']);
  });

  it('leaves no trace of the trial', () => {
    expect(isCookieAvailable()).toBe(true);
    expect(document.cookie).not.toContain('_testData');
  });

  it('tells the customer when there are none', () => {
    const notice = document.getElementById('kettro-noCookieError');
    preparePage();
    expect(notice?.hidden).toBe(true);
    vi.spyOn(document, 'cookie', 'get').mockReturnValue('');
    preparePage();
    expect(notice?.hidden).toBe(false);
  });
});

it('marks the body with the device, once', () => {
  browse('Android');
  preparePage();
  preparePage();
  expect(document.body.className).toBe('bundle android');
});

it('takes the focus from a field when an iPhone is scrolled, and only from a field', () => {
  browse(iphone);
  preparePage();
  for (const [element, scrolled] of [
    ['button', 'BUTTON'],
    ['input', 'BODY'],
  ] as const) {
    document.querySelector(element)?.focus();
    document.dispatchEvent(new Event('touchmove'));
    expect(document.activeElement?.tagName).toBe(scrolled);
  }
});
