/*
 * Checks what providers answer to a page and hold between pages: how a function's result becomes a
 * stream, how a road loses and regains its state, and how sendings, step-ups and the loader end.
 * Tests start the engine first, then take services from the test bed. LockFdm gives the later
 * tests a question, an order sent once and a switch, while canned requests and a stubbed step-up
 * decide how a sending ends.
 */
import { TestBed } from '@angular/core/testing';
import { concat, EMPTY, lastValueFrom, type Observable, of, Subject, throwError, toArray } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { CallFailure, refusal } from '#core/calls/failure';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { LumoraService } from '../stores/lumora-service';
import { startEngine } from '../testing/show-page';
import { FdmApiService } from './fdm-api-service';
import { Loader } from './loader';
import { LumoraProviderBase } from './provider-base';
import { refused } from './views';
import { keepRoads } from './visit';

/**
 * An empty stream gives [] here, because toArray emits its list even then; lastValueFrom alone
 * would reject.
 */
const all = <Value>(values: Observable<Value>) => lastValueFrom(values.pipe(toArray()));

describe('a provider function', () => {
  // Streams and promises are unwrapped, but a list stays one value: [1, 2] arrives once, of(1, 2)
  // as two values. Returning undefined still emits once, while EMPTY emits nothing.
  it.each<[string, unknown, unknown[]]>([
    ['a plain value', 'done', ['done']],
    ['a list', [1, 2], [[1, 2]]],
    ['nothing', undefined, [undefined]],
    ['an empty end', EMPTY, []],
    ['a stream in a promise in a stream', of(Promise.resolve(of(1, 2))), [1, 2]],
  ])('may answer %s', async (_, result, values) => {
    const { sample } = await startEngine();
    vi.spyOn(sample, 'decide').mockReturnValue(result as never);
    expect(await all(TestBed.inject(FdmApiService).getData('Sample:decide'))).toEqual(values);
  });

  it('is looked for in all providers that are named', async () => {
    const { sample } = await startEngine();
    vi.spyOn(sample, 'decide').mockReturnValue(of('yes'));
    expect(await all(TestBed.inject(FdmApiService).getData('Nobody|Sample:decide'))).toEqual(['yes']);
  });

  it.each(['Sample:constructor', 'Sample:load', 'Sample:calls', 'Nobody:decide'] as const)(
    'is not "%s"',
    async (name) => {
      await startEngine();
      // The error has to come through the stream: thrown by getData itself, it would escape before
      // `rejects` could catch it.
      await expect(all(TestBed.inject(FdmApiService).getData(name))).rejects.toThrow('There is no provider');
    },
  );
});

it('begins a road empty, and lets pages keep what they show when it ends', async () => {
  const { sample } = await startEngine();
  const names: string[] = [];
  sample.road.live(({ name }) => name).subscribe((name) => names.push(name));
  sample.road.set({ name: 'Ann' });
  const { scope } = sample.road;
  sample.road.end();
  // The end itself tells listeners nothing: 'nobody' came on subscribing and 'Ann' from set(). The
  // empty state reaches them with begin().
  expect([names, scope.hasEnded]).toEqual([['nobody', 'Ann'], true]);
  sample.road.begin();
  expect(names.at(-1)).toBe('nobody');
});

it('gives a road back to whoever returns from a screen, unless he has begun anew', async () => {
  const { sample } = await startEngine();
  const { road } = sample;
  const leave = () => {
    road.set({ name: 'Ann' });
    road.keep();
    expect(road.resume()).toBe(false);
    road.scope.end();
    expect(road.state.name).toBe('nobody');
  };
  leave();
  // Evaluated in order: the first resume brings Ann back, and the second has nothing more to give.
  expect([road.resume(), road.state.name, road.resume()]).toEqual([true, 'Ann', false]);
  leave();
  road.begin();
  expect([road.resume(), road.state.name]).toEqual([false, 'nobody']);
  road.set({ name: 'Ben' });
  // The road's own keep() isn't called this time: keepRoads reaches it through what the road has
  // registered with the visit.
  keepRoads();
  road.scope.end();
  expect([road.resume(), road.state.name]).toEqual([true, 'Ben']);
});

type Request = Observable<string>;

