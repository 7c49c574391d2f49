/** The sign-on with user id and password. */
import { KT } from '#legacy/record/record';
import { clearText } from '#legacy/runtime/fields/field';
import { elementWithId, fieldValue, fillFields } from '#legacy/toolkit/elements';
import { authenticate } from './authenticate';
import { checkForMinAndMaxCharLength, checkForNullField } from './field-checks';
import { fieldErrors, showArea } from './messages';

const field = (id: string) => elementWithId(id, HTMLInputElement);

export function signOnButtonClick(event: Event): void {
  // The browser would send the form by itself.
  event.preventDefault();
  const username = field('username');
  const password = field('password');
  if (!username || !password) return;
  document.getElementById(fieldErrors)?.classList.add('displayNone');
  const wrong = findWrong(username, password);
  for (const input of [username, password]) input.ariaInvalid = String(input === wrong);
  if (wrong) wrong.focus();
  // Somebody else may have tried his finger since it was typed.
  else void authenticate(clearText(username).trim(), password);
}

/** The first field that has to be mended. What is wrong with it shows by then. */
function findWrong(username: HTMLInputElement, password: HTMLInputElement): HTMLInputElement | undefined {
  const texts = KT.getUidErrorObj();
  const missing = [texts.error1.message, texts.error2.message, texts.error3.message] as const;
  const rules = KT.getSignonRules().uidRules;
  const show = () => void showArea(fieldErrors);
  const hasLength = (input: HTMLInputElement, short: string, long: string, max: number, min: number) =>
    checkForMinAndMaxCharLength(input, short, long, show, fieldErrors, max, min);

  if (!checkForNullField(username, password, ...missing, show, fieldErrors))
    return username.value.trim() ? password : username;
  const { error4: short, error5: long, error7: weak, error8: odd } = texts;
  if (!hasLength(username, short.message, long.message, rules.usernameMaxLength, rules.usernameMinLength))
    return username;
  if (!hasValidCharacters(username.value.trim(), rules.validCharacters, odd.message)) return username;
  if (!hasLength(password, weak.message, weak.message, rules.passwordMaxLength, rules.passwordMinLength))
    return password;
  return undefined;
}

function hasValidCharacters(text: string, character: string, message: string): boolean {
  const isValid = new RegExp(`^(${character})*$`).test(text);
  if (!isValid) showArea(fieldErrors)?.replaceChildren(message);
  return isValid;
}

/** Signs the customer on. "defaultLogin": with what the phone has given out for his finger or face. */
export function loginFunction(mode?: 'defaultLogin'): void {
  if (mode === 'defaultLogin') void authenticate(fieldValue('touchIDUName'));
  else document.getElementById('signonbutton')?.click();
}

/** The phone knows the customer's finger or face, and its token is in the form. */
export function touchIDAuthentication(): void {
  const { isDeepLinkLaunch, DeepModule, accNo } = KT.DeepLinkParams ?? {};
  fillFields({
    password: '',
    sigondeepLinkStatus: isDeepLinkLaunch ? 'Yes' : 'No',
    sigondeepLinkModName: isDeepLinkLaunch ? DeepModule : '',
    sigondeepLinkParam: isDeepLinkLaunch ? accNo : '',
  });
  loginFunction('defaultLogin');
}
