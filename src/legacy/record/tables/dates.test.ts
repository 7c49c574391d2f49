import { expect, it } from 'vitest';
import { latestBirthDate, minimumAge } from './dates';

it('writes the latest date of birth in the format of the field, padded once that was asked for', () => {
  document.body.innerHTML =
    '<p><input id="shown"><input class="dateHiddenInputField" data-dateformat="DD/mm/yyyy"></p>';
  const field = document.querySelectorAll<HTMLElement>('#shown');
  const getDobMax = latestBirthDate({ dobMax: { dobMaxDay: '1', dobMaxMonth: '2', dobMaxYear: '2008' } });
  expect(getDobMax(field)).toBe('1/2/2008');
  expect(getDobMax()).toBe(true);
  expect(getDobMax(field)).toBe('01/02/2008');
  expect(getDobMax([])).toBeUndefined();
});

it.each([{}, { dobMax: { dobMaxDay: '', dobMaxMonth: '', dobMaxYear: '' } }])(
  'knows no latest date of birth from %j',
  (market) => expect(latestBirthDate(market)()).toBeUndefined(),
);

it.each([
  ['kettro-regform', '', 'To register you must be 14'],
  ['kettro-crda', '', 'To activate you must be 14'],
  ['kettro-userDecission', 'forgotPwdContinueBtn', 'To reset you must be 14'],
  ['kettro-userDecission', '', 'To be reminded you must be 14'],
  ['kettro-help', '', '{0} you must be 14'],
])('words the minimum age on %s with "%s"', (page, style, text) => {
  document.body.innerHTML = `
    <div id="kettro-quenlo" class="ui-page-active"></div>
    <div id="${page}" class="ui-page-active"><a id="forgotCredContinueBtn" class="${style}"></a></div>`;
  const texts = {
    MINDOB_PopupBody: '{0} you must be {1}',
    MINDOB_REG: 'To register',
    MINDOB_CRDA: 'To activate',
    MINDOB_RESETPWD: 'To reset',
    MINDOB_RETUID: 'To be reminded',
  };
  expect(minimumAge({ MinimumDOBContentKT: texts, dobMinAge: '14' }).getDisplayText()).toBe(text);
});
