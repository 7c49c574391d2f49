/** The loan's flow at the bank, and what the customer has chosen so far. */
import type { EntryOf, StepReply } from '#bank/calls';
import { type BankAmount, type Decimal, showAmount } from '#base/money';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Option } from '#legacy/runtime/pickers/options';

export const page = 'kettro-uvro';

type Told = StepReply<'uvro/ktro_uvro_landing', ''>;
type SetUpField = EntryOf<Told['fieldList']>;

/** A card, and what its loans ask for. */
export type SetUp = Omit<Told, 'cards'>;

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
  flow: new FormFlow('uvro', scope),
  insurance: [],
  review: {},
}));

export const fieldOf = (key: string): SetUpField | undefined =>
  road.state.setUp?.fieldList?.find(({ fieldKey }) => fieldKey === key);

/** What can be chosen there. */
export const optionsOf = (key: string): readonly (Option & { readonly price?: BankAmount })[] =>
  fieldOf(key)?.values?.flatMap(({ value, label = '', ...more }) =>
    value ? [{ ...more, value, label }] : [],
  ) ?? [];

/** A figure as the market writes it. */
export const percent = (figure: BankAmount): string => showAmount(figure, KT.getMoneyFormat());

/** In the currency of the card. */
export const money = (amount: BankAmount): string => showMoney(amount, road.state.setUp?.currency ?? '');
