import { session } from '#base/session';
import { appController } from '#legacy/runtime/flow/app-controller';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { cancelPopup } from '#legacy/runtime/page/popup';
import { scriptBank, settled } from '#legacy/testing/bank';
import { beforeEach, expect, it, vi } from 'vitest';
import type { StepUpReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { appModes, setAppMode } from '#legacy/runtime/session/mode';
import { loadRecord } from '#legacy/testing/record';
import { pages as toolkit } from '#legacy/toolkit/pages';
import '#legacy/toolkit/toolkit';

loadRecord({ isThin: 'false' });
await import('./entry');
await import('./pages');
const { digipassRegContinue, otpGenerateSuccess } = await import('./engine');
const { displayTimer } = await import('./timer');

const bank = scriptBank({ page_name: 'mfaTrial', form_name: 'payForm' }, { page_name: 'other' });
const success = { status: 'success', errorCode: '0000' } as const;
const asksForCode: FormReply & StepUpReply = {
  ...success,
  transID: 'mfaenterOTP',
  defaultMfa: '2',
  fek: 'key-1',
  eiName: '_eventId',
};

const element = (id: string) => document.getElementById(id) as HTMLInputElement;
const shownPage = () => document.querySelector('.ui-page-active')?.id;
const formName = () => element('mfa-dyna-form').getAttribute('name');

/** What the flow has heard since it asked. */
const told = () => bank.sent.slice(1);

async function enter(code: string): Promise<void> {
  element('enterOTPInput').value = code;
  element('enterOTPInput').dispatchEvent(new Event('input', { bubbles: true }));
  element('otpEntryContinue').click();
  // A second press while the bank thinks is none.
  element('otpEntryContinue').click();
  await settled();
}

/** A page calls the page controller by itself, and gets this reply. */
async function ask(reply: FormReply & StepUpReply, flow = {}, pagename = 'mfaTrial'): Promise<void> {
  bank.replies(reply);
  await appController({
    appname: 'kettro',
    pagename,
    callback: (heard) => KT.mfa?.mfaUserFlowChecks(heard, flow),
  });
  await settled();
}

beforeEach(() => {
  bank.sent.length = 0;
  cancelPopup();
  KT.mfa?.clearMFAPages();
  for (const page of document.querySelectorAll("[data-role='page']")) page.remove();
  document.body.insertAdjacentHTML(
    'beforeend',
    `<div data-role="page" id="payment" class="ui-page-active">
       <form name="payForm"><input name="amount" value="10" /><input name="_eventId" value="pay" /></form>
     </div>`,
  );
});

it('lets the flow go on after the right code, with what its page has told', async () => {
  const goOn = vi.fn();
  const sessionInterdictionDone = vi.fn();
  vi.stubGlobal('nativePlugin', { sessionInterdictionDone });
  await ask(asksForCode, { goOn });
  expect([shownPage(), formName(), goOn.mock.calls.length]).toEqual(['kettro-mfa', 'payForm', 0]);

  const paid = { ...success, transID: 'paid' };
  bank.replies(
    { ...asksForCode, status: 'error', errorCode: '1018', errorMsg: 'Wrong <code>', fek: 'key-2' },
    paid,
  );
  await enter('111111');
  expect(element('errormfaPwddiv').textContent).toBe('Wrong <code>');
  expect([element('enterOTPInput').value, element('errordiv').className]).toEqual([
    '',
    expect.stringContaining('displayNone'),
  ]);
  expect(sessionInterdictionDone).not.toHaveBeenCalled();
  await enter('246810');
  expect(sessionInterdictionDone).toHaveBeenCalledOnce();

  const common = { page: 'mfaTrial', amount: '10', _eventId: 'submit', mfaType: '2' };
  expect(told()).toEqual([
    { ...common, _flowExecutionKey: 'key-1', otpQuestionText: '111111' },
    { ...common, _flowExecutionKey: 'key-2', otpQuestionText: '246810' },
  ]);
  expect(goOn.mock.calls).toEqual([[paid]]);
  expect([shownPage(), formName()]).toEqual(['payment', 'mfa-dyna-form']);
});

it('gives the code to the call that asked for it, whatever was called since', async () => {
  const [paid, other] = [vi.fn(), vi.fn()];
  await ask(asksForCode, { goOn: paid });
  await ask({ ...success, fek: 'other-key' }, { goOn: other }, 'other');
  bank.replies({ transID: 'paid' });
  await enter('246810');
  expect(bank.sent.at(-1)).toMatchObject({ page: 'mfaTrial', _flowExecutionKey: 'key-1' });
  expect([paid.mock.calls, other.mock.calls]).toMatchObject([
    [[{ transID: 'paid' }]],
    [[{ fek: 'other-key' }]],
  ]);
});

it.each([
  { after: 'the yes', reply: { transID: 'paid' }, kind: 'done' },
  { after: 'a line that breaks', reply: new Error('lost'), kind: 'unknown' },
])(
  "answers a flow's step-up with the values of its tap, and ends as $kind after $after",
  async ({ reply, kind }) => {
    bank.replies(asksForCode, reply);
    const fields = Object.fromEntries(fieldsOfForms('payForm'));
    const paying = new FormFlow('mfaTrial', session.scope).submit({
      ...bankStep('mfaTrial/ktro_common_noForm', 'submit', fields),
      secrets: () => Promise.resolve({ pin: 'sealed' }),
      whereToLook: 'See your account.',
    });
    await settled();
    document.querySelector('[name=amount]')?.setAttribute('value', '999');
    await enter('246810');
    expect([(await paying).kind, shownPage()]).toEqual([kind, 'payment']);
    expect(told()).toMatchObject([{ amount: '10', _eventId: 'submit', otpQuestionText: '246810' }]);
    expect(told()[0]).not.toHaveProperty('pin');
  },
);

it('goes on waiting for the code when the bank has sent a new one', async () => {
  const goOn = vi.fn();
  await ask(asksForCode, { goOn });
  bank.replies(success);
  element('genNewCodeLink').click();
  await settled();
  await ask({ ...asksForCode, transID: 'mfasecurityCheckpoint' }, { goOn });
  bank.replies(success);
  element('secChckGenerateOtp').click();
  await settled();
  expect(told().filter(({ _eventId }) => _eventId === 'generateOTP')).toHaveLength(2);
  expect([goOn.mock.calls, element('enterOTPInput').checkVisibility()]).toEqual([[], true]);
});

it('sends each code to the phone that the customer has chosen', async () => {
  const question = ['sms-1', 'sms-2'].map((questionID) => ({ questionID, questionText: questionID }));
  const asked = { ...asksForCode, mfaDetails: [{ mfaType: '2', question }] };
  await ask({ ...asked, transID: 'mfasecurityCheckpoint' });
  element('choosemethodbtn').click();
  document.querySelector<HTMLElement>("[data-question='sms-2']")?.click();
  bank.replies(success, success, { ...success, transID: 'paid' });
  element('secChckGenerateOtp').click();
  await settled();
  element('genNewCodeLink').click();
  await settled();
  await enter('246810');
  expect(told().map((fields) => [fields['_eventId'], fields['QusId1']])).toEqual([
    ['generateOTP', 'sms-2'],
    ['generateOTP', 'sms-2'],
    ['submit', 'sms-2'],
  ]);
});

it('sends the same questions with the next answer when one was wrong', async () => {
  const question = { questionID: 'q-1', questionText: 'Where did you go to school?' };
  const asks = {
    ...asksForCode,
    transID: 'mfaenterCYOTA',
    defaultMfa: '1',
    mfaDetails: [{ mfaType: '1', question: [question] }],
  };
  await ask(asks);
  bank.replies({ status: 'error', errorCode: '1018', fek: 'key-2' }, success);
  for (const answer of ['Bergen', 'Hillside']) {
    element('cyotapw1').value = answer;
    element('cyotapw1').dispatchEvent(new Event('input', { bubbles: true }));
    element('cyotaEntryNext').click();
    await settled();
  }
  const common = { mfaType: '1', QusId1: 'q-1' };
  expect(told()).toMatchObject([
    { ...common, MFAID1: 'Bergen' },
    { ...common, MFAID1: 'Hillside' },
  ]);
});

it('tells the flow that the customer has given up, then whoever waits for it', async () => {
  const cancel = vi.fn(() =>
    expect([told().length, shownPage(), formName()]).toEqual([1, 'payment', 'mfa-dyna-form']),
  );
  await ask(asksForCode, { cancel });
  bank.replies(success);
  element('mfaOTPCancel').click();
  element('popRightBtn').click();
  await vi.waitFor(() => expect(cancel).toHaveBeenCalledOnce());
  expect(told()).toMatchObject([{ _eventId: 'cancel' }]);
});

it('hides the page behind it only when the flow goes on to another', async () => {
  const heard: string[] = [];
  for (const event of ['pagehide', 'pageshow'])
    element('payment').addEventListener(event, () => heard.push(event));
  await ask(asksForCode);
  bank.replies(success);
  await enter('246810');
  expect([shownPage(), heard]).toEqual(['payment', []]);

  document.body.insertAdjacentHTML('beforeend', '<div data-role="page" id="receipt"></div>');
  const cancel = vi.fn();
  await ask(asksForCode, { cancel });
  toolkit.change('receipt');
  expect(cancel).toHaveBeenCalledOnce();
  expect([shownPage(), heard]).toEqual(['receipt', ['pagehide']]);
});

it('offers a new code when the wait is over, and never counts twice', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  Object.assign(KT, { getIsResendOtpTimerReq: () => 'true', getResendOtpTimerDuration: () => 3 });
  await ask(asksForCode);
  displayTimer();
  const shown: string[] = [];
  for (let second = 0; second < 3; second++) {
    shown.push(element('timerCount').textContent);
    vi.advanceTimersByTime(1000);
  }
  expect(shown).toEqual(['3', '2', '1']);
  expect([element('generateNewOtpTimer').hidden, element('genNewCodeLink').hidden]).toEqual([true, false]);
  vi.useRealTimers();
});

