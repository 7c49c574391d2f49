/*
 * Checks what begin answers for five states of the profile's card list. A missing list or a
 * missing status still lets the customer begin, while an empty list, a locked card and an ATM card
 * each turn him away.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startEngine } from '#lumora/testing/show-page';
import { ThreeDsPinResetFdm } from './provider';

const card = { cloakedZorvCardNo: 'C-1', cardFace: 'DEBIT' };

it.each([
  ['no card', [], 'none'],
  ['no list of cards', undefined, 'begun'],
  ['a card, and not how it stands', [card], 'begun'],
  ['a card that is locked', [{ ...card, zorvCardStatusCode: 'TLCK' }], 'notInUse'],
  ['a card that only pays out cash', [{ ...card, cardFace: 'ATM', zorvCardStatusCode: 'ACT' }], 'notInUse'],
])(
  'knows whether anybody needs a PIN for online payments where the profile has %s',
  async (_, cards, end) => {
    await startEngine();
    TestBed.inject(AppStore)._setCustomerProfile({ activeZorvCardDetails: cards });
    // The provider calls inject while it is being constructed, which Angular allows only inside an
    // injection context.
    expect(TestBed.runInInjectionContext(() => new ThreeDsPinResetFdm()).begin()).toBe(end);
  },
);
