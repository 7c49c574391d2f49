import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { DemographicUpdateService } from './demographic-update-service';

// The second address names Moscow yet expects the same streets, since a present kladrCode skips
// the lookup by names.
it.each([
  [{ provinceCode: 'Tver Region', town: 'Tver' }, ['Sovetskaya Street', 'Volga Embankment']],
  [
    { provinceCode: 'Moscow', town: 'Moscow', kladrCode: '6900000100000' },
    ['Sovetskaya Street', 'Volga Embankment'],
  ],
])('offers the streets of the town in %j', async (address, streets) => {
  startAppAt(await startBankBeside());
  const found = TestBed.inject(DemographicUpdateService).findKladr('Street', address, '');
  expect((await firstValueFrom(found)).map(({ label }) => label)).toEqual(streets);
});
