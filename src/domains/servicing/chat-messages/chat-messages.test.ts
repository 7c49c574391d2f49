/*
 * Checks how the bank's flag becomes the outcome of getStatus, through the real provider with only
 * the service's reply set, including a reply that leaves the flag out.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { ChatMessagesFdm } from './provider';

it.each([
  ['Y', 'optedIn'],
  ['N', 'optedOut'],
  // He can have it either way.
  [undefined, 'untold'],
])('where the bank says %j, the customer is %s', async (isOptedIn, outcome) => {
  startApp({ services: { 'chatMessages/status': { isOptedIn } } });
  const chat = TestBed.runInInjectionContext(() => new ChatMessagesFdm());
  expect(await firstValueFrom(chat.getStatus())).toBe(outcome);
});
