/*
 * Renders the row on its own with the real English texts and compares its whole visible text in
 * three states: full payment, part payment and too few points.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import type { Decimal } from '#base/money';
import { startApp } from '#core/testing/screen';
import { PointsRow } from './points-row';
import content from './texts/card-transactions.en.json';

const transaction = {
  transactionReferenceId: '1',
  transactionDescription: 'Hotel Miramar',
  transactionAmount: '30.00' as Decimal,
  currencyCode: 'RUB',
};
/**
 * Here 300 points stand against an amount of 30.00; the row shows these numbers without working
 * them out.
 */
const payment = { points: 300, amount: '30.00' as Decimal, isWhole: true, transaction };
const all = 'Pay with miles It takes 300 miles to pay all of it.';

// Where points are lacking, two notes follow each other without a space, because textContent joins
// neighbouring elements directly.
it.each([
  ['all', { payment }, all],
  ['a part', { payment: { ...payment, isWhole: false } }, 'Pay with miles 300 miles pay a part of it.'],
  ['nothing', { lacking: 300 }, `${all}Your card has 92 miles at present.`],
])('tells what a card earns by its own name, where it pays %s', async (_, inputs, told) => {
  startApp();
  const { componentRef, nativeElement } = TestBed.createComponent(PointsRow);
  const account = {
    cardId: '1',
    rewardCategoryCode: 'MILES',
    availablePointBalance_number: 92,
    payWithPointsEligibleFlag: true,
  };
  // Inputs go in before the first change detection, since the template reads the required ones at
  // once.
  for (const [name, value] of Object.entries({ texts: content.detail, account, ...inputs }))
    componentRef.setInput(name, value);
  const text = () => (nativeElement as HTMLElement).textContent.replace(/\s+/g, ' ').trim();
  // Repeats detection and comparison until the text fits or the wait times out.
  await vi.waitFor(() => {
    componentRef.changeDetectorRef.detectChanges();
    expect(text()).toBe(told);
  });
});