it.each(['mfaenterOTP', 'mfa3Method'] as const)('sends a complete code of %s alone', async (transID) => {
  window.autoSubmit = true;
  await ask({ ...asksForCode, transID });
  for (const code of ['12345', '123456']) {
    element('enterOTPInput').value = code;
    element('enterOTPInput').dispatchEvent(new Event('input', { bubbles: true }));
    await settled();
  }
  expect(told()).toMatchObject([{ otpQuestionText: '123456' }]);
  window.autoSubmit = false;
});

it('frees the customer when the phone does not sign, and hears no late answer', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const sign = vi.fn();
  vi.stubGlobal('callVascoGenerateOtpForTransactionSignOn', sign);
  await ask({
    ...asksForCode,
    defaultMfa: '6',
    dP_activeReg: 'Y',
    dP_deviceIDMatch: 'Y',
    mfaDetails: [{ mfaType: '6', question: [{ questionID: 'q', challengeCode: '4711' }] }],
  });
  element('digiPassMfacode').value = '135790';
  digipassRegContinue();
  expect(sign).toHaveBeenCalledWith('4711', '135790');
  vi.advanceTimersByTime(20_000);
  expect(document.querySelector('[role=alert] > :not(.displayNone)')).not.toBeNull();

  bank.replies({ ...success, transID: 'paid' });
  otpGenerateSuccess('111111');
  await settled();
  expect(told()).toEqual([]);
  digipassRegContinue();
  otpGenerateSuccess('222222');
  await settled();
  expect(told()).toMatchObject([{ otpQuestionText: '222222', QusId1: 'q', mfaType: '6' }]);
  vi.useRealTimers();
});

