/*
 * Drives `FormFlow` through whole steps against a scripted bank, and checks the outcome, the
 * requests that went out, and whether the page is held. The replies queued by `bank.replies` are
 * used up in order, one per request, so a test's list also says how many requests it expects.
 * `bank.sent` holds those requests as fields, where a missing key or event reads as undefined. The
 * flow lives in the state of a `Road`, so the later tests can end it by leading the customer to
 * another page.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { FormReply } from '#base/flow';
import { nextPage } from '#base/next-page';
import { sendTwice } from '#base/testing/sent-twice';
import { scriptBank, settled, withoutStepUp } from '../../testing/bank';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { pages } from '../../toolkit/pages';
import { createWaiter } from '../crypto/waiter';
import { Sandbox } from '../page/hub';
import { isPageBlocked } from '../page/loader';
import { cancelPopup } from '../page/popup';
import { bankStep, FormFlow } from './form-flow';
import { Road } from './road';
import { balancesOutdated } from './unknown';

const road = new Road(['payment'], (scope) => ({
  flow: new FormFlow('mfaTrial', scope),
  payees: [] as string[],
}));
const screen = 'mfaTrial/ktro_common_noForm';
const first = bankStep(screen, '', { proof: 'code' });
/**
 * Has no `isWhole`, so with `submit` it is a confirmation: once the flow has lapsed it is sent
 * alone, without an opening before it. The words in `whereToLook` are what the tests search for in
 * the popup.
 */
const payment = { ...bankStep(screen, 'submit', { amount: '10' }), whereToLook: 'See your account.' };
/**
 * Gives "" where there is no popup, so that a test can search the text either way.
 */
const popup = () => document.querySelector('#commonPopup')?.textContent ?? '';

let bank: ReturnType<typeof scriptBank>;

// A flow that has met an unknown outcome sends nothing more, so one left over from the test before
// would leave the next without requests.
beforeEach(() => {
  road.end();
  cancelPopup();
  loadRecord();
  withoutStepUp();
  // "paid" leads to a page that the body below has, "asked" to `sheet`, which it lacks.
  bank = scriptBank(
    {
      page_name: 'mfaTrial',
      transitions: [
        { name: 'paid', view: 'home' },
        { name: 'asked', view: 'sheet' },
      ],
    },
    { page_name: 'mcd' },
  );
  document.body.innerHTML = `
    <div data-role="page" id="payment" class="ui-page-active"><input value="secret" /></div>
    <div data-role="page" id="terms" data-aside></div>
    <div data-role="page" id="home"></div>`;
});

// `judge` weighs `transID` against `expects`. "somewhere" is a yes where nothing is expected and a
// no where "paid" is, while a reply without a `transID` is still a yes, because a submission has
// `whereToLook`. Status 500 leaves open whether the change was done, but 401, 404 and 410 are the
// bank turning it away.
it.each([
  { reply: {}, kind: 'done' },
  { reply: { transID: 'somewhere' }, kind: 'done' },
  { reply: { transID: 'somewhere' }, expects: 'paid', kind: 'refused' },
  { reply: { transID: 'paid' }, expects: 'paid', kind: 'done' },
  { reply: {}, expects: 'paid', kind: 'done' },
  { reply: { transID: 'similarPayment' }, kind: 'refused' },
  { reply: { transID: 'NavigateToErrorPage' }, kind: 'refused' },
  { reply: { cutOffDate: '02/01/2027' }, kind: 'done' },
  { reply: { status: 'error', errorCode: 'NO_FUNDS' }, kind: 'refused' },
  { reply: { status: 'error', errorCode: '', errorMsg: 'Not enough money' }, kind: 'refused' },
  { reply: { status: 'error', errorCode: '' }, kind: 'refused' },
  { reply: { status: undefined, errorCode: undefined }, kind: 'unknown' },
  { reply: new Response('Who are you?', { status: 401 }), kind: 'refused' },
  { reply: new Response('Not found', { status: 404 }), kind: 'refused' },
  { reply: new Response('Fault', { status: 500 }), kind: 'unknown' },
  { reply: Response.json({ status: 'error', errorCode: 'SPENT_KEY' }, { status: 410 }), kind: 'refused' },
  { reply: new Error('lost'), kind: 'unknown' },
] as const)('ends a submission as $kind after $reply', async ({ reply, kind, ...step }) => {
  bank.replies(reply);
  const paying = road.state.flow.submit({ ...payment, ...step });
  // True before anything is awaited: a flow's first step runs from `submit` down to `holdPage`
  // without a pause, so a second tap finds the page held already.
  expect(isPageBlocked()).toBe(true);
  // The order in the array counts: the page is looked at once the outcome is there, after `take`
  // has freed it.
  expect([(await paying).kind, isPageBlocked()]).toEqual([kind, false]);
  expect(popup().includes('See your account.')).toBe(kind === 'unknown');
});

