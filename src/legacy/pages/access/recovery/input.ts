/** What a customer has to tell before he gets his user id or a new password. */
import type { FlowReply } from '#base/flow';
import { elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { askedField, type AskedField } from '#legacy/runtime/steps/asked-fields';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import renderFields from './fields.hbs';
import { road } from './flow';
import renderInput from './input.hbs';
import { renderProgressInd } from './progress';
import { texts } from './texts';

/** One of the ways to show who one is. */
interface AuthType {
  readonly fieldGroupKey: string;
  readonly label: string;
  readonly forgotUIDPWdFieldList: readonly AskedField[];
}

export interface Asked extends FlowReply {
  readonly forgotUIDPWdFieldList?: readonly AuthType[];
}

const asked = road.keep((): { authTypes: readonly AuthType[] } => ({ authTypes: [] }));

const steps = {
  userId: { id: 'forgotCredWrap', title: texts.yourUserId },
  // The class tells whose wording messages about the customer's age have.
  password: { id: 'forgotPwdWrap', title: texts.newPassword, buttonClass: 'forgotPwdContinueBtn' },
} as const;

export function drawInput({ forgotUIDPWdFieldList: authTypes = [] }: Asked): void {
  const place = document.getElementById('forgotInput');
  const { forgotten } = road.state;
  if (!place || !forgotten) return;
  asked().authTypes = authTypes;
  showMarkup(place, renderInput({ ...steps[forgotten], isOnlyWay: authTypes.length === 1 }));
  renderProgressInd('showFieldsForForgotPWD', 'forgotPwdWrap');
  const options = authTypes.map(({ fieldGroupKey, label }) => ({ value: fieldGroupKey, label }));
  const choose = (item: Element) => chooseAuthType(item.querySelector('input')?.value);
  _renderRadio('forgotAuthTypes', options, choose, 1);
}

/** Asks for what belongs to that way. */
export function chooseAuthType(key = ''): void {
  document.querySelector('#forgotInput .notice-bad')?.classList.add('displayNone');
  const mode = elementWithId('forgotUserIDMode', HTMLInputElement);
  if (mode) mode.value = key;
  const container = document.getElementById('forgotCredContainer');
  const chosen = asked().authTypes.find(({ fieldGroupKey }) => fieldGroupKey === key);
  if (container)
    showMarkup(container, renderFields({ fields: chosen?.forgotUIDPWdFieldList.map(askedField) }));
}
