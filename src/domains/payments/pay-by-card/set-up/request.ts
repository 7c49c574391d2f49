/** What the customer confirms, as the bank takes it. */
import type { Request } from '#bank/calls';
import type { GlobalConfig } from '#core/stores/global-config';
import { TOLLWAY_CONST } from '../tollway-const';
import type { MerchantDetail } from '../enrolments';
import type { InstalmentPlan } from '../records';
import { faceOf } from './groups';
import { merchantDetailsOf, payeeOf } from './payee';
import type { SetUp } from './set-up';
import { endDateOf, isRecurring } from './schedule';

/**
 * The type is taken from the bank call itself, so a changed field in that call shows up here when
 * the code is compiled.
 */
export type SetUpRequest = Request<'payments/crdCardPaymentsEnrollment'>['body'];

/**
 * What the request needs from outside the set-up. The configuration is narrowed to the four
 * members that accountPart and bankNameFor read.
 */
interface RequestRules {
  readonly country: string;
  readonly config: Pick<
    GlobalConfig,
    | 'functionsEligible'
    | 'getBankNameReplacer_Tollway'
    | 'getBankNameStarter_Tollway'
    | 'getBankRouteCodeStarter_Tollway'
  >;
  /** The bank wants to know by which link its customers come. */
  readonly isSetEntryPoint: boolean;
}

/** Nothing while something is missing. */
export function generateConfirmReq(state: SetUp, rules: RequestRules): SetUpRequest | undefined {
  // Plan, again and entryPoint may be absent and then leave out their fields. The five checked on
  // the next line are needed by every request.
  const { group, amount, card, schedule, fee, plan, again, entryPoint } = state;
  if (!group || !amount || !card || !schedule || !fee) return undefined;
  const { startDate, frequency } = schedule;
  // The order of the spreads matters. For a MONTHLY_RECURRING fee the payeeName in capitals comes
  // after the part for account or merchant and replaces the outer name given there, while the one
  // inside payeeBankDetails stays. A repeating schedule sends a standing instruction, a single one
  // a scheduleDate. With MONTHLY and a count of 3, endDateOf takes the second end date, two months
  // after the start; without a count the start date is sent as the end.
  return {
    cardId: card.cardId,
    ...(faceOf(group) === 'account' ? accountPart(state, rules) : merchantPart(state)),
    ...(fee.option === 'MONTHLY_RECURRING' && { payeeName: payeeOf(state).name.toUpperCase() }),
    ...(rules.isSetEntryPoint && { entryPoint }),
    ...(again && {
      disbursementIndicator: again.disbursementIndicator,
      existingEnrollmentReferenceNumber: again.enrollmentReferenceNumber,
    }),
    transactionAmount: amount,
    paymentScheduleType: schedule.type,
    transactionFeeOption: fee.option,
    ...(isRecurring(schedule)
      ? {
          standingInstruction: {
            standingInstructionStartDate: startDate,
            standingInstructionEndDate: endDateOf(schedule) ?? startDate,
            frequency,
          },
        }
      : { futureDatedTransaction: { scheduleDate: startDate } }),
    ...(plan && { easyPaymentPlan: sentPlan(plan) }),
    controlFlowId: null,
  };
}

/**
 * Takes oneTimeServiceFee out by copying the rest, so the plan in the state keeps it.
 */
const sentPlan = ({ oneTimeServiceFee, ...plan }: InstalmentPlan) => plan;

/**
 * The fields that accountPart and merchantPart may fill. Both return this type, so
 * generateConfirmReq can spread either in the same place.
 */
type PayeePart = Pick<
  SetUpRequest,
  | 'paymentTransferType'
  | 'payeeName'
  | 'paymentDescription'
  | 'payeeBankDetails'
  | 'merchantDetails'
  | 'savePayee'
>;

function accountPart(state: SetUp, { country, config }: RequestRules): PayeePart {
  // A repeated payment sends name, bank name and bank code as payeeOf gives them. Otherwise the
  // name goes out in capitals and the bank name passes through bankNameFor.
  const { again, registered, purpose, inputs, savesPayee } = state;
  const { name, number, bankName = '', bankCode = '' } = payeeOf(state);
  const payeeName = again ? name : name.toUpperCase();
  // New is a payee who comes neither from an earlier payment nor from the registered ones. Only
  // then are the suffix, payeeAccountId and savePayee sent.
  const isNew = !again && !registered;
  const withBranch = config.functionsEligible.tollwayBankWithBicCode && inputs['branchCode'];
  // In ID the bank's own indication follows the bank code, elsewhere the typed branch code if the
  // configuration allows it. This may be false or undefined, so the fallback to an empty text
  // below keeps such a word out of the code. A bank code 1234 with branch 567 goes out as 1234567.
  const suffix = country === 'ID' ? state.bank?.bankIndication : withBranch;
  return {
    paymentTransferType: again?.paymentTransferType ?? purpose?.value ?? '',
    payeeName,
    paymentDescription: inputs['remark']?.trim() ?? '',
    payeeBankDetails: {
      payeeName,
      payeeAccountNumber: number,
      payeeBankName: again ? bankName : bankNameFor(bankName, bankCode, config),
      payeeBankCode: bankCode + ((isNew && suffix) || ''),
      ...(isNew && { payeeAccountId: number }),
      ...(registered && { payeeId: registered.payeeId }),
    },
    ...(isNew && savesPayee && { savePayee: true }),
  };
}

