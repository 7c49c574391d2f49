/** The account whose details are open. They stay so behind whatever the customer does with it. */
import type { Scope } from '#base/scope';
import { perSession, session } from '#base/session';
import { KT } from '#legacy/record/record';
import { type FlowOutcome, FormFlow, type RowStep, type Step } from '#legacy/runtime/flow/form-flow';
import { takeOut } from '#legacy/runtime/flow/road';
import { home, ledger } from '#legacy/runtime/navigation/home';
import { currencyIn } from '#legacy/runtime/profile/profile';
import { type Inside, transactionView } from '#legacy/runtime/profile/transaction-list';
import { listen } from '#legacy/toolkit/elements';
import { hostPage } from '#legacy/toolkit/pages';
import type { AccountDetails, Posting } from './details';

/** Stands for no card in particular. */
export const allCards = 'allAccounts';

/** By which the bank finds the account. Without either it is the customer's first. */
export interface Which {
  readonly accountId?: string;
  readonly accountNumber?: number;
}

interface OpenAccount {
  /** Ends when the customer leaves the account, or opens another. */
  readonly scope: Scope;
  which: Which;
  /** The card whose transactions show, or all. */
  selectedSupplemetryCrd: string;
  /** Not there before the bank has told of it. */
  details?: AccountDetails;
  /** Not there before the customer has asked for them. */
  scheduled?: readonly Posting[];
  /** The one whose own view shows, by its row. */
  transaction?: string;
  /** Pixels: where the customer has left the list for that view. */
  scrolledTo?: number;
  /** The last question for the whole details, for which earlier ones no longer count. */
  refreshing?: Scope;
}

const begin = (which: Which): OpenAccount => ({
  scope: session.scope.child(),
  which,
  selectedSupplemetryCrd: allCards,
});

const kept = perSession(() => ({ open: begin({}) }));

export const openAccount = (): OpenAccount => kept().open;

/** In which its balances are. Nothing while only the bank knows. */
export const ownCurrency = (): string | undefined => currencyIn(openAccount().details?.account) || undefined;

/** How a transaction of it is listed. Its buttons name the row. */
export const viewOf = (transaction: Posting, inside?: Inside) => ({
  ...transactionView(transaction, inside, ownCurrency()),
  refNo: transaction.rowId,
});

export function beginAccount(which: Which): void {
  kept().open.scope.end();
  kept().open = begin(which);
}

export function endAccount(): void {
  beginAccount({});
  const page = document.getElementById(ledger);
  if (page) void takeOut(page);
}

// Who comes back from the container to other pages may have closed the account there.
listen(document, 'pageshow', `#${home}, #${hostPage}`, endAccount);

/**
 * Asks something of the account. Each question is a flow of its own: the next transactions may be on their way when
 * the customer wants something else.
 */
export const askOfAccount = <Reply>(
  step: RowStep<'accountDetails', Reply>,
  how: Pick<Step, 'viewmode' | 'isQuiet' | 'errCallback'> = {},
  scope = openAccount().scope,
): Promise<FlowOutcome<Reply>> => new FormFlow('accountDetails', scope).ask({ ...step, ...how });

/** Why no answer came. Without a message the bank can't be reached. */
export const reasonFor = (message: string): string =>
  message || (KT.getConnectivityErrorMsg() ?? KT.getErrorMsg().ConnectivityError.message);
