/*
 * Checks the screens and services of the security domain, mostly through a started test app with
 * the phone, the bank and the routing replaced. Answers are given by spies on services, and
 * screens are driven by calling their methods instead of tapping. Since a screen may look at the
 * state in its constructor, spies for that have to be in place before show().
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { NEVER, of, Subject, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppService } from '#core/app/app-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import { SessionService } from '#core/session/session-service';
import { PushNotificationService } from '#core/push/push-notification-service';
import { PhoneToken } from '#core/soft-token/phone-token';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { show, startApp } from '#core/testing/screen';
import { interlock } from './interlock';
import { SecurityFeatures } from './security-features';
import { EnhancedTouchID } from './screens/enhanced-touch-id';
import { FeatureList } from './screens/feature-list';
import { PNSettings050 } from './screens/pn-settings-050';
import { SignOnSettings } from './screens/sign-on-settings';
import { SetupTouchID } from './screens/setup-touch-id';
import { SFPConfirmation } from './screens/sfp-confirmation';
import { SetUpRoad } from './set-up-road';
import { SignOnWays } from './sign-on-ways';

/**
 * No switch is locked. It serves as the state before and as an expected result.
 */
const free = { biometrics: false, password: false };

// The columns are the name, biometrics, password, the state of the face, the locks before and the
// locks after. In the last two rows a changed face no longer counts as a second way, so the
// password is locked although both are on. A biometrics lock from before stays in that state,
// while without it the same lock is lifted.
it.each([
  ['only the password', false, true, '', free, { biometrics: false, password: true }],
  ['only biometrics', true, false, '', free, { biometrics: true, password: false }],
  ['both', true, true, '', { biometrics: true, password: true }, free],
  ['both, with changed faces', true, true, '-26275', free, { biometrics: false, password: true }],
  [
    'both, with changed faces and a lock',
    true,
    true,
    '-26275',
    { biometrics: true, password: false },
    { biometrics: true, password: true },
  ],
])('locks the last way to sign on: %s', (_, biometrics, password, state, before, after) => {
  expect(interlock({ biometrics, password }, state, before)).toEqual(after);
});

it('puts the switch back when the phone refuses', async () => {
  startApp();
  const tag = vi.spyOn(TestBed.inject(AnalyticsEngine), 'triggerSiteCatalyst');
  const ways = TestBed.inject(SignOnWays);
  vi.spyOn(ways, 'look').mockReturnValue(of({ biometrics: true, password: true }));
  // A subject leaves the change open, so the test can see the screen both before and after the
  // outcome.
  const outcome = new Subject<boolean>();
  vi.spyOn(ways, 'turn').mockReturnValue(outcome);
  const { componentInstance: screen } = await show(SignOnSettings);
  screen.onToggleChange({ value: '', switchState: false });
  // The tag is there before any outcome, and it stays although the phone then refuses.
  expect(tag).toHaveBeenCalledWith('PAGELOAD', { application_setting: 'Touch ID Disabled' });
  // The switch has already moved while the change is still running.
  expect(screen).toMatchObject({ isOn: { biometrics: false }, busy: 'biometrics' });
  outcome.next(false);
  expect(screen).toMatchObject({ isOn: { biometrics: true }, busy: undefined, hasFailed: true });
});

it('looks again when the customer comes back from the phone, which knows a finger by now', async () => {
  startApp();
  // The missing biometrics key stands for a phone that knows no finger. A value of false would
  // already show the switches.
  const look = vi.spyOn(TestBed.inject(SignOnWays), 'look').mockReturnValue(of({ password: true }));
  const settings = (await show(SignOnSettings)).componentInstance;
  const step = (await show(SetupTouchID)).componentInstance;
  expect([settings.view, step.isPhoneReady]).toEqual(['notEnrolled', false]);
  // Both screens read through this one spy, so one new answer reaches the two of them.
  look.mockReturnValue(of({ biometrics: false, password: true }));
  // Leads both screens to look again, because each of them was waiting for a finger.
  document.dispatchEvent(new Event('visibilitychange'));
  expect([settings.view, step.isPhoneReady]).toEqual(['toggles', true]);
});

it('lets biometrics stand in for codes once the phone agrees', async () => {
  const { phone, route } = startApp();
  const { componentInstance: screen } = await show(EnhancedTouchID);
  const session = TestBed.inject(SessionService);
  screen.continueTIDPostLogin();
  // The last entry is the latest call to the phone; its callbacks play the phone's answer.
  phone.at(-1)?.error?.('cancelTapped');
  expect(screen).toMatchObject({ hasFailed: true, enableSpinner: false });
  // A cancelled prompt must neither enrol the session nor leave the screen.
  expect([session.isEnrolledForEnhanced, route.mock.calls]).toEqual([false, []]);
  screen.continueTIDPostLogin();
  // The second try makes a new call, so the last entry is now a different one from the one
  // cancelled above.
  phone.at(-1)?.success?.('OK');
  expect([session.isEnrolledForEnhanced, session.enhancedBiometric]).toEqual([true, false]);
  expect(route.mock.lastCall?.[2]).toBe('auth/TouchIDSettings');
});

