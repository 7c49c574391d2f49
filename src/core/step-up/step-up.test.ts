/*
 * Runs StepUp against a bank that the tests play themselves: the spy in place of
 * AppController.call hands out an unanswered Subject per request, and `reply` answers the latest
 * one. So a test can act between a question and its answer, and fake timers let it stop inside the
 * wait before a code is sent. What comes out is checked on three sides: the callbacks of `begin`,
 * the notification codes gathered in `heard`, and the public state of `stepUp`. The last test
 * turns to SigningSetUp, which shares the replaced PhoneToken.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { ErrorNotices } from '#core/market/error-notices';
import { type Holder, holders, PhoneToken } from '#core/soft-token/phone-token';
import { NotificationService } from './notification-service';
import { type SetUpOutcome, SigningSetUp } from './signing-set-up';
import { StepUp } from './step-up';

/**
 * The alternative lets a test switch from this message code to the soft token. Tests spread it to
 * change one field, such as `id: 'c2'` for a challenge that replaces c1.
 */
const challenge = {
  type: 'OTP',
  id: 'c1',
  option: 'DEFAULT_MFA_OTP',
  maskedMobilePhone: '42',
  alternatives: ['DIGIPASS'],
};
const refusal = (code: string) => ({ rs: { success: false, errorData: { code } } });
const granted = (rsData: object = {}) => ({ rs: { success: true, rsData } });

const success = vi.fn();
const failure = vi.fn();
/**
 * Replies in the order of the calls; its length tells how many requests have gone out.
 */
let bank: Subject<unknown>[];
let heard: number[];
let stepUp: StepUp;

const findHolder = vi.fn<() => Observable<Holder>>();
const call = vi.fn<(name: string, sent: object) => Observable<unknown>>();

// The spies are shared by the whole module, so their recorded calls have to be cleared, or
// `toHaveBeenCalledOnce` would count those of earlier tests.
beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  bank = [];
  heard = [];
  // A Subject keeps the request pending until the test answers. An `of(...)` here would answer at
  // once and leave no time to be busy, to leave or to type again.
  call.mockImplementation(() => {
    const reply = new Subject();
    bank.push(reply);
    return reply;
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: AppController, useValue: { call } },
      { provide: PhoneToken, useValue: { findHolder } },
    ],
  });
  // Has to listen before the first `begin`: the notifications come from a plain Subject, which
  // repeats nothing to late subscribers.
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code }) => heard.push(code));
  stepUp = TestBed.inject(StepUp);
  // Vitest runs a function returned from `beforeEach` as the clean-up after the test.
  return () => vi.useRealTimers();
});

/**
 * A `false` calls neither spy, so a test can tell a customer who has left from a failure.
 */
const begin = (screen = 'PayToBill') =>
  stepUp.begin({ group: 'authentication', screen }).subscribe({
    next: (isPassed) => {
      if (isPassed) success();
    },
    error: failure,
  });
const reply = (answer: object) => bank.at(-1)?.next(answer);
/**
 * The code leaves only after the pause of 1200 ms, so the clock moves by just that much.
 * Afterwards the latest entry in `bank` is the request with the code, provided StepUp was free to
 * send it.
 */
const submit = (code: string) => {
  stepUp.type(code);
  stepUp.answer(of(code), 'DEFAULT_MFA_OTP');
  vi.advanceTimersByTime(1200);
};

it('passes what the bank wants nothing for', () => {
  begin();
  reply(granted({ challenge: { type: 'NONE' } }));
  expect(success).toHaveBeenCalledOnce();
  expect(heard).toEqual([9004]);
});

// The bank proposes the soft token in both rows. With the customer's own token d1 stays; with none
// in the phone StepUp makes a second call, and c1 answers that.
it.each([
  [holders.customer, { type: 'DIGIPASS', id: 'd1' }],
  [holders.nobody, { type: 'OTP', id: 'c1' }],
])('begins with the code that the phone at hand can give: %s', (holder, shown) => {
  findHolder.mockReturnValue(of(holder));
  begin();
  reply({ challenge: { type: 'DIGIPASS', id: 'd1', alternatives: ['OTP'] } });
  // It has asked for the other one.
  if (bank.length > 1) reply({ challenge });
  expect(stepUp.challenge).toMatchObject(shown);
});

