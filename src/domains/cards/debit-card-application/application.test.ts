import { expect, it } from 'vitest';
import { CallFailure, isRefusal, isRefusedChange } from '#core/calls/failure';
import { outspoken } from '#core/calls/outspoken';
import { endOf } from './application';

it.each([
  [null, '', 'server_unavailable_error'],
  [200, '{"status":"error","transID":"NavigateToErrorPage"}', 'error-page'],
  [200, '{"status":"error","transID":"NavigateToVerification"}', 'errorPopUp'],
  [502, '<html>', 'errorPopUp'],
])('leads from a failure with status %s and "%s" to "%s"', (status, body, end) => {
  expect(endOf(new CallFailure(status, body))).toBe(end);
});

it.each([
  [{ errorMsg: 'Not this account.' }, true],
  [{ fek: 'e1s4' }, true],
  // Perhaps to the repetition of a step that was taken.
  [{}, false],
])('takes a success that names the page of an error for a no, which counts with %o: %s', (told, counts) => {
  const reply = { status: 'success', errorCode: '0000', transID: 'NavigateToErrorPopUp', ...told };
  const no = new CallFailure(200, JSON.stringify(outspoken(reply)));
  expect([isRefusal(no), isRefusedChange(no)]).toEqual([true, counts]);
});
