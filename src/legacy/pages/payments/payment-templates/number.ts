/** Begins a new template: whom it is for, and the number of his account or card. */
import { listedOrNone } from '#base/told';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { emptyFields, follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { cover, enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { commonTexts } from '#legacy/runtime/texts';
import { fillFields } from '#legacy/toolkit/elements';
import '../shared/tabs';
import { showEntry, usualFields } from './entry-form';
import renderKinds from './kinds.hbs';
import renderNumber from './number.hbs';
import { numberField } from './numbers';
import { page, road, screen, steps } from './road';
import { texts } from './texts';

const [account, card] = ['pntt-accNumber', 'pntt-cardNumber'] as const;
/**
 * The second is the payment type under which the customer pays once and no template is made.
 */
const [next, once] = ['pntt-tempCreateSetup-next', 'PT1'] as const;

/** Where the bank tells no kinds apart, the number says enough. */
export function showKinds(): void {
  const paymentTypes = listedOrNone('key', road.state.landing.paymentTypes);
  if (paymentTypes.length > 0) showSteps(page, renderKinds({ paymentTypes }));
  else begin('', steps.landing);
}

export const chooseKind = ({ dataset }: HTMLElement): void =>
  begin(dataset['paymentType'] ?? '', steps.kinds);

const titleFor = (paymentType: string) => (paymentType === once ? texts.payOnce : texts.newTemplate);

function begin(paymentType: string, fromCreateSetup: string): void {
  // The way back in pages.ts reads fromCreateSetup. A template opened earlier is dropped, so that
  // it is not carried into this entry.
  Object.assign(road.state.flowData, { paymentType, fromCreateSetup, template: undefined });
  const hidden = { cover: 'CREDIT_CARD' };
  // An account number has 8 to 20 digits. A card number has exactly 16, since numberField takes
  // the shortest as the longest where none is given.
  const fields = {
    account: numberField({ id: account, label: texts.accountNumber, shortest: 8, longest: 20, ...hidden }),
    card: numberField({ id: card, label: texts.cardNumber, shortest: 16, ...hidden }),
  };
  showSteps(page, renderNumber({ title: titleFor(paymentType), ...fields }));
}

/** What was typed under the other tab is no longer meant. */
export function chooseTab(view: string): void {
  for (const field of [account, card].map(fieldWithId)) if (field) clearField(field);
  turnTo(view);
  // The fields have just been emptied, so the button has to be looked at again.
  enableDisableContinueBtn(steps.number, next);
}

export const clearNumber = (): void => emptyFields(document.getElementById(steps.number));

/**
 * Asks the bank which fields the payment needs, then shows the entry form or, for a card that
 * can't have a template, offers to pay once.
 */
export function sendNumber(): Promise<void> {
  const { flow, flowData } = road.state;
  const numbers = { [account]: textIn(account), [card]: textIn(card) };
  // The card number wins if there is one; chooseTab clears both fields, so normally just one is
  // filled.
  const used = fieldWithId(numbers[card] ? card : account);
  // Keeps the number both as the field displays it and as textIn reads it, for later steps.
  flowData.number = used && { shown: used.value, typed: textIn(used.id) };
  SiteCatalystAPI.pnttPaymentMode = numbers[card] ? 'Card Number' : 'Account Number';
  const step = bankStep(screen, 'setUp', { ...numbers, paymentType: flowData.paymentType });
  flowData.formStep = step;
  return follow(flow.ask({ ...step, viewmode: 'popup' }), ({ fieldType }) => {
    const { paymentType } = flowData;
    const isTemplate = paymentType !== once;
    // Without fields from the bank, a card meant for a template ends here. An account, or a card
    // that is paid once, goes on with the usual fields.
    if (!fieldType && isTemplate && numbers[card]) return offerToPayOnce(numbers[card]);
    showEntry({
      title: titleFor(paymentType),
      fieldType: describedIn(fieldType ?? usualFields),
      back: steps.number,
      isTemplate,
    });
  });
}

/** The bank keeps no template for this card, but it can be paid. */
const offerToPayOnce = (number: string): void =>
  showPopup({
    popupid: 'pnttRedirectToPT1DisplayPopup',
    heading: texts.noTemplate,
    content: texts.noTemplateNote,
    leftLabel: commonTexts.cancel,
    rightLabel: texts.payOnce,
    // The order matters. The number step is drawn anew as a single payment, then the card tab is
    // chosen, which empties both fields; only after that can the number be filled in and covered.
    // The button comes last, as chooseTab judged it by an empty field.
    rightBtnFunc: () =>
      cancelPopup(() => {
        begin(once, steps.landing);
        chooseTab('byCard');
        fillFields({ [card]: number });
        cover(card);
        enableDisableContinueBtn(steps.number, next);
      }),
  });
