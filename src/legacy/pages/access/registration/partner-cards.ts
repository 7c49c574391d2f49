/** Holders of a partner's cards say who else has one, and who of them may register. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { type Rendered, showMarkup } from '#legacy/toolkit/templates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { clearFields, go, road, tell } from './flow';
import renderGranted from './granted-cards.hbs';
import renderCards from './partner-cards.hbs';
import { texts } from './texts';

interface PartnerCard {
  readonly cardUuid: string;
  readonly emailId?: string;
}

interface PartnerCards extends FlowReply {
  readonly OtherCardList?: readonly PartnerCard[];
}

const others = road.keep((): { cards: readonly PartnerCard[] } => ({ cards: [] }));

const mailId = ({ cardUuid }: PartnerCard) => `mail-${cardUuid}`;

/** The bank gives them no names. */
const numbered = (cards: readonly PartnerCard[]) =>
  cards.map((card, place) => ({ ...card, title: fillIn(texts.cardInList, { number: String(place + 1) }) }));

const mailField = (card: PartnerCard) => ({
  id: mailId(card),
  label: texts.mailAddress,
  input: { type: 'email', autocomplete: 'off', autocapitalize: 'none', maxlength: 100 },
});

/** What follows the questions. Most customers have no partner's card. */
export const sendQuestions = (): void =>
  tell('questions', (reply) => {
    clearFields();
    displayCostoCrdaPage(reply);
  });

export function displayCostoCrdaPage(reply: PartnerCards): void {
  if (reply.transID === 'multiCardActivation') {
    others().cards = reply.OtherCardList ?? [];
    draw(
      'regCosctoCards',
      renderCards({
        OtherCardList: numbered(others().cards).map((card) => ({ ...card, mail: mailField(card) })),
      }),
    );
    go('regCosctoCrda');
    enableDisableContinueBtn('regCosctoCrda', 'regCosctoBtn');
  } else if (reply.transID === 'grantOnlineAccess') {
    draw('regGrantCards', renderGranted({ OtherCardList: numbered(reply.OtherCardList ?? others().cards) }));
    go('regGrantAccess');
  } else go('regEnroll');
}

/** Takes over the addresses that the customer has filled in. */
export function navigateCosctoGrandData(): void {
  others().cards = others().cards.map((card) => ({
    ...card,
    emailId: card.emailId || fieldWithId(mailId(card))?.value,
  }));
}

export function sendCards(): void {
  navigateCosctoGrandData();
  tell('partnerCards', displayCostoCrdaPage);
}

export const grantAccess = (): void => tell('grantAccess', displayCostoCrdaPage);

function draw(id: string, markup: Rendered): void {
  const place = document.getElementById(id);
  if (place) showMarkup(place, markup);
}