it('has the balances asked for anew after each change, and after each no', async () => {
  const hear = vi.fn();
  new Sandbox().startListening(road.scope, { [balancesOutdated]: hear });
  const no = { status: 'error', errorCode: 'NO_FUNDS' };
  bank.replies({}, {}, no, no);
  await road.state.flow.ask(first);
  expect(hear).not.toHaveBeenCalled();
  await road.state.flow.submit(payment);
  await road.state.flow.submit(payment);
  await road.state.flow.ask(first);
  // Two submissions, one done and one refused, and the refused `ask` make three. The first `ask`
  // was done and changed nothing, so it is not news.
  expect(hear).toHaveBeenCalledTimes(3);
});

it.each([
  ['in words', { status: 'error', errorCode: '9999', errorMsg: 'No.' }],
  ['by its status', new Response('', { status: 400 })],
  ['as a question about what he has just paid', { transID: 'similarPayment' }],
])('takes a no %s for none where the browser has sent the form twice', async (_, no) => {
  // `unlessRepeated` then throws in place of the no, and as the change has left, `fail` makes it
  // unknown. The opening step is no change and skips that check, so it still brings its key.
  sendTwice();
  bank.replies({ fek: '1' }, no);
  await road.state.flow.ask(first);
  expect((await road.state.flow.submit(payment)).kind).toBe('unknown');
});

it('sends nothing after an unknown outcome, and again what never left or changes nothing', async () => {
  const { flow } = road.state;
  bank.replies(new Error('lost'), new Error('offline'), new Error('lost'));
  // `ask` clears the `whereToLook` that `payment` carries. The lost answer is therefore a refusal,
  // and the flow stays usable.
  const kinds = [(await flow.ask(payment)).kind];
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  kinds.push((await flow.submit(payment)).kind);
  isOnline.mockRestore();
  kinds.push((await flow.submit(payment)).kind, (await flow.submit(payment)).kind);
  // Four steps, three requests: the offline one counts as never having left and may be repeated.
  // The third is lost on its way and sets the flow's `whereToLook`, so the fourth ends as unknown
  // before any call.
  expect([kinds, bank.sent.length]).toEqual([['refused', 'refused', 'unknown', 'unknown'], 3]);
});

it('sends the values of the first tap, once, under its own last key', async () => {
  const { flow } = road.state;
  // A refusal that brings a key does not end the flow. Its `fekName` and `eiName` rename the
  // fields of the next request, which is why `key` and `did` are expected below.
  bank.replies({ status: 'error', fek: 'mine', fekName: 'key', eiName: 'did' }, { fek: 'theirs' }, {});
  await flow.ask(first);
  await new FormFlow('mcd', road.scope).ask(bankStep('mcd/ktro_mcd_setup', '', {}));

  const fields = new URLSearchParams({ amount: '10' });
  const paying = flow.submit({
    ...payment,
    fields,
    // Holds the request back until `amount` has been changed to 999. The 10 still goes out,
    // because `take` copies the fields before it waits for anything.
    secrets: () => settled().then(() => ({ pin: 'sealed' })),
  });
  fields.set('amount', '999');
  // Must not be awaited: the promise of a second tap never settles.
  void flow.submit(payment);
  await paying;
  expect(bank.sent.slice(2)).toEqual([
    { page: 'mfaTrial', key: 'mine', did: 'submit', amount: '10', pin: 'sealed' },
  ]);
});

