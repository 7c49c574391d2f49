/** The loan's flow at the bank, and what the customer has chosen so far. */
import type { FlowReply } from '#base/flow';
import { type BankAmount, showAmount } from '#base/money';
import { KT } from '#legacy/record/record';
import type { Fields } from '#legacy/runtime/calls/post';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Option } from '#legacy/runtime/pickers/options';

export const page = 'kettro-uvro';

/** A card, and how much can be borrowed on it. */
export interface Card {
  readonly cardId: string;
  readonly cardName: string;
  readonly currency: string;
  readonly minimum: string;
  readonly maximum: string;
}

interface SetUpField {
  readonly fieldKey: 'AMOUNTOFLOAN' | 'LOANDURATION' | 'PAYOUTOPTION' | 'LOANPURPOSE' | 'INSURANCE';
  readonly values?: readonly (Option & {
    /** Of a cover: percent of the loan. */
    readonly price?: string;
  })[];
  /** Paragraphs that have to be accepted. */
  readonly terms?: readonly string[];
}

export interface SetUp extends FlowReply, Card {
  /** What this card's loans ask for. */
  readonly fieldList: readonly SetUpField[];
}

/** What the loan costs when it is paid back in so many months. */
export interface Duration {
  readonly amount: string;
  readonly months: number;
  readonly rate: string;
  readonly instalment: string;
  readonly total: string;
}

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
}

export const road = new Road<Loan>([page], (scope) => ({ flow: new FormFlow('uvro', scope), insurance: [] }));

export const fieldOf = (key: SetUpField['fieldKey']): SetUpField | undefined =>
  road.state.setUp?.fieldList.find(({ fieldKey }) => fieldKey === key);

/** What the customer can do. */
type Deed = 'selectCard' | 'durations' | 'repayments' | 'recap' | 'confirm';

export const step = (deed: Deed, fields: Fields = {}) =>
  ({
    event: deed,
    fields,
    viewmode: 'popup',
    screenName: `ktro_uvro_${deed}`,
  }) as const;

/** A figure as the market writes it. */
export const percent = (figure: string): string => showAmount(figure, KT.getMoneyFormat());

/** In the currency of the card. */
export const money = (amount: BankAmount): string => showMoney(amount, road.state.setUp?.currency ?? '');