// Only the last row is a failed call. The first two are answers that came through, yet they must
// reach the caller as a CallFailure too. No 9000 is heard, because no challenge was opened.
it.each([
  ['refuses', () => reply(refusal('NO_RULE'))],
  ['leaves open what it wants', () => reply(granted())],
  ['can not be reached', () => bank.at(-1)?.error(new CallFailure(null, ''))],
])('fails when the bank %s', (_, answer) => {
  begin();
  answer();
  expect(success).not.toHaveBeenCalled();
  expect(failure).toHaveBeenCalledExactlyOnceWith(expect.any(CallFailure));
  expect(heard).toEqual([9010]);
});

it.each([
  ['for a reason', refusal('WRONG_CODE')],
  ['without one', { rs: { success: false } }],
])('takes one code at a time, and goes on after one that is refused %s', (_, no) => {
  begin();
  reply({ challenge });
  submit('111111');
  submit('111111');
  // Two calls are the opening request and one code: the second `submit` came while the first was
  // unanswered.
  expect(call).toHaveBeenCalledTimes(2);
  expect(stepUp.isBusy).toBe(true);
  reply(no);
  expect(stepUp).toMatchObject({ isBusy: false, entry: '', news: 'refused' });

  submit('246810');
  expect(call).toHaveBeenLastCalledWith('interdiction/answer', {
    body: { id: 'c1', code: '246810', option: 'DEFAULT_MFA_OTP' },
  });
  reply(granted());
  expect(success).toHaveBeenCalledOnce();
  expect(heard).toEqual([9000, 9004]);
  expect(stepUp.challenge).toBeUndefined();
});

it.each([
  ['a code', 'OTP', 'sessionInterdictionDone'],
  ['a confirmation', 'HRT', 'hrtDone'],
] as const)('tells the phone of %s', (_, type, milestone) => {
  const hear = vi.spyOn(TestBed.inject(BridgeService), milestone).mockReturnValue();
  begin();
  reply({ challenge: { ...challenge, type } });
  submit('246810');
  expect(hear).not.toHaveBeenCalled();
  reply(granted());
  expect(hear).toHaveBeenCalledOnce();
});

// The same CHALLENGE_OVER means different things. Here earlier sends ended without an answer, so
// the bank may have used up the challenge, and StepUp asks for a new one. Without such a doubt it
// means too many wrong codes, as in the next test.
it('keeps the challenge open while the bank gives no answer, and gets a new code if it has taken the last one', () => {
  begin();
  reply({ challenge });
  // A server error and no status at all count alike: c1 stays open and the customer may send
  // again.
  for (const status of [500, null]) {
    submit('246810');
    bank.at(-1)?.error(new CallFailure(status, ''));
    expect(stepUp).toMatchObject({ isBusy: false, news: 'notSent' });
  }
  submit('246810');
  reply(refusal('CHALLENGE_OVER'));
  // Answers the request that StepUp made by itself after the refusal.
  reply({ challenge: { ...challenge, id: 'c2' } });
  expect(stepUp).toMatchObject({ isBusy: false, news: 'sentAgain' });
  submit('246810');
  reply(granted());
  expect(success).toHaveBeenCalledOnce();
});

it('tells the customer that too many codes were wrong, and leaves the screen as it is', () => {
  const notices = vi.fn();
  TestBed.inject(ErrorNotices).errors.subscribe(notices);
  begin();
  reply({ challenge });
  submit('111111');
  reply(refusal('CHALLENGE_OVER'));
  expect(notices).toHaveBeenCalledExactlyOnceWith({ about: 'Codes' });
  // Neither callback runs; the notice and code 9010 carry the news instead.
  expect([success, failure].map(({ mock }) => mock.calls)).toEqual([[], []]);
  expect(heard).toEqual([9000, 9010]);
});

it('leaves it to a page that wants to say so itself', () => {
  const [notices, refused] = [vi.fn(), vi.fn()];
  TestBed.inject(ErrorNotices).errors.subscribe(notices);
  // With `true` as second argument the refusal goes to the caller's error handler, and the general
  // notice is left out.
  stepUp.begin({ group: 'rewardsRedeem', screen: 'any' }, true).subscribe({ error: refused });
  reply({ challenge });
  submit('111111');
  reply(refusal('CHALLENGE_OVER'));
  expect(refused).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ customCode: 'CHALLENGE_OVER' }));
  expect(notices).not.toHaveBeenCalled();
});

