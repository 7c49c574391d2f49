/*
 * Runs events through rendered pages rather than calling the runner directly. `showTaps` builds a
 * page with one cell for each step; a test taps a cell, feeds the shared `sample` provider an
 * answer, and reads what the stage, the popup or the bridge was asked to do. Calls stay pending
 * until the test answers, which lets it check the state in between. Spies on injected services are
 * set up after the page and before the tap that should reach them.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of, Subject } from 'rxjs';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import type { PageDocument } from '#core/domains/page';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import {
  back,
  block,
  call,
  close,
  enter,
  native,
  open,
  page,
  provider,
  stay,
  type Step,
  tagged,
  tell,
  toLegacy,
  toNativeWith,
  toScreen,
  upload,
} from '../builders';
import { eventsOf, type Offer, step } from '../builders/needs';
import { showPage } from '../testing/show-page';

const sample = provider('Sample');
const empty = page({ blocks: [] });
/**
 * Serves the tests in which a provider or its parameters fail; a status of 500 with an empty code.
 */
const failure = new CallFailure(500, '');

/** A page with one cell for each step. */
function showTaps(steps: Step<Offer<{ payload: { id: string } }>>[], second: PageDocument = empty) {
  // The cells share the same values, so an argument path such as "payload.id" gives "a" and
  // "title" gives "Pay" whichever cell is tapped.
  const blocks = steps.map((itemClicked) =>
    block('test-cell', { set: { title: 'Pay', payload: { id: 'a' } }, on: { itemClicked } }),
  );
  return showPage(page({ blocks }), second);
}

/**
 * Has two ways on: "paid" goes back, "more" opens the second page. It has no "error" outcome.
 */
const pay = step({
  type: 'dynamic',
  'service-name-method': sample.pay,
  'service-arguments-mapper': ['payload.id'],
  'dynamic-config': eventsOf({ paid: back, more: open('test-second') }),
});

