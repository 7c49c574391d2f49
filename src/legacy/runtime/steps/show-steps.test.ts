/*
 * Checks how a road begins, changes its steps and ends. `begin` gets an outcome that is settled
 * already, in some tests by way of `needing`, and either goes on or leads away, which the shared
 * spy `leave` counts. `telling` is asked directly, and `showSteps` and `showEnd` are judged by
 * what the document holds afterwards.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import type { Rendered } from '../../toolkit/templates';
import '../../toolkit/toolkit';
import type { FlowOutcome } from '../flow/form-flow';
import { Road } from '../flow/road';
import { shownStep } from './go-to-step';
import { begin, needing, showEnd, showSteps, telling } from './show-steps';

const leave = vi.fn();

beforeEach(() => {
  loadRecord();
  leave.mockClear();
  // The way out for a visitor, which `leaveRoad` takes while nobody is signed on.
  Object.assign(KT, { presignon: { presignonFlowNavigation: leave } });
  document.body.innerHTML = '<div id="kettro-own" data-role="page" class="ui-page-active"></div>';
});

const done = { kind: 'done', reply: { status: 'success', errorCode: '0000' } } as const;

it.each<[string, FlowOutcome, string, number]>([
  ['leads away from its own page, where nothing is left,', { kind: 'left' }, 'kettro-own', 1],
  ["leaves another's page as it is", { kind: 'left' }, 'kettro-other', 0],
  ['goes on', done, 'kettro-own', 0],
])('%s when a road that begins anew ends with %j', async (_, outcome, page, count) => {
  // The first two rows have the same outcome and differ only in the page of the road that has just
  // ended.
  new Road([page], () => ({})).end();
  await begin(Promise.resolve(outcome), () => {});
  expect(leave).toHaveBeenCalledTimes(count);
});

it('leads away from a page that would have nothing to choose from', async () => {
  const [page, steps] = [document.getElementById('kettro-own'), document.createElement('form')];
  page?.append(Object.assign(steps, { className: 'steps' }));
  const goOn = vi.fn();
  // The bank has said yes, but with an empty list: `needing` must not let that pass as done.
  const asking = Promise.resolve({ kind: 'done', reply: { accounts: [] } } as const);
  await begin(needing(asking, 'accounts'), goOn);
  expect([goOn, leave].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  expect(document.querySelectorAll('#commonPopup[open]')).toHaveLength(1);
});

// An empty list is an answer, and so is one with a single item that says something. A list of
// nothing but empty items tells no more than a missing one, and both are refused.
it.each([
  [[], 'done'],
  [[{}, { offerCode: 'A' }], 'done'],
  [[{}, {}], 'refused'],
  [undefined, 'refused'],
])('takes the list %j for told: %s', async (offers, kind) => {
  const asking = Promise.resolve({ kind: 'done', reply: { offers } } as const);
  expect((await telling(asking, 'offers')).kind).toBe(kind);
});

it('shows one step, also where the first is drawn anew behind another', async () => {
  const page = document.getElementById('kettro-own');
  page?.append(Object.assign(document.createElement('form'), { className: 'steps' }));
  const draw = (id: string) => showSteps('kettro-own', `<div class="step" id="${id}"></div>` as Rendered);
  // The third draw replaces a step that is still in the document, behind the one that shows.
  ['set-up', 'pin', 'set-up'].forEach(draw);
  // A step on its way out is hidden only once its transition has ended, so the count may be two
  // for a while.
  await vi.waitFor(() => expect(page?.querySelectorAll('.step:not([hidden])')).toHaveLength(1));
  expect(shownStep(page)?.id).toBe('set-up');
});

it('shows the end of a road from its top, in place of all steps', () => {
  const scroll = vi.spyOn(window, 'scrollTo').mockReturnValue();
  document.body.innerHTML = '<div id="kettro-own"><form class="steps"><div class="step"></div></form></div>';
  // Without `tabindex` a `div` can't take the focus, and the check of `activeElement` would fail.
  showEnd('kettro-own', '<div class="step" id="done" tabindex="-1"></div>' as Rendered);
  expect(document.querySelectorAll('.step')).toHaveLength(1);
  expect(document.activeElement?.id).toBe('done');
  expect(scroll).toHaveBeenCalledWith(0, 0);
});
