/*
 * Checks parseErrorMsgVal case by case, among them that details such as "$&" are put in literally
 * and that a code without an underscore gets the codeless text.
 */
import { expect, it } from 'vitest';
import { parseErrorMsgVal } from './errors';

const texts = {
  e01: 'No money. ([RPPERRCODE])',
  default_Error_message_txt: 'Not now. ([RPPERRCODE])',
  default_Error_message_txtwithouterrCode: 'Not now.',
};

it.each([
  ['ABC_E01', 'No money. (ABC)'],
  ['RPP_U106_X', 'Not now. (RPP)'],
  ['$&_E01', 'No money. ($&)'],
  ['E01', 'Not now.'],
  ['', 'Not now.'],
])('says what "%s" means', (customCode, said) => {
  expect(parseErrorMsgVal({ customCode, customMessage: '' }, texts)).toBe(said);
});