describe('a call', () => {
  it('gets its arguments and the event, and hands the arguments of its outcome to the entry of the next page', async () => {
    // The entry of this page asks the provider first. Only "yes" comes to rest in `enter`, which
    // lets the page be prepared and shown; "no" would end in `stay`, which the runner filters out.
    const second = page({ blocks: [], entry: call(sample.admit, { yes: enter, no: stay }) });
    const { tap, answer, stage, sample: fdm } = await showTaps([pay], second);
    await tap();
    await answer({ key: 'more', args: { id: 'b' } });
    // `call` puts the mapped arguments first and the event last, hence "a" before the click. The
    // `args` of "more" become the `params` of the page's entry event, which is all that `admit`
    // gets.
    expect(fdm.calls).toEqual([
      ['a', { type: 'itemClicked', payload: { id: 'a' } }],
      [{ params: { id: 'b' }, pageId: 'test-second' }],
    ]);
    // The second page is still waiting for its entry's answer, so nothing may be on the stage yet.
    expect(stage.show).not.toHaveBeenCalled();
    await answer('yes');
    expect(stage.show.mock.calls.map(([shown]) => shown.id)).toEqual(['test-second']);
  });

  it('takes one tap at a time, but lets through what leads nowhere', async () => {
    const { tap, answer, stage, sample: fdm } = await showTaps([pay, back, tell(sample.note)]);
    // The first tap makes the runner busy. The second tap on cell 0 and the one on `back` are
    // dropped, while `tell` gets through: two calls, no step back.
    for (const cell of [0, 0, 1, 2]) await tap(cell);
    expect([fdm.calls.length, stage.back.mock.calls.length]).toEqual([2, 0]);
    await answer('paid');
    // Each call takes one answer, so this second "paid" moves nothing. The two steps back come
    // from the first "paid" and from the tap on the free page below.
    await answer('paid');
    await tap(1);
    expect(stage.back).toHaveBeenCalledTimes(2);
  });

  // "constructor" is a name that every plain object inherits, so it passes for an outcome unless
  // the runner looks at own keys alone. Only the failure is told in a popup, because neither
  // outcome here is "error".
  it.each<[string, (answers: Subject<unknown>) => void, number]>([
    ['an unknown key', (answers) => answers.next('constructor'), 0],
    ['nothing', (answers) => answers.next(undefined), 0],
    ['an empty end', (answers) => answers.complete(), 0],
    ['a failure', (answers) => answers.error(failure), 1],
  ])('leads nowhere after %s, hides its splash and frees the page', async (_, end, popups) => {
    const decide = call(sample.decide, { yes: back, no: back }, { splash: { message: 'Wait' } });
    const { tap, stage, hideSplash, popup, sample: fdm } = await showTaps([decide, close()]);
    await tap();
    expect([stage.showSplash.mock.calls.length, hideSplash.mock.calls.length]).toEqual([1, 0]);
    end(fdm.answers);
    // Closing the drawer leads on, so it would be dropped if the chain before it still held the
    // runner.
    await tap(1);
    expect([hideSplash, popup, stage.back, stage.closeDrawer].map(({ mock }) => mock.calls.length)).toEqual([
      1,
      popups,
      0,
      1,
    ]);
  });

  it('leaves the customer where he is when it ends without an answer', async () => {
    const { tap, stage, sample: fdm } = await showTaps([call(sample.decide, { yes: back, no: back })]);
    await tap();
    fdm.answers.complete();
    expect([stage.stay.mock.calls.length, stage.back.mock.calls.length]).toEqual([1, 0]);
  });

  it('goes to "error" when it fails and the page has that outcome', async () => {
    const {
      tap,
      stage,
      popup,
      sample: fdm,
    } = await showTaps([call(sample.decide, { yes: stay, no: stay, error: back })]);
    await tap();
    fdm.answers.error(failure);
    // With an "error" outcome the failure is logged and followed like an answer, so there is no
    // popup.
    expect([stage.back.mock.calls.length, popup.mock.calls.length]).toEqual([1, 0]);
  });

  it('is dropped with its page', async () => {
    const splashed = call(sample.decide, { yes: back, no: stay }, { splash: {} });
    const { tap, answer, stage, fixture, hideSplash } = await showTaps([splashed]);
    await tap();
    fixture.destroy();
    // The page's end has already ended the chain and hidden its splash; the late "yes" finds
    // nobody listening.
    await answer('yes');
    expect([stage.back.mock.calls.length, hideSplash.mock.calls.length]).toEqual([0, 1]);
  });

  it('outlives the sheet that it closes, and so does the road until it has come to rest', async () => {
    const { tap, answer, stage, fixture, sample: fdm } = await showTaps([close(1, pay)]);
    // Closing the sheet destroys its page, as the real stage would. The chain has to be cut loose
    // from the page before the drawer closes, or `pay` would never be asked.
    stage.closeDrawer.mockImplementation(() => fixture.destroy());
    fdm.road.set({ name: 'Ann' });
    await tap();
    expect(fdm.road.state.name).toBe('Ann');
    await answer('paid');
    // The chain holds the visit for itself, so the road's state falls back to "nobody" once the
    // chain is over, not when the page goes.
    expect([stage.back.mock.calls.length, fdm.road.state.name]).toEqual([1, 'nobody']);
  });

  it('takes the files that the customer picks, and is over when he picks none', async () => {
    const {
      tap,
      answer,
      stage,
      sample: fdm,
      fixture,
    } = await showTaps([upload('image/*', sample.take, { yes: back })]);
    // Looked up anew each time, since each pick brings its own input and removes it at its end.
    const input = () => document.querySelector<HTMLInputElement>('input[accept="image/*"]');
    await tap();
    input()?.dispatchEvent(new Event('cancel'));
    expect(input()).toBeNull();
    // An older phone says nothing when its picker closes.
    await tap();
    // An open picker doesn't count as busy, so this tap is taken, and it ends the pick before it.
    await tap();
    expect(fixture.componentInstance.runner.isBusy).toBe(false);
    const files = [new File([''], 'card.png')];
    // The browser won't accept a plain array as `files`, so the property is defined over it.
    // `defineProperty` returns the input, which then reports the change.
    Object.defineProperty(input(), 'files', { value: files })?.dispatchEvent(new Event('change'));
    await answer('yes');
    expect([fdm.calls, stage.back.mock.calls.length, input()]).toEqual([[[files]], 1, null]);
  });
});

it('sends its tag before anything else happens', async () => {
  const { tap, stage } = await showTaps([tagged(sample.tag, close('all'))]);
  const send = vi.spyOn(TestBed.inject(AnalyticsEngine), 'triggerSiteCatalyst').mockReturnValue();
  await tap();
  expect(send).toHaveBeenCalledExactlyOnceWith('ACTION', { pageName: 'a' }, 'tap');
  expect(send).toHaveBeenCalledBefore(stage.closeAllDrawer);
});

