/** What the customer should look at: cards that wait for him, and the alerts that he can have. */
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { openEntry } from '#legacy/runtime/links/entries';
import { carousel } from '#legacy/runtime/page/carousel';
import { onDemand } from '#legacy/runtime/page/on-demand';
import {
  type Account,
  accountsIn,
  type CustomerProfile,
  customerProfile,
} from '#legacy/runtime/profile/profile';
import type { Rendered } from '#legacy/toolkit/templates';
import render from './alerts.hbs';
import { texts } from './texts';

interface Alert {
  readonly text: string;
  readonly action: string;
  readonly open: () => void;
}

const withActivation = onDemand(() => import('./activate-card'));

/** To pages that lead back here. */
function leaveFor(entry: string): void {
  window.isAccountSummaryAlertClicked = true;
  openEntry(entry);
}

/** By the bank's code for the state of a card. */
const waitingCards: Readonly<Record<string, (card: Account) => Alert>> = {
  NOC: ({ accountName: card }) => ({
    text: fillIn(texts.cardIsNew, { card }),
    action: texts.activateNewCard,
    open: () => leaveFor('CRDA'),
  }),
  DORM: (card) => ({
    text: fillIn(texts.cardSleeps, { card: card.accountName }),
    action: texts.activateCard,
    open: () => withActivation(({ activateCard }) => void activateCard(card)),
  }),
};

const pushAlerts: Alert = {
  text: texts.pushAlerts,
  action: texts.chooseAlerts,
  open: () => leaveFor('PSN'),
};

function alertsFor(profile: CustomerProfile): readonly Alert[] {
  const cards = accountsIn(profile).flatMap(
    (card) => waitingCards[card.productAccountStatusCode ?? '']?.(card) ?? [],
  );
  return KT.getIsPushNotificationTurnedOn() === 'true' ? [...cards, pushAlerts] : cards;
}

export function renderAlerts(profile: CustomerProfile): Rendered {
  const alerts = alertsFor(profile);
  return render({ alerts, hasMore: alerts.length > 1 });
}

export const openAlert = ({ dataset }: HTMLElement): void =>
  alertsFor(customerProfile() ?? {})[Number(dataset['alert'])]?.open();

/** Lays them out side by side, the first in front. */
export function layOutAlerts(): void {
  const elementWidth = document.getElementById('as-alert-frame')?.clientWidth;
  if (!elementWidth) return;
  carousel.setContents({
    parentDiv: 'as-alert-frame',
    swippedElement: 'as-alert-strip',
    indicationDiv: 'as-alert-dots',
    elementWidth,
  });
}

export function showAlerts(): void {
  setOpen(true);
  layOutAlerts();
}

export const hideAlertMsg = (): void => setOpen(false);

/** Whoever uses the keyboard goes on with what has taken the place of what he pressed. */
function setOpen(isOpen: boolean): void {
  const area = document.querySelector<HTMLElement>('.as-alert-area');
  const button = document.querySelector<HTMLElement>('.as-alert-btn');
  if (!area || !button) return;
  area.hidden = !isOpen;
  button.hidden = isOpen;
  (isOpen ? area.querySelector<HTMLElement>('[data-alert]') : button)?.focus();
}
