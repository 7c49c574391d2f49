/** What a customer has to tell before he gets his user id or a new password. */
import type { EntryOf, StepReply } from '#bank/calls';
import { type Having, listedOrNone } from '#base/told';
import { showMarkup } from '#legacy/toolkit/templates';
import { askedFields } from '#legacy/runtime/steps/asked-fields';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import renderFields from './fields.hbs';
import { road } from './flow';
import renderInput from './input.hbs';
import { renderProgressInd } from './progress';
import { texts } from './texts';

/** The ways to show who one is. */
export type Asked = StepReply<'forgotcreduid/ktro_forgotCred_showForgotUid', ''>;

type AuthType = Having<'fieldGroupKey', EntryOf<Asked['forgotUIDPWdFieldList']>>;

const asked = road.keep((): { authTypes: readonly AuthType[] } => ({ authTypes: [] }));

const steps = {
  userId: { id: 'forgotCredWrap', title: texts.yourUserId },
  // The class tells whose wording messages about the customer's age have.
  password: { id: 'forgotPwdWrap', title: texts.newPassword, buttonClass: 'forgotPwdContinueBtn' },
} as const;

export function drawInput({ forgotUIDPWdFieldList }: Asked): void {
  const place = document.getElementById('forgotInput');
  const { forgotten } = road.state;
  if (!place || !forgotten) return;
  const authTypes = listedOrNone('fieldGroupKey', forgotUIDPWdFieldList);
  asked().authTypes = authTypes;
  showMarkup(place, renderInput({ ...steps[forgotten], isOnlyWay: authTypes.length === 1 }));
  renderProgressInd('showFieldsForForgotPWD', 'forgotPwdWrap');
  const options = authTypes.map((way) => ({ value: way.fieldGroupKey, label: nameOf(way) }));
  const choose = (item: Element) => chooseAuthType(item.querySelector('input')?.value);
  // The list names what the bank gets of it.
  _renderRadio('forgotUserIDMode', options, choose, 1);
}

/** A way that the bank gives no name is called after what it asks for. */
function nameOf({ fieldGroupKey, label, forgotUIDPWdFieldList: fields }: AuthType) {
  const asksFor = askedFields(fields).map((field) => field.label);
  return label || asksFor.filter(Boolean).join(', ') || fieldGroupKey;
}

/** Asks for what belongs to that way. */
export function chooseAuthType(key = ''): void {
  document.querySelector('#forgotInput .notice-bad')?.classList.add('displayNone');
  const container = document.getElementById('forgotCredContainer');
  const chosen = asked().authTypes.find(({ fieldGroupKey }) => fieldGroupKey === key);
  if (container) showMarkup(container, renderFields({ fields: askedFields(chosen?.forgotUIDPWdFieldList) }));
}
