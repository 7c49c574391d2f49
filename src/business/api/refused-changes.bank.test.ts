/*
 * Has the bank say no to a change and checks how the app's call ends, given what the bank's books
 * hold at that moment. A no that the books bear out ends as 'refused', one that they don't bear
 * out as 'unknown', and a reactivation as 'done' once the account is active. Most tests try, alter
 * the books directly and try again, so the order of these steps carries the meaning.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { AppStore } from '#core/stores/app-store';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { seatsOf } from '#stand-ins/bank/books/events';
import type { Account } from '#stand-ins/bank/books/records';
import { topUpOf, walletOf } from '#stand-ins/bank/books/wallets';
import { AccountsApi } from './accounts-api';
import { RelationshipApi } from './relationship-api';
import { type FutureOrder, WalletApi } from './wallet-api';

it('believes that there are no seats left only while the customer has got none', async () => {
  const bank = startAppAt(await startBankBeside());
  const book = (bookingStatus: 'IB' | 'IC') =>
    endAfterNo(
      bank,
      'networkEvent/update',
      TestBed.inject(RelationshipApi).updateSeminarBooking({
        seminarId: 'S-301',
        seatsCount: '2',
        seminarStatus: 'EXPLORE',
        bookingStatus,
        version: 1,
      }),
    );
  // Without seats, a refused booking (IB) fits the books, but a refused cancellation (IC) doesn't
  // show what became of the seats. With the two seats set below, the two results swap.
  expect([await book('IB'), await book('IC')]).toEqual(['refused', 'unknown']);
  seatsOf(bank.customer()).set('S-301', { count: 2, version: 2, guests: [] });
  expect([await book('IB'), await book('IC')]).toEqual(['unknown', 'refused']);
});

it.each([
  ['lists those that sleep', false],
  ['lists none', true],
])(
  'believes that an account is not reactivated only while it sleeps, where the bank %s',
  async (_, isSilent) => {
    const bank = startAppAt(await startBankBeside({ customer: 'demo-services' }));
    TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
    const account = bank
      .customer('demo-services')
      .books.accounts()
      .find(({ status }) => status === 'dormant')!;
    const no = { status: 'error', errorCode: 'RCT-7', errorMsg: 'We cannot do this.' };
    // In the silent case the inquiry succeeds but names no accounts, so sleeping ones can't be
    // told from its list. Every other address still reaches the bank, and both cases must end
    // alike.
    const answer = (address: string, request?: RequestInit) =>
      isSilent && address.includes('ktro_actreactivate')
        ? Promise.resolve(Response.json({ status: 'success' }))
        : bank.fetch(address, request);
    // A function, since each attempt needs a call of its own: the second one has to meet the
    // changed status.
    const wake = () =>
      endAfterNo(
        { ...bank, fetch: answer as typeof fetch },
        'ktro_encrypt_form',
        TestBed.inject(AccountsApi).confirmAccountReactivation([account.id], {}),
        no,
      );
    expect(await wake()).toBe('refused');
    // The bank's no stays the same; only the books change. An account that is awake has what the
    // customer wanted, so the same reply now ends as 'done'.
    account.status = 'active';
    expect(await wake()).toBe('done');
  },
);

it('believes that a card keeps its wallet, or gets none, only while that is so', async () => {
  const bank = startAppAt(await startBankBeside({ market: 'HK', customer: 'demo-services' }));
  const { books } = bank.customer('demo-services');
  const account = books.openAccount({ kind: 'savings', name: 'Travel Dollars', currency: 'USD' });
  const wallet = walletOf(books.debitCards[0]!);
  const cardId = books.debitCards[0]!.id;
  // The flag goes into the stored profile by hand and also picks the call: 'Y' takes the card out
  // of the wallet, 'N' enrols it. It can thus disagree with the books, which is what the 'unknown'
  // results rest on.
  const endWith = (gwenrollstatus: 'Y' | 'N') => {
    const profile = { accountClusters: [], gwenrollstatus };
    TestBed.inject(AppStore)._setCustomerProfile(profile);
    const api = TestBed.inject(WalletApi);
    return gwenrollstatus === 'Y'
      ? endAfterNo(bank, 'DeEnrollment', api.multiCurrencyAccountDisEnrollment(cardId))
      : endAfterNo(
          bank,
          'AccountEnrollment',
          api.multiCurrencyAccountEnrollment1(cardId, [{ accountId: account.id }]),
        );
  };
  expect([await endWith('N'), await endWith('Y')]).toEqual(['refused', 'unknown']);
  // Now the card has a wallet: a refused enrolment no longer fits the books, while a refused
  // removal does.
  wallet.add(account);
  expect([await endWith('N'), await endWith('Y')]).toEqual(['unknown', 'refused']);
});

it('believes that a wallet gets no further account and no top-up only while that is so', async () => {
  const bank = startAppAt(await startBankBeside({ market: 'HK', customer: 'demo-services' }));
  const { books } = bank.customer('demo-services');
  const open = (currency: string) => books.openAccount({ kind: 'savings', name: 'Travel', currency });
  const [card, dollars, euros] = [books.debitCards[0]!, open('USD'), open('EUR')];
  walletOf(card).add(dollars);
  const endWith = (...[account, isToppedUp]: readonly [Account, boolean?]) =>
    endAfterNo(
      bank,
      'AccountEnrollment',
      TestBed.inject(WalletApi).multiCurrencyAccountEnrollment1(
        card.id,
        [{ accountId: account.id }],
        isToppedUp,
      ),
    );
  // The euro account is not in the wallet yet, and the dollar account is, but without top-up. Both
  // refusals therefore fit. After the next two lines each wish is already fulfilled in the books,
  // and neither refusal can be believed.
  expect([await endWith(euros), await endWith(dollars, true)]).toEqual(['refused', 'refused']);
  walletOf(card).add(euros);
  topUpOf(card).isOn = true;
  expect([await endWith(euros), await endWith(dollars, true)]).toEqual(['unknown', 'unknown']);
});

it('never takes an order to exchange money for cancelled that waits no longer', async () => {
  const bank = startAppAt(await startBankBeside());
  const order = { orderReferenceId: 'F-1', orderWatchSequenceNumber: '1', orderUuid: 'U-1' } as FutureOrder;
  const no = { rs: { success: false, errorData: { code: 'NO_OPEN_ORDER' } } };
  const cancelled = TestBed.inject(WalletApi).cancelOrder(order);
  // That no order is open doesn't tell whether it was cancelled or carried out, so the app may
  // claim neither.
  expect(await endAfterNo(bank, 'nwallet/cancelOrder', cancelled, no)).toBe('unknown');
});
