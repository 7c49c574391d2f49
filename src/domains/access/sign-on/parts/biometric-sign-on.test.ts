import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it } from 'vitest';
import { biometricsChanged } from '#core/biometrics/face-id-event';
import { startApp } from '#core/testing/screen';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { BiometricEntry } from '../biometric-entry';
import content from '../texts/signon.en.json';
import { BiometricSignOn } from './biometric-sign-on';

type Phone = ReturnType<typeof startApp>['phone'];

const texts = content.biometrics;
let phone: Phone;

beforeEach(() => {
  localStorage.clear();
  localStorage.setItem('tidTokenDisabledFlag', 'false');
  ({ phone } = startApp());
});

const setThick = (isThick: boolean) =>
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig: { isThick } }));
const isDeleted = () => phone.some(({ name }) => name.endsWith('DeleteTouchID'));

/** The sign-on of a customer who has turned on the fingerprint. The phone app gives its answers at once. */
async function show(isThick = true, permFlag: boolean | string = true, isHis = true) {
  setThick(isThick);
  const answers: Readonly<Record<string, unknown>> = { permFlag, retrieveAndroidFPUser: String(isHis) };
  const fixture = TestBed.createComponent(BiometricSignOn);
  fixture.componentRef.setInput('texts', texts);
  fixture.componentRef.setInput('userId', 'demo');
  fixture.autoDetectChanges();
  for (const { name, success } of phone)
    if (!name.endsWith('BackPress')) success?.(answers[name.split('.')[1] ?? ''] ?? true);
  const settle = () => {
    fixture.detectChanges();
    return fixture.whenStable();
  };
  await settle();
  return { part: fixture.componentInstance, element: fixture.nativeElement as HTMLElement, settle };
}

const isOffered = (element: HTMLElement) => element.textContent.includes(texts.Lbl_TouchID);
const open = (element: HTMLElement) =>
  [...element.querySelectorAll('dialog[open] h2')].map(({ textContent }) => textContent);

it.each([
  { errorCode: 'EOS00_TI_651', isThick: true, deleted: true },
  { errorCode: 'EOS00_TI_651', isThick: false, deleted: false },
  { errorCode: 'EOS00_TI_306', isThick: true, deleted: false },
])(
  'goes for the rest of the page after $errorCode (phone: $isThick)',
  async ({ errorCode, isThick, deleted }) => {
    const { part, element, settle } = await show(isThick);
    expect(isOffered(element)).toBe(isThick);
    expect(part.touchIDErrorCheck({ status: 'error', errorCode })).toBe(true);
    await settle();
    expect(isOffered(element)).toBe(false);
    expect(isDeleted()).toBe(deleted);
    expect(TestBed.inject(AppStore).getCustStore('touchIDEnrolled')).toBe(deleted ? false : undefined);
    // The next page doesn't offer it either.
    expect(localStorage.getItem('tidTokenDisabledFlag')).toBe(String(deleted));
  },
);

it('is offered to nobody but the customer whose finger it is', async () => {
  const { element } = await show(true, true, false);
  expect(isOffered(element)).toBe(false);
});

it.each([true, false])('goes with a user who is forgotten, where it is his: %s', (isHis) => {
  setThick(true);
  TestBed.inject(BiometricEntry).forget('demo').subscribe();
  phone.at(-1)?.success?.(String(isHis));
  expect(isDeleted()).toBe(isHis);
  expect(localStorage.getItem('tidTokenDisabledFlag')).toBe(String(isHis));
});

it('offers the password once the finger has failed too often', async () => {
  const { part, element, settle } = await show();
  for (const outcome of ['Invalid', 'Invalid']) part.tidLoginErrorHandler(outcome);
  await settle();
  expect(open(element)).toEqual([]);
  part.tidLoginErrorHandler('maxInvalidAttempt');
  await settle();
  expect(open(element)).toEqual([texts.Hdr_TooManyTries]);
});

it.each([true, false])(
  'offers to turn it on again where the phone knows a finger: %s',
  async (isSupported) => {
    const { part, element, settle } = await show();
    part.tidLoginErrorHandler(biometricsChanged);
    phone.at(-1)?.success?.(isSupported);
    await settle();
    expect(open(element)).toEqual([texts.Hdr_StateChange]);
    expect(element.textContent.includes(texts.Btn_StateChangeEnable)).toBe(isSupported);
  },
);

it.each([false, 'false'])('needs the permission of the phone, refused as %j', async (isGranted) => {
  const { element } = await show(true, isGranted);
  expect(isOffered(element)).toBe(false);
  expect(open(element)).toEqual([texts.Txt_BruteForceHeader]);
});
