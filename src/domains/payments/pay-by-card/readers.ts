/** Makes the records of paying by card from what the bank says. */
import { type Having, numberIn } from '#base/told';
import { refusal } from '#core/calls/failure';
import type { EntryOf, Reply } from '#bank/calls';
import { readDay } from '#base/days';
import { readDecimal } from '#base/money';
import { needed } from '#core/calls/reply';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import { TOLLWAY_CONST } from './tollway-const';
import type { EasyPaymentPlan, Enrolment, MerchantDetail } from './enrolments';
import type {
  AxsMerchant,
  AxsMerchantDetail,
  Condominium,
  Fees,
  Instalment,
  InstalmentPlan,
  PayeeDetails,
  PayingCard,
  RegisteredPayee,
  RequiredDetail,
} from './records';

export const axsMerchantIn = (
  given: Having<'merchantId', EntryOf<Reply<'payments/crdCardPaymentsMerchantListing'>>>,
): AxsMerchant => ({ merchantName: '', merchantCategory: '', ...given });

type MerchantReply = Reply<'payments/crdCardPaymentsMerchantDetailsInq'>;
/**
 * The type of the account's place serves all five: merchantIn passes the four bill references
 * through wantedIn too, so each of them has to fit it.
 */
type Wanted = MerchantReply['accountIdentifierData'];

/** In the older layout each place has one thing, in the newer one a list: which it is counts when it is sent. */
function wantedIn(given: Wanted): AxsMerchantDetail['accountIdentifierData'] {
  // Exclude takes the list layout out of the union, so that the parameter is one detail in either
  // layout.
  const detailIn = (one: EntryOf<readonly Exclude<NonNullable<Wanted>, readonly unknown[]>[]>) =>
    ({
      ...one,
      fieldMinimumLength: numberIn(one.fieldMinimumLength),
      fieldMaximumLength: numberIn(one.fieldMaximumLength),
    }) satisfies RequiredDetail;
  if (!given) return undefined;
  // An array inherits `map` and a single detail has no such key, so this test tells the layouts
  // apart and narrows the type as well. The layout is kept here; convertToRefDataArray evens it
  // out later.
  return 'map' in given ? given.map(detailIn) : detailIn(given);
}

/** What the bank doesn't repeat of a merchant is as he was `chosen`. */
export const merchantIn = (
  { merchantDetails, ...places }: MerchantReply,
  chosen: AxsMerchantDetail['merchantDetails'],
): AxsMerchantDetail => ({
  merchantDetails: { ...chosen, ...needed(merchantDetails) },
  accountIdentifierData: wantedIn(places.accountIdentifierData),
  billReferenceDataFirst: wantedIn(places.billReferenceDataFirst),
  billReferenceDataSecond: wantedIn(places.billReferenceDataSecond),
  billReferenceDataThird: wantedIn(places.billReferenceDataThird),
  billReferenceDataFour: wantedIn(places.billReferenceDataFour),
});

/** A yes that names none says that there is none. */
export const condominiumIn = ({
  CondominiumDetailsInquiryResponse: found,
}: Reply<'payments/crdCardPaymentsCondoDetails'>): Condominium => {
  // Only an absent record is refused. An empty one is still truthy, so it passes and yields a
  // condominium with two empty names.
  if (!found) throw refusal({});
  return { condominiumName: '', estateManagementName: '', ...found };
};

/** Its name and number are those that the customer knows. */
export function payingCardIn(
  given: Having<'cardId', EntryOf<Reply<'payments/creditCardPaymentsEnrollmentRewards'>['rewardDetails']>>,
  profile: CustomerProfile | undefined,
): PayingCard {
  const { cardId, rewardCategory = '', rewardPoints, crossSellPurposeOfTransfer } = given;
  // A card that isn't found in the profile is still returned, with an empty name and number, so
  // callers can't take either for granted.
  const known = accountBy(profile, cardId);
  return {
    cardId,
    cardName: known?.accountName ?? '',
    displayCardNumber: known?.accountNumber ?? '',
    rewardCategory: rewardCategory.toLowerCase(),
    rewardPoints: readDecimal(rewardPoints),
    crossSellPurposeOfTransfer,
  };
}

/** A plan goes by its months. */
function planIn(given: NonNullable<EnrolmentReply['easyPaymentPlan']>): readonly EasyPaymentPlan[] {
  // Without a tenor, or with 0, there is no plan. The empty list lets feesIn drop it through
  // flatMap, while enrolmentIn takes entry [0] and gets undefined.
  const tenor = numberIn(given.tenor);
  if (!tenor) return [];
  return [
    {
      tenor,
      monthlyInstallment: readDecimal(given.monthlyInstallment),
      effectiveInterestRate: readDecimal(given.effectiveInterestRate),
      nominalInterestRate: readDecimal(given.nominalInterestRate),
      reducingBalanceInterestRate: readDecimal(given.reducingBalanceInterestRate),
    },
  ];
}

/**
 * No list of plans stays undefined, while a list whose plans all lack a tenor becomes empty. Of
 * three plans with tenors 6, none and 12, two remain. The four further amounts are read from the
 * raw `plan`, because planIn returns only the figures that an enrolment's plan has too.
 */
