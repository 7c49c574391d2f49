/*
 * Drives the sign-on server through a stubbed fetch and checks both what it sends and how it reads
 * the answers. Each test queues its answers first, then calls steps one after another, because a
 * step's request depends on the answer before it. The bodies gathered in sent show what went out;
 * rejected promises show what counts as a refusal, a lapse or a fault.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { lastValueFrom, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { makeServiceConfig } from '#core/app/service-config';
import { BridgeService } from '#core/bridge/bridge-service';
import { isLapsed, isRefusal } from '#core/calls/failure';
import { ServiceConfigService } from '#core/calls/service-config';
import { SignOnServer } from './sign-on-server';

let server: SignOnServer;
let sent: unknown[];

/** The server's answers, in this order. */
function serverAnswers(...answers: object[]): void {
  vi.stubGlobal('fetch', (_: string, { body }: { readonly body: string }) => {
    sent.push(JSON.parse(body));
    // The HTTP status is 200 throughout, so a refusal or a fault shows only in the statusCodeValue
    // or the body of the answer.
    return Promise.resolve(Response.json(answers.shift()));
  });
}

/**
 * What is given in more lands beside flow, not within it, as the error texts and the settings for
 * profiling do.
 */
const step = (key: string, more: object = {}) => ({
  flow: { screenId: 'CardDetails', _flowExecutionKey: key },
  ...more,
});

// The first request of a test has no earlier answer to take a key from, and sent starts empty.
beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const config = makeServiceConfig({ ruleVersion: null, thick: null, developerMode: null, apiServer: '' });
  TestBed.inject(ServiceConfigService).setServiceConfig(config);
  server = TestBed.inject(SignOnServer);
  sent = [];
});

it('gives each step the key of the one before, also after a refusal', async () => {
  serverAnswers(
    { statusCodeValue: 200, body: step('one') },
    { statusCodeValue: 422, body: step('two', { errorCode: 'NO', ErrorMsg: 'Not so.' }) },
    { statusCodeValue: 200, body: step('three') },
  );
  const pins = { pin: 'sealed', pinConfirm: 'sealed' };
  await lastValueFrom(server.submitCardNumber());
  // The error's customCode comes from errorCode in the body, its errorMsg from ErrorMsg.
  await expect(lastValueFrom(server.submitATMPin(pins))).rejects.toMatchObject({
    customCode: 'NO',
    errorMsg: 'Not so.',
  });
  await lastValueFrom(server.submitATMPin(pins));
  // The refusal brought the key "two", and the second try has to send that one; "one" is used up
  // by then.
  expect(sent).toEqual([
    {},
    { _eventId: 'submit', _flowExecutionKey: 'one', ...pins },
    { _eventId: 'submit', _flowExecutionKey: 'two', ...pins },
  ]);
});

it('takes an answer that has only a key for the way in, and one with a complaint for a refusal', async () => {
  serverAnswers(
    { statusCodeValue: 200, body: { ErrorMsg: 'You have had this password.' } },
    { statusCodeValue: 200, body: { flow: { _flowExecutionKey: 'next' } } },
    { statusCodeValue: 200, body: {} },
  );
  // The complaint comes with status 200, yet the step must fail.
  const passwords = { password: 'sealed', confirmPassword: 'sealed' };
  await expect(lastValueFrom(server.submitReset(passwords))).rejects.toMatchObject({
    errorMsg: 'You have had this password.',
  });
  // The same call is made twice: a key without a screenId leads to the Dashboard, whereas an empty
  // body, with neither key nor page, is an error.
  const enter = () => lastValueFrom(server.logiNowClicked());
  expect(await enter()).toMatchObject({ screenId: 'Dashboard' });
  await expect(enter()).rejects.toThrow();
});

it('goes by the page that a step names where it tells no status, unless the step has to', async () => {
  // Three equal answers without a statusCodeValue, so that any difference in the outcome lies in
  // the step that was called.
  serverAnswers(...Array.from({ length: 3 }, () => ({ body: step('next') })));
  const screen = { screenId: 'CardDetails' };
  expect(await lastValueFrom(server.resetInit())).toMatchObject(screen);
  expect(await lastValueFrom(server.mfaResendOtp('mfaSmsHst'))).toMatchObject(screen);
  const code = { secureTxnFunction: 'CodeEntry', secureTxnCode: '123456' };
  // Submitting the code is the strict case: the named page doesn't make up for the lacking status.
  await expect(lastValueFrom(server.mfaSubmit(code))).rejects.toThrow();
});

// The pairs hold isRefusal and isLapsed. A 410 is both, so callers that treat a lapse differently
// have to ask isLapsed first, as refuseCard does.
it.each([
  [500, 'a fault', [false, false]],
  [410, 'a step that is taken no more', [true, true]],
  [400, 'a no', [true, false]],
])('takes the status %i within an answer for %s', async (status, _, is) => {
  serverAnswers({ statusCodeValue: status, body: {} });
  const why: unknown = await lastValueFrom(server.submitCardNumber()).catch((error: unknown) => error);
  expect([isRefusal(why), isLapsed(why)]).toEqual(is);
});

it('has the phone profile the device once for each session of fraud detection', async () => {
  const profile = vi.spyOn(TestBed.inject(BridgeService), 'doTMXConfigAndProfile').mockReturnValue(of(''));
  const from = { profilingOrgId: 'bank', profilingHostname: 'profile.example' };
  serverAnswers(
    ...['a', 'a', 'b'].map((tmxSessionId) => ({
      statusCodeValue: 200,
      body: step('key', { ...from, tmxSessionId }),
    })),
  );
  // The sessions come as a, a, b: the second step repeats a known one and must not profile again,
  // the third has to.
  for (let time = 1; time <= 3; time++) await lastValueFrom(server.mfaResendOtp('mfaSignOn'));
  expect(profile.mock.calls).toEqual([
    ['bank', 'profile.example', 'a', null],
    ['bank', 'profile.example', 'b', null],
  ]);
});

it.each([
  ['true', { isPINBlockSupport: 'true' }],
  ['false', {}],
])('says "%s" of PIN blocks as %j, and keeps how the server wants them', async (value, body) => {
  // The server object was made before this, so the address is read later than its making.
  history.replaceState(null, '', `?isPINBlockSupport=${value}`);
  const e2e = { pinBlockSupportConfig: { format: '03' } };
  serverAnswers({ statusCodeValue: 200, body: step('one', { e2e }) });
  await lastValueFrom(server.resetInit());
  // A "false" is told by leaving the field out, not by sending it.
  expect(sent).toEqual([body]);
  // The object from the answer is kept as JSON text.
  expect(localStorage.getItem('pinBlockSupportConfig')).toBe('{"format":"03"}');
});
