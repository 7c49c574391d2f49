/*
 * Checks what makeLBOOfferCall stores for each form in which offers may come: a list, its JSON
 * text, bare numeric ids, and broken JSON, which must leave the earlier list alone.
 */
import { expect, it, vi } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { makeLBOOfferCall } from './offers';

const offers = [{ offerId: 'A1', merchant: 'Juniper Coffee', deal: 'A free cup' }];
const earlier = '[]';

it.each([
  ['a list', offers, JSON.stringify(offers)],
  ['text', JSON.stringify(offers), JSON.stringify(offers)],
  ['ids alone', [{ offerId: 7 }], '[{"offerId":7}]'],
  ['something else', '[{"offerId":', earlier],
])(
  'keeps offers that come as %s, and shows none while a new version of the app is loading',
  (_, given, kept) => {
    loadRecord();
    const ask = vi.spyOn(globalThis, 'fetch');
    // With this set the call returns right after storing, so no page is asked for.
    window.downloadInitiated = true;
    localStorage.setItem('lboOfferDataTriggered', earlier);
    makeLBOOfferCall(given);
    expect(localStorage.getItem('lboOfferDataTriggered')).toBe(kept);
    expect(ask).not.toHaveBeenCalled();
  },
);
