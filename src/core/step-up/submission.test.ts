/*
 * Drives a whole payment through the real `Steps` and `Submission`, while mocks answer for the
 * step-up, the phone, the profiles and the notices. `beforeEach` sets up a try that succeeds, and
 * a test then changes the one answer it is about. `tap` sends a fresh plan through the shared
 * `payment`, and what its subscriber hears is collected in `heard`. Answers made with `of` or
 * `throwError` arrive synchronously, so most tests check right after the tap; a `Subject` holds a
 * step open where the timing matters.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { EMPTY, NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import { Profiles } from '#core/app/profiles';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { PHONE } from '#core/device/phone';
import { AppUtils } from '#core/market/app-utils';
import { SigningSetUp } from './signing-set-up';
import { StepUp } from './step-up';
import { notSigned, Steps } from './steps';
import { Submission } from './submission';

type Answer = Observable<unknown>;

const yes: Answer = of(undefined);
/**
 * A null status is a call without a reply. As the answer to the payment itself, null and 500 end
 * as unknown, whereas 200 with a code, or 400, is the bank's no.
 */
const failing = (status: number | null, body = '') => throwError(() => new CallFailure(status, body));

const [proof, rule, signature, setUp, review, pay, refreshed, notice] = Array.from({ length: 8 }, () =>
  vi.fn(),
) as [Mock, Mock, Mock, Mock, Mock, Mock, Mock, Mock];
type Mock = ReturnType<typeof vi.fn<(...given: unknown[]) => Observable<never>>>;
const answers = (step: Mock, answer: Observable<unknown>) =>
  step.mockReturnValue(answer as Observable<never>);

const gone = Object.assign(new Error(), { name: 'Gone' });

let road: Scope;
let payment: Submission;
let heard: string[];

beforeEach(() => {
  // Comes first, because it also wipes the answers given below it. `setUp` gets none here, so a
  // test that reaches the soft token's set-up has to supply one.
  vi.resetAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  answers(proof, of(true));
  answers(rule, of('Y'));
  answers(signature, of({ message: 'Success' }));
  // The amount clashes on purpose with the one tapped: `ask` lets earlier values win, so the
  // payment must still carry 12.50 and gain only `controlFlowId`.
  answers(review, of({ controlFlowId: 'c1', amount: '0' }));
  answers(pay, yes);
  answers(refreshed, EMPTY);
  const phone = { identityServiceGetTransmitSigningRule: rule, identityServiceTransmitSigning: signature };
  TestBed.configureTestingModule({
    providers: [
      { provide: StepUp, useValue: { begin: proof } },
      { provide: SigningSetUp, useValue: { whereNeeded: setUp } },
      { provide: BridgeService, useValue: phone },
      { provide: PHONE, useValue: {} },
      { provide: Profiles, useValue: { renew: refreshed } },
      { provide: AppUtils, useValue: { notifyError: notice } },
    ],
  });
  // Accounts are refreshed only while the session's state is `customer`, and one test ends the
  // session, so each begins with a new sign-on.
  session.signOn();
  payment = new Submission((road = new Scope()));
  heard = [];
});

function tap(bill = { amount: '12.50' }, signing = {}): void {
  const plan = TestBed.inject(Steps)
    .given(bill)
    .stepUp('PayToBill')
    .ask<object>(review)
    .sign('bill_pay', ({ amount }) => ({ amount }), signing)
    .request((values): Answer => pay(values), { whereToLook: 'accounts' });
  // `trim` takes off the space that is left where a refusal has an empty code.
  payment
    .send(plan)
    .subscribe((end) =>
      heard.push(end.kind === 'refused' ? `refused ${end.why.customCode}`.trim() : end.kind),
    );
}

it('takes its steps in order, once, on the values of the tap', () => {
  const [challenge, bill] = [new Subject(), { amount: '12.50' }];
  answers(proof, challenge);
  tap(bill);
  // `given` has cloned the bill by now, so this change must not reach the signature or the
  // payment.
  bill.amount = '999';
  tap(bill);
  expect([payment.isBusy, review.mock.calls]).toEqual([true, []]);
  challenge.next(true);
  // The second tap met a submission that was busy, this one meets one that is done. Both get
  // `EMPTY`, hence a single `done` in `heard`.
  tap(bill);
  expect(review).toHaveBeenCalledBefore(signature);
  expect(signature.mock.calls).toEqual([[['bill_pay', 'transactionDetails', { amount: '12.50' }]]]);
  expect(pay.mock.calls).toEqual([[{ amount: '12.50', controlFlowId: 'c1' }]]);
  expect([heard, payment.isBusy, payment.isSpent]).toEqual([['done'], false, true]);
  expect(refreshed).toHaveBeenCalledOnce();
});

it.each([
  ['a closed step-up', proof, of(false), 'left'],
  ['a refused step-up', proof, failing(200, '{"code":"OVER"}'), 'refused OVER'],
  ['a lost review', review, failing(null), 'refused'],
  ['a file that a new release has replaced', review, throwError(() => gone), 'left'],
  ['a refused signature', signature, of({ message: 'failure' }), `refused ${notSigned}`],
  ['a broken signing sheet', signature, throwError(() => 'broken'), `refused ${notSigned}`],
])('sends nothing after %s, and can be tried again', (_, step, answer, end) => {
  // Only the first try gets the bad answer; the second falls back to the one from `beforeEach`. A
  // review lost without a reply counts as refused, not unknown, since the request that makes the
  // change had not gone out.
  step.mockReturnValueOnce(answer as Observable<never>);
  tap();
  expect(pay).not.toHaveBeenCalled();
  tap();
  expect(heard).toEqual([end, 'done']);
});

