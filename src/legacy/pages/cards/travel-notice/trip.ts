/** Asks for a new trip: with which card, who, where to, when, and on what budget. */
import type { StepReply } from '#bank/calls';
import { type Day, today } from '#base/days';
import { onlyOne } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { elementWithId, fillFields } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { showTrashIcon } from './deleting';
import {
  cardsIn,
  getNamesFromCard,
  openEnded,
  type Place,
  type TravelCard,
  type Traveller,
  type Trip,
} from './notice';
import renderPlaces from './places.hbs';
import { road, sliding } from './road';
import { texts } from './texts';
import renderTravellers from './travellers.hbs';
import render from './trip.hbs';

const cardScreen = 'addCardTravelNotify/ktro_common_noForm';

/** Begins with an empty form. */
export function addTrip(): void {
  road.state.places = [];
  draw('tvlNT-ADDTarget', render({ currency: KT.getMoneyFormat().currency }));
  offerDays('trvlStart', { title: texts.firstDay, days: () => ({ earliest: today() }), take: keepOrder });
  offerDays('trvlEnd', { title: texts.lastDay, days: () => ({ earliest: textIn('trvlStart') || today() }) });
  drawPlaces();
  initAddNewTravel();
}

/** Lets the customer choose a card. What he has told of the trip already stays. */
export function initAddNewTravel(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.TravelNTSelectCard.replace('<<Card Type>>', 'Card'));
  void follow(road.state.flow.ask({ ...bankStep(cardScreen, '', {}), ...sliding }), serverCallBack);
}

function serverCallBack(reply: StepReply<typeof cardScreen, ''>): void {
  const told = cardsIn(reply);
  const cards = told ?? [];
  road.state.cards = cards;
  fillFields({ raceFlag: reply.raceFlag });
  setPicked('trvlCard', '');
  drawTravellers([]);
  goToStep('travelNTAddNew');
  offerOptions('trvlCard', {
    title: texts.whichCard,
    options: told?.map(({ cardNo: value, cardName: label, cardMaskedNo: note }) => ({ value, label, note })),
    chosen: cardFrom(road.state.cardMaskedNo, cards)?.cardNo,
    take: (chosen) => cards.filter(({ cardNo }) => cardNo === chosen).forEach(initNameTravelNotify),
  });
  // He would like another one now.
  road.state.cardMaskedNo = undefined;
}

/** The bank and the profile may hide the same number in two ways. Its last digits stay, unless several cards share them. */
const cardFrom = (masked = '', cards: readonly TravelCard[]) =>
  masked
    ? onlyOne(cards.filter(({ cardMaskedNo }) => cardMaskedNo.slice(-4) === masked.slice(-4)))
    : undefined;

function initNameTravelNotify({ cardNo, cardName }: TravelCard): void {
  drawTravellers([]);
  const card = { CardNum: cardNo, CardName: cardName };
  const step = bankStep('nameTravelNotify/ktro_common_noForm', 'getNameTravelNotify', card);
  void follow(road.state.flow.ask({ ...step, ...sliding }), (reply) => {
    const travellers = getNamesFromCard(reply);
    drawTravellers(travellers, travellers.length > 0);
  });
}

/** Where the bank names nobody, nobody can be chosen. */
function drawTravellers(travellers: readonly Traveller[], isChoice = true): void {
  const choice = fieldWithId('trvlTravellers');
  if (choice) choice.required = isChoice;
  draw('trvlNames', renderTravellers({ travellers }));
  const names = elementWithId('trvlNames', HTMLElement);
  if (names) names.hidden = travellers.length === 0;
  chooseTravellers();
}

const chosenTravellers = () =>
  [...document.querySelectorAll<HTMLInputElement>('#trvlNames :checked')].map(({ value }) => value);

/** The step goes on once somebody travels, somewhere. */
export const chooseTravellers = (): void => setPicked('trvlTravellers', chosenTravellers().join());

function drawPlaces(): void {
  const { places } = road.state;
  draw('destination', renderPlaces({ places }));
  setPicked('trvlPlaces', places.map(({ code }) => code).join());
  const budget = fieldWithId('trvlBudget');
  if (budget) budget.disabled = places.length === 0;
  const whyLocked = elementWithId('trvlBudgetHelp', HTMLElement);
  if (whyLocked) whyLocked.hidden = places.length > 0;
}

/** Puts the place where the customer has tapped: at the end, or in place of another. */
export function setPlace(place: Place, index: number): void {
  const others = road.state.places.toSpliced(index, 1).filter(({ code }) => code !== place.code);
  road.state.places = others.toSpliced(index, 0, place);
  drawPlaces();
}

export function deleteCountry(button: HTMLElement): void {
  road.state.places = road.state.places.toSpliced(lineOf(button), 1);
  drawPlaces();
  const label = elementWithId('delLabelAdd', HTMLElement);
  if (label && road.state.places.length > 0) showTrashIcon(label);
}

/** Its place in the list. */
export const lineOf = (element: Element): number => {
  const line = element.closest('li');
  return [...(line?.parentElement?.children ?? [])].findIndex((one) => one === line);
};

/** A trip ends no sooner than it begins. */
function keepOrder(start: Day): void {
  if (textIn('trvlEnd') < start) pickDay('trvlEnd');
}

/** Without a last day there is nothing to choose. */
export function openEnd(): void {
  const end = fieldWithId('trvlEnd');
  if (end) end.disabled = isOpenEnded();
  pickDay('trvlEnd');
}

const isOpenEnded = () => elementWithId('trvlOpenEnd', HTMLInputElement)?.checked === true;

export function populateFormData(): Trip | undefined {
  const { cards, places } = road.state;
  const card = cards.find(({ cardNo }) => cardNo === textIn('trvlCard'));
  return (
    card && {
      card,
      places,
      travellers: chosenTravellers(),
      startDate: textIn('trvlStart'),
      endDate: isOpenEnded() ? openEnded : textIn('trvlEnd'),
      budget: amountIn('trvlBudget'),
    }
  );
}
