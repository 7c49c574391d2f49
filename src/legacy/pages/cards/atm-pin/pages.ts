/** Gives a card another PIN. */
import '#legacy/runtime/steps/steps';
import type { StepReply } from '#bank/calls';
import type { Having } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { commonLogger } from '#legacy/runtime/log/log';
import { HomeIconClick, returnToApp } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { accountView } from '#legacy/runtime/profile/account-list';
import { type Account, accountsOr, activeCards, activeDebitCards } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { emptyFields, enteredIn, follow, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { newPinFields, pinInput } from '#legacy/runtime/steps/pins';
import { accountLabel, fillIn, noValue } from '#base/text';
import '../shared/card-list';
import renderCards from './cards.hbs';
import renderChange from './change.hbs';
import { texts } from './texts';

const page = 'kettro-pinReset';

interface Card extends Account {
  /** The bank knows the customer by it. For other cards it sends him a code. */
  readonly isCurrentPinAsked?: boolean;
}

/**
 * The id is required because it finds the card from whose page the customer came, and goes to the
 * bank as `cardUUID`.
 */
type Cards = readonly Having<'accountId', Card>[];

/**
 * Where the bank lists no cards, those of the profile stand in, debit cards first.
 */
const cardsIn = ({ cards }: StepReply<'pinReset/ktro_atmpin_initPin', 'initATM'>): Cards =>
  accountsOr<Card>(cards, () => [...activeDebitCards(), ...activeCards()]);

interface PinReset {
  readonly flow: FormFlow<'pinReset'>;
  cards: Cards;
  chosen?: Cards[number];
  /** There is only one card to choose, or the customer has come from its page. */
  isSkipATMPinLanding: boolean;
}

const road = new Road([page], (scope): PinReset => ({
  flow: new FormFlow('pinReset', scope),
  cards: [],
  isSkipATMPinLanding: false,
}));

/**
 * Asks the bank for the cards, then shows the PIN form if one card is settled, else the list.
 * `cardId` may be anything: it is only compared, so an id that isn't listed leaves the choice to
 * the customer.
 */
export function initPinResetOption(cardId?: unknown): Promise<void> {
  commonLogger('Rest ATM PIN page Opens');
  road.end();
  const step = bankStep('pinReset/ktro_atmpin_initPin', 'initATM', {});
  return begin(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) => {
    const cards = cardsIn(reply);
    // No other takes the place of a card from whose page the customer has come.
    const chosen = cards.findIndex(({ accountId }) => (cardId ? accountId === cardId : cards.length === 1));
    // Index 0 counts as found, -1 does not. One card and no `cardId` gives 0 and skips the list;
    // three cards and no `cardId` give -1, and so does an empty list.
    const isSkipATMPinLanding = chosen >= 0;
    // Stored before `choose` runs, which looks the card up in `road.state.cards`. The way back
    // reads the flag later.
    Object.assign(road.state, { cards, isSkipATMPinLanding });
    browserFunc.setHashValue('resetAtmPin');
    if (isSkipATMPinLanding) return choose(chosen);
    showSteps(page, renderCards({ cards: cards.map(accountView), listed: reply.cards }));
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.siteCatalystSelectATMCard);
  });
}

/** Where the bank doesn't say whether it asks for it, that is the customer's to know. */
const currentPinFields = ({ isCurrentPinAsked }: Card) => {
  const field = { id: 'current-atm-pin', label: texts.currentPin, input: pinInput };
  // Compared with undefined and not just tested for being falsy: false means that the bank doesn't
  // ask, and then the field is left out altogether.
  if (isCurrentPinAsked === undefined) return [{ ...field, isOptional: true, help: texts.ifYouHaveOne }];
  return isCurrentPinAsked ? [field] : [];
};
const newPins = newPinFields('new-atm-pin', 'confirm-atm-pin');

/**
 * The index counts in `road.state.cards`, so `data-card` has to follow that order. One outside the
 * list, or NaN from a `data-card` that is no number, finds no card and leaves the step as it is.
 */
function choose(index: number): void {
  const card = road.state.cards[index];
  if (!card) return;
  road.state.chosen = card;
  const fields = [...currentPinFields(card), ...newPins];
  showSteps(page, renderChange({ card: accountView(card), fields }));
}

const changeStep = () => document.getElementById('atm-pin-change-page');
const emptyPins = () => emptyFields(changeStep(), '[data-secret]');

function proceedPinChange(): void {
  const { flow, chosen } = road.state;
  if (!chosen) return;
  // The secrets are read while this call is being built, so the fields may be emptied only after
  // it. The other way round there would be no PIN left to read.
  const sending = flow.submit({
    ...bankStep('pinReset/ktro_atmpin_changePin', 'changePIN', { cardUUID: chosen.accountId }),
    secrets: enteredIn('atm-eid-param').secrets,
    viewmode: 'popup',
    whereToLook: texts.whereToLook,
    isWhole: true,
  });
  // Whatever the bank answers, the page has no more use for them.
  emptyPins();
  void follow(
    sending,
    () =>
      showResult(page, {
        id: 'atm-pin-change-confirm-page',
        title: texts.changed,
        text: fillIn(texts.useNewPin, { card: accountLabel(chosen) || noValue }),
        button: 'pinResetDone',
      }),
    (refusal) => {
      // The fields are empty by now and the PINs must be typed again, so the first one gets the
      // focus. `preventScroll` keeps the page from jumping to it.
      showRefusal(refusal);
      changeStep()?.querySelector<HTMLElement>('[data-secret]')?.focus({ preventScroll: true });
    },
  );
}

/**
 * Whoever skipped the list has none to go back to and is taken home. Everybody else sees it again,
 * under the hash that was set on opening.
 */
function backToAtmLandingPage(): void {
  emptyPins();
  if (road.state.isSkipATMPinLanding) return HomeIconClick();
  goToStep('atm-pin-landing-page', 'reverse');
  browserFunc.setHashValue('resetAtmPin');
}

/**
 * The PINs go first, whichever way the customer leaves. Outside the app, cancelling does the same
 * as going back.
 */
function cancelPinReset(): void {
  emptyPins();
  if (KT.presignon.getIsT58App()) returnToApp();
  else backToAtmLandingPage();
}

bind(document, {
  'tap #atm-pin-landing-page [data-card]': ({ dataset }) => choose(Number(dataset['card'])),
  'tap #pin-reset-continue': proceedPinChange,
  'tap .pin-reset-main-back-btn': backToAtmLandingPage,
  'tap .pin-reset-cancel': cancelPinReset,
  'tap .pin-reset-leave, #pinResetDone': HomeIconClick,
});
