import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { sendPageEvent } from '#base/page-events';
import { startApp } from '#core/testing/screen';
import { LumoraLinks } from './lumora-links';

it('opens the page of each link over the container', () => {
  const { route } = startApp();
  TestBed.inject(LumoraLinks).listen();
  sendPageEvent(document, 'r47:lumoraWhatsapp', null);
  sendPageEvent(document, 'r47:lumoraWhatsapp', { extra: { isOptout: true } });
  sendPageEvent(document, 'r47:lumoraMyPocket');
  expect(route.mock.calls.map(([, , , extras]) => extras?.queryParams?.['layoutId'])).toEqual([
    'lvq-pg-wa-optin-100',
    'lvq-pg-wa-optout-100',
    'lvq-pg-savedoffers-000',
  ]);
});
