import { firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { expect, it } from 'vitest';
import { CallFailure, isRefusedChange } from '#core/calls/failure';
import type { ServiceReply } from '#core/calls/reply';
import { eachOr, orAsk, unlessDone } from './answers';

it('keeps the answers that have come, and fails only where none has', async () => {
  const refused = throwError(() => new Error('REFUSED'));
  expect(await firstValueFrom(eachOr([refused, of(1)], 'none'))).toEqual(['none', 1]);
  expect(await firstValueFrom(eachOr([], 'none'))).toEqual([]);
  await expect(firstValueFrom(eachOr([refused, refused], 'none'))).rejects.toThrow('REFUSED');
});

it('asks for what a yes leaves out, and takes the yes for one in any case', async () => {
  type Made = ServiceReply<{ readonly id?: string; readonly isFirst?: boolean }> | null;
  const yes = (id?: string): Observable<Made> => of({ rs: { success: true, rsData: { id } } });
  const first: Made = { rs: { success: true, rsData: { isFirst: true } } };
  const made = (question: Observable<Made>) => firstValueFrom(yes().pipe(orAsk('id', question)));
  expect(await made(yes('a'))).toEqual({ rs: { success: true, rsData: { id: 'a' } } });
  const whole = await firstValueFrom(of(first).pipe(orAsk('id', yes('a'))));
  expect(whole).toEqual({ rs: { success: true, rsData: { id: 'a', isFirst: true } } });
  expect(await made(throwError(() => new Error('REFUSED')))).toEqual({ rs: { success: true, rsData: {} } });
});

const no = { rs: { success: false, mayBeDone: true } } as const;
const turnedAway = () => Object.assign(new CallFailure(400, JSON.stringify(no)), { mayBeDone: true });

it.each([
  ['nothing has come of it', of(false), true],
  ['it is done', of(true), false],
  ['the bank does not say', throwError(() => new Error('REFUSED')), false],
])('believes a no that may be to a repetition only where %s', async (_, isDone, isNo) => {
  for (const answer of [of(no), throwError(turnedAway)]) {
    const error: unknown = await firstValueFrom(answer.pipe(unlessDone(isDone))).catch((why: unknown) => why);
    expect(isRefusedChange(error)).toBe(isNo);
  }
});
