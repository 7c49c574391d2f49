/*
 * Runs `ManageCFCAService` against the real stores, with the bank and the phone replaced by spies
 * on `ESignatures`, `StepUp` and `BridgeService`. The cases follow one order: start the engine,
 * fill the stores, set the spies, then create the provider in an injection context and read the
 * last value of its streams. They cover how gaps in the bank's answer are filled, and what follows
 * when the phone answers nothing.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, lastValueFrom, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { refusal } from '#core/calls/failure';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { startEngine } from '#lumora/testing/show-page';
import { ESignatures } from './e-signature';
import { ManageCFCAService } from './provider';

const state = { certificateStatus: 'ACTIVE', registeredUser: 'Y', deviceIDMatch: 'N', serialNoMatch: 'N' };
/**
 * `state` under the profile's names, as `asProfile` maps it.
 */
const taken = {
  esign_certStatus: 'ACTIVE',
  esign_activeReg: 'Y',
  esign_deviceIDMatch: 'N',
  esign_serialNoMatch: 'N',
};

// The phone's word counts only with both conditions met: `isWKbinary` is set and
// `isPNTFlowInitiated` is the text 'true'. Where either fails, the profile must stay as it was.
it.each([
  ['its payment screens have led here', true, 'true', taken],
  ['he has come by himself', true, 'false', {}],
  ['there is one web view for all pages', false, 'true', {}],
])("adds the phone's word on the certificate to the profile when %s", async (_, isOwn, isPayment, added) => {
  await startEngine();
  const store = TestBed.inject(AppStore);
  store.setValue('isWKbinary', isOwn);
  store._setCustomerProfile({ customerID: '7', esign_model: 'M5' });
  const cfcaKTVars = { isPNTFlowInitiated: isPayment, ...state };
  vi.spyOn(TestBed.inject(BridgeService), 'getAllStoreValues').mockReturnValue(of({ cfcaKTVars }));
  // With no answer from the bank, whatever is added to the profile can only have come from the
  // phone.
  vi.spyOn(TestBed.inject(ESignatures), 'look').mockReturnValue(EMPTY);
  const provider = TestBed.runInInjectionContext(() => new ManageCFCAService());
  // An empty stream makes `lastValueFrom` reject unless it has a default.
  await lastValueFrom(provider.look({ params: {} }), { defaultValue: undefined });
  expect(store.getCustomerProfile()).toEqual({ customerID: '7', esign_model: 'M5', ...added });
});

it('knows a certificate by the profile where the bank says no more than yes', async () => {
  await startEngine();
  const store = TestBed.inject(AppStore);
  const profile = { customerID: '7', esign_manufacturer: 'Meridian', esign_model: 'M5', ...taken };
  store._setCustomerProfile(profile);
  // No field of the certificate is in this answer, so `withKnown` takes them all from the profile.
  // The 'N' of `esign_deviceIDMatch` then makes the standing 'elsewhere'.
  const yes = { status: 'success', fek: 'e1s1' };
  vi.spyOn(TestBed.inject(ESignatures), 'look').mockReturnValue(of(yes));
  const provider = TestBed.runInInjectionContext(() => new ManageCFCAService());
  expect(await lastValueFrom(provider.look({ params: {} }))).toBe('elsewhere');
  expect(store.getCustomerProfile()).toEqual(profile);
  // Whoever keeps to his other phone is asked again before this one takes its place.
  provider.onClickQRScanMultidevice();
  expect(await lastValueFrom(provider.look({ params: {} }))).toBe('elsewhere');
});

// The profile knows just the model here. "m5" equals "M5" because case is ignored, and serial "77"
// leaves nothing against 'here'. "X1" is another model, so `deviceIDMatch` becomes 'N'. An empty
// serial makes `serialNoMatch` 'N' even on the same model. Without a holder nobody counts as
// registered, which gives 'none'.
it.each([
  ['this phone', 'm5', '77', 'here'],
  ['another phone', 'X1', '', 'elsewhere'],
  ['another phone than this one, which is for somebody else,', 'X1', '77', 'elsewhere'],
  ['this phone, without the app that held it,', 'M5', '', 'elsewhere'],
  ['no phone', undefined, '77', 'none'],
])(
  'knows that %s holds the certificate where the bank says no more than yes',
  async (_, holder, CFCASerial, is) => {
    await startEngine();
    TestBed.inject(AppStore)._setCustomerProfile({ customerID: '7', ...(holder && { esign_model: holder }) });
    const yes = { status: 'success', fek: 'e1s1', phone: { model: 'M5', CFCASerial } };
    vi.spyOn(TestBed.inject(ESignatures), 'look').mockReturnValue(of(yes));
    const provider = TestBed.runInInjectionContext(() => new ManageCFCAService());
    expect(await lastValueFrom(provider.look({ params: {} }))).toBe(is);
  },
);

it("takes the bank's own words where nobody knows which phone holds the certificate", async () => {
  await startEngine();
  const errorMsg = 'Another phone holds the e-signature.';
  // This code has a text of its own in `messages`, but one that names the other phone. The profile
  // holds no model, so the reason falls back to `errorMsg`.
  const no = { status: 'error', errorCode: 'TCA-808', errorMsg };
  vi.spyOn(TestBed.inject(ESignatures), 'look').mockReturnValue(throwError(() => refusal(no)));
  const provider = TestBed.runInInjectionContext(() => new ManageCFCAService());
  const refused = { key: 'refused', args: { reason: errorMsg } };
  expect(await lastValueFrom(provider.look({ params: {} }))).toEqual(refused);
});

// The serials are those of the look before the phone's screens and the look after them. From '' to
// '77' the standing goes from 'none' to 'here', which counts as made. With '' twice it is still
// 'none', and with '77' twice nothing is new, so both end without a result.
it.each([
  ['has made one there', ['', '77'], 'enabled'],
  ['has closed them', ['', ''], undefined],
  ['has closed them, and keeps the one that he has', ['77', '77'], undefined],
])(
  'asks the bank for the certificate where the phone says nothing after its own screens: the customer %s',
  async (_, serials, end) => {
    await startEngine();
    const signatures = TestBed.inject(ESignatures);
    const looks = serials.map((CFCASerial) => {
      const has = CFCASerial ? 'Y' : 'N';
      const told = { registeredUser: has, deviceIDMatch: has, serialNoMatch: has } as const;
      return of({ status: 'success', ...told, phone: { CFCASerial } });
    });
    // Each call takes the next answer: the first goes to `provider.look`, the second to the check
    // that enrolling makes after the phone's silence.
    vi.spyOn(signatures, 'look').mockImplementation(() => looks.shift() ?? EMPTY);
    vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
    // `null` stands for a closed screen. It carries no public key, and that is what sends `enrol`
    // to ask the bank again.
    vi.spyOn(TestBed.inject(BridgeService), 'CFCAEnrollmentScrn').mockReturnValue(of<never>(null as never));
    const provider = TestBed.runInInjectionContext(() => new ManageCFCAService());
    await lastValueFrom(provider.look({ params: {} }));
    expect(await lastValueFrom(provider.eSignEnableIntroCall(), { defaultValue: undefined })).toBe(end);
  },
);
