/** Holders of a partner's cards say who else has one, and who of them may register. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { fillInName } from '#base/text';
import { type Having, listedOrNone } from '#base/told';
import { elementWithId } from '#legacy/toolkit/elements';
import { type Rendered, showMarkup } from '#legacy/toolkit/templates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { formStep } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { clearFields, form, go, road, tell } from './flow';
import renderGranted from './granted-cards.hbs';
import renderCards from './partner-cards.hbs';
import { texts } from './texts';

const screen = 'regform/ktro_reg_questions';

type PartnerCards = FormReply & StepReply<typeof screen, 'questions'>;
type PartnerCard = Having<'cardUuid', EntryOf<PartnerCards['OtherCardList']>>;

/**
 * Outlives the step with the addresses, because the reply that asks for the grants may come
 * without a list.
 */
const others = road.keep((): { cards: readonly PartnerCard[] } => ({ cards: [] }));

/**
 * Used both to draw a field and to find it again, so the two can't drift apart.
 */
const mailId = ({ cardUuid }: PartnerCard) => `mail-${cardUuid}`;

/** The bank gives them no names. */
const numbered = (cards: readonly PartnerCard[]) =>
  cards.map((card, place) => ({
    ...card,
    title: fillInName(texts.cardInList, { number: String(place + 1) }),
  }));

/**
 * Optional one by one, since a single address will do. That at least one is there is up to
 * watchAddresses.
 */
const mailField = (card: PartnerCard) => ({
  id: mailId(card),
  label: texts.mailAddress,
  isOptional: true,
  input: { type: 'email', autocomplete: 'off', autocapitalize: 'none', maxlength: 100 },
});

/** What follows the questions. Most customers have no partner's card. */
export const sendQuestions = (): void =>
  tell(formStep(screen, 'questions', form), (reply) => {
    clearFields();
    displayCostoCrdaPage(reply);
  });

export function displayCostoCrdaPage(reply: PartnerCards): void {
  const cards = listedOrNone('cardUuid', reply.OtherCardList);
  // The bank's transID decides what comes next, also after sendCards and grantAccess, which return
  // here. Any other value, or none, leads on to the terms.
  if (reply.transID === 'multiCardActivation') {
    // Kept before watchAddresses runs below, which looks for the fields of these cards.
    others().cards = cards;
    draw(
      'regCosctoCards',
      renderCards({
        OtherCardList: numbered(cards).map((card) => ({ ...card, mail: mailField(card) })),
      }),
    );
    go('regCosctoCrda');
    watchAddresses();
  } else if (reply.transID === 'grantOnlineAccess') {
    // The bank's list goes first. If it is empty and two cards were kept, those two are shown as
    // numbers 1 and 2.
    draw(
      'regGrantCards',
      renderGranted({ OtherCardList: numbered(cards.length > 0 ? cards : others().cards) }),
    );
    go('regGrantAccess');
  } else go('regEnroll');
}

/** One address is enough. Who of the others may register can be said later. */
export function watchAddresses(): void {
  // The general check comes first and the one below can only disable. In the other order the
  // general check could enable the button again. With two empty fields it is disabled; with one
  // filled, the general result stands.
  enableDisableContinueBtn('regCosctoCrda', 'regCosctoBtn');
  const button = elementWithId('regCosctoBtn', HTMLButtonElement);
  const fields = others().cards.flatMap((card) => fieldWithId(mailId(card)) ?? []);
  if (button && fields.length > 0 && !fields.some(({ value }) => value)) button.disabled = true;
}

/** Takes over the addresses that the customer has filled in. */
export function navigateCosctoGrandData(): void {
  // An address that the card already has wins over the field. An empty field gives undefined, not
  // ''.
  others().cards = others().cards.map((card) => ({
    ...card,
    emailId: card.emailId || fieldWithId(mailId(card))?.value || undefined,
  }));
}

export function sendCards(): void {
  // Read while the fields are still there, so that the kept cards have their addresses if the next
  // step falls back on them.
  navigateCosctoGrandData();
  tell(formStep('regform/ktro_reg_partnerCards', 'partnerCards', form), displayCostoCrdaPage);
}

export const grantAccess = (): void =>
  tell(formStep('regform/ktro_reg_grantAccess', 'grantAccess', form), displayCostoCrdaPage);

function draw(id: string, markup: Rendered): void {
  const place = document.getElementById(id);
  if (place) showMarkup(place, markup);
}
