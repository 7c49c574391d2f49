import { constants, createPublicKey, publicEncrypt } from 'node:crypto';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { filter, firstValueFrom, from, isObservable, map, type Observable, switchMap, timer } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import { Scope } from '#base/scope';
import { Profiles } from '#core/app/profiles';
import { BankService } from '#core/calls/bank-service';
import { StepUp } from '#core/step-up/step-up';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { openCampaigns } from '#stand-ins/bank/books/campaigns';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { seatsOf } from '#stand-ins/bank/books/events';
import { onPaper } from '#stand-ins/bank/books/paper';
import type { UserId } from '#stand-ins/bank/books/people';
import { partnersOf } from '#stand-ins/bank/books/third-parties';
import { walletOf } from '#stand-ins/bank/books/wallets';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { usualMarket } from '#stand-ins/bank/markets';
import { publicKey } from '#stand-ins/bank/secrets';
import { CardPrintService } from '../cards/card-print-service';
import { AccountsApi } from './accounts-api';
import { ApprovalsApi } from './approvals-api';
import { CardsApi } from './cards-api';
import { InsuranceApi } from './insurance-api';
import { LimitsApi } from './limits-api';
import { LoansApi } from './loans-api';
import { MessagesApi } from './messages-api';
import { OffersApi } from './offers-api';
import { PaymentsApi } from './payments-api';
import { ProfileApi } from './profile-api';
import { RelationshipApi } from './relationship-api';
import { RewardsApi } from './rewards-api';
import { SecurityApi } from './security-api';
import { StatementsApi } from './statements-api';
import { WalletApi } from './wallet-api';

let bank: BankBeside;
let customer: ReturnType<BankBeside['customer']>;

const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
const account = (name: string) => customer.books.accounts().find((one) => one.name === name)!;

/** From here on the customer gives the bank each code that it asks for. */
async function signOn(userId: UserId = 'demo-services'): Promise<void> {
  bank = startAppAt(await startBankBeside({ customer: userId }));
  customer = bank.customer(userId);
  api(AppStore)._setCustomerProfile(await firstValueFrom(api(Profiles).refreshed()));
  vi.spyOn(api(StepUp), 'begin').mockImplementation((operation) => from(prove(operation)));
}

async function prove(body: Parameters<StepUp['begin']>[0]): Promise<boolean> {
  const controller = api(BankService);
  const { challenge } = await firstValueFrom(controller.call('interdiction/start', { body }));
  const answer = { id: challenge?.id ?? '', code: codeByMessage };
  if (answer.id) await firstValueFrom(controller.call('interdiction/answer', { body: answer }));
  return true;
}

type Operation = Plan | Observable<unknown>;

/** What the bank has said with its yes. */
async function answerTo<Answer = object>(operation: Operation): Promise<Answer> {
  if (!isObservable(operation)) {
    const outcome = await firstValueFrom(new Submission(new Scope()).send(operation));
    return (outcome.kind === 'done' ? outcome.reply : outcome) as Answer;
  }
  return (await firstValueFrom(operation)) as Answer;
}

const behindStepUp = (screen: string, operation: () => Observable<unknown>) =>
  api(SecurityApi).performInterdiction('authentication', screen).pipe(switchMap(operation));

interface Case {
  readonly ask: () => Operation;
  readonly told: unknown;
  /** Where it shows in the books, and as what. */
  readonly changes?: readonly [look: () => unknown, then: unknown];
  readonly by?: UserId;
}

const [debitCard, dollars] = [() => customer.books.debitCards[0]!, () => account('US Dollar Account')];
/** An insurance, and digital wealth. */
const answered = ['C-2026-08', 'C-2026-14'];
const unanswered = () =>
  ['CROSS_SELL_RETAIL', 'QJV_DASHBOARD']
    .flatMap((place) => openCampaigns({ customer, market: bank.market }, place))
    .map(({ campaignId }) => campaignId)
    .filter((id) => answered.includes(id));
const applePay = { eventType: 'ACTIVATE_CARD', userDefinedEventType: 'WJQ_CARD_APPLEPAY' };