it.each([
  ['the rule is not "Y"', of('N'), {}, undefined, 'done'],
  ['the rule is not to be had', throwError(() => 'no phone'), {}, undefined, 'done'],
  [
    'nobody knows whether one is wanted',
    throwError(() => 'no answer'),
    { mustKnow: true },
    undefined,
    'refused',
  ],
  ['none is due', of('Y'), { isDue: false, orSoftToken: true }, undefined, 'done'],
  ['a soft token is set up', of('N'), { orSoftToken: true }, 'success', 'done'],
  ['its set-up is left', of('N'), { orSoftToken: true }, 'left', 'left'],
  ['its set-up fails', of('N'), { orSoftToken: true }, 'error', `refused ${notSigned}`],
])('asks for no signature when %s', (_, answer, signing, token, end) => {
  // `setUp` is answered only in rows with a token. In the row where none is due, `sign` returns
  // the draft unchanged, so `orSoftToken` must have no effect there.
  answers(rule, answer);
  if (token) answers(setUp, of(token));
  tap(undefined, signing);
  expect([heard, signature.mock.calls]).toEqual([[end], []]);
});

it.each([
  ['a lost reply', failing(null)],
  ["a fault of the bank's", failing(500, '{"code":"FAULT"}')],
])('says where to look after %s, and never sends again', (_, answer) => {
  answers(pay, answer);
  tap();
  // Sends nothing: the submission remembers the unknown outcome, repeats the notice and delivers
  // that outcome again. That makes two notices for one payment.
  tap();
  expect(heard).toEqual(['unknown', 'unknown']);
  expect(pay).toHaveBeenCalledOnce();
  expect(notice.mock.calls).toEqual(Array(2).fill([{ whereToLook: 'accounts' }]));
});

it("is refused by the bank's no, with a code or without, and without network", () => {
  review.mockReturnValueOnce(failing(200, '{"code":"FUNDS"}'));
  tap();
  answers(pay, failing(200, '{"code":"LIMIT"}'));
  tap();
  answers(pay, failing(400));
  tap();
  // `make` throws before it subscribes to the request, so `NEVER` is not waited for. This failure
  // is not the bank's refusal and refreshes nothing, which is why four refusals leave three
  // refreshes.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
  answers(pay, NEVER);
  tap();
  expect(heard).toEqual(['refused FUNDS', 'refused LIMIT', 'refused', 'refused']);
  expect(notice).not.toHaveBeenCalled();
  expect(refreshed.mock.calls).toEqual([[false], [false], [false]]);
});

// A reply without a `transID` stays unknown even with `refusesElsewhere`, because only a named
// page other than `end` proves that the flow went elsewhere.
it.each([
  [{ status: 'success' }, { refusesElsewhere: true }, 'unknown'],
  [{ status: 'success', transID: 'end' }, {}, 'done'],
  [{ status: 'success', transID: 'errorPage' }, {}, 'unknown'],
  [{ status: 'success', transID: 'errorPage' }, { refusesElsewhere: true }, 'refused'],
] as const)('reads the answer %j of a form flow, with %j, as %s', (reply, rule, kind) => {
  const plan = TestBed.inject(Steps)
    .given()
    .form(() => of(reply), { whereToLook: 'accounts', endsAt: ['end'], ...rule });
  payment.send(plan).subscribe((end) => heard.push(end.kind));
  expect(heard).toEqual([kind]);
});

const signOff = () => session.end({ reason: 'endedByBank', by: 'container' });

it.each([
  ['his road', () => road.end(), []],
  ['the session', signOff, []],
  ['the screen', () => TestBed.inject(Router).navigateByUrl('/'), ['left']],
])('sends nothing for a customer who has left %s while he was to sign', async (_, leave, ends) => {
  const sheet = new Subject();
  answers(signature, sheet);
  tap();
  // Navigation is asynchronous, so it is awaited before the sheet answers. Its `NavigationStart`
  // completes the steps without values, which reads as `left`; the end of a scope delivers no
  // outcome at all.
  await leave();
  sheet.next({ message: 'success' });
  expect([heard, pay.mock.calls, notice.mock.calls, payment.isBusy]).toEqual([ends, [], [], false]);
});

it.each([
  ['his road', () => road.end(), 1],
  ['the session', signOff, 0],
])('tells a customer who leaves %s while the bank thinks only if he is still there', (_, leave, times) => {
  const bank = new Subject();
  answers(pay, bank);
  tap();
  leave();
  // The bank answers after the customer has gone. `shareReplay` keeps the request running without
  // a listener, so after the road's end the accounts are still refreshed, once, beside the one
  // notice. After sign-off neither happens, so `times` fits both counts.
  yes.subscribe(bank);
  expect([heard, notice.mock.calls.length, refreshed.mock.calls.length]).toEqual([[], times, times]);
});
