/*
 * Walks BasePage through links and returns, and checks where back and leaveRoad lead and which
 * roads keep their state. started() starts the engine with the page documents and stubs the way
 * out; its visit() makes a BasePage in an injector of its own, which end() destroys as when the
 * route is left. open() feeds in a link's chain and waits until the page has settled. Later visits
 * in a test still find the way that earlier ones have left behind.
 */
import { createEnvironmentInjector, DestroyRef, EnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import { dashboard, LumoraPages } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import type { PageDocument } from '#core/domains/page';
import { PageRoad } from '../providers/page-road';
import { holdRoad, holdVisit } from '../providers/visit';
import { LayoutStack } from '../stack/layout-stack';
import { startEngine } from '../testing/show-page';
import { BasePage } from './base-page';

const page: PageDocument = { widgets: [] };

/** Each visit is a stay on the route. */
async function started(pages: Readonly<Record<string, PageDocument>>) {
  await startEngine(pages);
  const links = TestBed.inject(LumoraPages);
  // Stubbed, so that tests can count how often the way back leads out of these pages altogether.
  const leave = vi.spyOn(links, 'leave').mockReturnValue();
  return {
    leave,
    visit() {
      const injector = createEnvironmentInjector([BasePage], TestBed.inject(EnvironmentInjector));
      // The test bed doesn't know of it, and a visit that goes on would hold those of later tests.
      const forget = TestBed.inject(DestroyRef).onDestroy(() => injector.destroy());
      const base = injector.get(BasePage);
      const shows = (id: string) =>
        vi.waitFor(() => {
          // Change detection is run by hand on every try, so that the page can settle between two
          // looks.
          TestBed.tick();
          expect([base.state(), base.layer.current()?.page.id]).toEqual(['idle', id]);
        });
      return {
        shows,
        params: () => base.layer.current()?.params,
        back: () => base.layer.back(),
        end() {
          // Unregisters the clean-up first, or the test bed would destroy the injector a second
          // time.
          forget();
          injector.destroy();
        },
        leaveRoad: () => base.layer.leaveRoad(),
        // `passing` names the pages that the link runs through before `id`. With `leadsOn` it
        // comes from the page now showing, without it as from outside.
        async open(id: string, leadsOn = false, passing: readonly string[] = []) {
          const chain = { pages: [...passing, id], params: { page: id }, leadsOn };
          // Good for one call, so a later arrival doesn't get this link again.
          vi.spyOn(links, 'takeChain').mockReturnValueOnce(chain);
          base.arrive(id);
          await shows(id);
        },
        comeBackTo: (id: string) => base.arrive(id),
      };
    },
  };
}

it('leads back from another feature to the page that has led there, but not from a link from outside', async () => {
  const { visit, leave } = await started({ list: page, card: page, limits: page });
  const { open, back, shows } = visit();
  await open('list');
  await open('card', true);
  await open('limits', true);
  back();
  await shows('card');
  // Without `leadsOn` the way back is cut: from limits, back now leaves instead of showing card
  // again.
  await open('limits');
  back();
  expect(leave).toHaveBeenCalledOnce();
});

it('takes the whole screen again whenever the customer comes back from a screen of another kind', async () => {
  const { visit } = await started({ list: page, card: page });
  const fill = vi.spyOn(TestBed.inject(BridgeService), 'setWebViewAsFullScreen').mockReturnValue();
  for (const times of [1, 2]) {
    const { open, end } = visit();
    await open('list');
    await open('card', true);
    // The spy isn't cleared, so calls add up: one after the first visit, two after the second.
    // Opening card within a visit adds none.
    expect(fill.mock.calls).toEqual(Array.from({ length: times }, () => [true]));
    end();
  }
});

it('opens the last page of a link over the one before, where the link says so', async () => {
  const { visit } = await started({ home: page, help: page });
  const { comeBackTo, shows } = visit();
  const pages = ['home', { type: 'ModalScreenOpen', 'target-page': 'help' }] as const;
  // Stubbed here rather than through open(), whose wait looks for the link's last page in the base
  // layer; help lies in the stack above home instead.
  vi.spyOn(TestBed.inject(LumoraPages), 'takeChain').mockReturnValueOnce({ pages });
  comeBackTo('home');
  await shows('home');
  const overlays = TestBed.inject(LayoutStack).overlays();
  expect(overlays.map(({ kind, current }) => [kind, current()?.page.id])).toEqual([['screen', 'help']]);
});

it('leads back from a road, or from its first page, to the page of the same feature that has led there', async () => {
  const { visit } = await started({ menu: page, list: page, form: page, done: page });
  const { open, back, leaveRoad, shows } = visit();
  await open('menu');
  await open('form', true, ['list']);
  // The link merely passed list on its way to form, so back skips it and shows menu.
  back();
  await shows('menu');
  await open('form', true);
  await open('done', true);
  leaveRoad();
  await shows('form');
  leaveRoad();
  await shows('menu');
});

it('ends what the customer has begun on a sheet, though its frame goes only after the next page has come', async () => {
  const { visit } = await started({ order: page });
  const { open, end } = visit();
  const order = new PageRoad((): { amount?: number } => ({}));
  await open('order');
  // Plays the sheet's frame: it still holds the visit after end(), so the holders don't run out
  // and the order has to end with the page itself.
  holdVisit(session.scope.child());
  order.set({ amount: 5 });
  end();
  expect(order.state).toEqual({});
});

it('keeps what the next customer has begun, though a page of the last one goes only by then', () => {
  // Not a child of the session's scope, so it outlives the end of the session below.
  const late = new Scope();
  holdVisit(late);
  session.end({ reason: 'endedByBank', by: 'container' });
  const order = new PageRoad((): { amount?: number } => ({}));
  holdVisit(session.scope.child());
  order.set({ amount: 5 });
  // holdVisit now looks at the new session's holders, where the child scope remains, so the visit
  // goes on. The old session's set would be empty by now, and the visit would end with the amount.
  late.end();
  expect(order.state).toEqual({ amount: 5 });
});

it('hears of several questions the last one, and none after the road', () => {
  const search = new PageRoad((): { found?: string } => ({}));
  const [older, latest] = [new Subject<string>(), new Subject<string>()];
  const heard: string[] = [];
  for (const question of [older, latest])
    search
      .latest('found', question)
      .subscribe({ next: (found) => heard.push(found), complete: () => heard.push('end') });
  // Subscribing to the second question has already completed the first, hence the leading 'end'.
  // begin() then completes the second, so its late answer goes unheard.
  older.next('too late');
  latest.next('found');
  search.begin();
  latest.next('too late');
  expect(heard).toEqual(['end', 'found', 'end']);
});

it('lets an order wait while the customer leaves another road', async () => {
  const { visit } = await started({ order: page, assessment: page });
  const { open, leaveRoad, shows } = visit();
  const [order, assessment] = [
    new PageRoad((): { amount?: number } => ({})),
    new PageRoad((): object => ({})),
  ];
  const application = new PageRoad((): object => ({}));
  await open('order');
  order.set({ amount: 5 });
  application.set({ name: 'Robin' });
  // Handed on, the application isn't among the roads that wait, so it ends together with the
  // assessment while the order stays.
  application.handOn();
  await open('assessment', true);
  assessment.set({ answer: 'yes' });
  leaveRoad();
  await shows('order');
  expect([order, application, assessment].map(({ state }) => state)).toEqual([{ amount: 5 }, {}, {}]);
  leaveRoad();
  await vi.waitFor(() => expect(order.state).toEqual({}));
});

it('lets an order wait while the customer puts right what keeps him out of another road', async () => {
  const { visit } = await started({ order: page, obstacle: { ...page, standsIn: true }, address: page });
  const { open, leaveRoad, shows } = visit();
  const [order, address] = [new PageRoad((): { amount?: number } => ({})), new PageRoad((): object => ({}))];
  await open('order');
  order.set({ amount: 5 });
  await open('obstacle', true);
  // Two links lie between the order and the address, and the order has to count as waiting at
  // both, or leaving the address would end it.
  await open('address', true);
  address.set({ street: 'High Street' });
  leaveRoad();
  await shows('obstacle');
  expect([order.state, address.state]).toEqual([{ amount: 5 }, {}]);
});

it('lets an order wait for whoever leads on from a page in its middle to which no way leads back', async () => {
  const { visit } = await started({ opened: { ...page, standsIn: 'midway' }, assessment: page });
  const { open, leaveRoad, shows } = visit();
  const order = new PageRoad((): { amount?: number } => ({}));
  await open('opened');
  // Begun while the midway page shows, so the order is already under way when the next link leads
  // on, and has to wait.
  order.set({ amount: 5 });
  await open('assessment', true);
  leaveRoad();
  await shows('opened');
  expect(order.state).toEqual({ amount: 5 });
});

it('keeps an application for whoever has come back to it halfway', async () => {
  const { visit } = await started({ application: page, talk: page });
  const { open, back, leaveRoad, shows } = visit();
  const application = new PageRoad((): { name?: string } => ({}));
  await open('application');
  application.set({ name: 'Robin' });
  application.handOn();
  await open('talk', true);
  back();
  await shows('application');
  // The first link has used up handOn(), because waitingRoads clears `handedOn`. On this second
  // one the application waits like other roads, so leaving talk keeps it.
  await open('talk', true);
  leaveRoad();
  await shows('application');
  expect(application.state).toEqual({ name: 'Robin' });
});

it('hands nothing of a half-made sign-on to the session after it', async () => {
  const { visit } = await started({ offer: page, code: page });
  const { open, leaveRoad, shows, params } = visit();
  await open('offer');
  expect(params()).toEqual({ page: 'offer' });
  await open('code', true);
  const attempt = new Scope();
  holdRoad(attempt);
  attempt.onEnd(() => session.end({ reason: 'abandoned', by: 'container' }));
  // Leaving ends the attempt, and with it the session. The offer shows again, but without the
  // params that its link had brought.
  leaveRoad();
  await shows('offer');
  expect(params()).toBeUndefined();
});

it('leads back to the dashboard from a road that is walked once more', async () => {
  const { visit } = await started({ form: page, [dashboard]: page });
  const { open, back, shows } = visit();
  await open('form');
  await open(dashboard, true);
  await open('form', true);
  // The form has been opened both before and after the dashboard; back has to undo the later step.
  back();
  await shows(dashboard);
});

it('leads back once from the start to which a page sends whoever comes back to it', async () => {
  let isGone = false;
  const card: PageDocument = {
    ...page,
    // A getter, so that the same document lets the customer in on the first visit and sends him to
    // list once isGone is true.
    get entry() {
      return isGone ? ({ type: 'open', 'target-page': 'list' } as const) : undefined;
    },
  };
  const { visit, leave } = await started({ list: page, card });
  const first = visit();
  await first.open('list');
  await first.open('card', true);
  first.end();
  isGone = true;
  const { comeBackTo, shows, back } = visit();
  comeBackTo('card');
  await shows('list');
  // The first visit went from list to card. Sent from card to list, the customer is back at the
  // start, so one step back leaves instead of showing list again.
  back();
  expect(leave).toHaveBeenCalledOnce();
});

it.each(['back', 'leaveRoad'] as const)(
  'leads by "%s" past all that send him to the start again',
  async (way) => {
    let isGone = false;
    const step: PageDocument = {
      ...page,
      get entry() {
        return isGone ? ({ type: 'open', 'target-page': 'start' } as const) : undefined;
      },
    };
    const { visit } = await started({ list: page, start: page, amount: step, review: step, done: step });
    const first = visit();
    await first.open('list');
    for (const id of ['amount', 'review', 'done']) await first.open(id, true);
    first.end();
    isGone = true;
    const { comeBackTo, shows, [way]: goOut } = visit();
    comeBackTo('done');
    await shows('start');
    // The way was list, amount, review, done, and the last three would now send him to start
    // again. Both ways out therefore have to go straight to list.
    goOut();
    await shows('list');
  },
);

it('leads back to a page that stands in for another from the feature to which it has led', async () => {
  const { visit, leave } = await started({
    obstacle: { ...page, standsIn: true },
    list: page,
    address: page,
  });
  const { open, back, shows } = visit();
  await open('list');
  await open('obstacle', true);
  await open('address', true);
  // The page with standsIn keeps its place on the way: back leads to obstacle, then to list, then
  // out.
  back();
  await shows('obstacle');
  back();
  await shows('list');
  back();
  expect(leave).toHaveBeenCalledOnce();
});

it('leads further back from a road when the page before it no longer lets the customer in', async () => {
  let isProven = true;
  const address: PageDocument = {
    ...page,
    // Read afresh on the way back: 'enter' let the customer in before, while 'stay' now makes
    // leaveRoad pass over address to cards.
    get entry() {
      return { type: isProven ? 'enter' : 'stay' } as const;
    },
  };
  const { visit } = await started({ cards: page, address, done: page });
  const { open, leaveRoad, shows } = visit();
  await open('cards');
  await open('address', true);
  await open('done', true);
  isProven = false;
  leaveRoad();
  await shows('cards');
});