const cases: Readonly<Record<string, Case>> = {
  updateCustomer: {
    ask: () => api(ProfileApi).updateCustomer(),
    told: { accountClusters: [{ catagoryCode: '1' }, {}, {}, {}] },
  },
  getZJQVVisibilityTags: {
    by: 'demo-private',
    ask: () => api(ProfileApi).getZJQVVisibilityTags(),
    told: { loggedInCustomer: { positiveTags: [{ tag: 'PRIVATE_RESEARCH' }] } },
  },
  analyse: { ask: () => behindStepUp('AddApplePay', () => api(SecurityApi).analyse(applePay)), told: {} },

  retreiveAcctsToReactivate: {
    ask: () => api(AccountsApi).retreiveAcctsToReactivate(),
    told: { accounts: [{ accountName: 'Companion Card' }] },
  },
  confirmAccountReactivation: {
    ask: () =>
      api(AccountsApi).confirmAccountReactivation(
        [account('Everyday Account'), account('Companion Card')].map(({ id }) => id),
        { SowFields: { employmentStatus: 'RETIRED', sourceOfWealth: 'SAVINGS', pension: 'N' } },
      ),
    told: { refusals: {} },
    changes: [() => account('Companion Card').status, 'active'],
  },

  getOutgoingAuthorizedPartners: {
    ask: () => api(ApprovalsApi).getOutgoingAuthorizedPartners(),
    told: [{ consumerClientId: 'budget-bee', consumerName: 'Budget Bee' }],
  },
  apiRevokeThirdPartyeConsent: {
    ask: () =>
      api(ApprovalsApi)
        .apiRevokeThirdPartyeConsent('budget-bee')
        .pipe(switchMap(() => api(ApprovalsApi).getOutgoingAuthorizedPartners('archived'))),
    told: [{ consumerClientId: 'budget-bee', revokedDate: today() }],
    changes: [() => partnersOf({ customer, market: usualMarket }).size, 0],
  },

  getInquiryMerchanttDetails: {
    ask: () => api(CardsApi).getInquiryMerchanttDetails(account('Platinum Card').id),
    told: expect.arrayContaining(['Metro Transit']),
  },
  getAccountNumber: {
    ask: () =>
      behindStepUp('flashDigitalCard', () =>
        api(CardPrintService).getAccountNumber(account('Platinum Card').id),
      ),
    told: { accountnoplain: expect.stringMatching(/^(\d{4} ){3}\d{4}$/) },
  },
  getIndCredAgreementBase64PDF: {
    ask: () => api(CardsApi).getIndCredAgreementBase64PDF(account('Platinum Card').id),
    told: expect.stringMatching(/^JVBERi0/),
  },

  getAfterOtpCall: {
    ask: () => behindStepUp('InsuranceBundle', () => api(InsuranceApi).getAfterOtpCall()),
    told: {},
    changes: [() => customer.letters[0]?.code, 'INSURANCE_BUNDLE'],
  },
  getHkZurichAfterOtpCall: {
    ask: () => behindStepUp('InsuranceBundle', () => api(InsuranceApi).getHkZurichAfterOtpCall()),
    told: {},
    changes: [() => customer.letters[0]?.code, 'INSURANCE_ENROLMENT'],
  },
  getUpdateFNASg: {
    ask: () => api(InsuranceApi).getUpdateFNASg({ apiCodes: ['A', 'B'], maritalCode: 'M' }),
    told: {},
    changes: [() => customer.needs, { codes: 'A,B', maritalStatus: 'M' }],
  },

  getTransferLimitInquiry: {
    ask: () => api(LimitsApi).getTransferLimitInquiry(),
    told: {
      bankLimitCheck: expect.arrayContaining([
        {
          limitType: 'TAXPAY',
          minimumAmount: '1,000',
          maximumAmount: '1,200,000',
          defaultAmount: '300,000',
        },
      ]),
      customerLimitCheck: [],
    },
  },
  callLimitApi: {
    ask: () =>
      behindStepUp('manageTransferLimit', () =>
        api(LimitsApi).callLimitApi('TAXPAY', '50000' as Decimal, false),
      ).pipe(switchMap(() => api(LimitsApi).getTransferLimitInquiry())),
    told: {
      customerLimitCheck: expect.arrayContaining([
        { customerCurrentLimitType: 'TAXPAY', customerCurrentLimitAmount: '50,000' },
      ]),
    },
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
  getDiscoveryOffer: {
    ask: () => api(OffersApi).getDiscoveryOffer(),
    told: { recommendedOffers: [{ contentId: 'Creditshield' }] },
  },
  getRewardsRevampCurrencyDrawerOffer: {
    ask: () => {
      const card = { cardId: account('Platinum Card').id, title: '', cardName: '' };
      api(AppStore).addCustStore('selectedCardDetails', card);
      return api(OffersApi).getRewardsRevampCurrencyDrawerOffer();
    },
    told: { recommendedOffers: [{ productCode: 'EPP' }] },
  },

  updateCopsOfferStatus: {
    by: 'demo-cards',
    ask: () => {
      for (const campaignId of answered)
        api(OffersApi).updateCopsOfferStatus({ campaignId, waveId: '1' }, 'INTERESTED');
      return timer(0, 20).pipe(
        filter(() => unanswered().length === 0),
        map(() => ({})),
      );
    },
    told: {},
    changes: [() => unanswered(), []],
  },

  getBankList: {
    ask: () => api(PaymentsApi).getBankList(),
    told: {
      bankInformationList: [{ bankIdentifierCode: 'FERNXX21', bankName: 'Fernhill Bank' }, {}, {}, {}],
    },
  },
  getDirectDebitList: {
    ask: () => api(PaymentsApi).getDirectDebitList('DD'),
    told: {
      authorizationList: [
        { creditorName: 'Riverside Water' },
        { creditorName: 'City Power' },
        { creditorName: 'Lantern Bay Sailing Club', enrollmentStatus: 'CANCELLED' },
      ],
    },
  },

  getRMDetails: {
    by: 'demo-wealth',
    ask: () => behindStepUp('RMIntro', () => api(RelationshipApi).getRMDetails()),
    told: { name: 'Ellis Warrick' },
  },
  getSeminarBookings: {
    ask: () => api(RelationshipApi).getSeminarBookings(),
    told: {
      seminars: [{ webinarIndicator: 'Y' }, { seminarId: 'S-301', bookingStatus: 'IA' }, {}, {}, {}],
      attendedSeminarsCount: 2,
    },
  },
  updateSeminarBooking: {
    ask: () =>
      api(RelationshipApi).updateSeminarBooking({
        seminarId: 'S-301',
        seatsCount: '2',
        seminarStatus: 'EXPLORE',
        bookingStatus: 'IB',
        version: 1,
        guestDetails: [{ countryCode: '+65', mobileNumber: '81234567' }],
      }),
    told: {},
    changes: [() => seatsOf(customer).get('S-301')?.count, 2],
  },

  getRewardsAccountsData: {
    ask: () => api(RewardsApi).getRewardsAccountsData(),
    told: { rewardAccounts: [{ availablePointBalance_number: 24_800 }, {}] },
  },
  getPayLaterRewards: {
    ask: () => api(RewardsApi).getPayLaterRewards(account('Platinum Card').id),
    told: {
      carousels: [{ carouselItems: expect.arrayContaining([promotion('merchantName', 'Summit Sports')]) }],
    },
  },
  getPromotion: {
    ask: () => api(RewardsApi).getPromotion({ containerId: 'OPTINOUT' }),
    told: {
      carousels: [{ carouselItems: [promotion('consents', expect.stringContaining('"okToSMS":"N"'))] }],
    },
  },

  multiCurrencyAccountEnrollment1: {
    ask: () => api(WalletApi).multiCurrencyAccountEnrollment1(debitCard().id, [{ accountId: dollars().id }]),
    told: { enrollmentStatusFlag: true, accountDetails: [{ currencyCode: 'RUB' }, { currencyCode: 'USD' }] },
    changes: [() => [...walletOf(debitCard())], [expect.objectContaining({ name: 'US Dollar Account' })]],
  },
  getMultiCurrencyAccountEligibility: {
    ask: () => api(WalletApi).getMultiCurrencyAccountEligibility(),
    told: [{ cardEnrollmentStatus: 'NOT_ENROLLED', accountDetails: [{}, { currencyCode: 'USD' }] }],
  },
  multiCurrencyAccountDisEnrollment: {
    ask: () => {
      walletOf(debitCard()).add(dollars());
      return api(WalletApi).multiCurrencyAccountDisEnrollment(debitCard().id);
    },
    told: { enrollmentStatusFlag: false },
  },
  enrollSelectedCurrency: {
    ask: () => api(WalletApi).enrollSelectedCurrency(debitCard().id, 'EUR', debitCard().account.id),
    told: { accountDetails: { newAccountOpenedFlag: true } },
    changes: [() => customer.books.accounts('savings').some(({ currency }) => currency === 'EUR'), true],
  },
  getPriceAlertsdetails: {
    ask: () => api(WalletApi).getPriceAlertsdetails(),
    told: { userAlerts: [{ rateAlertStatus: 'ACTIVE' }, { rateAlertStatus: 'MATCHED' }] },
  },
  deleteAlert: {
    ask: () =>
      api(WalletApi)
        .getPriceAlertsdetails()
        .pipe(
          switchMap(({ userAlerts = [] }) => api(WalletApi).deleteAlert(userAlerts.slice(1))),
          switchMap(() => api(WalletApi).getPriceAlertsdetails()),
        ),
    told: { userAlerts: [{ rateAlertStatus: 'ACTIVE' }] },
  },
  getViewOrderDetails: {
    ask: () => api(WalletApi).getViewOrderDetails(),
    told: { orders: [{ bidCurrencyCode: 'USD' }] },
  },
  cancelOrder: {
    ask: () =>
      api(WalletApi)
        .getViewOrderDetails()
        .pipe(
          switchMap(({ orders: [order] }) => api(WalletApi).cancelOrder(order!)),
          switchMap(() => api(WalletApi).getViewOrderDetails()),
        ),
    told: { orders: [] },
  },
};

function promotion(parameterName: string, parameterValue: unknown): unknown {
  return expect.objectContaining({
    carouselParameters: expect.arrayContaining([{ parameterName, parameterValue }]) as unknown,
  });
}

it.each(Object.entries(cases))('%s', async (_, { ask, told, changes, by }) => {
  await signOn(by);
  if (changes) expect(changes[0]()).not.toEqual(changes[1]);
  expect(await answerTo(ask())).toMatchObject(told as object);
  if (changes) expect(changes[0]()).toEqual(changes[1]);
});

/** As the phone seals it. */
const sealed = (secret: string) => {
  const [n, e] = [publicKey.modulus, publicKey.exponent].map((hex) =>
    Buffer.from(hex, 'hex').toString('base64url'),
  );
  const key = createPublicKey({ key: { kty: 'RSA', n, e }, format: 'jwk' });
  const padding = { padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256' };
  return `key-1,b${publicEncrypt({ key, ...padding }, Buffer.from(secret)).toString('base64')}`;
};

it('takes a new card into use, with a PIN, by the date on it', async () => {
  await signOn();
  const cards = api(CardsApi);
  const begun = await firstValueFrom(cards.getDebitCardsForActivation());
  const { id } = account('Travel Card');
  expect(begun.cardList).toContainEqual({ cardUUID: id, cardType: 'CREDIT', maxDays: '90' });
  const chosen = await firstValueFrom(cards.apiForDebitActivationExpiryConfirm(id, begun));
  const [year = '', month = ''] = cardPrint.expiry.split('-');
  const dated = await firstValueFrom(cards.apiForActivateDebitAtmPin(month + year.slice(2), chosen));
  const pin = { PIN: sealed('7394'), changedPIN: sealed('7394') };
  expect(await answerTo(cards.confirmCardActivation(dated, pin))).toMatchObject({
    transID: 'crda-pin-confirm',
  });
  expect(account('Travel Card')).toMatchObject({ status: 'active', pin: '7394' });
});

it.each(['accUUID', 'accounts'])(
  'lists the accounts on which a card could draw, without its %s',
  async (gap) => {
    await signOn();
    const list = await firstValueFrom(api(CardsApi).getAcclinkageCardDetails());
    vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
      const reply = await bank.fetch(...request);
      return new Response((await reply.text()).replaceAll(`"${gap}"`, '"_"'), reply);
    });
    const accounts = api(CardsApi).getAcclinkageAccountDetails(list.cards[1]!, list);
    expect(await answerTo(accounts)).toMatchObject({
      accounts: expect.arrayContaining([
        expect.objectContaining({ accountName: 'Household Account', isDefault: true }),
      ]) as unknown,
    });
  },
);

it('ends the statements on paper, of the kind that was reviewed', async () => {
  await signOn();
  const statements = api(StatementsApi);
  expect(await answerTo(statements.initiateenrollmentFunction())).toMatchObject({
    eStatementTypes: ['ACCOUNTS', 'CARDS'],
  });
  const chosen = await firstValueFrom(statements.enrollmentAuthenticateFunction('CARDS'));
  const review = statements.enrollmentConfirmationFunction('CARDS', chosen.fek ?? '');
  const { fek = '' } = await firstValueFrom(review);
  await answerTo(statements.enrollmentConfirmationFinalFunction(fek));
  expect([...onPaper(customer)]).toEqual(['ACCOUNTS']);
});
