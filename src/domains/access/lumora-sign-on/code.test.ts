/*
 * Checks the one-time code page, and the password page before it, against mocked answers of the
 * server. Each test starts the engine; most then put an offer under CODE_ENTRY, from which MfaFdm
 * reads the devices to offer, the group to ask for and the page that a right code leads to. Both
 * providers keep what they hand on in the shared LumoraService, so a test can read there, or
 * through the other provider, what one has left behind.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { LumoraPages } from '#core/app/lumora-pages';
import { CallFailure, refusal } from '#core/calls/failure';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { type ScreenId, SignOnServer } from '#domains/access/shared/sign-on-server';
import { PostLogin } from '#domains/access/sign-on/public';
import { LumoraService } from '#lumora/stores/lumora-service';
import { startEngine } from '#lumora/testing/show-page';
import { MfaFdm } from './code';
import { LoginFdm } from './login';

// Only an explicit false takes a device off the list. With both undefined the list is Sms, Soft,
// Hard, and begin() takes the first that isn't Sms, hence softwareTokenPin.
it.each([
  ['his token', { hasSoftwareToken: true, hasHardwareToken: false }, 'softwareTokenPin'],
  ['his little device', { hasSoftwareToken: false, hasHardwareToken: true }, 'hardwareTokenPin'],
  [
    'a token that it has not told of',
    { hasSoftwareToken: undefined, hasHardwareToken: undefined },
    'softwareTokenPin',
  ],
  ['his token, also while the bank can send nothing,', { hasSoftwareToken: true }, 'softwareTokenPin', 503],
])(
  'takes the code from %s where the bank sends the customer no message',
  async (_, tokens, field, fault = 0) => {
    await startEngine();
    // The spread comes after the default: the third row's explicit undefined overwrites the false,
    // while the last row doesn't name the field and keeps it.
    const offer = { hasHardwareToken: false, ...tokens, group: 'mfaSignOn', leadsTo: 'Dashboard' } as const;
    TestBed.inject(LumoraService).setValue('CODE_ENTRY', offer);
    const server = TestBed.inject(SignOnServer);
    const no = throwError(() => refusal({ code: 'NO_PHONE' }));
    const failure = throwError(() => new CallFailure(fault, ''));
    // Both a refusal and a failed call must end at the token. Only a lapsed sign-on or a null
    // status would make begin() give up.
    vi.spyOn(server, 'displaySms').mockReturnValue(fault ? failure : no);
    const submit = vi.spyOn(server, 'mfaSubmit').mockReturnValue(no);
    const page = TestBed.runInInjectionContext(() => new MfaFdm());
    const opened = page.begin();
    expect(opened !== 'notWanted' && (await lastValueFrom(opened))).toBe('wanted');
    expect(await firstValueFrom(page.isByMessage())).toBe(false);
    page.enterCode({ payload: '123456' });
    // submit() gives undefined instead of an observable when it stops before the call, hence the
    // fallback. The mocked refusal doesn't matter here, only the request does.
    await lastValueFrom(page.submit() ?? of(undefined));
    expect(submit).toHaveBeenCalledWith(expect.objectContaining({ [field]: '123456' }));
  },
);

it('has the bank send a new message to a visitor who has first wanted to take the code from his device', async () => {
  await startEngine();
  const offer = {
    hasSoftwareToken: false,
    hasHardwareToken: true,
    group: 'mfaSmsHst',
    leadsTo: 'NewPin',
  } as const;
  TestBed.inject(LumoraService).setValue('CODE_ENTRY', offer);
  const server = TestBed.inject(SignOnServer);
  const yes = { screenId: 'CodeEntry' } as const;
  const message = vi.spyOn(server, 'displaySms').mockReturnValue(of(yes));
  vi.spyOn(server, 'displayHst').mockReturnValue(of(yes));
  const page = TestBed.runInInjectionContext(() => new MfaFdm());
  const opened = page.begin();
  if (opened !== 'notWanted') await lastValueFrom(opened);
  // The group mfaSmsHst gives Hard a page of its own, which sets lacksMessage. The first Sms
  // therefore asks for a message and clears it, and the second asks for none. With the one from
  // begin() that makes two.
  for (const clickedItem of ['Hard', 'Sms', 'Sms'])
    await lastValueFrom(page.choose({ payload: { clickedItem } } as Parameters<typeof page.choose>[0]));
  expect(message).toHaveBeenCalledTimes(2);
});

it.each(['codeEntry', 'mfaenterOTP', 'mfa3Method'])(
  'leads from the password to the code where the bank calls that step "%s"',
  async (transID) => {
    await startEngine();
    const reply = { status: 'success', transID, hasSoftwareToken: 'Y' } as const;
    vi.spyOn(TestBed.inject(LoginService), 'login').mockReturnValue(of(reply));
    const page = TestBed.runInInjectionContext(() => new LoginFdm());
    expect(await lastValueFrom(page.enterLogin())).toBe('code');
    // The reply's 'Y' has to arrive as true, since offered() compares with false.
    expect(TestBed.inject(LumoraService).getValue('CODE_ENTRY')).toMatchObject({ hasSoftwareToken: true });
  },
);

it.each([
  ['TermsAndConditions', 'terms'],
  ['TNC100', 'terms'],
  // The code was wrong.
  ['mfaenterOTP', undefined],
])('leads on from the code of a sign-on where the bank names the page "%s"', async (screenId, next) => {
  await startEngine();
  const offer = {
    hasSoftwareToken: false,
    hasHardwareToken: false,
    group: 'mfaSignOn',
    leadsTo: 'Dashboard',
  } as const;
  TestBed.inject(LumoraService).setValue('CODE_ENTRY', offer);
  const yes = { screenId: screenId as ScreenId };
  vi.spyOn(TestBed.inject(SignOnServer), 'mfaSubmit').mockReturnValue(of(yes));
  const store = TestBed.inject(AppStore);
  store.addCustStore('fek', 'e1s2');
  // Only TNC100 gets this far: the page is unknown, so submit() falls back to Dashboard and
  // follow() asks who has come in. The false answer then means terms, and the fek from before the
  // question must be put back.
  vi.spyOn(TestBed.inject(PostLogin), 'arrive').mockImplementation(() => {
    store.addCustStore('fek', 'e2s1');
    return of(false);
  });
  const [code, login] = TestBed.runInInjectionContext(() => [new MfaFdm(), new LoginFdm()]);
  code.enterCode({ payload: '123456' });
  expect(await lastValueFrom(code.submit() ?? of(undefined))).toBe(next);
  // The password page learns of the terms from TNC_REDIRECT_FROM, which the code page sets on its
  // way there.
  expect(await firstValueFrom(login.hasTerms())).toBe(next === 'terms');
  expect(store.getCustStore('fek')).toBe('e1s2');
});

// Neither name is one that canFollow() knows. CARD_PIN falls back to leadsTo, so NewPin;
// USERID_PWD matches /user|passw/i and skips the PIN.
it.each([
  ['CARD_PIN', 'NewPin'],
  ['USERID_PWD', 'UserIdPassword'],
])('goes on with the registration where the bank calls the next page "%s"', async (screenId, next) => {
  await startEngine();
  const offer = {
    hasSoftwareToken: false,
    hasHardwareToken: false,
    group: 'mfaSmsHst',
    leadsTo: 'NewPin',
  } as const;
  TestBed.inject(LumoraService).setValue('CODE_ENTRY', offer);
  const yes = { screenId: screenId as ScreenId };
  vi.spyOn(TestBed.inject(SignOnServer), 'mfaSubmit').mockReturnValue(of(yes));
  const page = TestBed.runInInjectionContext(() => new MfaFdm());
  page.enterCode({ payload: '123456' });
  expect(await lastValueFrom(page.submit() ?? of(undefined))).toBe(next);
});

it('has whoever comes back from the terms to the code sign on anew, and calls no right code wrong', async () => {
  await startEngine();
  const pages = vi.spyOn(TestBed.inject(LumoraPages), 'show').mockReturnValue();
  const submit = vi.spyOn(TestBed.inject(SignOnServer), 'mfaSubmit');
  // No CODE_ENTRY is set, as after the terms, where goToTerms() has cleared it.
  const page = TestBed.runInInjectionContext(() => new MfaFdm());
  page.enterCode({ payload: '123456' });
  // A refused code gives undefined, too, so the two checks below are needed to tell the cases
  // apart.
  expect(page.submit()).toBeUndefined();
  expect(pages).toHaveBeenCalledWith('lvq-pg-signon-login');
  expect(submit).not.toHaveBeenCalled();
});
