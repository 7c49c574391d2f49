/** What is known of a payment by card that is being set up, and what each choice changes of it. */
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { isSame } from '#base/same';
import type { Bank } from '../../shared/banks';
import type { Submission } from '#core/step-up/submission';
import { TOLLWAY_CONST } from '../tollway-const';
import { type BusinessContent, purposeWith } from '../business-content';
import type { Enrolment, FeeOption } from '../enrolments';
import { detailNamed } from '../names';
import type {
  AxsMerchantDetail,
  BillType,
  Condominium,
  EpscoMerchant,
  InstalmentPlan,
  PayingCard,
  RegisteredPayee,
} from '../records';
import { faceOf, type MerchantGroup } from './groups';
import { type Schedule, scheduleOf } from './schedule';

export interface Payee {
  readonly name: string;
  /** Of his account, or of the customer's with him. */
  readonly number: string;
  readonly bankName?: string;
  readonly bankCode?: string;
  /** Which of the company's bills it is. */
  readonly billType?: string;
}

export interface Purpose {
  /** The bank's code, or a merchant's id. */
  readonly value: string;
  readonly name: string;
}

export interface Fee {
  readonly option: FeeOption;
  /** With each payment, or once. Nothing for who pays none. */
  readonly amount?: Decimal;
  /** Its share of the payment, which shows where the bank names no amount. */
  readonly percent?: Decimal;
}

export interface Receipt {
  readonly enrollmentReferenceNumber?: string;
  readonly enrollmentReferenceId?: string;
  /** The bank looks at it first. */
  readonly isPendingReview?: boolean;
}

/** One payment by card, from the choice of who is paid to its result. */
export interface SetUp {
  /** Of the link that has led here. */
  entryPoint?: string;
  /** The phone has offered the payment: the bank says what it is for. */
  isCrossSell?: boolean;
  /** The first on which the bank can pay. */
  firstDay?: Day;
  /** The bank has said that he can't pay by card at present. */
  isIneligible?: boolean;
  group?: MerchantGroup;
  purpose?: Purpose;
  /** Whom the customer has paid before. */
  registered?: RegisteredPayee;
  /** Who need not be described, as the bank knows him: of an earlier payment, or registered. */
  payee?: Payee;
  bank?: Bank;
  /** The payment that is set up again. */
  again?: Enrolment;
  merchant?: AxsMerchantDetail;
  condominium?: Condominium & { readonly number: string };
  /** The companies of a kind that send bills, and the one that is paid. */
  billers?: readonly EpscoMerchant[];
  biller?: EpscoMerchant;
  /** The bills that it tells apart, once the bank has said so. */
  billTypes?: readonly BillType[];
  billType?: BillType;
  /** What was typed into the form, by field. */
  inputs: Readonly<Record<string, string>>;
  amount?: Decimal;
  /** Of his credit line, where he has nothing else to pay from. */
  creditLimit?: Decimal;
  /** Why the cards can't pay it, as the bank has said. */
  amountRefusal?: string;
  card?: PayingCard;
  schedule?: Schedule;
  fee?: Fee;
  /** In which the card pays back. */
  plan?: InstalmentPlan;
  savesPayee: boolean;
  /** As it was confirmed last, whatever has been changed since. */
  sent?: SetUp;
  readonly payment: Submission<Receipt>;
}

/** What was said of the one before says nothing of another. */
const nobody = {
  again: undefined,
  payee: undefined,
  bank: undefined,
  merchant: undefined,
  condominium: undefined,
  billers: undefined,
  biller: undefined,
  billTypes: undefined,
  billType: undefined,
  inputs: {},
} as const satisfies Partial<SetUp>;

export type Recipient = Partial<Pick<SetUp, 'group' | 'purpose' | 'registered'>>;

/** What changes with whom the customer pays, or what for: the form begins empty. */
export function withRecipient(setUp: Readonly<SetUp>, choice: Recipient): Partial<SetUp> {
  if (isChosen(setUp, choice)) return {};
  const otherGroup = 'group' in choice && { purpose: undefined, schedule: undefined };
  return { ...nobody, ...noFee, ...otherGroup, ...choice };
}

/** Where the phone has offered the payment, its purpose comes with the first card. Companies stand for their own. */
export function withOfferedPurpose(
  { isCrossSell, group }: Readonly<SetUp>,
  [first]: readonly PayingCard[],
  content: BusinessContent,
): Partial<SetUp> {
  const value = first?.crossSellPurposeOfTransfer;
  if (!isCrossSell || !value || !group || faceOf(group) !== 'account') return {};
  return { purpose: purposeWith(value, content) ?? { value, name: value } };
}

const noFee = { fee: undefined, plan: undefined } as const satisfies Partial<SetUp>;

export type Terms = Partial<Pick<SetUp, 'amount' | 'card' | 'schedule'>>;

/** Fee and instalments belong to the amount, the card and the days: with any of these they go. */
export const withTerms = (setUp: Readonly<SetUp>, choice: Terms): Partial<SetUp> =>
  isChosen(setUp, choice) ? {} : { ...noFee, ...choice };

const isChosen = (setUp: Readonly<SetUp>, choice: Partial<SetUp>): boolean =>
  (Object.keys(choice) as (keyof SetUp)[]).every((key) => isSame(setUp[key], choice[key]));

function payeeIn(again: Enrolment): Payee {
  const { payeeAccountDetails: account, merchantName = '', merchantDetails: [first] = [] } = again;
  return account
    ? {
        name: account.payeeName,
        number: account.displayPayeeAccountNumber,
        bankName: account.payeeBankName,
        bankCode: account.BeneficiaryBankIdentificationCode,
      }
    : {
        name: merchantName,
        number: first?.listFieldValue ?? '',
        billType: detailNamed(again, TOLLWAY_CONST.EPSCO_FIELD.BILL_TYPE_DESCRIPTION),
      };
}

/** The start of a new set-up, as a payment of before has it. */
export function setUpAgain(again: Enrolment): Partial<SetUp> {
  const { paymentTransferType: kind, merchantId, paymentDescription = '' } = again;
  const isBiller = kind === 'EPSCO';
  const { MERCHANT_SUB_CATEGORY: subCategory } = TOLLWAY_CONST.EPSCO_FIELD;
  const value = (isBiller ? detailNamed(again, subCategory) : merchantId) || kind;
  return {
    again,
    payee: payeeIn(again),
    group: { name: '', type: kind === TOLLWAY_CONST.AXS_KEY ? 'AXSV2' : 'BAU', ifEpsco: isBiller },
    purpose: { value, name: again.merchantName || kind },
    inputs: { remark: paymentDescription },
    amount: again.transactionAmount,
    schedule: scheduleOf(again, today()),
  };
}
