/*
 * Sends the same outside links before and after a sign-on and checks where LumoraLinks leads each
 * time: first to Deeplinks, then straight to the design-system pages.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { sendPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { Deeplinks } from '#core/app/deeplinks';
import { startApp } from '#core/testing/screen';
import { LumoraLinks } from './lumora-links';

/**
 * An event without a payload means joining, isOptout means leaving, and the third link is for the
 * saved offers.
 */
function follow(): void {
  sendPageEvent(document, 'r47:lumoraWhatsapp', null);
  sendPageEvent(document, 'r47:lumoraWhatsapp', { extra: { isOptout: true } });
  sendPageEvent(document, 'r47:lumoraMyPocket');
}

it('opens the page of each link over the container, once the customer has signed on', () => {
  const { route } = startApp();
  const waits = vi.spyOn(TestBed.inject(Deeplinks), 'open').mockResolvedValue();
  TestBed.inject(LumoraLinks).listen();
  follow();
  expect(waits.mock.calls.map(([{ key }]) => key)).toEqual([
    'LUMORA_CHATOPTIN',
    'LUMORA_CHATOPTOUT',
    'LUMORA_MYPOCKET',
  ]);
  expect(route).not.toHaveBeenCalled();

  session.signOn();
  follow();
  // The fourth argument of route holds the extras, whose layoutId names the page.
  expect(route.mock.calls.map(([, , , extras]) => extras?.queryParams?.['layoutId'])).toEqual([
    'lvq-pg-wa-optin-100',
    'lvq-pg-wa-optout-100',
    'lvq-pg-savedoffers-000',
  ]);
});
