import { firstValueFrom, of, throwError } from 'rxjs';
import { expect, it } from 'vitest';
import { eachOr } from './answers';

it('keeps the answers that have come, and fails only where none has', async () => {
  const refused = throwError(() => new Error('REFUSED'));
  expect(await firstValueFrom(eachOr([refused, of(1)], 'none'))).toEqual(['none', 1]);
  expect(await firstValueFrom(eachOr([], 'none'))).toEqual([]);
  await expect(firstValueFrom(eachOr([refused, refused], 'none'))).rejects.toThrow('REFUSED');
});
