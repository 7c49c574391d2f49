/** How the details of an account look, and what can be done with it from there. */
import '#legacy/runtime/steps/steps';
import { KT } from '#legacy/record/record';
import { FormFlow, bankStep } from '#legacy/runtime/flow/form-flow';
import { adaBackButtonCall } from '#legacy/runtime/navigation/back-buttons';
import { ledger } from '#legacy/runtime/navigation/home';
import { quickTasksFor } from '#legacy/runtime/navigation/quick-tasks';
import { showOptions } from '#legacy/runtime/pickers/options';
import { transactionDay } from '#legacy/runtime/profile/transaction-list';
import { follow } from '#legacy/runtime/steps/send';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { alertOf } from './alerts';
import { type AccountDetails, cardLabel } from './details';
import { amountIn, balanceOf, factsOf, holdingsOf } from './facts';
import renderLedger from './ledger.hbs';
import { allCards, openAccount, viewOf } from './open-account';
import renderPage from './page.hbs';
import { getScheduleTransData, isScheduledShown } from './scheduled';
import { texts } from './texts';
import { redrawTransaction } from './transaction-details';
import { watchEndOfList } from './transactions';
import { validateHelpTutorialDisplayAD } from './tutorial';

/**
 * Draws the details of the open account in two layers: first the frame of the page, then the
 * section inside it, which can be drawn again by itself when the details change. Both read the
 * account from the shared open-account state, and one function turns its details into the values
 * that the template shows. Without the page or the section in the document, nothing is drawn. The
 * quick tasks are apart from this: the bank is asked first, and the choice is offered once it has
 * answered.
 */
export function drawPage(): void {
  const page = document.getElementById(ledger);
  if (!page) return;
  showMarkup(page, renderPage({}));
  draw();
}

/** Draws anew what the bank has told anew, and leaves the customer where he is. */
export function draw(): void {
  const { details } = openAccount();
  const place = document.getElementById('ledgerViewContentSection');
  if (!place) return;
  // This is read from the document itself, so it has to come before the new markup takes the place
  // of the old.
  const wasScheduled = isScheduledShown();
  showMarkup(place, renderLedger(details ? view(details) : {}));
  // A list that is already kept is only drawn again; otherwise the bank is asked for it.
  if (wasScheduled) void getScheduleTransData();
  watchEndOfList();
  redrawTransaction();
}

function view(details: AccountDetails) {
  const { account, listOfCards = [], objAccountDetails, pendingTransactions, transactions } = details;
  // Without a warning all three stay undefined, and so the minimum below is left out.
  const { minPaymentDue, paymentDueDate, minPymtDetails } = objAccountDetails.objMinPymtWarning ?? {};
  const { selectedSupplemetryCrd } = openAccount();
  // The value for all cards matches no cardId, so no card is found then and the label falls back
  // to that of all cards. With one card or none there is no label at all.
  const card = listOfCards.find(({ cardId }) => cardId === selectedSupplemetryCrd);
  return {
    ...balanceOf(details),
    isKnown: true,
    isNew: validateHelpTutorialDisplayAD(),
    hasTasks: KT.getIsQuickTaskMenuRequired() === 'true' && quickTasksFor(account).length > 0,
    facts: factsOf(details),
    minimum: (paymentDueDate || minPymtDetails) && {
      amount: minPaymentDue && amountIn(details, minPaymentDue),
      day: paymentDueDate && transactionDay(paymentDueDate),
    },
    alert: alertOf(account),
    holdings: holdingsOf(details),
    card: listOfCards.length > 1 && (card ? cardLabel(card) : texts.allCards),
    pending: pendingTransactions.map((one) => viewOf(one)),
    transactions: transactions.map((one) => viewOf(one)),
    areTransactionsMissing: details.areTransactionsMissing,
    // The next ones would be those of all cards.
    hasMore: details.paginationFlag === 'Y' && selectedSupplemetryCrd === allCards,
  };
}

function callquickTasks(): void {
  // The flow below gets the scope of this account, which ends when the customer leaves it or opens
  // another.
  const { details, scope } = openAccount();
  if (!details) return;
  const { account } = details;
  const step = bankStep('transMenu/ktro_common_noForm', '', {});
  void follow(new FormFlow('transMenu', scope).ask({ ...step, viewmode: 'page' }), () =>
    showOptions({
      title: texts.quickTasks,
      options: quickTasksFor(account).map(({ label, open }, place) => ({
        value: String(place),
        label,
        open,
      })),
      // Each option carries its own way to open, and gets the account as it was at the tap, not
      // one read anew when the choice is made.
      take: ({ open }) => open(account),
    }),
  );
}

bind(document, {
  'tap #accDetailsBack': () => void adaBackButtonCall(),
  'tap #quickTasks': callquickTasks,
});
