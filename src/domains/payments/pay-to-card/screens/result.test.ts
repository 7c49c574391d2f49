/*
 * Checks that the title of the result tells a payment already made from one that another bank is
 * still asked for. Both cases differ only in isDrawee.
 */
import { expect, it } from 'vitest';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import { show, startApp } from '#core/testing/screen';
import { payToCardRoad } from '../road';
import { PaymentResult } from './result';

it.each([
  [false, 'Your card has been paid'],
  [true, 'We have asked your other bank for the money'],
])('says what has come of a payment (from another bank: %s)', async (isDrawee, title) => {
  startApp();
  const account = { accountId: '1', currencyCode: 'HKD' };
  const card = {
    ...account,
    cardId: '1',
    cardName: 'Orbit',
    displayCardNumber: '••1',
    isSupplementary: false,
    personalSourceAccountIds: [],
    draweeSourceAccountIds: [],
  };
  const source = {
    ...account,
    accountName: 'Salary',
    displayAccountNumber: '••2',
    isDrawee,
    isCreditLine: false,
  };
  // Set before the screen is shown, which reads it while it is built. Dated today, so that the
  // title for a planned payment stays out of it.
  payToCardRoad.state.sent = { card, amount: '50' as Decimal, source, date: today(), note: '' };
  const { nativeElement } = await show(PaymentResult);
  expect((nativeElement as HTMLElement).querySelector('h1')?.textContent).toBe(title);
});