export const feesIn = ({ easyPaymentPlans, ...given }: Reply<'payments/crdCardPaymentsEnrlFees'>): Fees => ({
  serviceFee: readDecimal(given.serviceFee),
  recurringFeeAmount: readDecimal(given.recurringFeeAmount),
  lumpSumFeeAmount: readDecimal(given.lumpSumFeeAmount),
  easyPaymentPlans:
    easyPaymentPlans &&
    Array.from(easyPaymentPlans).flatMap((plan) =>
      planIn(plan).map((known): InstalmentPlan => ({
        ...known,
        loanBookingFee: readDecimal(plan.loanBookingFee),
        oneTimeServiceFee: readDecimal(plan.oneTimeServiceFee),
        totalRepaymentAmount: readDecimal(plan.totalRepaymentAmount),
        initialFee: readDecimal(plan.initialFee),
      })),
    ),
});

/**
 * An entry without a number is counted by its place: the third has index 2 and becomes number 3.
 * This holds only if the caller passes the index within the whole schedule, in its order.
 */
export const instalmentIn = (
  given: EntryOf<Reply<'payments/creditCardEppScheduleRepayment'>>,
  index: number,
): Instalment => ({
  installmentNumber: numberIn(given.installmentNumber) ?? index + 1,
  installmentAmount: readDecimal(given.installmentAmount),
  installmentInterestAmount: readDecimal(given.installmentInterestAmount),
});

/**
 * The name is set after the spread, so that the nickname can step in where none is sent. `??`
 * passes over null and undefined only: an empty name stays empty. A payee without a payment type
 * gets '', which hasAccount counts as having an account.
 */
export const payeeIn = (
  given: Having<'payeeId', EntryOf<Reply<'payments/getBillPaymentPayees'>['payeeList']>>,
): RegisteredPayee => ({
  paymentType: '',
  displayAccountNumber: '',
  ...given,
  payeeName: given.payeeName ?? given.payeeNickname ?? '',
});

type PayeeReply = NonNullable<Reply<'payeeDetails/payeeIdDetails'>['PayeeDetailsResponse']>;

/**
 * The external payee wins if both are sent. The defaults come first, so they fill only those
 * fields that the chosen record leaves out.
 */
export const payeeAccountIn = ({
  externalDomesticPayee,
  internalDomesticPayee,
}: PayeeReply): PayeeDetails => ({
  payeeName: '',
  payeeAccountNumber: '',
  payeeBankName: '',
  payeeBankCode: '',
  // Nobody but a bank's customer has an account to pay into.
  ...needed(externalDomesticPayee ?? internalDomesticPayee),
});

type EnrolmentReply = EntryOf<Reply<'payments/creditCardPaymentEnrollmentList'>['enrollments']>;

/**
 * Within wantedIn a local function of the same name hides this one. This one fills the label and
 * value of an enrolment's merchant details.
 */
const detailIn = (given: Partial<MerchantDetail>): MerchantDetail => ({
  listFieldName: '',
  listFieldValue: '',
  ...given,
});

/**
 * Widened to plain strings, so that `includes` accepts whatever transfer type an enrolment has.
 */
const merchants: readonly string[] = [TOLLWAY_CONST.AXS_KEY, TOLLWAY_CONST.EPSCO];

/** What a payment doesn't have may come as an empty record: an account for a merchant's, an order for a single one. */
export function enrolmentIn(given: Having<'enrollmentReferenceNumber', EnrolmentReply>): Enrolment {
  const { paymentTransferType = '', paymentScheduleType, easyPaymentPlan } = given;
  // For the two merchant types the account is dropped even when it is sent; otherwise an empty
  // record would be filled with defaults below and look like a real account.
  const account = merchants.includes(paymentTransferType) ? undefined : given.payeeAccountDetails;
  const order = paymentScheduleType === 'FUTURE_DATE' ? undefined : given.standingInstruction;
  // The spread must come first: the keys below replace the raw values with days, numbers and
  // decimals, and whatever isn't named goes through as sent. futureDatedTransaction is there in
  // every case, so test its scheduleDate and not the record.
  return {
    ...given,
    paymentTransferType,
    merchantDetails: given.merchantDetails?.map(detailIn),
    payeeAccountDetails: account && {
      payeeName: '',
      payeeBankName: '',
      displayPayeeAccountNumber: '',
      BeneficiaryBankIdentificationCode: '',
      ...account,
    },
    futureDatedTransaction: { scheduleDate: readDay(given.futureDatedTransaction?.scheduleDate) },
    standingInstruction: order && {
      nextPaymentDate: readDay(order.nextPaymentDate),
      standingInstructionStartDate: readDay(order.standingInstructionStartDate),
      standingInstructionEndDate: readDay(order.standingInstructionEndDate),
      standingInstructionDuration: numberIn(order.standingInstructionDuration),
    },
    paymentScheduleDates: given.paymentScheduleDates?.flatMap((planned) => {
      // An entry without a day is left out, so the list can be shorter than the one sent and its
      // positions needn't match.
      const paymentScheduleDate = readDay(planned.paymentScheduleDate);
      return paymentScheduleDate ? { paymentScheduleDate } : [];
    }),
    transactionAmount: readDecimal(given.transactionAmount),
    transactionFee: readDecimal(given.transactionFee),
    creditCard: { cardId: given.creditCard?.cardId ?? '' },
    easyPaymentPlan: easyPaymentPlan && planIn(easyPaymentPlan)[0],
  };
}
