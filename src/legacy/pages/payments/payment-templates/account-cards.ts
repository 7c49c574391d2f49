/**
 * The customer's accounts as cards, of which one shows. He swipes, or presses an arrow; behind the last comes the first.
 *
 *     <div class="account-cards" role="group" id="srcuuid"></div>
 */
import { availableBalance } from '#base/account-balances';
import { isDebt } from '#base/account-states';
import { perSession } from '#base/session';
import { accountView } from '#legacy/runtime/profile/account-list';
import { followBalances, withBalancesNow } from '#legacy/runtime/profile/balances';
import type { Account } from '#legacy/runtime/profile/profile';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import renderCard from './account-card.hbs';
import './account-cards.css';
import render from './account-cards.hbs';

declare module '#legacy/runtime/profile/profile' {
  interface Account {
    /** The least that is due of the card's last statement, with its currency. */
    readonly StmtPayDueAmt?: string;
  }
}

interface Cards {
  accounts: readonly Account[];
  readonly moved: () => void;
  position: number;
}

const shown = perSession(() => new WeakMap<Element, Cards>());

const cardsWithId = (id: string) => {
  const place = document.getElementById(id);
  return place && shown().get(place);
};

/** `moved` hears of each other account that comes to the front. */
export function showAccountCards(
  id: string,
  label: string,
  accounts: readonly Account[],
  { chosen, moved = () => {} }: { readonly chosen?: string; readonly moved?: () => void } = {},
): void {
  const place = document.getElementById(id);
  if (!place) return;
  place.ariaLabel = label;
  showMarkup(place, render({ label, hasOthers: accounts.length > 1 }));
  const position = Math.max(
    0,
    accounts.findIndex(({ accountId }) => accountId === chosen),
  );
  const cards = { accounts, moved, position };
  shown().set(place, cards);
  drawCard(place, cards);
  followBalances(place, () => {
    cards.accounts = withBalancesNow(accounts);
    drawCard(place, cards);
  });
}

function drawCard(place: Element, { accounts, position }: Cards): void {
  const card = place.querySelector('.account-card');
  const account = accounts[position];
  if (!card || !account) return;
  const count = accounts.length;
  // Locked money, and what has still to arrive, can't be paid from there.
  const { amount: balanceValue, currency: balanceCurrency } = availableBalance(account);
  const isShown = balanceValue && !isDebt(account);
  const view = accountView(isShown ? { ...account, balInfo: [{ balanceValue, balanceCurrency }] } : account);
  showMarkup(card, renderCard({ ...view, isSeveral: count > 1, place: position + 1, count }));
}

/** The one that shows. */
export function accountIn(id: string): Account {
  const cards = cardsWithId(id);
  return cards?.accounts[cards.position] ?? {};
}

const move = (count: number) => (element: HTMLElement) => {
  const place = element.closest('.account-cards');
  const cards = place && shown().get(place);
  if (!place || !cards || cards.accounts.length < 2) return;
  const { length } = cards.accounts;
  cards.position = (cards.position + count + length) % length;
  drawCard(place, cards);
  cards.moved();
};

bind(document, {
  'tap .account-cards [data-move="-1"]': move(-1),
  'tap .account-cards [data-move="1"]': move(1),
  'swiperight .account-card': move(-1),
  'swipeleft .account-card': move(1),
});
