/*
 * Checks how answers and failures of three markets are put together into one list or one error.
 */
import { firstValueFrom, of, throwError } from 'rxjs';
import { expect, it } from 'vitest';
import { onEachMarket } from './each-market';
import { StockMarketCode } from './stock-records';

const { HK, US, SG } = StockMarketCode;
/**
 * Takes the answers in the order HK, US, SG; undefined makes that market fail.
 */
const told = (...shares: readonly (readonly string[] | undefined)[]) =>
  firstValueFrom(
    onEachMarket(
      (market) => {
        const found = shares[[HK, US, SG].indexOf(market as typeof HK)];
        return found ? of(found) : throwError(() => new Error('BUSY'));
      },
      [HK, US, SG],
    ),
  );

it('says that there are no shares only once each market has said it', async () => {
  // One share found is enough, even though SG has failed.
  expect(await told(['00721'], [], undefined)).toEqual(['00721']);
  expect(await told([], [], [])).toEqual([]);
  // HK has failed and might hold the shares, so empty answers from the others don't count as none.
  await expect(told(undefined, [], [])).rejects.toThrow();
});
