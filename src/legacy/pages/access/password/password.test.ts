/*
 * Runs the change page against a scripted bank and types into it as a customer would. Before each
 * test the rules are loaded and the page is opened anew, so no typed text carries over. The tests
 * then look at the strength, the hint, the save button and the one visible message.
 */
import { scriptBank, withoutStepUp } from '#legacy/testing/bank';
import { beforeEach, expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import '#legacy/toolkit/toolkit';
import { open } from './change';
import { renderInlineTips } from './rules';

const rule = (weight: number, regex: string, hintsContent: string) => ({ weight, regex, hintsContent });

beforeEach(async () => {
  loadRecord({
    passwordRegexRules: [rule(0, '.{8}', 'longer'), rule(1, '[a-z]', 'letter'), rule(2, '\\d', 'digit')],
    chgPwdContent: { errorPopup: { pwdErrorMessage: 'not the same' } },
  });
  withoutStepUp();
  scriptBank({ page_name: 'changePassword' }).replies({});
  document.body.innerHTML =
    '<div id="changepassword-redirect" data-role="page" class="ui-page-active"></div>';
  // Comes last: opening asks the scripted bank, needs the page element and draws with the loaded
  // rules.
  await open();
});

const field = (id: string) => document.getElementById(id) as HTMLInputElement;

function type(id: string, text: string): void {
  field(id).value = text;
  // Input updates the hint and the button, change compares the passwords. Both must bubble, as the
  // page listens on the document.
  for (const name of ['input', 'change']) field(id).dispatchEvent(new Event(name, { bubbles: true }));
}

const message = () => document.querySelector('.field-error:not(.displayNone)');

// The first broken rule decides: 12345678 is long enough but has no letter, so its strength is 1.
// Only abcdefg7 passes all three and gets 3.
it.each([
  ['', 0, 'longer'],
  ['12345678', 1, 'letter'],
  ['abcdefgh', 2, 'digit'],
  ['abcdefg7', 3, 'This is a good password.'],
])('finds %j as strong as %i', (password, strength, hint) => {
  field('newPwd').value = password;
  expect(renderInlineTips(field('newPwd'))).toBe(strength);
  expect(field('pwdHint').textContent).toBe(hint);
});

it('saves only what meets the rules and was repeated as it stands', () => {
  const canSave = () => !(field('chgPwdSaveBtn') as unknown as HTMLButtonElement).disabled;
  type('currentPwd', 'old');
  type('newPwd', 'abcdefg7');
  expect(message()).toBeNull();
  type('confirmPwd', 'abcdefg7');
  expect(canSave()).toBe(true);

  type('newPwd', 'abcdefg78');
  expect([canSave(), message()?.id]).toEqual([false, 'currentPwdErrorMsg']);
  type('confirmPwd', 'abcdefg');
  expect([canSave(), message()?.id]).toEqual([false, 'confirmPwdError']);
  // Seven letters break the rules, yet they equal the repetition: the message goes and the button
  // stays disabled.
  type('newPwd', 'abcdefg');
  expect([canSave(), message()]).toEqual([false, null]);
});