it.each([
  ['the sheet is closed', () => stepUp.leave()],
  ['the keypad leads back', () => stepUp.leaveSoon()],
  ['another operation begins', () => begin('CardSettings200')],
])('tells once that the customer has left when %s, and sends nothing more', (_, leave) => {
  begin();
  reply({ challenge });
  stepUp.answer(of('246810'), 'DEFAULT_MFA_OTP');
  // 100 ms short of the pause, so the code is still held back when the customer leaves. The 5000
  // ms afterwards would bring out a send that was not cancelled.
  vi.advanceTimersByTime(1100);
  leave();
  vi.advanceTimersByTime(5000);
  expect(heard).toEqual([9000, 7]);
  expect(call).not.toHaveBeenCalledWith('interdiction/answer', expect.anything());
});

// Here the code has already gone out, so leaving cannot stop it; the late grant must be ignored.
// Leaving twice still tells 7 only once.
it('does not go ahead on an answer that comes after the customer has left', () => {
  begin();
  reply({ challenge });
  submit('246810');
  stepUp.leave();
  stepUp.leave();
  reply(granted());
  expect(heard).toEqual([9000, 7]);
  expect(success).not.toHaveBeenCalled();
});

// A refused change keeps the challenge and reports `notSent`. A new message code reports
// `sentAgain`, while a change to the soft token clears the news, as nothing was sent.
it('offers other ways to get a code', () => {
  begin();
  reply({ challenge });
  stepUp.change('OTP');
  reply(refusal('TOO_SOON'));
  expect(stepUp).toMatchObject({ isBusy: false, news: 'notSent' });
  stepUp.change('OTP');
  reply({ challenge: { ...challenge, id: 'c2' } });
  expect(stepUp.news).toBe('sentAgain');
  stepUp.change('DIGIPASS');
  reply({ challenge: { type: 'DIGIPASS', id: 'c3', option: 'TOKEN', alternatives: [] } });
  expect(stepUp).toMatchObject({ challenge: { type: 'DIGIPASS' }, news: undefined });
});

// Both taps ask for the same group and screen, so they share one request. The first subscriber
// hears `false` and must not go ahead, or the operation would run twice.
it('asks the bank once for two quick taps, and goes on with the second', () => {
  const heard: unknown[] = [];
  for (const tap of ['first', 'second'])
    stepUp
      .begin({ group: 'authentication', screen: 'x' })
      .subscribe((isPassed) => heard.push([tap, isPassed]));
  reply({ challenge: { type: 'NONE' } });
  expect(heard).toEqual([
    ['first', false],
    ['second', true],
  ]);
  expect(call).toHaveBeenCalledOnce();
});

// Unsubscribing counts as leaving: the challenge goes and 7 is told, as if the sheet had been
// closed.
it('ends when nobody waits for it any longer', () => {
  const waiting = stepUp.begin({ group: 'authentication', screen: 'x' }).subscribe();
  reply({ challenge });
  waiting.unsubscribe();
  expect(stepUp.challenge).toBeUndefined();
  expect(heard).toEqual([9000, 7]);
});

// Columns: who holds the token, how the set-up is ended, what the caller hears. In the first row
// no set-up opens, so 'left' has no effect and the outcome is 'success'. Someone else's token
// needs a set-up just as none does.
it.each<[string, Holder, SetUpOutcome, SetUpOutcome]>([
  ['has the soft token', holders.customer, 'left', 'success'],
  ['sets it up', holders.nobody, 'success', 'success'],
  ['leaves its set-up', holders.nobody, 'left', 'left'],
  ['cannot set it up', holders.someoneElse, 'error', 'error'],
])('before a signature: the customer %s', (_, holder, end, outcome) => {
  findHolder.mockReturnValue(of(holder));
  // Without this market switch `whereNeeded` could report success without opening a set-up.
  vi.spyOn(TestBed.inject(CommonService), 'isDigipassEnable', 'get').mockReturnValue(true);
  const setUp = TestBed.inject(SigningSetUp);
  const heard = vi.fn();
  setUp.whereNeeded().subscribe(heard);
  // Works only after the subscription: `findHolder` answers synchronously, so the set-up is open
  // by now, and `end` does nothing in any other state.
  setUp.end(end);
  expect(heard.mock.calls).toEqual([[outcome]]);
});
