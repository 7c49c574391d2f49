/**
 * What the bank's yes has to bring before it is one. These services also say yes where they have done nothing, or don't
 * know; for all others the yes is enough. And which no is none. The app goes by it in the one place where it calls the
 * bank.
 */
import { isSet } from '#base/told';
import type { RefusalOf, Reply, ServiceName } from './calls';

type Proofs = { readonly [Name in ServiceName]?: (data: Reply<Name>) => unknown };

const anyData = () => true;

type FundOrder = Reply<'mutualFund/orderConfirm'>;

/** What has become of each half of an order for funds. A flag that isn't set is a word, too. */
const tellsHalves = (told: FundOrder): boolean =>
  [told.oneTimeOrderConfirmationFlag, told.rspOrderConfirmationFlag].some((flag) => flag != null);

/** Only what was ordered has one. */
const hasReference = (told: FundOrder): boolean =>
  Boolean(told.oneTimeOrderReferenceId || told.rspOrderReferenceId);

/** Without this, nobody knows what has become of it. A question has got no answer. */
const unknownWithout: Proofs = {
  'accountClosure/update': anyData,
  'ebrokerage/brokerageEquityOrderConfirmation': anyData,
  'ebrokerage/retrieveCustomerAgreement': anyData,
  'ebrokerage/submitNewOrder': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ebrokerage/submitNewOrderHRT': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ebrokerage/tqnModifyOrderConfirmation': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ebrokerage/tqnModifyOrderConfirmationV2': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ecd/ecdTradeConfirmation': anyData,
  'ecd/getInproccessOrderDetail': anyData,
  'eddaServices/setUpInstruction': ({ mandateId }) => mandateId,
  'moneyPuller/adhocConfirmMPApi': ({ transactionReferenceId }) => transactionReferenceId,
  'moneyPuller/approveConfirmMPApi': ({ transactionDetails }) => transactionDetails?.transactionReferenceId,
  'moneyPuller/moneyPullDirectDebitCall': anyData,
  'mutualFund/getMutualFundDetails': ({ isinCode }) => isinCode,
  'mutualFund/getMutualFundPricingDetails': ({ isinCode }) => isinCode,
  'mutualFund/orderConfirm': (told) => tellsHalves(told) || Boolean(told.code || hasReference(told)),
  'mutualFund/portfolioOrderConfirm': ({
    mutualFundPortfolioOrderStatus: status = {},
    mutualFundPortfolioOrderList: funds = [],
  }) => tellsHalves(status) || funds.some(hasReference),
  'nwallet/multiCurrencyAccountEligibility': anyData,
  'nwallet/multiCurrencyAccountEligibilityV2': anyData,
  'payments/adhocBillPayment': ({ transactionReferenceId }) => transactionReferenceId,
  'payments/billPayment': ({ transactionReferenceId }) => transactionReferenceId,
  'payments/crdCardPaymentsEnrollment': (told) =>
    told.enrollmentReferenceNumber || told.enrollmentReferenceId,
  'payments/externalDomesticAdhocTransfer': ({ transactionReferenceId }) => transactionReferenceId,
  // Each part is changed, or not, by itself.
  'profileUpdate/updateProfile': (told) =>
    (told.CustomerProfileUpdateResponse ?? told).profileUpdateStatus?.length,
  'rewardsRedeem/RewardsPointsTransferAdd': anyData,
  'rewardsSpendAndGet/unlock': ({ saveOfferStatus }) => saveOfferStatus?.type,
  // With data, but without a list, there are none.
  'transactionCorner/getTransactionsV2': anyData,
};

/** Without this, nothing was done. */
const refusedWithout: Proofs = {
  'eddaServices/acceptInstruction': ({ transID }) => transID === 'EDDA_ACCEPT_CONFIRM',
  'nwallet/multiCurrencyAccountEnrollment': ({ enrollmentStatusFlag }) => isSet(enrollmentStatusFlag),
  'nwallet/multiCurrencyAccountEnrollmentV2': ({ enrollmentStatusFlag }) => isSet(enrollmentStatusFlag),
  'nwallet/multiCurrencyAccountEnrollmentWithCurrencyV2': ({ accountDetails }) => accountDetails?.accountId,
};

/** By these codes it also refuses what it has just done, though the request bears a key or could be sent again. */
const refusesRepeat: { readonly [Name in ServiceName]?: readonly RefusalOf<Name>[] } = {
  'bnplServicing/verifyTransactionToken': ['NO_OPEN_CONNECTION'],
  'ebonds/approveDSorder': ['ALREADY_DECIDED'],
  // The review has just passed these limits.
  'irpknepi/irpConfirm': ['TOO_MANY_UPDATES'],
  'krqRiskProfile/riskProfileConfirm': ['DAILY_LIMIT', 'MONTHLY_LIMIT'],
  // So many units are no longer there once they are sold.
  'mutualFund/sellConfirm': ['NOT_HELD', 'TOO_FEW_UNITS'],
  'mutualFund/switchConfirm': ['NOT_HELD', 'TOO_FEW_UNITS'],
  // The bank still looks at this payment, or at the same one before.
  'payments/crdCardPaymentsEnrollment': ['transactionPendingReview'],
  'riskProfile/riskProfileConfirm': ['DAILY_LIMIT', 'MONTHLY_LIMIT'],
  'servicing/submitCustomerAccountReview': ['TOO_MANY_CHANGES'],
  'upltopup/booking': ['NO_APPLICATION'],
  'uplxsell/booking': ['NO_APPLICATION'],
};

/**
 * What was reviewed is confirmed by its key, and once. Where the bank has no such order open, it may have taken it just
 * before. Only of these, that tells of an order placed long ago: it waits no longer.
 */
