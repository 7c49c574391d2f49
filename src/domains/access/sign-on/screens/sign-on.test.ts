/*
 * Tests the sign-on page against a bank that is played by a stubbed fetch. The open helper starts
 * the app, shows the page, fills its fields and records the name of each bank step that is asked
 * for. The tests then drive the page by clicks, by notifications or by direct calls on the
 * component, and check the steps, the remembered user and the routes that follow.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { show, startApp } from '#core/testing/screen';
import { PostLogin } from '../post-login';
import content from '../texts/signon.en.json';
import { SignOn } from './sign-on';

/** The page with its fields filled in. The bank answers every step of the flow with this reply. */
async function open(reply: object) {
  vi.spyOn(console, 'error').mockReturnValue();
  startApp();
  // The real fetch is kept before the stub takes its place, because requests that aren't bank
  // steps are still passed on to it.
  const { fetch } = globalThis;
  const steps: string[] = [];
  vi.stubGlobal('fetch', (address: string, request: RequestInit) => {
    if (!address.endsWith('.jws')) return fetch(address, request);
    // Only the last part of the address is kept, so the tests compare short names such as
    // begin.jws.
    steps.push(address.split('/').at(-1) ?? '');
    return Promise.resolve(Response.json(reply));
  });
  const { componentInstance: screen, nativeElement } = await show(SignOn);
  const element = nativeElement as HTMLElement;
  // The template draws nothing until its texts have loaded, so the button has to be waited for.
  const button = await vi.waitFor(() => {
    const found = element.querySelector<HTMLElement>('main > zorv-button button');
    if (!found) throw new Error('The page is not there yet');
    return found;
  });
  for (const box of element.querySelectorAll<HTMLInputElement>('.field-box input')) {
    box.value = 'secret';
    // Setting a value from code fires no event, so the component would not hear of the text
    // without this one.
    box.dispatchEvent(new Event('input'));
  }
  return { screen, element, button, steps };
}

it('lets go of the customer when the bank sends no key to encrypt with', async () => {
  const { element, button, steps } = await open({ status: 'success' });
  // The second click falls into the isBusy guard of signOn(), which is why begin.jws is expected
  // once and not twice.
  button.click();
  button.click();
  await vi.waitFor(() => expect(element.textContent).toContain(content.signOn.Err_NoConnection));
  expect(button.hasAttribute('aria-busy')).toBe(false);
  expect(steps).toEqual(['begin.jws']);
});

it('ends a sign-on whose step-up the customer has left', async () => {
  const { steps } = await open({ status: 'success' });
  // Nobody has tapped the button here, so signOff.jws is the only step: it comes from uiLogout(),
  // which listens for this notification.
  TestBed.inject(NotificationService).notify(notifications.mfaClosed);
  await vi.waitFor(() => expect(steps).toEqual(['signOff.jws']));
});

it('takes the tick of a remembered customer away when somebody else types over his user id', async () => {
  localStorage.setItem('UIDstatusArray', '{"activeUserID":"robin"}');
  const { screen } = await open({ status: 'success' });
  // The remembered user is robin: kim loses the tick, Robin gets it back since case doesn't count,
  // and kim loses it again.
  const ticks = ['kim', 'Robin', 'kim'].map((userId) => {
    screen.typeUserId(userId);
    return screen.remember.checked;
  });
  expect(ticks).toEqual([false, true, false]);
  screen.remembered.forget('kim');
  expect(screen.remembered.userId).toBe('robin');
});

it('lets nobody see the balances of a customer who no longer wants to be remembered', async () => {
  localStorage.setItem('tindrelUserId', 'robin');
  const { screen } = await open({ status: 'success' });
  // Forgetting kim leaves robin's entry alone; forgetting Robin removes it, again whatever the
  // case.
  const kept = ['kim', 'Robin'].map((userId) => {
    screen.remembered.forget(userId);
    return localStorage.getItem('tindrelUserId');
  });
  expect(kept).toEqual(['robin', null]);
});

it('remembers by his user id whoever has signed on by his customer number', async () => {
  const { screen } = await open({ status: 'success', activeUserId: 'robin' });
  // With follow() answering true, the reply counts as dealt with and loginError() stays out of the
  // way.
  vi.spyOn(TestBed.inject(PostLogin), 'follow').mockReturnValue(true);
  screen.remember.checked = true;
  // Stands for a reply that told of a session at another device, so that continueHere() has inputs
  // to send.
  screen.elsewhere = { userId: '40210007', password: 'sealed' };
  screen.continueHere();
  await vi.waitFor(() => expect(screen.remembered.userId).toBe('robin'));
});

it('asks for a yes to new terms, whatever the bank calls that step', async () => {
  await open({ status: 'success' });
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig: { siteTandCOption: '1' } }));
  const go = vi.spyOn(TestBed.inject(AnimationService), 'routingService').mockReturnValue();
  // Only TNC100 is followed, and it causes the single navigation. The other two replies give false
  // and leave the route as it is.
  const leads = ['TNC100', 'resetPassword', undefined].map((transID) =>
    TestBed.inject(PostLogin).follow({ status: 'success', transID }),
  );
  expect(leads).toEqual([true, false, false]);
  expect(go.mock.calls.map(([, , target]) => target)).toEqual(['auth/SignonTNC_100']);
});
