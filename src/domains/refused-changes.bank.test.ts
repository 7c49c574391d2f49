import type { Type } from '@angular/core';
import { WalletApi } from '#business/api/wallet-api';
import type { Books } from '#stand-ins/bank/books/books';
import { CardLocks } from './cards/card-controls/lock/locks';
import { OverseasLocks } from './cards/card-controls/overseas/overseas-locks';
import { NotPresentApi } from './cards/card-limits/card-not-present';
import { isOpen, TemporaryLimits } from './cards/temporary-limit/temporary-limits';
import { BnplService } from './lending/pay-later/bnpl-service';
import { BundlesApi } from './rewards/card-bundles/bundles';
import { keptIn, PocketChanges } from './rewards/coupon-pocket/kept';
import { AlwaysPayApi } from './rewards/points/always-pay';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, from, isObservable, map, type Observable, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { ServiceName } from '#bank/calls';
import { addDays, today } from '#base/days';
import { readDecimal } from '#base/money';
import { session } from '#base/session';
import { sendTwice } from '#base/testing/sent-twice';
import { ApprovalsApi } from '#business/api/approvals-api';
import { CardsApi } from '#business/api/cards-api';
import { CardManageService } from '#business/cards/card-manage-service';
import type { CardTransaction } from '#business/cards/records';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { Profiles } from '#core/app/profiles';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Signing } from '#core/step-up/signing';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import type { BankOptions } from '#stand-ins/bank/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { banks } from '#stand-ins/bank/books/banks';
import { wealthOf } from '#stand-ins/bank/books/wealth';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { AccountApplications } from './accounts/account-application/application';
import { FurtherAccounts } from './accounts/further-account/further-accounts';
import { Offers } from './cards/dashboard/offers';
import { DisputeService } from './cards/disputes/dispute-service';
import { Questionnaire } from './cards/disputes/questionnaire';
import { TransactionCalls } from './cards/transactions/transaction-calls';
import { PersonalLoans } from './lending/personal-loan/personal-loans';
import { PayOuts } from './lending/shared/pay-outs';
import { EddaManageApiService } from './payments/card-repayment/edda-manage-api-service';
import { FpsEddaAPIService, never, noEntries, requestFor } from './payments/direct-debits/public';
import { ExternalDomestic } from './payments/external-domestic/external-domestic-api';
import { FpsApiService } from './payments/fps-proxies/fps-api-service';
import { MpDataService } from './payments/money-puller/mp-data-service';
import { NpssApi } from './payments/npss/accounts';
import { Confirmation } from './payments/pay-by-card/public';
import { PayNowApi } from './payments/paynow/paynow-api';
import { OwnAccountTransfers } from './payments/transfer-requests/own-account-transfers';
import { QuadrelleMerchantService } from './rewards/bills-by-points/merchants';
import { daysOf } from './servicing/appointments/appointment';
import { RmAppointmentAppService } from './servicing/appointments/rm-appointment-app-service';
import { TransactionCornerAPIService } from './servicing/approvals/transaction-corner-api-service';
import { DataSharing } from './servicing/data-sharing/consents';
import { DocumentUploads } from './servicing/document-upload/document-uploads';
import { Family } from './servicing/family/family';
import { AdvisedBonds } from './wealth/bond-advice/advised-bonds';

/**
 * Resolves from the injector of the running test, so it belongs inside a row's function or the
 * test body. The table itself is built while tests are being collected, before any app has been
 * started.
 */
const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
/**
 * Takes the first reply and unwraps it with `rsData`. An observable that completes without a value
 * makes the promise reject, so a preparation step that yields nothing stops the test there.
 */
const told = <Data>(request: Observable<ServiceReply<Data> | null>) =>
  firstValueFrom(request.pipe(map(rsData)));

/** The customer gives the bank each code that it asks for. */
async function prove(body: Parameters<StepUp['begin']>[0]): Promise<boolean> {
  const controller = api(AppController);
  const asked = await told(controller.call('interdiction/start', { body }));
  // The empty id stands for "no challenge was set". It is falsy, so it skips the change of way
  // here, and in that case the answer further down is skipped as well.
  const change = { id: asked.challenge?.id ?? '', way: 'OTP' } as const;
  const { challenge } = change.id
    ? await told(controller.call('interdiction/change', { body: change }))
    : asked;
  // The challenge comes from whichever reply was last: the one to the change of way if there was
  // one, otherwise the one to the start. Its id is read afresh, not taken from `change`.
  const answer = { id: challenge?.id ?? '', code: codeByMessage };
  if (answer.id) await told(controller.call('interdiction/answer', { body: answer }));
  return true;
}

