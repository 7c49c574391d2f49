/*
 * Checks which page key a failed card order is turned into, from its status and the bank's reply
 * body.
 */
import { expect, it } from 'vitest';
import { CallFailure } from '#core/calls/failure';
import { endOf } from './application';

// A body that is not JSON, as in the last row, counts as one without a known transID.
it.each([
  [null, '', 'server_unavailable_error'],
  [200, '{"status":"error","transID":"NavigateToErrorPage"}', 'error-page'],
  [200, '{"status":"error","transID":"NavigateToVerification"}', 'errorPopUp'],
  [502, '<html>', 'errorPopUp'],
])('leads from a failure with status %s and "%s" to "%s"', (status, body, end) => {
  expect(endOf(new CallFailure(status, body))).toBe(end);
});
