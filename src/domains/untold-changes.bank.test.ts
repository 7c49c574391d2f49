/*
 * Checks for a table of changes that, after a no from the bank, the app reports the end as unknown
 * if the bank's answers lack the fields that would settle it. Each row names the service, the
 * customer to sign on, the fields to leave out and a function that prepares the change. The test
 * starts a bank for that customer, prepares the change with full answers, and only then passes
 * endAfterNo a fetch that strips the fields. A row therefore may look things up freely while it
 * prepares.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { session } from '#base/session';
import { AccountsApi } from '#business/api/accounts-api';
import { WalletApi } from '#business/api/wallet-api';
import { Profiles } from '#core/app/profiles';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import type { UserId } from '#stand-ins/bank/books/people';
import { startBankBeside } from '#stand-ins/bank/beside';
import type { Books } from '#stand-ins/bank/books/books';
import { AccountApplications } from './accounts/account-application/application';
import { CardLocks } from './cards/card-controls/lock/locks';
import { OverseasLocks } from './cards/card-controls/overseas/overseas-locks';
import { NotPresentApi } from './cards/card-limits/card-not-present';
import { isOpen, TemporaryLimits } from './cards/temporary-limit/temporary-limits';
import { BnplService } from './lending/pay-later/bnpl-service';
import { FpsApiService } from './payments/fps-proxies/fps-api-service';
import { PayNowApi } from './payments/paynow/paynow-api';
import { BundlesApi } from './rewards/card-bundles/bundles';
import { keptIn, PocketChanges } from './rewards/coupon-pocket/kept';
import { AlwaysPayApi } from './rewards/points/always-pay';

/**
 * Needs the injector of the running test, so it may be called inside a row's function but not
 * while the table is built.
 */
const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
/**
 * Waits for the first reply and unwraps its data, for rows that must read something before they
 * can ask for their change.
 */
const told = <Data>(request: Observable<ServiceReply<Data> | null>) =>
  firstValueFrom(request.pipe(map(rsData)));

/**
 * Taken from the helper's third parameter, so a row that returns something endAfterNo cannot run
 * fails to compile.
 */
type Change = Parameters<typeof endAfterNo>[2];

/**
 * Shared by both direct debit rows; the penny transfer adds a branch number of its own.
 */
const connection = { controlFlowId: 'K-1', accountNumber: '12345678', bankName: 'Harbour Savings Bank' };
/**
 * Works only for a customer with a pay-later account, which is why the rows using it sign on as
 * demo-later.
 */
const payLaterCard = (books: Books) => books.accounts('payLater')[0]!.id;