interface Setting extends BankOptions {
  /** Whose proof the bank wants, where the change is no plan. */
  readonly screen?: string;
}

/**
 * A row may return a finished plan, which is sent as it stands, or a bare request, which the test
 * body wraps in a plan first. `isObservable` tells the two apart.
 */
type Change = Plan | Observable<ServiceReply | null>;

const connection = { controlFlowId: 'K-1', accountNumber: '12345678', bankName: 'Harbour Savings Bank' };
/**
 * Throws if the customer has no `payLater` account, since the `!` has no effect at run time. The
 * rows that use it therefore sign on as `demo-later`.
 */
const payLaterCard = (books: Books) => books.accounts('payLater')[0]!.id;

it.each<[ServiceName, Setting, (bank: BankBeside, books: Books) => Change | Promise<Change>]>([
  [
    'payID/accountProxyRegistration',
    { market: 'HK', screen: 'ManageFPS' },
    async () => {
      const { accountProxyDetails, sourceAccounts } = await told(api(FpsApiService).accountProxyDetails());
      // Looks for a mobile number that is not linked yet, because this row registers it. The `!`
      // only satisfies the type checker; with no such entry `proxy` would be undefined.
      const proxy = accountProxyDetails.find(({ regType, isLinked }) => regType === 'MobileNo' && !isLinked)!;
      const choice = { account: sourceAccounts![0]!, isDefault: true };
      return api(FpsApiService).accountProxyRegistration(proxy, choice);
    },
  ],
  [
    'payID/payNowUpdate',
    { market: 'SG', screen: 'ManagePayNow' },
    async () => {
      const { accountProxyDetails, sourceAccounts } = await told(api(PayNowApi).managePayNowProxyList());
      const proxy = accountProxyDetails.find((one) => !one.account && !one.otherBank)!;
      // Changing the account needs a proxy that is already linked, so the row links one first.
      // That link is sent directly and not through a plan, so the proof is given by hand
      // beforehand.
      await prove({ group: 'authentication', screen: 'ManagePayNow' });
      await firstValueFrom(api(PayNowApi).link(proxy, sourceAccounts![0]!, 'Robin'));
      // Moves the proxy from the first source account, used for the link just above, to the
      // second. The customer therefore needs at least two source accounts.
      return api(PayNowApi).changeAccount(proxy, sourceAccounts![1]!);
    },
  ],
  [
    'moneyPuller/registerPayer',
    { market: 'MY', screen: 'MoneyPuller' },
    async () => {
      const { banks } = await told(api(MpDataService).getBankList());
      const { bankCode, bankName } = banks[0]!;
      // The code goes out as listed, but the name is put in capitals with a space added at the
      // end: a listed `Abc Bank` is sent as `ABC BANK `.
      return api(MpDataService).registerPayer(
        { bankCode, bankName: `${bankName.toUpperCase()} ` },
        '4477001234',
      );
    },
  ],
  [
    'manageNPSS/manageNPSSConfirm',
    { market: 'AE', screen: 'ManageNPSS' },
    async () => {
      const { accountProxyEligibility } = await told(api(NpssApi).getNPSSEligibility(''));
      // `slice` gives a list of one account, or an empty list if none is eligible. The optional
      // access in the next line then passes undefined instead of throwing.
      const accounts = accountProxyEligibility.slice(0, 1);
      return api(NpssApi).manageNPSSConfirm('REGISTER', accounts, accounts[0]?.accId);
    },
  ],
  [
    'me2me/giveConsent',
    { market: 'RU', screen: 'me2meConsent' },
    async () => {
      const { banks, accounts } = await told(api(OwnAccountTransfers).consents());
      return api(OwnAccountTransfers).giveConsent(banks[0]!.bankCode, accounts[0]!.accountId);
    },
  ],
  [
    'eddaServices/directDebitSetup',
    { market: 'HK' },
    async () => {
      const { enrollList, debitAccounts } = await told(api(EddaManageApiService).getEnrollList());
      // A card without a registration reference has no direct debit set up yet, which is what this
      // row needs.
      const card = enrollList.find((one) => !one.registrationReferenceId)!;
      const request = {
        accountId: card.accountId,
        debitFrom: { accountId: debitAccounts[0]!.accId, maximumAmount: readDecimal('100') },
        paymentPlan: { amountPaymentOption: 'CURRENT_AMOUNT_DUE' },
      } as const;
      return api(EddaManageApiService).setUp(request, '');
    },
  ],
  [
    'rewardsQuadrelle/enrol',
    { market: 'SG', screen: 'quadrelleEnrol' },
    (bank) => {
      const [card] = bank.customer().books.accounts('card');
      const merchants = [{ merchantNumber: '4101', utilityAccountNumberFirst: '12345678' }];
      return Promise.resolve(api(QuadrelleMerchantService).enrol(card!.id, merchants));
    },
  ],
  [
    'openBanking/RevokeCustomerAgreementConsentAuthorizedPartner',
    { market: 'HK' },
    () => Promise.resolve(api(ApprovalsApi).apiRevokeThirdPartyeConsent('budget-bee')),
  ],
  [
    'iadsConsentDashboard/consentRevoke',
    { market: 'HK' },
    async () => {
      const [consent] = await told(api(DataSharing).getIadsConsentList('active', []));
      return api(DataSharing).revoke(consent!);
    },
  ],
  [
    'documentUpload/submit',
    { market: 'HK' },
    async (bank) => {
      // The id is made here and used twice, for the upload and in `docIds` of the submission. That
      // shared id is what ties the two requests together, so both must use the same value.
      const docId = crypto.randomUUID();
      const documentBase64String = btoa('%PDF-1.4');
      await told(api(DocumentUploads).upload({ docId, documentName: 'a.pdf', documentBase64String }));
      const accountIds = [bank.customer().books.accounts()[0]!.id];
      const topic = { documentTypeId: '12001', serviceRequestType: 'ADDRESS_PROOF' };
      return api(DocumentUploads).submission({ ...topic, docIds: [docId], accountIds }, '');
    },
  ],
  [
    'disputes/submit',
    {},
    async (bank) => {
      const { books } = bank.customer();
      const [card] = books.accounts('card');
      const purchase = books.postings(card!).find((one) => one.counterpart === 'Greenway Pharmacy');
      // Only the reference is filled in, and the cast hides the missing fields from the type
      // checker. Code in this path that starts to read another field of the transaction would find
      // undefined.
      const transaction = { transactionReferenceId: purchase!.reference } as CardTransaction;
      const disputed = { cardId: card!.id, transaction };
      const answers = new Questionnaire(await firstValueFrom(api(DisputeService).questions(disputed)));
      // The answer is given before the submission is built, and the list is read from the
      // questionnaire again afterwards, so that what `answer` changed there is included.
      answers.answer(answers.answeredQuestionIdList[0]!, 'I was charged twice');
      return api(DisputeService).submission(disputed, answers.answeredQuestionIdList, '');
    },
  ],
  [
    'cards/cancelTransaction',
    {},
    async () => {
      const [card] = (await firstValueFrom(api(CardManageService).apiCardListing())).cardDetails;
      const cardIds = [card!.encodedCardNumber];
      const { transactions } = await firstValueFrom(api(TxnJournalService).getAPICardTxnsList({ cardIds }));
      // Picks a transaction that is still under review as the one to cancel.
      const open = transactions.find(({ transactionStatus: status }) => status === 'UNDER_REVIEW');
      return api(TransactionCalls).cancellation(card!, open!, '');
    },
  ],
  [
    'customerConsents/acceptConsentOffer',
    {},
    (bank) => {
      const { id } = bank.customer().books.accounts('card')[0]!;
      // The consent is put together by hand from the card: the same id serves as card and account,
      // and a card with id `42` gets the consent id `consent-42`.
      const consent = { cardId: id, accountId: id, consentId: `consent-${id}` };
      return Promise.resolve(api(Offers).agree(consent, ''));
    },
  ],
  [
    'viewAndDeleteTrustedMerchant/deleteMerchant',
    {},
    async (bank) => {
      const [card] = bank.customer().books.debitCards;
      const [shop] = await told(api(CardsApi).getInquiryMerchanttDetails(card!.id));
      return api(CardsApi).deleteTrustedMerchant(card!.id, shop!);
    },
  ],
  [
    'eddaServices/editInstruction',
    { market: 'HK' },
    async () => {
      // Signing is replaced by an immediate fixed result, so the instruction can go ahead without
      // a real signature. The spy is set before the instruction is created.
      vi.spyOn(api(Signing), 'sign').mockReturnValue(of('signed'));
      const edda = api(FpsEddaAPIService);
      const all = await firstValueFrom(edda.loadOpen());
      // Two reads are needed: the list supplies an entry with status `A`, and the second call
      // fetches the details from which the source account and the edited instruction are taken.
      const edited = await firstValueFrom(edda.getDataVD(all.find(({ siStatus }) => siStatus === 'A')!));
      const { accountNo, standingInstructionAmountCurrencyCode } = edited;
      const source = {
        name: edited.sourceOfFundAccountTitle,
        acctNumber: accountNo,
        currencyCode: standingInstructionAmountCurrencyCode!,
      };
      // Starts from blank entries and overrides two of them, so the request differs from a blank
      // form only in frequency and end date.
      const entries = { ...noEntries(), frequency: 'Per year', endOn: never } as const;
      // `edited` is passed to `requestFor` and again as the last argument. The set-up row below
      // passes it in neither place and expects `setUpInstruction` instead.
      return edda.instruction(requestFor({ entries, edited }, source, readDecimal('77')!), '', edited);
    },
  ],
  [
    'eddaServices/setUpInstruction',
    { market: 'HK' },
    async () => {
      vi.spyOn(api(Signing), 'sign').mockReturnValue(of('signed'));
      const edda = api(FpsEddaAPIService);
      const [source] = await firstValueFrom(edda.getListOfAccounts());
      const [merchant] = await firstValueFrom(edda.getMerchantList());
      // The payee name is copied from the merchant that is also given to `requestFor`, so entry
      // and merchant agree.
      const entries = { ...noEntries(), payeeMarchantName: merchant!.merchantName, refNumber: '5550163' };
      return edda.instruction(requestFor({ entries, merchant }, source!, readDecimal('900')!), '');
    },
  ],
  [
    'payments/crdCardPaymentsEnrollment',
    { market: 'PH' },
    (bank) => {
      const request = {
        cardId: bank.customer().books.accounts('card')[0]!.id,
        paymentTransferType: 'RENT',
        paymentDescription: '',
        payeeBankDetails: {
          payeeName: 'OAKLINE',
          payeeAccountNumber: '40702773105',
          payeeBankCode: banks.market.code,
        },
        transactionAmount: readDecimal('20000')!,
        paymentScheduleType: 'FUTURE_DATE',
        transactionFeeOption: 'NO_FEE_NO_REWARD',
        futureDatedTransaction: { scheduleDate: addDays(today(), 20) },
        controlFlowId: null,
      } as const;
      // Name and number repeat the payee in `payeeBankDetails`; change them together. The payment
      // date in the request is counted from today, 20 days ahead, so it stays in the future
      // whenever the test runs.
      return Promise.resolve(
        api(Confirmation).setUp(request, { name: 'OAKLINE', number: '40702773105' }, ''),
      );
    },
  ],
  [
    'payments/externalDomesticSavePayee',
    { market: 'UK' },
    async () => {
      const payee = {
        country: 'UK',
        bankName: { value: banks.tidewater.code, title: 'Tidewater' },
        payeeName: 'Ada Fenwick',
        payeeNickName: 'Ada',
        accountType: { value: 'Personal' },
        accountNumber: '31926819',
        billRefNumber: '',
      } as const;
      // The name check is awaited before the save is built, so the bank has already seen this
      // payee. Its result is not used: the `MATCH` below is written by hand.
      await told(api(ExternalDomestic).externalDomesticAdhocNameCheck(payee));
      return api(ExternalDomestic).externalDomesticSavePayee({ payee, adhocReasonCode: 'MATCH' }, 'settings');
    },
  ],
  [
    'rmAppointment/cancel',
    { customer: 'demo-wealth' },
    async () => {
      const diary = api(RmAppointmentAppService);
      const office = await firstValueFrom(diary.getOffice([]));
      // Takes the first free slot on the second of the office's days, index 1. An office offering
      // a single day would leave this row without a day to ask for.
      const [startTime] = await firstValueFrom(diary.getTimeSlots([], daysOf(office!)[1]!));
      const wishes = { startTime: startTime!, topics: office!.topics.slice(0, 1), meetOnline: true };
      // A meeting has to exist before it can be cancelled, so one is booked for real. It uses its
      // own `Submission`, separate from the one the test body creates later for the refusals.
      await firstValueFrom(new Submission(session.scope).send(diary.booking([], wishes, '')));
      const [meeting] = await firstValueFrom(diary.getAppointments());
      return diary.cancellation(meeting!, '');
    },
  ],
  [
    'transactionCorner/approveTransaction',
    { market: 'HK', screen: 'TransactionCorner' },
    async () => {
      // Proof comes first because the reads that follow are made directly, outside any plan that
      // could ask for it.
      await prove({ group: 'authentication', screen: 'TransactionCorner' });
      const [order] = await firstValueFrom(api(TransactionCornerAPIService).updateTransactions());
      // Opens each document of the order, one after the other, before approving. `entries()`
      // yields pairs of index and document, and only the index is needed; an order without
      // documents skips the loop.
      for (const [place] of (order!.documentDetails ?? []).entries())
        await firstValueFrom(api(TransactionCornerAPIService).getDocument(order!, place));
      return api(TransactionCornerAPIService).approval(order!, {
        acceptsTerms: true,
        whereToLook: 'settings',
      });
    },
  ],
  [
    'ebonds/rejectDSorder',
    { market: 'SG' },
    async () => {
      const [talk] = await told(api(AdvisedBonds).getDiscussionSummaries());
      return api(AdvisedBonds).reject(talk!.transactionCornerReferenceNumber, '');
    },
  ],
  [
    'myFamily/upgrade',
    { market: 'HK', customer: 'demo-grown-up' },
    () => Promise.resolve(api(Family).upgrade('')),
  ],
  [
    'qjvaccountopening/finalAccountOpeningSubmit',
    { market: 'HK' },
    async (bank) => {
      wealthOf(bank.customer()).declaredOn = today();
      const { products } = await told(api(FurtherAccounts).getProducts());
      await prove({ group: 'authentication', screen: 'ValidateOffer' });
      const campaign = { cpid: '', wvid: '' };
      // Starting the application gives the id that the submission needs, so these two steps cannot
      // be swapped.
      const begun = await told(api(FurtherAccounts).begin('Solvane', products![0]!.productCode, campaign));
      return api(FurtherAccounts).submit({ applicationId: begun.applicationId, cannabisFlag: 'N' });
    },
  ],
  [
    'acqph/LiabilitiesProductsApplicationUpdate',
    { market: 'PH', customer: 'demo' },
    async () => {
      const applications = api(AccountApplications);
      const opened = await told(applications.open());
      // Fields from `begin` are spread last and win over those from `open` where both have a
      // value; fields that only `open` returned are kept.
      const begun = { ...opened, ...(await told(applications.begin(opened, undefined, false))) } as const;
      const fields = { cityName: 'Cebu', countryOfBirth: 'PH', taxNumber: '123456789' };
      return applications.save(begun, 'PersonalInfo', fields, '');
    },
  ],
  [
    'uplxsell/proofOfIncome',
    { market: 'SG', customer: 'demo-accounts' },
    async () => {
      const loans = api(PersonalLoans);
      const { choices, currencyCode, minimumAmount } = await told(loans.getOffer('uplxsell'));
      const application = await told(loans.applicationAdd('uplxsell'));
      // The default applies when the offer lists no businesses; category and key are then both
      // empty strings, and the row carries on instead of throwing.
      const [{ category: businessCategory, key: business } = { category: '', key: '' }] = choices.businesses;
      const applicant = {
        jobTitle: choices.jobTitles[0]!.key,
        territory: choices.territories[0]!.key,
        maritalStatus: choices.maritalStatuses[0]!.key,
        businessCategory,
        business,
        isRelatedToBank: true,
      };
      await told(loans.applicationUpdate('uplxsell', { ...application, applicant }));
      // Borrows the smallest amount the offer allows, and the same figure is used for the
      // instalment plans and in the wish.
      const loanAmount = minimumAmount!;
      const [plan] = await told(loans.installmentSimulator('uplxsell', application, loanAmount));
      const payOuts = await told(api(PayOuts).getDisbursementOptions(currencyCode));
      const wish = {
        loanAmount,
        tenor: plan!.tenor,
        loanPurpose: 'HOME',
        disbursement: payOuts![0]!.disbursement,
      };
      const review = await told(loans.review('uplxsell', application, wish, plan!));
      // Proof of income follows a booked loan here, so the whole application is carried through
      // and its booking really sent. This must happen before the refusals are stubbed, which holds
      // because the row runs first.
      await firstValueFrom(
        new Submission(session.scope).send(loans.booking('uplxsell', application, review)),
      );
      return loans.proofOfIncome(application, {
        documentName: 'payslip.pdf',
        documentBase64String: btoa('%PDF-1.4'),
      });
    },
  ],
  [
    'cards/lockDebitCard',
    { market: 'SG', customer: 'demo' },
    (_, { debitCards }) => api(CardLocks).apiDcLockAndUnlock(debitCards[0]!.id, 'lock', ''),
  ],
  [
    'manageCard/reportLostReplace',
    { market: 'SG', customer: 'demo-later' },
    (_, books) => api(BnplService).blockCardAPICall(payLaterCard(books)),
  ],
  [
    'bnplServicing/pennyTransfer',
    { market: 'SG', customer: 'demo-later' },
    (_, books) =>
      api(BnplService).pennyTransfer(payLaterCard(books), { ...connection, bankBranchNumber: '1' }),
  ],
  [
    'bnplServicing/verifyTransactionToken',
    { market: 'SG', customer: 'demo-later' },
    (_, books) =>
      api(BnplService).verifyTransatctionToken('123456', { accountId: payLaterCard(books), connection }),
  ],
  [
    'acqph/LiabilitiesProductsApplicationAdd',
    { market: 'SG', customer: 'demo' },
    () => {
      // Invented ids are enough, since `begin` is itself the request under test and the stub
      // answers it. The row that saves personal details needs real ones, because there `begin` has
      // to succeed.
      const ids = { applicationId: 'A-1', controlFlowId: 'K-1', applicantId: '' };
      return api(AccountApplications).begin(ids, undefined, false);
    },
  ],
  [
    'payID/accountProxyMaintenance',
    { market: 'HK', customer: 'demo' },
    async () => {
      const { accountProxyDetails: all } = await told(api(FpsApiService).accountProxyDetails());
      const { regType, regNumber, isLinked, accountProxy } = all.find((one) => one.isLinked)!;
      // Builds the proxy anew from four fields of a linked entry and gives it an empty list of
      // other banks.
      const proxy = { regType, regNumber, isLinked, accountProxy, otherBanks: [] };
      const change = { accountProxyChangeFlag: true, defaultBank: 'N' } as const;
      return api(FpsApiService).accountProxyMaintenance(proxy, change);
    },
  ],
  [
    'rewardsPocket/useOffer',
    { market: 'SG', customer: 'demo' },
    async () => {
      const body = { containerId: 'YOURVOUCHERS' };
      const kept = keptIn(
        await told(api(AppController).call('rewardsMarketing/rewardsPromotions', { body })),
      );
      // Only an unused offer can be used, hence the search for `N`. If nothing is left unused,
      // reading `id` throws and the test fails here.
      return api(PocketChanges).change('useOffer', kept.find(({ isUsed }) => isUsed === 'N')!.id, '');
    },
  ],
  [
    'rewardsBundles/setAutoRenewal',
    { market: 'SG', customer: 'demo' },
    async () => {
      const [card] = await told(api(BundlesApi).getBundles());
      const { cardId, bundles, monthlyFee } = card!;
      const order = { cardId, bundleId: bundles[0]!.identifier, monthlyFee };
      // Renewal can be switched off only for a card that has a bundle, so the subscription is sent
      // first and awaited.
      await firstValueFrom(new Submission(session.scope).send(api(BundlesApi).subscribe(order)));
      return api(BundlesApi).setAutoRenewal(cardId, false);
    },
  ],
  [
    'rewardsRedeem/alwaysPWPEnrollment',
    { market: 'SG', customer: 'demo' },
    (_, books) => {
      // A limit of 100 over 6 months; the amount is parsed with `readDecimal` and not written as a
      // plain number.
      const terms = { amountLimit: readDecimal('100')!, months: 6 };
      return api(AlwaysPayApi).enrol(books.accounts('card')[0]!.id, terms);
    },
  ],
  [
    'nwallet/multiCurrencyAccountEnrollment',
    { market: 'SG', customer: 'demo' },
    async () => {
      const [card] = await told(api(WalletApi).getMultiCurrencyAccountEligibility());
      return api(WalletApi).multiCurrencyAccountEnrollment1(card!.cardId, []);
    },
  ],
  [
    'payID/payNowRegistration',
    { market: 'HK', customer: 'demo' },
    async () => {
      const { accountProxyDetails: all, sourceAccounts } = await told(api(PayNowApi).managePayNowProxyList());
      return api(PayNowApi).link(
        all.find((one) => !one.account)!,
        sourceAccounts![0]!,
        'Robin',
      );
    },
  ],
  [
    'cards/lockOverseas',
    { market: 'SG', customer: 'demo' },
    (_, { debitCards }) => api(OverseasLocks).lock(debitCards[0]!.id, { startDate: today() }),
  ],
  [
    'cardnotpresent/update',
    { market: 'SG', customer: 'demo' },
    (_, books) => api(NotPresentApi).update(books.accounts('card')[0]!.id, readDecimal('100')),
  ],
  [
    'tcli/applicationAdd',
    { market: 'SG', customer: 'demo' },
    async () => {
      const { cards } = await told(api(TemporaryLimits).raisableCards());
      // Takes the first card that `isOpen` accepts and asks for its smallest possible increase, so
      // the amount fits that card.
      const { cardId, leastIncrease: loanAmount } = cards.find(isOpen)!;
      const application = { cardId, loanAmount, fromDate: today(), isTncAccepted: true };
      return api(TemporaryLimits).applicationAdd(application, '');
    },
  ],
])(
  'believes a no to %s, unless the browser has sent it twice',
  async (service, { screen, ...options }, ask) => {
    // The app must be started before the first `api(...)` call, because the services are resolved
    // from it. `signedOn` is set ahead of the spread, so a row's own setting would override it.
    const bank = startAppAt(await startBankBeside({ signedOn: true, ...options }));
    // Loads the profile and puts it in the store before the row runs, so services that read the
    // store find the signed-on customer.
    api(AppStore)._setCustomerProfile(await firstValueFrom(api(Profiles).refreshed()));
    // Replaces the step-up dialogue with `prove`, which answers through the bank's calls. `prove`
    // starts as soon as `begin` is called, not when the result is subscribed to.
    vi.spyOn(api(StepUp), 'begin').mockImplementation((operation) => from(prove(operation)));
    const change = await ask(bank, bank.customer(options.customer).books);
    const draft = api(Steps).given();
    // Three cases: a ready plan is used untouched; a request with a `screen` gets a step-up for
    // that screen first; a request without one is sent straight away. A `screen` on a row that
    // returns a plan has no effect.
    const plan = isObservable(change)
      ? (screen ? draft.stepUp(screen) : draft).request(() => change, { whereToLook: 'settings' })
      : change;
    // One submission serves all three sends, so whatever it remembers from one attempt is there
    // for the next.
    const submission = new Submission(session.scope);
    const endAfterNo = async (status: number, errorData?: object) => {
      // Refuses addresses that contain the service name and passes all others on to the bank, so
      // step-up calls and other reads still work. Each call to `endAfterNo` installs a new stub
      // with its own status and error. An undefined `errorData` is dropped from the JSON
      // altogether.
      vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
        address.includes(service)
          ? Promise.resolve(Response.json({ rs: { success: false, errorData } }, { status }))
          : bank.fetch(address, request),
      );
      const outcome = await firstValueFrom(submission.send(plan));
      // A refusal is reported by its code, which may be empty, and any other ending by its kind. A
      // result of `X-0815` or an empty string therefore shows that the no was believed.
      return outcome.kind === 'refused' ? outcome.why.customCode : outcome.kind;
    };
    // The awaits run in order, so the second send starts after the first has ended. Status 200
    // with a code gives `X-0815`; status 400 without error data is still a refusal, with an empty
    // code.
    expect([await endAfterNo(200, { code: 'X-0815' }), await endAfterNo(400)]).toEqual(['X-0815', '']);
    // Must come after the two checks above, which expect refusals to be believed.
    sendTwice();
    // The bank now sends a code with its 400, yet the outcome is `unknown` and not `X-0815`: if a
    // request went out twice, a no to one copy does not show what became of the other.
    expect(await endAfterNo(400, { code: 'X-0815' })).toBe('unknown');
  },
);
