/** How a customer shows that a card is his. */
import type { EntryOf, StepReply } from '#bank/calls';
import { type FormReply, isRefused } from '#base/flow';
import { type Having, listedOrNone } from '#base/told';
import { lookUp } from '#base/words';
import { KT } from '#legacy/record/record';
import { setClass } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { clearField, fieldWithId } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import type { Choice } from '#legacy/runtime/steps/choices';
import { askedFields } from '#legacy/runtime/steps/asked-fields';
import { formStep, showRefusal } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { clearFields, form, go, type Offer, road, tell } from './flow';
import renderFields from './proof.hbs';
import { keepLists } from './questions';
import { texts } from './texts';

/** The customer's own card, or one that somebody else has had made out to him. */
const CREDITCARDP = 'CREDITCARDP';
const CREDITCARDA = 'CREDITCARDA';

type FieldGroup = Having<'fieldGroupKey', EntryOf<Offer['fieldGroups']>>;

/**
 * Filled by keepGroups and read when a kind of card is chosen. Until then the list is empty and
 * _findByGroupKey gives undefined.
 */
const offered = road.keep((): { groups: readonly FieldGroup[] } => ({ groups: [] }));

export function keepGroups({ fieldGroups }: Offer): void {
  offered().groups = listedOrNone('fieldGroupKey', fieldGroups);
}

/** Where the bank has no list of them, they are those whose details it asks for. */
export function cardKindsIn({ cardKinds }: Offer): readonly Choice[] {
  // The bank's own list wins. An empty result from both sources makes register stop with a
  // message.
  const told = listedOrNone('value', cardKinds);
  if (told.length > 0) return told;
  // Needs keepGroups to have run for the same offer. A group with a key other than the two gets ''
  // from lookUp and is dropped: of CREDITCARDA and some third key, one choice remains, labelled
  // othersCard.
  return offered().groups.flatMap(({ fieldGroupKey: value }) => {
    const label = lookUp({ [CREDITCARDP]: texts.ownCard, [CREDITCARDA]: texts.othersCard }, value, '');
    return label ? [{ value, label }] : [];
  });
}

const _findByGroupKey = (key: string) => offered().groups.find(({ fieldGroupKey }) => fieldGroupKey === key);

/** Shows the fields for the kind of card that was chosen. */
export function checkAccDetail(item: Element): void {
  // An error about the fields shown before no longer fits the new ones.
  setClass('#regAccountDetailsError', 'displayNone', true);
  // Anything but CREDITCARDP counts as CREDITCARDA, even an item without an input.
  const kind = item.querySelector('input')?.value === CREDITCARDP ? CREDITCARDP : CREDITCARDA;
  _renderContainer('iar-newCardsInputContainer', _findByGroupKey(kind));
}

function _renderContainer(containerId: string, group?: FieldGroup): void {
  const container = document.getElementById(containerId);
  if (!container) return;
  const fields = askedFields(group?.fieldList);
  const find = (id: string) => fields.find((field) => field.id === id);
  const zip = find('ZIPCODE');
  // The tax number is only set apart where there is a postcode that it can replace. With ZIPCODE
  // and SSNNO both leave the ordinary fields; with SSNNO alone, `taxNumber` stays undefined and
  // the field is drawn among the others.
  const taxNumber = zip && find('SSNNO');
  showMarkup(
    container,
    renderFields({
      fields: fields.filter((field) => field !== zip && field !== taxNumber),
      hasWord: find('SECURITYWORD'),
      zip,
      taxNumber,
    }),
  );
}

/** Asks for the number that the customer pays his taxes under in place of his postcode. */
export function slideUpSSNTax(): void {
  const zip = fieldWithId('ZIPCODE');
  if (zip) {
    // The form goes along whole, so a postcode typed before would still be sent from the hidden
    // field. Its validator is removed too.
    clearField(zip);
    commonValidatorRemove(zip.id);
  }
  document.getElementById('regZip')?.setAttribute('hidden', '');
  document.getElementById('regTaxNumber')?.removeAttribute('hidden');
  fieldWithId('SSNNO')?.focus();
  // Comes last, because emptying one field and showing another changes whether the customer may
  // continue.
  enableDisableContinueBtn('regAccountDetails', 'regContinueBtn');
}

/** Sends the details. */
export const callBack = (): void =>
  tell(formStep(validation, 'accDetailsValidate', form), (reply) => {
    // Empties the card details and keeps the lists and the user id before the next step is shown.
    regCardDetailsSuccessCallBack(reply);
    showCredentials(reply);
  });

/**
 * Stands below callBack, which reads it only when run, after the module has loaded. The type below
 * needs it as a literal.
 */
const validation = 'regform/ktro_reg_accDetailsValidate';

export type Recognised = StepReply<typeof validation, ''>;

/**
 * Shared by the customer's own details and by regUserPwdProcessFromCrda. The rest of the reply
 * goes to keepLists, which takes only the two lists of questions from it. A reply without a user
 * id leaves the earlier one.
 */
export function regCardDetailsSuccessCallBack({ activeUserId, ...lists }: Recognised): void {
  clearFields();
  keepLists(lists);
  if (activeUserId) KT.signon.userId = activeUserId;
}

/**
 * Masks whatever the market's rule says, unlike maskUserId in the recovery.
 */
export const maskUserID = (userId: string): string => KT.rememberUserIdList.maskUserId(userId);

/** Some customers get their user id by mail only. */
export function showCredentials({ activeUserId = '' }: Recognised): void {
  // Without an id the whole paragraph around each place is hidden, so no sentence is left with a
  // gap in it.
  for (const place of document.querySelectorAll('.regUserId')) {
    place.textContent = maskUserID(activeUserId);
    place.closest('p')?.toggleAttribute('hidden', !activeUserId);
  }
  go('regCredential');
}

/**
 * The same function takes the answer and the refusal. This replaces the usual refuseStep, so a
 * refused hint doesn't move the customer to another step.
 */
export const askForHint = (): void =>
  tell(bankStep('regform/ktro_common_noForm', 'displaySecHint', {}), _getHintMsg, _getHintMsg);

export function _getHintMsg(reply: FormReply & { readonly secHintMessage?: string }): void {
  if (isRefused(reply)) {
    showRefusal(reply);
    showAjaxErrorPopup('', reply.errorMsg);
    return;
  }
  setClass('#regAccountDetailsError', 'displayNone', true);
  // A reply without a message empties the place, so an earlier hint can't stay.
  document.getElementById('regHintText')?.replaceChildren(reply.secHintMessage ?? '');
  showHint(true);
}

export function showHint(isShown: boolean): void {
  setClass('#regHintLink', 'displayNone', isShown);
  setClass('#regHintText, #regHintClose', 'displayNone', !isShown);
  // The control just tapped is now hidden, so the focus moves to the one that took its place.
  document.getElementById(isShown ? 'regHintClose' : 'regHintLink')?.focus();
}
