/*
 * Follows deep links from their entry points, open(), openOrGiveUp() and the global openDeeplink,
 * to the navigation they end in. The sign-on check is replaced in each test, and so is the
 * registry lookup wherever a link gets that far. What is checked is where the customer lands,
 * which of two links wins, how parameters are passed on and when an ended session is noted.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { DomainRegistry, type LinkTarget } from '#core/domains/registry';
import { AppUtils } from '#core/market/app-utils';
import { home } from '#core/routing/home';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { Deeplinks } from './deeplinks';
import { LumoraPages } from './lumora-pages';

it('says why a link of the legacy pages leads nowhere, and leads home', async () => {
  startApp();
  vi.spyOn(console, 'error').mockReturnValue();
  const offline = new Error('offline');
  // The failure comes before the registry is asked, so it passes from open() straight to giveUp().
  vi.spyOn(TestBed.inject(LoginService), 'resume').mockReturnValue(throwError(() => offline));
  const notified = vi.spyOn(TestBed.inject(AppUtils), 'notifyError');
  const lead = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  // With a legacy page in front, the expected owner below proves that giving up brings the
  // container back.
  screenOwner.giveTo('legacy');
  await TestBed.inject(Deeplinks).openOrGiveUp({ key: 'LUMORA_FHWREPORT' });
  expect(notified).toHaveBeenCalledWith(offline);
  expect(screenOwner.current).toBe('container');
  expect(lead).toHaveBeenCalledWith(home, { replaceUrl: true });
});

it('leads to the link that came last, though the one before takes longer to load', async () => {
  startApp();
  vi.spyOn(TestBed.inject(LoginService), 'resume').mockReturnValue(of(true));
  const lead = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
  // Holds back the first link's target until the test emits it.
  const first = new Subject<LinkTarget>();
  const find = vi.spyOn(TestBed.inject(DomainRegistry), 'link');
  find.mockImplementation((key) =>
    key === 'SLOW' ? firstValueFrom(first) : Promise.resolve({ address: '/help' }),
  );
  const deeplinks = TestBed.inject(Deeplinks);
  const overtaken = deeplinks.open({ key: 'SLOW' });
  // The first link must have reached the registry before the second is opened. Otherwise it would
  // already stop at the check after the sign-on, and the later check, after the lookup, would go
  // untested.
  await vi.waitFor(() => expect(find).toHaveBeenCalledOnce());
  await deeplinks.open({ key: 'HELP' });
  first.next({ address: '/settings' });
  // Waits for the slow link to finish, so that a wrong navigation of its own would show up in the
  // calls below.
  await overtaken;
  expect(lead.mock.calls.map(([[address]]) => address)).toEqual(['/help']);
});

it('knows an id as a text, though the phone has written it as a number', async () => {
  startApp();
  vi.spyOn(TestBed.inject(LoginService), 'resume').mockReturnValue(of(true));
  vi.spyOn(TestBed.inject(DomainRegistry), 'link').mockResolvedValue({ pages: ['lvq-pg-nomara-landing'] });
  const lead = vi.spyOn(TestBed.inject(LumoraPages), 'navigateWithDeeplink').mockImplementation(() => {
    void TestBed.inject(Router).navigateByUrl('/none', { onSameUrlNavigation: 'reload' });
  });
  TestBed.inject(Deeplinks).initDeeplink();
  await window.openDeeplink?.('LUMORA_QXP_LANDING_PAGE', { cardId: 1002, isNew: true });
  // Only numbers are turned into texts: 1002 becomes '1002', while true stays a boolean.
  expect(lead).toHaveBeenCalledWith('LUMORA_QXP_LANDING_PAGE', { cardId: '1002', isNew: true });
});

// The bank reports no session in both rows. A link that needs one stores the note, while a
// prelogin link passes anyway and leaves the entry undefined.
it.each([
  { isPrelogin: false, tells: true },
  { isPrelogin: true, tells: undefined },
])('says that the session has ended where a link needs one: $tells', async ({ isPrelogin, tells }) => {
  startApp();
  // The note is stored only for somebody who was signed on before the bank was asked.
  session.signOn('robin');
  vi.spyOn(TestBed.inject(LoginService), 'resume').mockReturnValue(of(false));
  vi.spyOn(TestBed.inject(DomainRegistry), 'link').mockResolvedValue({ address: '/help' });
  vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
  await TestBed.inject(Deeplinks).open({ key: 'HELP' }, isPrelogin);
  expect(TestBed.inject(AppStore).getVistStore('sessionExpired')).toBe(tells);
});
