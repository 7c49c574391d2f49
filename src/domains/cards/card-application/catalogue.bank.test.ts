import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { ProfileApi } from '#business/api/profile-api';
import { RuleService } from '#core/market/rule-service';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { XsellAcquisitionFdm } from './provider';

it('offers no card any longer that the customer turns out to have, though no word of it has come', async () => {
  startAppAt(await startBankBeside({ market: 'SG' }));
  await firstValueFrom(TestBed.inject(RuleService).load());
  const profiles = TestBed.inject(ProfileApi);
  profiles.syncAllCustomerProfile({ accountClusters: [] });
  const xsell = TestBed.runInInjectionContext(() => new XsellAcquisitionFdm());
  await firstValueFrom(xsell.prepare());
  await firstValueFrom(xsell.openCatalogue({ params: {} }));
  let titles: readonly string[] = [];
  // The subscription stays open and overwrites titles with each new set of rows; a single read
  // would still hold the first set.
  xsell.cardRows().subscribe((rows) => (titles = rows.map(({ title }) => title)));
  expect(titles).toContain('Travel Card');
  const card = { cloakedAccountNo: 'C-1', hostProductCode: 'TRAVEL' };
  profiles.syncAllCustomerProfile({ accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [card] }] });
  expect(titles).not.toContain('Travel Card');
});
