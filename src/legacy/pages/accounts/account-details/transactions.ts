/** Brings the next transactions of the account before the customer has reached the end of the list. */
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { renderList } from '#legacy/runtime/profile/transaction-list';
import { telling } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { showMarkup } from '#legacy/toolkit/templates';
import { postingsIn } from './details';
import { askOfAccount, openAccount, viewOf } from './open-account';

const moreButton = () => elementWithId('moreTransactions', HTMLButtonElement);

/** Pixels between the screen and the end of the list. */
const rootMargin = '30px';

/** One page at a time. Where it doesn't come, the customer can tap the button. */
export function watchEndOfList(): void {
  const button = moreButton();
  if (!button) return;
  const view = new IntersectionObserver(
    (sights) => {
      if (!sights.some(({ isIntersecting }) => isIntersecting)) return;
      view.disconnect();
      void paginationAdaAjaxCall();
    },
    { rootMargin },
  );
  view.observe(button);
  openAccount().scope.onEnd(() => view.disconnect());
}

export async function paginationAdaAjaxCall(isQuiet = true): Promise<void> {
  const button = moreButton();
  const open = openAccount();
  if (!button || button.ariaBusy || !open.details) return;
  // Disabled, it would lose the focus of who comes to it just now.
  button.ariaBusy = 'true';
  const after = open.details.transactions.at(-1)?.refNo;
  const step = bankStep('accountDetails/ktro_ada_nextTransactions', 'nextTransactions', {
    ...open.which,
    after,
  });
  const outcome = await telling(askOfAccount(step, { isQuiet }), 'transactions');
  button.ariaBusy = null;
  // A list that was drawn anew meanwhile has asked for itself.
  if (!button.isConnected) return;
  if (outcome.kind === 'refused' && outcome.why.errorMsg) showAjaxErrorPopup('', outcome.why.errorMsg);
  if (outcome.kind !== 'done') return;

  const { pendingTransactions, transactions: known } = open.details;
  const transactions = postingsIn(outcome.reply.transactions, [...pendingTransactions, ...known]);
  const paginationFlag = outcome.reply.paginationFlag === 'Y' ? 'Y' : 'N';
  open.details = { ...open.details, transactions: [...known, ...transactions], paginationFlag };
  // The rows before them stay as they are, with the focus that one may have.
  const holder = document.createElement('div');
  showMarkup(holder, renderList(transactions.map((one) => viewOf(one))));
  const first = holder.querySelector('button');
  button.previousElementSibling?.append(...holder.children);
  if (paginationFlag === 'Y') return watchEndOfList();
  if (button === document.activeElement) first?.focus({ preventScroll: true });
  button.remove();
  pages.keepFocus();
}

bind(document, { 'tap #moreTransactions': () => void paginationAdaAjaxCall() });
