import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { type AppSource, CommonService } from '#core/market/common-service';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { LogOff } from './log-off';

let done: string[];
const note = (name: string) => () => void done.push(name);

beforeEach(() => {
  done = [];
  const { route } = startApp();
  route.mockImplementation((_, __, target) => void done.push(target));
  const login = TestBed.inject(LoginService);
  vi.spyOn(login, 'nativeLogoff').mockImplementation(
    (isWished, reason) => void done.push(`phone ${isWished} ${reason}`),
  );
  vi.spyOn(login, 'clearSession').mockImplementation(note('session'));
  vi.spyOn(console, 'error').mockReturnValue();
});

const legacyPages = {
  sessionTimer: { sessionTimeoutOpts: (action: string) => void done.push(`timer ${action}`) },
  clearSessionInR47: note('legacy session'),
  getR47Flow: () => ({
    disableKTSessionTimeout: note('legacy time-out'),
    renderBlankView: note('blank view'),
  }),
  globalNav: { goToSignonPage: note('legacy sign-on') },
  util: { multiLoginError: note('why') },
};

it.each<[AppSource, readonly string[]]>([
  ['CO_NATIVE', ['phone false E1']],
  ['QJV_NATIVE', ['phone false E1']],
  ['CO_HYBRID', ['timer destroy', 'legacy session', 'legacy time-out', 'session', '/main']],
  ['QJV_BROWSER', ['session', 'blank view', 'legacy sign-on', 'why']],
])('leaves %s by its own door', (source, steps) => {
  vi.stubGlobal('KT', legacyPages);
  vi.spyOn(TestBed.inject(CommonService), 'appSource', 'get').mockReturnValue(source);
  TestBed.inject(LogOff).onErrorLogoff('E1');
  expect(done).toEqual(steps);
});

it('asks the legacy side for its own view where the blank one can not be shown', () => {
  vi.stubGlobal('KT', undefined);
  vi.spyOn(TestBed.inject(CommonService), 'appSource', 'get').mockReturnValue('QJV_HYBRID');
  const back = vi.fn();
  const stop = onPageEvent(document, 'r47:backToKT', back);
  TestBed.inject(LogOff).logoffUser();
  stop();
  expect(back).toHaveBeenCalledOnce();
});

it('ends here, once, what the bank has ended', async () => {
  vi.spyOn(TestBed.inject(CommonService), 'appSource', 'get').mockReturnValue('CO_BROWSER');
  vi.stubGlobal('KT', undefined);
  TestBed.inject(AppStore)._setCustomerProfile({});
  TestBed.inject(LogOff).listen();
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('{}', { status: 401 })));
  const call = () =>
    TestBed.inject(AppController)
      .post('cards', 'list')
      .subscribe({ error: () => {} });
  vi.mocked(TestBed.inject(LoginService).clearSession).mockImplementation(() => {
    done.push('session');
    session.end({ reason: 'endedByBank', by: 'container' });
  });
  call();
  call();
  await new Promise((later) => setTimeout(later, 50));
  expect(done).toEqual(['session', '/main']);
});
