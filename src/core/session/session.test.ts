/*
 * Exercises what must end with a customer and what may outlast him: fields under `Lasts`, values
 * kept per visit, streams under `during`, and roads. The tests share the one global `session`, and
 * ending it is the usual trigger. The road tests run a real router; `onRoad` first walks to the
 * second step, so that they begin from the same filled road.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { concat, of, Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { perVisit, session } from '#base/session';
import { during } from './during';
import { Lasts } from './lasts';
import { Road } from './road';

const endSession = () => session.end({ reason: 'endedByBank', by: 'container' });

it('gives the next customer the first value of a field that lasts for a session', () => {
  class Service {
    @Lasts('session') card = 'none';
    @Lasts('page') locale = 'en';
  }
  // `Object.assign` sets through the accessors that the initialisers have put on this object; a
  // second `Service` keeps a value of its own.
  const service = Object.assign(new Service(), { card: '4242', locale: 'pl' });
  expect([service.card, new Service().card]).toEqual(['4242', 'none']);
  endSession();
  expect([service.card, service.locale]).toEqual(['none', 'pl']);
});

it('keeps what lasts for a visit over the phone’s own screens, for nobody but him', () => {
  const kept = perVisit(() => ({ card: 'none' }));
  const leaveFor = (customerId: string) => {
    session.end({ reason: 'takenOver', by: 'container' });
    session.signOn(customerId);
    return kept().card;
  };
  session.signOn('his');
  kept().card = '4242';
  // Signing on as somebody else drops the value for good, so the third entry is `none` although he
  // is back.
  expect([leaveFor('his'), leaveFor('hers'), leaveFor('his')]).toEqual(['4242', 'none', 'none']);
  kept().card = '4242';
  endSession();
  expect(kept().card).toBe('none');
});

it('lets a stream fall silent with its scope, and what waits behind it never begin', () => {
  const replies = new Subject<string>();
  const heard = vi.fn();
  concat(replies.pipe(during(session.scope)), of('next call')).subscribe(heard);
  replies.next('in time');
  endSession();
  expect(replies.observed).toBe(false);
  expect(heard.mock.calls).toEqual([['in time']]);
});

@Component({ template: '' })
class Screen {}

async function onRoad() {
  const road = new Road((): { payee?: string } => ({}), 'payee', ['/help/']);
  const steps = [
    { path: 'payee', component: Screen, canActivate: [road.step()] },
    { path: 'review', component: Screen, canActivate: [road.step(({ payee }) => payee)] },
  ];
  TestBed.configureTestingModule({
    providers: [provideRouter([...steps, { path: '**', component: Screen }])],
  });
  const router = TestBed.inject(Router);
  // Set before the road is walked: the first guard ends the old scope, finds no payee in the new
  // one and leads to the start.
  road.state.payee = 'left over';
  await router.navigateByUrl('review');
  expect([router.url, road.state]).toEqual(['/payee', {}]);
  road.state.payee = 'Kim';
  await router.navigateByUrl('review');
  expect([router.url, road.state]).toEqual(['/review', { payee: 'Kim' }]);
  return { road, router };
}

it.each<[string, (router: Router) => unknown]>([
  ['at another screen', (router) => router.navigateByUrl('home')],
  ['behind an aside', (router) => router.navigateByUrl('help/fees').then(() => router.navigateByUrl('home'))],
  ['with the session', endSession],
])('ends a road %s, and leads from its steps to its start', async (_way, leave) => {
  const { road, router } = await onRoad();
  // Read before leaving, as the getter makes a new scope once the old one has ended.
  const { scope } = road;
  await leave(router);
  expect(scope.hasEnded).toBe(true);
  await router.navigateByUrl('payee');
  await router.navigateByUrl('review');
  expect([router.url, road.state]).toEqual(['/payee', {}]);
});

it('goes on with a road after an aside', async () => {
  const { road, router } = await onRoad();
  // `/help/fees` begins with the aside `/help/`, so the road isn't ended and `payee` is still
  // there for the next guard.
  await router.navigateByUrl('help/fees');
  await router.navigateByUrl('review');
  expect([router.url, road.state]).toEqual(['/review', { payee: 'Kim' }]);
});