it.each([
  ['that cannot be had', { pageRule: { pageRule: 'Missing:excluded' } } as const],
  ['whose entry leads in a circle', { entry: open('test-second') }],
])('tells the customer of a page %s, and stays', async (_, fault) => {
  const { tap, stage, popup } = await showTaps([open('test-second')], page({ blocks: [], ...fault }));
  await tap();
  expect([stage.show.mock.calls.length, popup.mock.calls.length]).toEqual([0, 1]);
});

describe('a link-out', () => {
  const spyOnCover = () =>
    vi.spyOn(TestBed.inject(BridgeService), 'showScreenshotWithLoader').mockReturnValue(of(true));

  it('opens a container screen under the cover, for the first answer only', async () => {
    const { tap, answer } = await showTaps([toScreen('CARDS', sample.parameters)]);
    const [cover, notify] = [spyOnCover(), vi.spyOn(TestBed.inject(NotificationService), 'notify')];
    await tap();
    await answer({ id: 'a' });
    await answer({ id: 'b' });
    expect(notify.mock.calls).toMatchObject([
      [{ code: codes.LINKOUT_R47, extras: { link: 'CARDS', params: { id: 'a' } } }],
    ]);
    expect(cover.mock.calls).toEqual([[true]]);
  });

  it.each(['error', 'complete'] as const)(
    'takes the cover away when the parameters end in %s',
    async (end) => {
      const { tap, sample: fdm } = await showTaps([toScreen('CARDS', sample.parameters)]);
      const cover = spyOnCover();
      await tap();
      // `complete` ignores the argument; `failure` matters for "error" alone.
      fdm.answers[end](failure);
      expect(cover.mock.calls).toEqual([[true], [false]]);
    },
  );

  it('opens a legacy page, and lifts its cover in time although the page has gone', async () => {
    const { tap, fixture } = await showTaps([
      toLegacy('payees', { id: 'a' }, { enabled: true, timeout: 50 }),
    ]);
    const [cover, go] = [
      spyOnCover(),
      vi.spyOn(TestBed.inject(KtHelperService), 'navigateToKT').mockReturnValue(),
    ];
    await tap();
    // The page goes at once, long before the cover's timeout of 50, so the lifting can't depend on
    // the page.
    fixture.destroy();
    expect(go).toHaveBeenCalledExactlyOnceWith('payees', { id: 'a' }, true);
    await vi.waitFor(() => expect(cover.mock.calls).toEqual([[true], [false]]));
  });

  it("opens one of the phone's screens for a double tap, and empties the container behind it", async () => {
    const { element } = await showTaps([toNativeWith('paymentManagement', '2')]);
    const opened = vi.spyOn(TestBed.inject(BridgeService), 'openNativeScreenWithId');
    const route = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    // The clicks fall at 0, 200, 400 and 800 ms, and 450 ms pass after the last. The four clicks
    // open the screen twice.
    for (const pause of [200, 200, 400, 450]) {
      element.querySelector('button')?.click();
      vi.advanceTimersByTime(pause);
    }
    expect(opened.mock.calls).toEqual([
      ['paymentManagement', '2'],
      ['paymentManagement', '2'],
    ]);
    expect([screenOwner.current, route.mock.lastCall]).toEqual(['phone', ['/none']]);
  });
});

it("runs an operation of the phone with the widget's values, where a missing one is empty", async () => {
  const { tap } = await showTaps([
    native('openNativeScreenWithId', ['title', { 'payload.id': '', count: '' }]),
  ]);
  const opened = vi.spyOn(TestBed.inject(BridgeService), 'openNativeScreenWithId');
  await tap();
  expect(opened).toHaveBeenCalledWith('Pay', { 'payload.id': 'a', count: '' });
});

// The title holds the address, and its place differs by operation: first for the two browsers,
// third for the upload, where "count" only fills the places before it. The runner checks the
// argument at that place and throws before the operation is called.
it.each([
  ['openLinkInBrowser', ['title']],
  ['openChildBrowser', ['title', 'count']],
  ['docUploadSubmitSessionAPI', ['count', 'count', 'title']],
] as const)('has the phone open secure addresses only, by %s', async (operation, given) => {
  const itemClicked = native(operation, given);
  const blocks = [block('test-cell', { set: { title: 'javascript:alert(1)' }, on: { itemClicked } })];
  const { tap } = await showPage(page({ blocks }));
  const opened = vi.spyOn(TestBed.inject(BridgeService), operation);
  await tap();
  expect(opened).not.toHaveBeenCalled();
});
