/*
 * Types a new secret into two fields, step by step, and checks when the pair is ready and what the
 * second field complains of.
 */
import { firstValueFrom, of } from 'rxjs';
import { expect, it } from 'vitest';
import { NewSecret } from './new-secret';

const words = () => ({ rules: 'rules', unfit: 'unfit', differs: 'differs', unsealed: 'unsealed' });

it('is ready only while both fields hold the same fit secret', async () => {
  const pin = new NewSecret({
    isFit: (typed) => typed.length === 6,
    seal: (typed) => of(`sealed ${typed.length}`),
    words,
  });
  const isReady = () => firstValueFrom(pin.isReady());
  pin.typeFirst({ payload: '482651' });
  pin.typeSecond({ payload: '482651' });
  expect(await isReady()).toBe(true);
  expect(pin.sealed).toBe('sealed 6');
  pin.typeFirst({ payload: '48265' });
  expect(await isReady()).toBe(false);
  // Both fields match again, but five characters are not fit, so being equal isn't enough. The
  // last step has six against five, which differ.
  pin.typeSecond({ payload: '48265' });
  expect(await isReady()).toBe(false);
  pin.typeFirst({ payload: '482652' });
  pin.leaveSecond({ payload: '48265' });
  expect(await firstValueFrom(pin.secondField())).toMatchObject({ errorMsg: 'differs' });
});