const softToken = { mfaType: '4' };
it.each([
  ['offers', { mfaDetails: [{ mfaType: '2' }, softToken] }],
  ['does not offer', { mfaDetails: [softToken] }],
  ['does not offer', { mfaDetails: [{ mfaType: '2' }, softToken], zvpRegistered: 'true' }],
  ['does not offer', { mfaDetails: [{ mfaType: '2' }, softToken], mfaInterdictedToPage: 'DUDIVEZOFLOW' }],
])('%s the soft token for %j', async (outcome, details) => {
  setAppMode(appModes.signedOn);
  await ask({ ...asksForCode, transID: 'mfa3Method', ...details });
  expect(element('mfa3zvpRegCon').hidden).toBe(outcome !== 'offers');
});

it.each([
  ['token', 'code', { isSuccess: true, responseCode: 'token', errorCode: '' }],
  [null, 'code', { isSuccess: false, responseCode: '', errorCode: 'code' }],
  [null, null, undefined],
])('hands the signature %j or the error %j to the desktop site, once', (token, errorCode, heard) => {
  const submit = vi.fn();
  vi.stubGlobal('submitKTTSTransmitJWTToken', submit);
  KT.mfa?.transferTransmitTSJWTToken(token, errorCode);
  if (KT.DigiPass) KT.DigiPass.isRwdOnTransmit = true;
  KT.mfa?.transferTransmitTSJWTToken(token, errorCode);
  KT.mfa?.transferTransmitTSJWTToken(token, errorCode);
  expect(submit.mock.calls).toEqual(heard ? [[heard]] : []);
});

it('blocks a sign-on after too many tries, and says so on its page', async () => {
  setAppMode(appModes.beforeSignOn);
  element('payment').insertAdjacentHTML(
    'beforeend',
    '<div id="accessBlockederrordiv" class="displayNone"></div>',
  );
  const cancel = vi.fn();
  await ask(asksForCode, { cancel });
  bank.replies({ status: 'error', errorCode: '1883', errorMsg: 'Too often' });
  await enter('111111');
  await vi.waitFor(() => expect(element('accessBlockederrordiv').textContent).toContain('Access Blocked'));
  expect([shownPage(), element('kettro-mfa')]).toEqual(['payment', null]);
  expect(cancel).toHaveBeenCalledOnce();
});
