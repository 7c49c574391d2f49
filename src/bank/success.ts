/**
 * What the bank's yes has to bring before it is one. These services also say yes where they have done nothing, or don't
 * know; for all others the yes is enough.
 */
import { isSet } from '#base/told';
import type { Reply, ServiceName } from './calls';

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

/** An empty answer of theirs is a yes: the order is cancelled, and there is no list. */
const yesWithoutWord: readonly ServiceName[] = [
  'ebrokerage/getWatchlistSearchAPITQN',
  'ebrokerage/tqnGetWatchLists',
  'nwallet/cancelOrder',
];
export const needsNoWord = (name: ServiceName): boolean => yesWithoutWord.includes(name);

/** Without this, nothing was done. */
const refusedWithout: Proofs = {
  'eddaServices/acceptInstruction': ({ transID }) => transID === 'EDDA_ACCEPT_CONFIRM',
  'nwallet/multiCurrencyAccountEnrollment': ({ enrollmentStatusFlag }) => isSet(enrollmentStatusFlag),
  'nwallet/multiCurrencyAccountEnrollmentV2': ({ enrollmentStatusFlag }) => isSet(enrollmentStatusFlag),
  'nwallet/multiCurrencyAccountEnrollmentWithCurrencyV2': ({ accountDetails }) => accountDetails?.accountId,
};

/** By these data its yes says that some of it was not done: of that, or of all. */
const notDone: Proofs = {
  'manageCard/reportLostReplace': ({ results = [] }) =>
    Array.from(results).some(({ resultCode = 'SUCCESS' }) => resultCode !== 'SUCCESS'),
  'profileUpdate/updateProfile': (told) =>
    Array.from((told.CustomerProfileUpdateResponse ?? told).profileUpdateStatus ?? []).some(
      ({ profileUpdateStatusCode }) => profileUpdateStatusCode?.includes('FAILURE'),
    ),
  'rewardsRedeem/payWithPoints': ({ failedTxnList }) => failedTxnList?.length,
  'rewardsSpendAndGet/unlock': ({ saveOfferStatus }) => saveOfferStatus?.type?.toLowerCase() !== 'success',
  'tcli/applicationAdd': ({ applicationStatus }) =>
    !['APPROVED', 'INPROGRESS'].includes(applicationStatus ?? ''),
};

/** Whether the yes holds for all that was asked for. */
export const isWhole =
  <Name extends ServiceName>(name: Name) =>
  (data: Reply<Name>): boolean =>
    !notDone[name]?.(data);

/** What the service's yes amounts to with these data. */
export function verdictOf<Name extends ServiceName>(
  name: Name,
  data: Reply<Name> | null | undefined,
): 'yes' | 'no' | 'open' {
  const lacks = (proof: Proofs[Name]) => proof !== undefined && !(data && proof(data));
  if (lacks(unknownWithout[name])) return 'open';
  return lacks(refusedWithout[name]) ? 'no' : 'yes';
}
