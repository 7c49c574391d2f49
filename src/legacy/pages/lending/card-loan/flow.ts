/** The loan's flow at the bank, and what the customer has chosen so far. */
import type { StepReply } from '#bank/calls';
import { type BankAmount, type Decimal, readDecimal, showAmount } from '#base/money';
import { listedOrNone, listedIfTold } from '#base/told';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { accountBy, activeCards, currencyIn, labelOf } from '#legacy/runtime/profile/profile';
import type { Option } from '#legacy/runtime/pickers/options';

export const page = 'kettro-uvro';

type Told = StepReply<'uvro/ktro_uvro_landing', ''>;

export interface BorrowingCard {
  readonly cardId: string;
  readonly cardName?: string;
  readonly currency?: string;
  /** How much can be borrowed on it. */
  readonly minimum?: Decimal;
  readonly maximum?: Decimal;
}

interface SetUpField {
  readonly key?: string;
  readonly options: readonly (Option & { readonly price?: Decimal })[];
  /** Paragraphs that have to be accepted. */
  readonly terms: readonly string[];
}

/** A card, and what its loans ask for. */
export interface SetUp extends BorrowingCard {
  readonly fields: readonly SetUpField[];
}

const cardIn = ({
  cardId = '',
  cardName = labelOf({ accountId: cardId }),
  currency = currencyIn(accountBy(cardId) ?? {}),
  minimum,
  maximum,
}: Omit<Told, 'cards' | 'fieldList'>): BorrowingCard => ({
  cardId,
  cardName,
  currency,
  minimum: readDecimal(minimum),
  maximum: readDecimal(maximum),
});

/** Those of the profile, where the bank names none. */
export const cardsIn = ({ cards }: Told): readonly BorrowingCard[] =>
  listedOrNone(
    'cardId',
    listedIfTold('cardId', cards) ?? activeCards().map(({ accountId }) => ({ cardId: accountId })),
  ).map(cardIn);

export const setUpIn = ({ fieldList = [], ...card }: Omit<Told, 'cards'>): SetUp => ({
  ...cardIn(card),
  fields: fieldList.map(({ fieldKey: key, values, terms = [] }) => ({
    key,
    terms,
    options: listedOrNone('value', values).map(({ value, label = value, note, price }) => ({
      value,
      label,
      note,
      price: readDecimal(price),
    })),
  })),
});

/** What the loan costs when it is paid back in so many months. */
export interface Duration {
  readonly amount: Decimal;
  readonly months: number;
  readonly rate: BankAmount;
  readonly instalment: BankAmount;
  readonly total: BankAmount;
}

type Recap = StepReply<'uvro/ktro_uvro_recap', 'recap'>;

/** The loan as the customer sees it before he takes it. */
export type Review = Omit<Recap, keyof Duration> &
  Partial<Omit<Duration, 'amount'>> & {
    readonly amount?: BankAmount;
  };

/** One of his accounts here, or his own at another bank. */
export interface Payout {
  readonly payoutAccount?: string;
  readonly payoutBank?: string;
  readonly payoutNumber?: string;
}

interface Loan {
  readonly flow: FormFlow<'uvro'>;
  /** He has chosen the card from a list, to which the way back leads. */
  hasChoice?: boolean;
  setUp?: SetUp;
  duration?: Duration;
  payout?: Payout;
  /** Keys of the covers. */
  insurance: readonly string[];
  review: Review;
}

export const road = new Road<Loan>([page], (scope) => ({
  flow: new FormFlow('uvro', scope, bankStep('uvro/ktro_uvro_landing', '', {})),
  insurance: [],
  review: {},
}));

export const fieldOf = (key: string): SetUpField | undefined =>
  road.state.setUp?.fields.find((field) => field.key === key);

/** What can be chosen there. */
export const optionsOf = (key: string): SetUpField['options'] => fieldOf(key)?.options ?? [];

/** A figure as the market writes it. */
export const percent = (figure: BankAmount): string => showAmount(figure, KT.getMoneyFormat());

/** In the currency of the card. */
export const money = (amount: BankAmount): string => showMoney(amount, road.state.setUp?.currency ?? '');