const onPlacedOrders: readonly ServiceName[] = [
  'ebonds/bondsModifyPreprocess',
  'ebonds/deleteOrder',
  'ebonds/fetchModifyConfirmation',
  'ebrokerage/brokerageEquityOrderPreprocess',
  'ebrokerage/brokerageStockDelete',
  'ebrokerage/getStockTradeModification',
  'ebrokerage/tqnModifyOrderPreprocess',
  'nwallet/cancelOrder',
];

/** Whether the service may have done before what it refuses now. */
export function mayHaveDone(name: ServiceName, code: string): boolean {
  if (code === 'NO_OPEN_ORDER') return !onPlacedOrders.includes(name);
  const codes: readonly string[] = refusesRepeat[name] ?? [];
  return codes.includes(code);
}

/**
 * What they take can be sent again: a value that is set, a list that is kept, a letter. The bank says yes once more, or
 * its no costs nobody anything, so each no of theirs is believed.
 */
const takesRepeat: readonly ServiceName[] = [
  'budgets/save',
  'chatMessages/optIn',
  'chatMessages/optOut',
  'copsOffers/offersStatus',
  'ebonds/addBondsToWatchlist',
  'ebonds/deleteBondsFormWatchlist',
  'ebonds/editDSorder',
  'ebonds/editResetDSorder',
  'ebrokerage/addWatchlistItemsTQN',
  'ebrokerage/createWatchlistTQN',
  'ebrokerage/deleteWatchlistItemsTQN',
  'ebrokerage/deleteWatchlistTQN',
  'ebrokerage/renameWatchlistTQN',
  'ebrokerage/showCNConsent',
  'ebrokerage/showHKConsent',
  'ebrokerage/updateConsentStatusWESL',
  'ebrokerage/updateCustomerAgreement',
  'ebrokerage/updateKnowledgeAndExperience',
  'ebrokerage/updateStockWatchList',
  'ebrokerage/updateWatchLists',
  'flashDigitalCard/UpdateIssuedDeviceAllocationDeviceDigitallySeenCardRequest',
  'healthPlan/chat',
  'healthProtection/chat',
  'healthQuote/getQuotation',
  'healthQuote/updatePlan',
  'incomeGuard/updatePlan',
  'insuranceFactFind/submit',
  'insuranceTalk/sendContactForm',
  'irpfna/irpfnaUpdate',
  'kne/knowledgeAndExperienceUpdate',
  'letters/issue',
  'mutualFund/notifyAlert',
  'mutualFundWatchlist/addFund',
  'mutualFundWatchlist/create',
  'mutualFundWatchlist/delete',
  'mutualFundWatchlist/removeFunds',
  'myFamily/parentalToggleUpd',
  'nwallet/priceAlertDelete',
  'nwallet/priceAlertSave',
  'profileUpdate/confirmProfile',
  'qjvaccountopening/begin',
  'qjvaccountopening/resume',
  'rewardsMarketing/optInPreferences',
  'rewardsMarketing/rewardsPromotions',
  'servicing/submitCustomerAccountReview',
  'sourceOfWealth/update',
  'staticAlert/postStaticAlertData',
  'timeDeposit/updateInstructions',
  'vulnerablecustomer/confirmVCAResult',
  'vulnerablecustomer/updateVCAQuestionnaire',
  'wealthDashboard/markArticle',
  'wealthDashboard/updatePersonalisedContentConsent',
];

/** Their key is that of a whole application, which doesn't tell one request from its repetition. */
const keepsKey: readonly ServiceName[] = [
  'FCOApplicationValidation/FCOIncomeUploadSubmit',
  'acquireAddOnSupplementary/finalSubmit',
  'bundleAccountOpening/casa_applicationfinalsubmit',
];

/** By these codes they say what holds whether or not they have just done it. */
const believed: { readonly [Name in ServiceName]?: readonly RefusalOf<Name>[] } = {
  'advisorReports/generate': ['REPORT_IN_PROGRESS'],
  'cards/createPin': ['NOT_ACTIVE', 'WEAK_PIN', 'WRONG_STATUS'],
  'eCommercePinSetUp/CreateIssuedDeviceAllocation3DsPinSet': ['WEAK_PIN'],
  'payments/crdCardPaymentsEnrollment': [
    'invalidCardExpiryDate',
    'invalidPayeeAccountNumber',
    'personalAccountNotSupported',
    'transactionNotAllowed',
    'IncorrectMerchantAccountId',
    'selfPaymentNotAllowed',
    'invalidBeneficiaryAccountStatus',
    'invalidPaymentDescription',
    'InstantPaymentNotAvailable',
    'TransactionAmountLow',
  ],
};

/**
 * Whether a no may be the bank's answer to the repetition of what it has just done, since browsers send a request again by
 * themselves. Banks have more codes for that than anybody knows, so it may be any. `unlessDone` finds out, where another
 * service can tell. The key of an order or a flow keeps it apart: once it is spent, the answer has a status of its own.
 */
export const mayDenyRepeat = (name: ServiceName, hasKey: boolean, code: string): boolean => {
  const codes: readonly string[] = believed[name] ?? [];
  return (!hasKey || keepsKey.includes(name)) && !takesRepeat.includes(name) && !codes.includes(code);
};

/** What the service's yes amounts to with these data. */
export function verdictOf<Name extends ServiceName>(
  name: Name,
  data: Reply<Name> | null | undefined,
): 'yes' | 'no' | 'unknown' {
  const lacks = (proof: Proofs[Name]) => proof !== undefined && !(data && proof(data));
  if (lacks(unknownWithout[name])) return 'unknown';
  return lacks(refusedWithout[name]) ? 'no' : 'yes';
}
