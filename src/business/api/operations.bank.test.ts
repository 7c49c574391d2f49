import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { filter, map, timer } from 'rxjs';
import { expect, it } from 'vitest';
import { behindStepUp, type Deed, signOnAt, tryDeed } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { openCampaigns } from '#stand-ins/bank/books/campaigns';
import type { UserId } from '#stand-ins/bank/books/people';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { CardPrintService } from '../cards/card-print-service';
import { LoansApi } from './loans-api';
import { MessagesApi } from './messages-api';
import { OffersApi } from './offers-api';
import { ProfileApi } from './profile-api';
import { RewardsApi } from './rewards-api';

let bank: BankBeside;
let customer: ReturnType<BankBeside['customer']>;

const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
const account = (name: string) => customer.books.accounts().find((one) => one.name === name)!;

/** An insurance, and digital wealth. */
const answered = ['C-2026-08', 'C-2026-14'];
/**
 * Reads the bank's own books, not an answer to the app: the campaigns still open in either place,
 * narrowed to the two of `answered`. Empty means that the bank has booked both answers.
 */
const unanswered = () =>
  ['CROSS_SELL_RETAIL', 'QJV_DASHBOARD']
    .flatMap((place) => openCampaigns({ customer, market: bank.market }, place))
    .map(({ campaignId }) => campaignId)
    .filter((id) => answered.includes(id));

/**
 * The table is built before any bank has started, so whatever reads the books stands inside a
 * function.
 */
const deeds: Readonly<Record<string, Deed & { readonly by?: UserId }>> = {
  updateCustomer: {
    ask: () => api(ProfileApi).updateCustomer(),
    told: { accountClusters: [{ catagoryCode: '1' }, {}, {}, {}] },
  },
  getAccountNumber: {
    ask: () =>
      behindStepUp('flashDigitalCard', () =>
        api(CardPrintService).getAccountNumber(account('Platinum Card').id),
      ),
    told: { accountnoplain: expect.stringMatching(/^(\d{4} ){3}\d{4}$/) },
  },
  getEligibility: {
    by: 'demo',
    ask: () => api(LoansApi).getEligibility(),
    told: { loanEligibilityDetails: [{ currencyCode: 'RUB' }, { maximumAmount: '97025.00' }] },
  },
  notifyAlert: {
    ask: () =>
      api(MessagesApi).notifyAlert({ messageCode: 'FUND', notes: [{ name: 'fund', value: 'GLEQ' }] }),
    told: {},
    changes: [
      () => customer.letters,
      [{ code: 'FUND', to: 'avery.quill@example.com', language: 'en', notes: { fund: 'GLEQ' } }],
    ],
  },
  nboArray: {
    ask: () =>
      api(OffersApi).nboArray(({ productCode, contentId }) => productCode !== 'FUND' && contentId !== 'Bond'),
    told: [
      { campaignId: 'C-2026-07', waveId: '1', productCode: 'UPGRADE' },
      { productCode: 'PWP' },
      { productCode: 'UPL_TOPUP' },
    ],
  },
  offersAt: {
    ask: () =>
      api(OffersApi).offersAt({ containerId: 'CARD_DASHBOARD', cardId: account('Platinum Card').id }),
    told: { recommendedOffers: [{ productCode: 'EPP' }] },
  },
  updateCopsOfferStatus: {
    by: 'demo-cards',
    ask: () => {
      for (const campaignId of answered)
        api(OffersApi).updateCopsOfferStatus({ campaignId, waveId: '1' }, 'INTERESTED');
      // `updateCopsOfferStatus` returns nothing and sends on its own, so there is no reply to wait
      // for. The books are read every 20 ms instead, and `{}` comes out only when neither campaign
      // is open. While one stays open, nothing is emitted.
      return timer(0, 20).pipe(
        filter(() => unanswered().length === 0),
        map(() => ({})),
      );
    },
    told: {},
    changes: [() => unanswered(), []],
  },
  getRewardsAccountsData: {
    ask: () => api(RewardsApi).getRewardsAccountsData(),
    told: { rewardAccounts: [{ availablePointBalance_number: 24_800 }, {}] },
  },
};

it.each(Object.entries(deeds))('%s', async (_, { by = 'demo-services', ...deed }) => {
  bank = await signOnAt(await startBankBeside({ customer: by }), codeByMessage);
  customer = bank.customer(by);
  await tryDeed(deed);
});