it.each<[string, UserId, readonly string[], (books: Books) => Change | Promise<Change>]>([
  [
    'cards/lockDebitCard',
    'demo',
    ['activeZorvCardDetails'],
    ({ debitCards }) => api(CardLocks).apiDcLockAndUnlock(debitCards[0]!.id, 'lock', ''),
  ],
  [
    'ktro_encrypt_form',
    'demo-services',
    ['accounts', 'productAccountStatusCode'],
    (books) => {
      // The row depends on demo-services having a dormant account; without one, the assertion
      // below hides an undefined that fails on reading its id.
      const asleep = books.accounts().find(({ status }) => status === 'dormant');
      return api(AccountsApi).confirmAccountReactivation([asleep!.id], {});
    },
  ],
  [
    'manageCard/reportLostReplace',
    'demo-later',
    ['accountNumber'],
    (books) => api(BnplService).blockCardAPICall(payLaterCard(books)),
  ],
  [
    'bnplServicing/pennyTransfer',
    'demo-later',
    ['directDebitAccount', 'newDirectDebitAccount', 'controlFlowId'],
    (books) => api(BnplService).pennyTransfer(payLaterCard(books), { ...connection, bankBranchNumber: '1' }),
  ],
  [
    'bnplServicing/verifyTransactionToken',
    'demo-later',
    ['directDebitAccount', 'newDirectDebitAccount', 'controlFlowId'],
    (books) =>
      api(BnplService).verifyTransatctionToken('123456', { accountId: payLaterCard(books), connection }),
  ],
  [
    'LiabilitiesProductsApplicationAdd',
    'demo',
    ['applicationStatus', 'applicantId'],
    () => {
      const ids = { applicationId: 'A-1', controlFlowId: 'K-1', applicantId: '' };
      return api(AccountApplications).begin(ids, undefined, false);
    },
  ],
  [
    'payID/accountProxyMaintenance',
    'demo',
    ['isDefaultBank', 'otherBankDefault', 'registeredAccountNoUUID', 'registrationIDStatus'],
    async () => {
      // Starts from a proxy that is already linked, and copies only the fields named here, with an
      // empty list of other banks.
      const { accountProxyDetails: all } = await told(api(FpsApiService).accountProxyDetails());
      const { regType, regNumber, isLinked, accountProxy } = all.find((one) => one.isLinked)!;
      const proxy = { regType, regNumber, isLinked, accountProxy, otherBanks: [] };
      const change = { accountProxyChangeFlag: true, defaultBank: 'N' } as const;
      return api(FpsApiService).accountProxyMaintenance(proxy, change);
    },
  ],
  [
    'rewardsPocket/useOffer',
    'demo',
    ['isUsed'],
    async () => {
      const body = { containerId: 'YOURVOUCHERS' };
      const kept = keptIn(
        await told(api(AppController).call('rewardsMarketing/rewardsPromotions', { body })),
      );
      // Takes an offer not used yet, so that using it is a real change. The row then withholds
      // isUsed, the very field this choice was made by.
      return api(PocketChanges).change('useOffer', kept.find(({ isUsed }) => isUsed === 'N')!.id, '');
    },
  ],
  [
    'rewardsBundles/setAutoRenewal',
    'demo',
    ['autoRenewal'],
    async () => {
      const [card] = await told(api(BundlesApi).getBundles());
      const { cardId, bundles, monthlyFee } = card!;
      const order = { cardId, bundleId: bundles[0]!.identifier, monthlyFee };
      // The subscription has to be answered before the renewal is switched off, so that there is a
      // bundle on the card to switch it off for.
      await firstValueFrom(new Submission(session.scope).send(api(BundlesApi).subscribe(order)));
      return api(BundlesApi).setAutoRenewal(cardId, false);
    },
  ],
  [
    'rewardsRedeem/alwaysPWPEnrollment',
    'demo',
    ['currencyCode', 'minimumAmount', 'amountOptions', 'periodOptions', 'enrollment'],
    (books) => {
      const terms = { amountLimit: '100' as Decimal, months: 6 };
      return api(AlwaysPayApi).enrol(books.accounts('card')[0]!.id, terms);
    },
  ],
  [
    'nwallet/multiCurrencyAccountEnrollment',
    'demo',
    ['accountDetails'],
    async () => {
      const [card] = await told(api(WalletApi).getMultiCurrencyAccountEligibility());
      return api(WalletApi).multiCurrencyAccountEnrollment1(card!.cardId, []);
    },
  ],
  [
    'payID/payNowRegistration',
    'demo',
    ['accountId'],
    async () => {
      const { accountProxyDetails: all, sourceAccounts } = await told(api(PayNowApi).managePayNowProxyList());
      // Picks the first proxy without an account, one still to be linked, and links it to the
      // first source account.
      return api(PayNowApi).link(
        all.find((one) => !one.account)!,
        sourceAccounts![0]!,
        'Robin',
      );
    },
  ],
  [
    'cards/lockOverseas',
    'demo',
    ['locked'],
    ({ debitCards }) => api(OverseasLocks).lock(debitCards[0]!.id, { startDate: today() }),
  ],
  [
    'cardnotpresent/update',
    'demo',
    ['dailyLimit'],
    (books) => api(NotPresentApi).update(books.accounts('card')[0]!.id, readDecimal('100')),
  ],
  [
    'tcli/applicationAdd',
    'demo',
    ['raise', 'isUnderReview'],
    async () => {
      const { cards } = await told(api(TemporaryLimits).raisableCards());
      // Takes a card that isOpen accepts and asks for the least increase that card allows, so the
      // amount fits whichever card is found.
      const { cardId, leastIncrease: loanAmount } = cards.find(isOpen)!;
      const application = { cardId, loanAmount, fromDate: today(), isTncAccepted: true };
      return api(TemporaryLimits).applicationAdd(application, '');
    },
  ],
])(
  'never believes a no to %s where the bank does not say how things stand',
  async (service, customer, untold, ask) => {
    // The service name decides the market: payID/payNowRegistration runs in HK,
    // cards/lockDebitCard in SG.
    const market = service.startsWith('payID') ? 'HK' : 'SG';
    const bank = startAppAt(await startBankBeside({ signedOn: true, customer, market }));
    api(AppStore)._setCustomerProfile(await firstValueFrom(api(Profiles).refreshed()));
    // Awaiting unwraps the promise of the async rows; what the other rows return passes through as
    // it is.
    const change = await ask(bank.customer(customer).books);
    // Offers have their fields as pairs, so that a name may stand as a value.
    const isUntold = (...words: readonly unknown[]) => words.some((word) => untold.includes(String(word)));
    // The reviver drops a member when its name or its value is among the untold words. With isUsed
    // untold, a member isUsed: 'N' goes by its name; in a pair such as name: 'isUsed', value: 'N',
    // the name goes by its value, and the 'N' left behind belongs to nothing. In an array a
    // dropped entry turns into null, so the others keep their places.
    const answer = async (address: string, request?: RequestInit) =>
      Response.json(
        JSON.parse(await (await bank.fetch(address, request)).text(), (name, value: unknown) =>
          isUntold(name, value) ? undefined : value,
        ),
      );
    // The spread makes a copy, so bank.fetch itself stays whole and the stripping fetch can go on
    // calling it.
    expect(await endAfterNo({ ...bank, fetch: answer as typeof fetch }, service, change)).toBe('unknown');
  },
);