/** One of the banks goes by another name in its market than on its list. */
function bankNameFor(name: string, code: string, config: RequestRules['config']): string {
  // Both starters must be filled before they are compared, as every text starts with an empty one.
  // Name and code must both match; then the first occurrence, which is the start of the name, is
  // replaced.
  const nameStarter = config.getBankNameStarter_Tollway();
  const codeStarter = config.getBankRouteCodeStarter_Tollway();
  return nameStarter && codeStarter && name.startsWith(nameStarter) && code.startsWith(codeStarter)
    ? name.replace(nameStarter, config.getBankNameReplacer_Tollway())
    : name;
}

const { EPSCO_FIELD: names, EPSCO } = TOLLWAY_CONST;
const detail = (listFieldName: string, listFieldValue: string): MerchantDetail => ({
  listFieldName,
  listFieldValue,
});

/**
 * Builds the merchant details in one of three ways: from an earlier payment, for a biller, or from
 * the fields of a merchant's layout. The earlier payment is looked at first, so it wins over the
 * other two.
 */
function merchantPart(state: SetUp): PayeePart {
  const { group, purpose, again, merchant, biller, billType, inputs } = state;
  const isBiller = group?.ifEpsco === true;
  const paymentTransferType = isBiller ? (purpose?.value ?? EPSCO) : 'AXS_Merchants';
  // Spread first wherever it is used, so that a list written after it takes the place of the empty
  // one and the others are still sent.
  const none = {
    merchantBillReferenceDataFirst: [],
    merchantBillReferenceDataSecond: [],
    merchantBillReferenceDataThird: [],
    merchantBillReferenceDataFour: [],
  };
  // Name, id and details come from the earlier payment itself. All its details go into the fourth
  // list, and no account identifier is sent apart.
  if (again) {
    const { merchantName, merchantId, merchantDetails = [] } = again;
    return {
      paymentTransferType,
      merchantDetails: { merchantName, merchantId, ...none, merchantBillReferenceDataFour: merchantDetails },
    };
  }
  const { name, number } = payeeOf(state);
  if (isBiller) {
    // The bill type is sent as a pair: if either its code or its description is missing, neither
    // goes out.
    const { billTypeCode, englishBillDescription } = billType ?? {};
    const payeeName = name.toUpperCase();
    return {
      paymentTransferType,
      merchantDetails: {
        merchantName: payeeName,
        merchantId: biller?.merchantNumber,
        merchantAccountIdentifierData: detail(names.BILL_PAYEE_ACCOUNT_NUMBER, number),
        ...none,
        merchantBillReferenceDataFirst: [
          detail(names.PAYEE_NAME, payeeName),
          detail(names.REMARKS, inputs['remark']?.trim() ?? ''),
          detail(names.MERCHANT_SUB_CATEGORY, purpose?.value ?? ''),
          ...(billTypeCode && englishBillDescription
            ? [
                detail(names.BILL_TYPE_DESCRIPTION, englishBillDescription),
                detail(names.BILL_TYPE_CODE, billTypeCode),
              ]
            : []),
        ],
      },
    };
  }
  // The first entry of the first list is the account, and the lists after it are the references.
  // The default keeps an empty result from failing here and leaves the account undefined.
  const [[account] = [], ...references] = merchantDetailsOf(state);
  // The first layout has one reference in each place, the second a list.
  const [first, second, third, four] = group?.type === 'AXS' ? references.map(([only]) => only) : references;
  // With references [[a], [b]] the type AXS sends a and b themselves, any other type the lists [a]
  // and [b]. Places without a reference are undefined in both.
  return {
    paymentTransferType,
    merchantDetails: {
      merchantName: name,
      merchantId: merchant?.merchantDetails.merchantId,
      merchantAccountIdentifierData: account,
      merchantBillReferenceDataFirst: first,
      merchantBillReferenceDataSecond: second,
      merchantBillReferenceDataThird: third,
      merchantBillReferenceDataFour: four,
    },
  };
}