it('leaves a view that is no page of its own to whoever draws the reply', async () => {
  const failed = vi.fn();
  document.addEventListener('pagechangefailed', failed, { once: true });
  bank.replies({ transID: 'asked' }, { transID: 'paid' });
  const shown = [];
  for (let step = 0; step < 2; step++) {
    // The flow's mode is kept in a module variable that outlives a test. Asking for "page"
    // outright keeps the reply's view out of popup mode, whatever ran before.
    await road.state.flow.ask({ ...first, viewmode: 'page' });
    shown.push(pages.activePage?.id);
  }
  expect([shown, failed.mock.calls]).toEqual([['payment', 'home'], []]);
});

it('begins another flow after a refusal without a key, which has ended this one', async () => {
  const { flow } = road.state;
  bank.replies({ fek: 'spent' }, { status: 'error' }, {});
  for (let call = 0; call < 3; call++) await flow.ask(first);
  // The second reply is a refusal without a key, so the stage becomes "lapsed" and the key is
  // dropped. The third call begins anew and has none to send.
  expect(bank.sent.map((fields) => fields['_flowExecutionKey'])).toEqual([undefined, 'spent', undefined]);
});

it('opens a flow by itself wherever an event would be its first', async () => {
  const flow = new FormFlow('mfaTrial', road.scope, bankStep(screen, '', { proof: '' }));
  bank.replies({ fek: '1' }, { fek: '2' }, new Error('lost'), { fek: '3' }, {});
  // Three calls make five requests. The first opens the flow and submits under 1; the second
  // submits under 2 and loses the answer, and the next key with it; the third opens again and
  // submits under 3.
  for (let call = 0; call < 3; call++) await flow.ask(payment);
  const told = bank.sent.map((fields) => [fields['_eventId'], fields['_flowExecutionKey']]);
  expect(told).toEqual([
    [undefined, undefined],
    ['submit', '1'],
    ['submit', '2'],
    [undefined, undefined],
    ['submit', '3'],
  ]);
});

it('begins anew as it began, after a lost answer', async () => {
  const { flow } = road.state;
  bank.replies({ fek: '1' }, new Error('lost'), { fek: '2' }, {});
  // `isOpening` has the flow remember this step, fields included. That is why "code" goes out
  // again before the second payment.
  await flow.ask({ ...first, isOpening: true });
  for (let call = 0; call < 2; call++) await flow.ask(payment);
  expect(bank.sent.map((fields) => [fields['proof'], fields['_flowExecutionKey']])).toEqual([
    ['code', undefined],
    [undefined, '1'],
    ['code', undefined],
    [undefined, '2'],
  ]);
});

it('takes the steps again that lead to one, and sends a change that says all of itself, once its flow is over', async () => {
  const { flow } = road.state;
  const described = { ...payment, event: 'describe' };
  const chosen = { ...payment, event: 'choose' };
  bank.replies({ fek: '1' }, new Error('lost'), {}, {}, {}, { status: 'error', errorCode: 'TAKEN' }, {}, {});
  await flow.ask({ ...first, isOpening: true });
  for (let call = 0; call < 2; call++) await flow.ask({ ...described, follows: chosen });
  for (let call = 0; call < 2; call++) await flow.submit({ ...payment, event: 'save', isWhole: true });
  // The first `describe` goes without `choose`, since `follows` is replayed only where the flow
  // begins anew. After the lost answer the second one takes the opening, `choose` and `describe`.
  // The refused `save` ends the flow, and `isWhole` lets the next one open another; a confirmation
  // would be sent without an opening.
  const begun = [undefined, 'describe', undefined, 'choose', 'describe', 'save', undefined, 'save'];
  expect(bank.sent.map((fields) => fields['_eventId'])).toEqual(begun);
});

