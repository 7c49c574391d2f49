import { TestBed } from '@angular/core/testing';
import { throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { AppService } from './app-service';
import { LumoraPages } from './lumora-pages';
import { TXN_JOURNAL } from './profiles';

const cards = (...numbers: string[]) => ({
  accountClusters: [
    { catagoryCode: '1', objAccountInfoTab: [{ cloakedAccountNo: 'account' }] },
    { catagoryCode: '4', objAccountInfoTab: numbers.map((cloakedAccountNo) => ({ cloakedAccountNo })) },
  ],
});

it.each([
  ['its cards', cards('a', '', 'b'), ['a', 'b']],
  ['the cards known before', cards(''), ['c']],
])('takes up a profile after a legacy payment, with %s', (_, profile, asked) => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const refreshAPICardTxnsList = vi.fn(() => throwError(() => 503));
  TestBed.configureTestingModule({
    providers: [{ provide: TXN_JOURNAL, useValue: { refreshAPICardTxnsList } }],
  });
  const store = TestBed.inject(AppStore);
  store.addCustStore('cloakAccounts', ['c']);
  const redrawn = vi.fn();
  TestBed.inject(LumoraPages).refreshes.subscribe(redrawn);

  TestBed.inject(AppService).refreshProfileOnKTPayment(profile);
  expect(store.getCustomerProfile()).toBe(profile);
  expect(redrawn).toHaveBeenCalledWith({
    refreshKey: 'CUSTOMERPROFILEREFRESH',
    payload: { response: profile },
  });
  expect(refreshAPICardTxnsList).toHaveBeenCalledWith(asked, '', 'A', true);
  expect(log).toHaveBeenCalledOnce();
});