class LockFdm extends LumoraProviderBase {
  look = (request: Request) =>
    this.load(request, { ok: (data) => data, failed: ({ customCode }) => customCode });
  private readonly road = this.pageRoad((scope) => ({ payment: new Submission<string>(scope) }));
  pay = (request: Request) =>
    this.send(
      this.steps.given().request(() => request, { whereToLook: 'accounts' }),
      { once: this.road.state.payment, ok: (data) => data, failed: () => 'failed' },
    );
  lock = (request: Request) =>
    this.send(request, {
      stepUp: 'lock',
      ok: (data) => data,
      // Without texts of its own, the reason is the usual one for the code, or the bank's message.
      // With neither, as for LIMIT, args is undefined and the code itself comes out.
      failed: (why) => refused(why, {}).args?.reason ?? why.customCode,
    });
}

const another = () => TestBed.runInInjectionContext(() => new LockFdm());

async function makeProvider() {
  await startEngine();
  return another();
}

const yes: Request = of('locked');
const no: Request = throwError(() => refusal({ code: 'LIMIT' }));
/**
 * A status of null means that no reply came; submit treats it like 500, so it doesn't count as a
 * refusal.
 */
const failing = (status: number | null, body = '') => throwError(() => new CallFailure(status, body));

it('shows the loader until the last of several questions has ended, in whatever way', async () => {
  const provider = await makeProvider();
  const [slow, heard] = [new Subject<never>(), vi.fn()];
  const waiting = provider.look(slow).subscribe();
  provider.look(no).subscribe(heard);
  // The refused question has ended at once, yet the loader stays for the slow one. Unsubscribing
  // counts as an end, too.
  expect([heard.mock.calls, TestBed.inject(LumoraService).isLoading]).toEqual([[['LIMIT']], true]);
  waiting.unsubscribe();
  expect(TestBed.inject(LumoraService).isLoading).toBe(false);
});

// Once the request is out, null or 500 leaves the outcome unknown, even with a code in the body. A
// failed proof counts as refused whatever its status, because the request hasn't gone out. A
// closed step-up still emits one value, undefined.
it.each<[string, Observable<boolean>, Request, string | undefined]>([
  ["the bank's yes", of(true), yes, 'locked'],
  ['its no', of(true), no, 'LIMIT'],
  ['a lost reply', of(true), failing(null), 'unknown'],
  ["a fault of the bank's", of(true), failing(500, '{"code":"FAULT"}'), 'unknown'],
  ['a closed step-up', of(false), yes, undefined],
  [
    'a step-up without a connection',
    failing(null),
    yes,
    "We can't reach the bank. Check your connection and try again.",
  ],
  [
    'a refused step-up',
    failing(200, '{"code":"CHALLENGE_OVER"}'),
    yes,
    "You haven't confirmed it with a code, so nothing has changed.",
  ],
])('tells the truth about a sending after %s', async (_, proof, request, outcome) => {
  const provider = await makeProvider();
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(proof);
  expect(await all(provider.lock(request))).toEqual([outcome]);
});

it('sends an order once, and a switch as often as it is turned', async () => {
  const provider = await makeProvider();
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  // The second sending is subscribed to after the first has completed. `pay` has a Submission in
  // its road, so its second adds no value; `lock` has none and answers twice.
  const twice = (send: (request: Request) => Observable<unknown>) => all(concat(send(yes), send(yes)));
  expect([await twice(provider.pay), await twice(provider.lock)]).toEqual([['locked'], ['locked', 'locked']]);
});

it('turns no switch after a lost reply, until the bank has said to any provider how things stand', async () => {
  const provider = await makeProvider();
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  await all(provider.lock(failing(null)));
  // This request would succeed, so 'unknown' shows that it wasn't sent.
  expect(await all(provider.lock(yes))).toEqual(['unknown']);
  // A successful load clears the doubt even through another instance, so the doubt can't be kept
  // in the provider itself.
  await all(another().look(yes));
  expect(await all(provider.lock(yes))).toEqual(['locked']);
});

it('takes the loader off a challenge', async () => {
  const challenge = { type: 'HRT', id: '1' };
  const { calls } = await startEngine({}, { services: { 'interdiction/start': { challenge } } });
  const values = TestBed.inject(LumoraService);
  const proof = TestBed.inject(StepUp).begin({ group: 'atm', screen: 'pin' });
  const passed = all(TestBed.inject(Loader).cover(proof));
  expect(values.isLoading).toBe(true);
  // The loader goes while the proof is still open, since the challenge now waits for the customer.
  // Leaving it makes the proof answer false.
  await vi.waitFor(() => expect(values.isLoading).toBe(false));
  TestBed.inject(StepUp).leave();
  expect([await passed, values.isLoading, calls.map(({ name }) => name)]).toEqual([
    [false],
    false,
    ['interdiction/start'],
  ]);
});
