/** Cards that a partner's customers get together, so that they can be activated together. */
import { accountView } from '#legacy/runtime/profile/account-list';
import { notPossibleHere, showRefusal } from '#legacy/runtime/steps/send';
import { elementWithId } from '#legacy/toolkit/elements';
import '../shared/card-list';
import { type Next, road, show } from './flow';
import renderCards from './partner-cards.hbs';

export function showPartnerCards({ partnerCards }: Next): void {
  // A missing list and an empty one both end in a refusal, before road.state.listed is touched.
  if (!partnerCards?.length) return showRefusal(notPossibleHere());
  // The ids of the ticked boxes are looked up here on confirming, so the list has to be in place
  // before the step shows.
  road.state.listed = partnerCards;
  const cards = partnerCards.map((card) => ({ ...accountView(card), id: card.accountId }));
  show('crda-cardActivationCostcoList', renderCards({ cards }));
}

/**
 * Queried on every call, since the step may have been drawn anew in between.
 */
const boxes = () => [...document.querySelectorAll<HTMLInputElement>('.costcoCardMultiActivation')];

export const chosenCards = (): string[] =>
  boxes()
    .filter(({ checked }) => checked)
    .map(({ value }) => value);

export function costcoSelectAll(all: HTMLElement): void {
  for (const box of boxes()) box.checked = (all as HTMLInputElement).checked;
  // Setting checked from code fires no change event, so the button has to be brought up to date
  // here.
  costcoCardMultiActivation();
}

export function costcoCardMultiActivation(): void {
  const all = elementWithId('costcoSelectAll', HTMLInputElement);
  const button = elementWithId('crda-costco-confirm', HTMLButtonElement);
  // With two of three boxes ticked the box for all is cleared while the button works; with none
  // ticked the button is disabled as well.
  if (all) all.checked = boxes().every(({ checked }) => checked);
  if (button) button.disabled = chosenCards().length === 0;
}
