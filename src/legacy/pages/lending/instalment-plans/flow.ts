/** The flow of the plans at the bank, and the way back through their pages. */
import type { EntryOf, StepFields, StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';
import { accountLabel } from '#base/text';
import { type Having, onlyOne } from '#base/told';
import { emptyAll } from '#legacy/runtime/fields/field';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { accountBy, currencyIn, ownCards } from '#legacy/runtime/profile/profile';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Rendered } from '#legacy/toolkit/templates';

const page = 'kettro-eppLaunch';

/** As the account's details or the bank's list have it. */
export interface Purchase {
  readonly transDesc?: string;
  readonly transAmount?: BankAmount;
  readonly transDate?: string;
}

export interface Visit {
  readonly flow: FormFlow<'eppService'>;
  /** The card that the customer has come from; empty: all of his. */
  accountIndex: string;
  /** From which he has chosen one. */
  cards: readonly Having<'cardIndex', EntryOf<Told['cards']>>[];
  cardIndex?: string;
  /** The steps that he has passed, and the one that shows: for the way back. */
  eppPrevPageArray: readonly string[];
  /** What is to be paid in instalments, and how much of it. */
  chosen?: Purchase;
}

export const road = new Road<Visit>([page], (scope) => ({
  flow: new FormFlow('eppService', scope),
  accountIndex: '',
  cards: [],
  eppPrevPageArray: [],
}));

const next = 'eppService/ktro_epp_continue';
/** What it brings says where it leads. */
export type Told = StepReply<typeof next, 'continue'>;

/** The card of the plan, and its currency: what the reply leaves out is as the customer has come to it. */
export function cardOf({ cardName, currency }: Pick<Told, 'cardName' | 'currency'>) {
  const { accountIndex, cards, cardIndex } = road.state;
  const chosen = cards.find((one) => one.cardIndex === cardIndex);
  const known = accountBy(accountIndex) ?? accountBy(cardIndex ?? '') ?? onlyOne(ownCards());
  return {
    cardName: cardName || chosen?.cardName || accountLabel(known) || undefined,
    currency: currency || currencyIn(known ?? {}),
  };
}

/** A step of the flow whose reply these pages show themselves. */
export const goingOn = (fields: StepFields<typeof next, 'continue'>) => ({
  ...bankStep(next, 'continue', fields),
  viewmode: 'popup' as const,
});

const current = () => shownStep(document.querySelector(`#${page} .steps`));

export function showNext(rendered: Rendered): void {
  const { state } = road;
  showSteps(page, rendered);
  state.eppPrevPageArray = [...state.eppPrevPageArray, current()?.id ?? ''];
}

/** To the step before, or out. Nothing that was typed stays behind. */
export function _eppViewClose(): void {
  const { state } = road;
  const left = current();
  if (left) emptyAll(left);
  state.eppPrevPageArray = state.eppPrevPageArray.slice(0, -1);
  const before = state.eppPrevPageArray.at(-1);
  if (before) goToStep(before, 'reverse');
  else returnToAccounts();
}
