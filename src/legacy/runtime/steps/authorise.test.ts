/*
 * Plays the customer at the last look before a payment, against a bank whose answers are written
 * down beforehand. A test queues the answers with `replies`, draws the steps with
 * `askToAuthorise`, then goes on by button, by key or by `authorizeBtnClick`, and reads from
 * `sent` what went out. All tests share one road, one `done` and the document, which are set back
 * before each of them. The last table asks `isSignatureDue` alone, without any steps.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { KT } from '../../record/record';
import { scriptBank, settled, withoutStepUp } from '../../testing/bank';
import { loadRecord } from '../../testing/record';
import { elementWithId } from '../../toolkit/elements';
import '../../toolkit/toolkit';
import { bankStep, FormFlow } from '../flow/form-flow';
import { Road } from '../flow/road';
import { askToAuthorise, authorizeBtnClick } from './authorise';
import { isSignatureDue } from './signature';
import './steps';

const done = vi.fn();
const road = new Road(['kettro-pay'], (scope) => ({ flow: new FormFlow('mfaTrial', scope) }));

beforeEach(() => {
  loadRecord({
    currentBusinessId: 'DEVAR',
    paymentTransmitContents: { amount: '10000', errorMsg: 'Not signed.' },
  });
  withoutStepUp();
  road.end();
  // The spy outlives each test, and its calls would otherwise add up and break
  // `toHaveBeenCalledOnce`.
  done.mockClear();
  document.body.innerHTML =
    '<div id="kettro-pay" data-role="page" class="ui-page-active"><form class="steps"></form></div>';
});

/**
 * A function, so that `road.state.flow` is read within the test, after the road has been ended.
 * Without `asks` and `toSign` nothing has to be typed or signed, and the order can be sent at
 * once.
 */
const order = () => ({
  page: 'kettro-pay',
  flow: road.state.flow,
  back: 'pay-back',
  action: 'Pay',
  facts: [],
  done,
  submission: {
    ...bankStep('mfaTrial/ktro_common_noForm', 'submit', {}),
    whereToLook: 'Look at your account.',
  },
});

const press = (id: string) => elementWithId(id, HTMLButtonElement)?.click();
/**
 * Setting a value by script fires no event, so the one that typing would cause is sent by hand.
 */
const fill = (id: string, value: string) => {
  const field = elementWithId(id, HTMLInputElement);
  if (field) field.value = value;
  field?.dispatchEvent(new Event('input', { bubbles: true }));
  return field;
};

it('asks for password and PIN before it sends, whichever way the customer takes, and sends once', async () => {
  const { sent, replies } = scriptBank({ page_name: 'mfaTrial' });
  replies({});
  askToAuthorise({ ...order(), asks: ['password', 'pin'] });
  press('pt-verification-authorize');
  const password = fill('retype-password', 'Quenlo2026');
  password?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  // Sending is asynchronous: without the wait the list would be empty even if something were on
  // its way.
  await settled();
  expect(sent).toEqual([]);

  fill('enterPinInput', '4071');
  press('pt-verifyEnterPinContinue');
  // Pressed again before the first answer is there. The expected list has one entry, so a second
  // submission would fail the test.
  press('pt-verifyEnterPinContinue');
  await vi.waitFor(() => expect(done).toHaveBeenCalledOnce());
  expect(sent).toMatchObject([{ 'retype-password': 'Quenlo2026', pin: '4071' }]);
});

it('lets an answer count for one time only', async () => {
  const { sent, replies } = scriptBank({ page_name: 'mfaTrial' });
  const no = { status: 'error', errorCode: 'NO', errorMsg: 'No.' } as const;
  replies(no, no);
  askToAuthorise(order());
  await authorizeBtnClick({ continueTransaction: 'true' });
  // Called without an answer, so the fields are put together anew from the order and the earlier
  // 'true' is gone.
  await authorizeBtnClick();
  expect(sent.map(({ continueTransaction }) => continueTransaction)).toEqual(['true', undefined]);
});

it('leads back to what was entered where the no has ended the flow, and only there', async () => {
  const { replies } = scriptBank({ page_name: 'mfaTrial' });
  const no = { status: 'error', errorCode: 'WRONG', errorMsg: 'Not your password.' } as const;
  // One answer for the opening, then two refusals. The first brings a new `fek` and the customer
  // stays in the step; the second brings none, and `refuseInStep` presses the back button for him.
  replies({ fek: '1' }, { ...no, fek: '2' }, no);
  await road.state.flow.ask({
    ...bankStep('mfaTrial/ktro_common_noForm', '', { proof: 'code' }),
    isOpening: true,
  });
  askToAuthorise(order());
  const back = vi.fn();
  document.querySelector('.pay-back')?.addEventListener('click', back);
  await authorizeBtnClick();
  expect(back).not.toHaveBeenCalled();
  await authorizeBtnClick();
  expect(back).toHaveBeenCalledOnce();
});

/**
 * The name has a colon in it, and has to reach the signing as it is.
 */
const toSign = { payeeType: 'external', payeeName: 'Kim: Harper', beneficiaryAccountId: '4081' };

it.each([
  [{ message: 'success' }, 1],
  [{ message: 'failure' }, 0],
])('after the signature %j it has sent %i times', async (signature, count) => {
  const { sent, replies } = scriptBank({ page_name: 'mfaTrial' });
  replies({});
  const ktC3TransmitTxnSigning = vi.fn((_, answer: (given: object) => void) => answer(signature));
  const checkRWDTransmitTSEnabled = (answer: (isEnabled: boolean) => void) => answer(true);
  Object.assign(KT, { digipassRwd: { checkRWDTransmitTSEnabled, ktC3TransmitTxnSigning } });
  // Exactly the threshold that `beforeEach` has loaded, so a signature is due. After a 'failure'
  // `secrets` gives undefined and nothing is sent.
  askToAuthorise({ ...order(), toSign: { ...toSign, amount: '10000' } });
  await authorizeBtnClick();
  expect(ktC3TransmitTxnSigning.mock.calls[0]?.[0]).toMatchObject([
    'highvalue_transfer',
    'transactionDetails',
    toSign,
  ]);
  expect(sent).toHaveLength(count);
});

// The threshold itself counts: 10000.00 is signed, 9999.99 is not. In VOROZ a threshold that is no
// number still leads to a signature, while VURIR asks for none at the amount at which DEVAR does.
it.each([
  ['9999.99', 'DEVAR', '10000', false],
  ['10000.00', 'DEVAR', '10000', true],
  ['10000.00', 'VOROZ', 'much', true],
  ['10000.00', 'VURIR', '10000', false],
])('%s in %s with the threshold %j is signed: %s', (amount, currentBusinessId, threshold, isDue) => {
  loadRecord({ currentBusinessId, paymentTransmitContents: { amount: threshold } });
  expect(isSignatureDue({ amount })).toBe(isDue);
});
