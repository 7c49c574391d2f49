/** Lets a signed-on customer choose another password. */
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { bind, elementWithId } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import { inputEventBinding } from '../../runtime/fields/controls';
import { HomeIconClick } from '../../runtime/navigation/home';
import { blockPage } from '../../runtime/page/loader';
import { showAjaxErrorPopup } from '../../runtime/page/network';
import renderForm from './change.hbs';
import renderDone from './changed.hbs';
import { callFlow, sendPasswords } from './flow';
import { isAcceptable, renderInlineTips } from './rules';

/** The new password meets the rules. */
const page = globalThis as { newPwdFlag?: boolean };

const field = (id: string) => elementWithId(id, HTMLInputElement);
const valueOf = (id: string) => field(id)?.value ?? '';

export function open(): void {
  blockPage();
  callFlow('changePassword', {}, (reply) => draw(problemIn(reply)));
}

const problemIn = ({ status, errorMsg }: FlowReply) =>
  status === 'success' ? '' : errorMsg || KT.getErrorMsg().TempDelay.message;

function draw(problem: string): void {
  const place = document.getElementById('changepassword-redirect');
  const maxLength = KT.getSignonRules().uidRules.passwordMaxLength;
  if (!place) return showAjaxErrorPopup('', problem);
  showMarkup(place, renderForm({ problem, maxLength }));
  inputEventBinding({ inputType: 'input', scrollEle: '.changepassword' });
  typePassword();
}

function typePassword(): void {
  const password = field('newPwd');
  if (!password) return;
  renderInlineTips(password);
  page.newPwdFlag = isAcceptable(password.value);
  toEnable();
}

/** What counts is how the fields stand now, not what was right when the customer left them. */
function toEnable(): void {
  const button = elementWithId('chgPwdSaveBtn', HTMLButtonElement);
  const isSame = valueOf('newPwd') === valueOf('confirmPwd');
  if (isSame) tellMismatch();
  if (button) button.disabled = !(isSame && isAcceptable(valueOf('newPwd')) && valueOf('currentPwd'));
}

/** One message is enough: under the field that was typed last. */
function tellMismatch(place?: 'currentPwdErrorMsg' | 'chnagepwdErrorDiv'): void {
  for (const area of document.querySelectorAll('#currentPwdErrorMsg, .chnagepwdErrorDiv')) {
    const isHere = place !== undefined && area.matches(`#${place}, .${place}`);
    area.classList.toggle('displayNone', !isHere);
    area.replaceChildren(isHere ? (KT.chgPwdContent()?.errorPopup.pwdErrorMessage ?? '') : '');
  }
}

/** Nothing is compared before the customer has typed the password twice. */
function checkNewPwd({ value }: HTMLInputElement): void {
  const repeated = valueOf('confirmPwd');
  if (page.newPwdFlag && repeated && repeated !== value) tellMismatch('currentPwdErrorMsg');
  toEnable();
}

function checkConfirmPassword({ value }: HTMLInputElement): void {
  if (!value || value !== valueOf('newPwd')) tellMismatch('chnagepwdErrorDiv');
  toEnable();
}

function changePwdTips(icon: HTMLElement): void {
  const isOpen = icon.classList.toggle('helpIconSelected');
  icon.classList.toggle('helpIconImageStc', !isOpen);
  icon.ariaExpanded = String(isOpen);
  const help = icon.closest('.changepassword-padding')?.querySelector('.commonHelpMsg');
  help?.classList.toggle('noDisplay', !isOpen);
}

function save(event: Event): void {
  event.preventDefault();
  const passwords = { currentPassword: valueOf('currentPwd'), newPassword: valueOf('newPwd') };
  void sendPasswords('changePassword', passwords, take);
}

function take(reply: FlowReply): void {
  const problem = problemIn(reply);
  if (problem) return draw(problem);
  const place = document.getElementById('changepassword-redirect');
  if (place) showMarkup(place, renderDone({}));
}

/** Nothing that was typed stays behind. */
function forget(place: HTMLElement): void {
  for (const input of place.querySelectorAll('input')) input.value = '';
  typePassword();
}

const typed = (use: (field: HTMLInputElement) => void) => (element: HTMLElement) => {
  if (element instanceof HTMLInputElement) use(element);
};

bind(document, {
  'input #newPwd': typePassword,
  'input #currentPwd, #confirmPwd': toEnable,
  'change #newPwd': typed(checkNewPwd),
  'change #confirmPwd': typed(checkConfirmPassword),
  'pagehide #changepassword-redirect': forget,
  'tap .helpPresent': changePwdTips,
  'tap #chgPwdSaveBtn': (_, event) => save(event),
  'tap #chgPwdBack, #chgPwdDoneBtn': HomeIconClick,
});
