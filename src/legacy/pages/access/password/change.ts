/** Lets a signed-on customer choose another password. */
import '#legacy/runtime/steps/steps';
import { KT } from '#legacy/record/record';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { browserFunc } from '#legacy/runtime/page/address';
import { follow } from '#legacy/runtime/steps/send';
import { bind, elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { inputEventBinding } from '#legacy/runtime/fields/controls';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import renderForm from './change.hbs';
import renderDone from './changed.hbs';
import { isAcceptable, renderInlineTips } from './rules';
import { texts } from './texts';

const page = 'changepassword-redirect';
const screen = 'changePassword/ktro_password_changePassword';

const road = new Road([page], (scope) => ({
  flow: new FormFlow('changePassword', scope),
}));

export function open(): Promise<void> {
  // Ends what is left of an earlier visit before road.state is read for the flow that asks for
  // this one.
  road.end();
  const start = bankStep(screen, '', {});
  return follow(road.state.flow.ask({ ...start, viewmode: 'page' }), () => {
    showPage(page);
    browserFunc.setHashValue('changePassword');
    draw('');
  });
}

/**
 * Draws the form from scratch: with no problem on opening, with the bank's message after a
 * refusal. typePassword has to come last, because the hint, the strength and the state of the
 * button are set on elements that exist only once the markup is in place.
 */
function draw(problem: string): void {
  const place = document.getElementById(page);
  const maxLength = KT.getSignonRules().uidRules.passwordMaxLength;
  if (!place) return;
  showMarkup(place, renderForm({ problem, maxLength }));
  inputEventBinding({ inputType: 'input', scrollEle: '.changepassword' });
  typePassword();
}

function typePassword(): void {
  const password = elementWithId('newPwd', HTMLInputElement);
  if (!password) return;
  renderInlineTips(password);
  toEnable();
}

/** What counts is how the fields stand now, not what was right when the customer left them. */
function toEnable(): void {
  const button = elementWithId('chgPwdSaveBtn', HTMLButtonElement);
  const isSame = fieldValue('newPwd') === fieldValue('confirmPwd');
  // Two empty fields are the same too, so a message goes away then as well, while the button stays
  // disabled because isAcceptable refuses an empty password.
  if (isSame) tellMismatch();
  // With abcdefg7 in both fields and a current password, this gives false if the rules are met.
  // Without a current password the chain ends in an empty string, which the negation turns into
  // true.
  if (button) button.disabled = !(isSame && isAcceptable(fieldValue('newPwd')) && fieldValue('currentPwd'));
}

/** One message is enough: under the field that was typed last. */
function tellMismatch(place?: 'currentPwdErrorMsg' | 'chnagepwdErrorDiv'): void {
  for (const area of document.querySelectorAll('#currentPwdErrorMsg, .chnagepwdErrorDiv')) {
    // One area is found by its id and the other by its class, hence both selectors. Without a
    // place neither matches, and both are emptied and hidden.
    const isHere = place !== undefined && area.matches(`#${place}, .${place}`);
    area.classList.toggle('displayNone', !isHere);
    area.replaceChildren(isHere ? (KT.chgPwdContent()?.errorPopup?.pwdErrorMessage ?? '') : '');
  }
}

/** Nothing is compared before the customer has typed the password twice. */
function checkNewPwd({ value }: HTMLInputElement): void {
  const repeated = fieldValue('confirmPwd');
  // While the new password still breaks a rule, the hint speaks for it and no mismatch is shown.
  if (isAcceptable(value) && repeated && repeated !== value) tellMismatch('currentPwdErrorMsg');
  toEnable();
}

function checkConfirmPassword({ value }: HTMLInputElement): void {
  // An empty repetition counts as a mismatch, but if the new password is empty as well, toEnable
  // finds the two equal and clears the message again.
  if (!value || value !== fieldValue('newPwd')) tellMismatch('chnagepwdErrorDiv');
  toEnable();
}

function changePwdTips(icon: HTMLElement): void {
  const help = icon.closest('.changepassword-padding')?.querySelector<HTMLElement>('.commonHelpMsg');
  if (!help) return;
  help.hidden = !help.hidden;
  // Read after the toggle, so it is "true" exactly while the help shows.
  icon.ariaExpanded = String(!help.hidden);
}

function save(): Promise<void> {
  // Both are read at the tap. Sealing takes its time, and what is typed meanwhile does not change
  // what is sent.
  const [current, next] = [fieldValue('currentPwd'), fieldValue('newPwd')];
  const step = bankStep(screen, 'submit', {}, async () => ({
    currentPassword: await sealPassword(current),
    newPassword: await sealPassword(next),
  }));
  const sending = road.state.flow.submit({ ...step, whereToLook: texts.whereToLook });
  return follow(sending, showSaved, ({ errorMsg }) => {
    // Drawing replaces the fields, so the focus can be set only afterwards, on the new one.
    draw(errorMsg);
    elementWithId('currentPwd', HTMLInputElement)?.focus();
  });
}

function showSaved(): void {
  const place = document.getElementById(page);
  if (!place) return;
  showMarkup(place, renderDone({}));
  place.focus();
}

const typed = (use: (field: HTMLInputElement) => void) => (element: HTMLElement) => {
  if (element instanceof HTMLInputElement) use(element);
};

// Bound to the document because each draw replaces the form. Typing updates the hint and the
// button at once; the two passwords are compared aloud only on change, when a field is finished.
bind(document, {
  'input #newPwd': typePassword,
  'input #currentPwd, #confirmPwd': toEnable,
  'change #newPwd': typed(checkNewPwd),
  'change #confirmPwd': typed(checkConfirmPassword),
  'tap .helpPresent': changePwdTips,
  'tap #chgPwdSaveBtn': (_, event) => {
    // The browser would send the form by itself.
    event.preventDefault();
    void save();
  },
  'tap #chgPwdBack, #chgPwdDoneBtn': HomeIconClick,
});