it('has a tap wait for a quiet step, and sends it once', async () => {
  const { flow } = road.state;
  const quiet = createWaiter<Partial<FormReply>>();
  bank.replies(quiet.promise, {});
  void flow.ask({ ...first, isQuiet: true });
  const paying = flow.submit(payment);
  void flow.submit(payment);
  await settled();
  // One request, the quiet one, is out. The tap holds the page while it waits, and the second tap
  // was dropped because the flow is busy.
  expect([bank.sent.length, isPageBlocked()]).toEqual([1, true]);
  // Had the tap not waited, it would have gone out without this key.
  quiet.resolve({ fek: 'new' });
  expect((await paying).kind).toBe('done');
  expect(bank.sent.slice(1)).toMatchObject([{ _flowExecutionKey: 'new', _eventId: 'submit' }]);
});

it('goes on after a mistake in the code, but sends no change twice', async () => {
  const { flow } = road.state;
  const told = vi.spyOn(console, 'warn').mockReturnValue();
  // Thrown while the promise in `send` is being made, so it rejects that promise and ends in
  // `afterMistake`. By then the request has been answered, so a change counts as unknown.
  vi.spyOn(KT.mfa, 'mfaUserFlowChecks').mockImplementation(() => {
    throw new TypeError('no such thing');
  });
  bank.replies({}, {}, {});
  const outcomes = [await flow.ask(first), await flow.ask(first)];
  outcomes.push(await flow.submit(payment), await flow.submit(payment));
  expect(outcomes.map(({ kind }) => kind)).toEqual(['refused', 'refused', 'unknown', 'unknown']);
  expect([bank.sent.length, told.mock.calls.length, isPageBlocked()]).toEqual([3, 3, false]);
});

it('sends nothing for a customer who would not sign', async () => {
  const outcome = await road.state.flow.submit({ ...payment, secrets: () => Promise.resolve(undefined) });
  expect([outcome.kind, bank.sent]).toEqual(['left', []]);
});

it.each([
  ['goes on', 'on a page of its road', true],
  ['ends', 'before the first page of its road has come', false],
])('%s when a link leads elsewhere %s', async (_, __, hasPage) => {
  const [late, heard] = [createWaiter<Partial<FormReply>>(), vi.fn()];
  if (!hasPage) document.getElementById('payment')?.remove();
  bank.replies(late.promise);
  void road.state.flow.ask(first).then(heard);
  // Lets the request leave first, so that the link comes between it and its answer.
  await settled();
  nextPage.leadElsewhere();
  late.resolve({});
  await settled();
  expect(heard).toHaveBeenCalledTimes(hasPage ? 1 : 0);
});

it('ends with its road, and tells of a submission that was under way', async () => {
  const [late, heard] = [createWaiter<Partial<FormReply>>(), vi.fn()];
  const field = document.querySelector('input');
  bank.replies(late.promise);
  road.state.payees.push('Kim');
  void road.state.flow.submit(payment).then(heard);
  await settled();
  // `terms` bears `data-aside`: the road goes on behind it, with its state and what was typed.
  pages.change('terms');
  expect([road.state.payees, field?.value]).toEqual([['Kim'], 'secret']);

  // Ends the road and with it the scope of the call. As the change has left and the session goes
  // on, the customer is told where to look; the yes that comes afterwards reaches nobody.
  pages.change('home');
  late.resolve({ transID: 'paid' });
  await settled();
  expect([road.state.payees, field?.value, field?.isConnected]).toEqual([[], '', false]);
  expect([heard.mock.calls, isPageBlocked()]).toEqual([[], false]);
  expect(popup()).toContain('See your account.');
});

/** Never run: the type check fails when one of these builds. */
export function mistakes(): void {
  // Kept in a variable on purpose: TypeScript looks for surplus properties in object literals
  // written in place, so here the type `Only` has to refuse `pin`.
  const fields = { proof: 'code', pin: '12' };
  // @ts-expect-error no such field
  bankStep(screen, '', fields);
  // @ts-expect-error sealed fields stand apart
  bankStep(screen, '', fields, () => Promise.resolve({ proof: 'code' }));
  // @ts-expect-error no flow begins at this page
  new FormFlow('ebrkstockList', road.scope);
}