// The first two rows differ only in the rule: with it the profile wins over the phone's own
// screens, without it the customer goes to the phone although the flag is set. The third row has
// neither and falls through to the menu.
it.each([
  { rule: true, fromProfile: true, appSource: 'CO_NATIVE', way: 'profile' },
  { rule: false, fromProfile: true, appSource: 'CO_NATIVE', way: 'phone' },
  { rule: true, fromProfile: false, appSource: 'QJV_HYBRID', way: 'menu' },
] as const)('leads back to the $way', async ({ rule, fromProfile, appSource, way }) => {
  const { route } = startApp();
  const common = TestBed.inject(CommonService);
  vi.spyOn(common, 'getFeatureRuleByKey').mockReturnValue(rule);
  vi.spyOn(common, 'appSource', 'get').mockReturnValue(appSource);
  const went: string[] = [];
  // Replaces both ways out with recorders, so nothing leaves the app and the list shows which one
  // was taken.
  Object.assign(TestBed.inject(AppService), {
    backToLumora: () => went.push('profile'),
    backNative: () => went.push('phone'),
  });
  // Only the menu is recorded; a step to any other page would leave the list empty and fail the
  // test.
  route.mockImplementation((_direction, _from, target) => {
    if (target === 'postlogin/menu/settings100') went.push('menu');
  });
  TestBed.inject(AppStore).addCustStore('isNavFromPNS', fromProfile);
  vi.spyOn(TestBed.inject(SignOnWays), 'look').mockReturnValue(of({ password: true }));
  const { componentInstance } = await show(SignOnSettings);
  componentInstance.close();
  expect(went).toEqual([way]);
  // Only the phone row ends with the flag still set. The profile row clears it, and in the menu
  // row it was false from the start.
  expect(TestBed.inject(AppStore).getCustStore('isNavFromPNS')).toBe(way === 'phone');
});

// The flow depends on screenName, and so does the cover: newuser_pn shares settingsFlow with
// settings_PN but leaves pnEnable500a false.
it.each([
  { screenName: 'settings_PN', flow: 'settingsFlow', covered: true },
  { screenName: 'newuser_pn', flow: 'settingsFlow', covered: false },
  { screenName: 'onboarding_pn', flow: 'onBoardFlow', covered: false },
])('asks for the code of the flow $screenName', async ({ screenName, flow, covered }) => {
  const queryParamMap = convertToParamMap({ screenName });
  // Overrides have to come before the first injection, because TestBed refuses them once its
  // injector exists.
  TestBed.overrideProvider(ActivatedRoute, { useValue: { snapshot: { queryParamMap } } });
  startApp();
  const setupOTP = vi
    .spyOn(TestBed.inject(PushNotificationService), 'setupOTP')
    .mockReturnValue({ run: () => NEVER, tellUnknown: vi.fn() });
  const { componentInstance: screen } = await show(PNSettings050);
  const store = TestBed.inject(AppStore);
  screen.goToOTP();
  // Without a device token the first call raises NotificationsBS and asks for no code.
  expect([screen.NotificationsBS, setupOTP.mock.calls]).toEqual([true, []]);
  store.addCustStore('PN.DeviceToken', 'token');
  screen.goToOTP();
  // Exactly once covers both calls: the one without a token must not have counted.
  expect(setupOTP).toHaveBeenCalledExactlyOnceWith(flow);
  expect(screen.pnEnable500a).toBe(covered);
});

// The pair in sheets is pnSettings800 and then pnSettings820. The tags are counted over two calls,
// one that opens a sheet and one that closes it again.
it.each([
  { rules: {}, sheets: [false, true], tags: 2 },
  { rules: { disablePDFTnc: true }, sheets: [true, false], tags: 2 },
  { rules: { disablePDFTnc: true, isTWR47: true }, sheets: [true, false], tags: 0 },
])('tells what becomes of text messages in a market with $rules', async ({ rules, sheets, tags }) => {
  startApp();
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ functionsEligible: rules }));
  const tag = vi.spyOn(TestBed.inject(AnalyticsEngine), 'triggerSiteCatalyst');
  const { componentInstance: screen } = await show(PNSettings050);
  // Showing the screen may send tags of its own, so only those sent after this point are compared.
  const before = tag.mock.calls.length;
  screen.open_pnSettings800();
  expect([screen.pnSettings800, screen.pnSettings820]).toEqual(sheets);
  screen.open_pnSettings800();
  expect([screen.pnSettings800, screen.pnSettings820]).toEqual([false, false]);
  expect(tag).toHaveBeenCalledTimes(before + tags);
});

// From push only the soft token lies ahead. YNNN leaves it open and leads to its set-up; NYYY
// counts as held by the customer, so the summary follows. In a market that does not offer it, the
// holder makes no difference.
it.each([
  { holder: 'YNNN', isOffered: true, target: 'auth/SetupDigipass' },
  { holder: 'NYYY', isOffered: true, target: 'auth/SFPConfirmation' },
  { holder: 'YNNN', isOffered: false, target: 'auth/SFPConfirmation' },
] as const)('leads on to $target', ({ holder, isOffered, target }) => {
  const { route } = startApp();
  const globalConfig = { isDigipassEnable: isOffered };
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig }));
  // A failing look at the biometrics must not stop the search for the next step.
  vi.spyOn(TestBed.inject(SignOnWays), 'look').mockReturnValue(throwError(() => 'offline'));
  vi.spyOn(TestBed.inject(PhoneToken), 'findHolder').mockReturnValue(of(holder));
  TestBed.inject(SetUpRoad).goOn('push', 'newuser_pn');
  const queryParams = { screenName: 'newuser_pn' };
  expect(route).toHaveBeenCalledExactlyOnceWith('forward', '', target, { queryParams });
});

it.each([FeatureList, SFPConfirmation])(
  'says what it is while phone and bank are asked: %o',
  async (screen) => {
    startApp();
    // An answer that never comes keeps the screen in its loading state, where the heading has to
    // stand already.
    vi.spyOn(TestBed.inject(SecurityFeatures), 'look').mockReturnValue(NEVER);
    const { nativeElement: page } = await show<unknown>(screen);
    expect((page as Element).querySelector('h1')?.textContent).toBe('Your security features');
  },
);
