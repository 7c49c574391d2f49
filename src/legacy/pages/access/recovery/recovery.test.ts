/*
 * Checks the recovery's pages through what they leave in the document and the record. Each test
 * loads a record, sets the rules it is about and calls a function of forgotCredentials or open.
 * The progress and back tests then read small hand-made markup, while the test of the bank's site
 * replaces window.open and compares its calls. Some tests change the record in place and put the
 * old values back at their end.
 */
import { expect, it, vi } from 'vitest';
import { KT } from '#legacy/record/record';
import { loadRecord } from '#legacy/testing/record';
import { forgotCredentials, open } from './pages';

// The first row stands at index 0 of four steps, so three are still ahead. In the third the area
// is hidden before anything is rendered, so there are no list items at all.
it.each([
  { isMfaOn: 'true', current: 'showFieldsForForgotPWD', states: ['curr', 'next', 'next', 'next last'] },
  { isMfaOn: 'true', current: 'passwordReset', states: ['prev', 'prev', 'curr', 'next last'] },
  { isMfaOn: 'false', current: 'passwordReset', states: [] },
] as const)('shows how far the customer is: $states', ({ isMfaOn, current, states }) => {
  loadRecord({ forgotPwdRule: { isMfaOn } });
  document.body.innerHTML = '<div id="pwdRetrieval"><div class="forgot-progress"></div></div>';
  forgotCredentials.renderProgressInd(current, 'pwdRetrieval');
  expect([...document.querySelectorAll('li')].map(({ className }) => className)).toEqual(states);
  expect(document.querySelector<HTMLElement>('.forgot-progress')?.hidden).toBe(states.length === 0);
});

it.each([
  { from: 'forgotPwdWrap', displayInstructionScreen: 'true', to: 'forgotPwdHelp' },
  { from: 'forgotPwdWrap', displayInstructionScreen: 'false', to: 'userDecission' },
  { from: 'forgotCredWrap', displayInstructionScreen: 'true', to: 'userDecission' },
])('leads back from $from to $to', ({ from, displayInstructionScreen, to }) => {
  loadRecord({ forgotPwdRule: { displayInstructionScreen } });
  // Only the step that the customer leaves is visible at first, so finding the target unhidden
  // proves the move.
  const steps = ['userDecission', 'forgotPwdHelp', from].map(
    (id) => `<div class="step" id="${id}" ${id === from ? '' : 'hidden'}><input value="typed" /></div>`,
  );
  document.body.innerHTML = `<div class="steps" id="forgotSteps">${steps.join('')}</div>`;
  forgotCredentials.backToUserDecision(document.querySelector(`#${from} > input`) as Element);
  expect(document.getElementById(to)?.hidden).toBe(false);
  // The typed text must be gone as well, since going back forgets what was entered.
  expect(document.querySelector(`#${from} > input`)).toMatchObject({ value: '' });
});

it.each([
  { rules: { showExternalForgotPwd: 'true' }, forgotten: 'password', link: 'forgotPassword' },
  { rules: { showExternalForgotCred: 'true' }, forgotten: 'password', link: 'forgotCred' },
  { rules: { showExternalForgotCred: 'true' }, forgotten: undefined, link: 'forgotCred' },
] as const)("leads to the bank's site with $rules for $forgotten", ({ rules, forgotten, link }) => {
  loadRecord({ isThin: 'true' });
  const openTab = vi.fn();
  vi.stubGlobal('open', openTab);
  const { showExternalForgotCredRule } = KT.getSignonRules();
  // The rules are changed in the record itself, so a copy is taken first. It is put back before
  // the assertion, which could otherwise leave the changed rules behind when it fails.
  const usual = { ...showExternalForgotCredRule };
  Object.assign(showExternalForgotCredRule, { showSpeedBumpEnable: 'false', ...rules });
  open(forgotten);
  Object.assign(showExternalForgotCredRule, usual);
  // Comparing the whole list of calls also proves that no second tab was opened.
  expect(openTab.mock.calls).toEqual([[KT.getSignonLinks()[link].externalLink, '_blank', 'noopener']]);
});

it('masks a user id only where the market wants it', () => {
  loadRecord();
  KT.rememberUserIdList = { maskUserId: () => 'r•••n' } as unknown as typeof KT.rememberUserIdList;
  expect(forgotCredentials.maskUserId('robin')).toBe('r•••n');
  KT.getSignonRules().uidMaskingRules.uidIsMasking = 'false';
  expect(forgotCredentials.maskUserId('robin')).toBe('');
  KT.getSignonRules().uidMaskingRules.uidIsMasking = 'true';
});
