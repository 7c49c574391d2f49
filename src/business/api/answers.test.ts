/*
 * Runs the helpers that join several answers on observables made on the spot, reading each outcome
 * through `firstValueFrom`.
 */
import { firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { expect, it } from 'vitest';
import { eachOr, orAsk } from './answers';

it('keeps the answers that have come, and fails only where none has', async () => {
  const refused = throwError(() => new Error('REFUSED'));
  expect(await firstValueFrom(eachOr([refused, of(1)], 'none'))).toEqual(['none', 1]);
  // A bare `forkJoin` of nothing completes without a value, on which `firstValueFrom` rejects, so
  // the empty list has to be emitted.
  expect(await firstValueFrom(eachOr([], 'none'))).toEqual([]);
  // The first failure, 1 of 2, becomes 'none'; the second, 2 of 2, is thrown.
  await expect(firstValueFrom(eachOr([refused, refused], 'none'))).rejects.toThrow('REFUSED');
});

it('asks for what a yes leaves out, and takes the yes for one in any case', async () => {
  type Made = { readonly id?: string; readonly isFirst?: boolean };
  const yes = (id?: string): Observable<Made> => of({ id });
  const first: Made = { isFirst: true };
  const made = (question: Observable<Made>) => firstValueFrom(yes().pipe(orAsk('id', question)));
  expect(await made(yes('a'))).toEqual({ id: 'a' });
  const whole = await firstValueFrom(of(first).pipe(orAsk('id', yes('a'))));
  expect(whole).toEqual({ id: 'a', isFirst: true });
  // `toEqual` overlooks undefined keys, so `{ id: undefined }` passes as `{}`.
  expect(await made(throwError(() => new Error('REFUSED')))).toEqual({});
});
