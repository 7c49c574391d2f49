/*
 * Plays four answers of the bank to one subscriber and checks which of them change whether the
 * chat is offered.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppController } from '#core/calls/app-controller';
import { ManagerChat } from './manager-chat';

it('offers the chat while the manager is there, and keeps to what the bank has said last', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The first failure has no earlier word to fall back on and gives false. Then come true and
  // false; the last failure repeats the stored false, which `distinctUntilChanged` holds back.
  const answers = [
    throwError(() => 'offline'),
    ...[true, false].map((talvaneSupported) => of({ rs: { success: true, rsData: { talvaneSupported } } })),
    throwError(() => 'offline'),
  ];
  const call = vi.fn(() => answers.shift());
  TestBed.configureTestingModule({ providers: [{ provide: AppController, useValue: { call } }] });
  const heard: boolean[] = [];
  const page = TestBed.inject(ManagerChat).isThere$.subscribe((isThere) => heard.push(isThere));
  for (let time = 1; time <= 3; time++) document.dispatchEvent(new Event('visibilitychange'));
  expect(heard).toEqual([false, true, false]);
  page.unsubscribe();
  // With no subscriber left, coming back asks nothing, so four calls remain.
  document.dispatchEvent(new Event('visibilitychange'));
  expect(call).toHaveBeenCalledTimes(4);
});
