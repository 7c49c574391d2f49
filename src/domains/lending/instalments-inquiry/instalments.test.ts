/*
 * Runs the loan summary against made-up bank replies and compares how many instalments come out.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { Instalments } from './instalments';

it.each([
  ['there are none', [], 0],
  ['one can be shown', [{ transactionDescription: 'Sofa' }, { loanReferenceId: '1' }], 1],
  ['none can be shown', [{ transactionDescription: 'Sofa' }], undefined],
])('says how much is paid back where %s', async (_, instalments, count) => {
  startApp({ services: { 'cardsinstalments/loanSummary': { instalments } } });
  // A failed call turns into undefined, which sets the third case, whose one entry has no
  // loanReferenceId, apart from an empty list with 0.
  const shown = firstValueFrom(TestBed.inject(Instalments).getLoanSummary()).then(
    ({ length }) => length,
    () => undefined,
  );
  expect(await shown).toBe(count);
});
