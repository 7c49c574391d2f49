import { isGone } from '#base/fetch-first';
import { session } from '#base/session';
import { setClass } from '../../toolkit/elements';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import type { CallFailure } from '../calls/failure';
import { clearField } from '../fields/field';
import { commonLogger } from '../log/log';
import { unblockUI } from '../page/loader';
import { commonTexts } from '../texts';
import { probeNetwork, showAjaxErrorPopup, showNetErrPopup, showReleasePopup } from '../page/network';

/** The message is for the customer; empty: he has been told already. */
export type FailureCallback = (message: string, failure: CallFailure) => void;

/** A password may be shown at the moment. */
const secrets = "input:is([type='password'], [autocomplete$='-password'])";

/** What follows every call that brought no reply. Passwords must be typed again. */
export function noteFailure(failure: CallFailure): void {
  setClass('#otp_authentication', 'noDisplay', true);
  setClass('#otp_authentication', 'fade', false);
  setClass('#otp_authentication', 'in', false);
  for (const field of document.querySelectorAll<HTMLInputElement>(secrets)) {
    clearField(field);
    // Buttons wait for the field, and boxes are drawn for its digits.
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  logFailure(failure);
}

function logFailure({ statusText }: CallFailure): void {
  commonLogger(`Failed to load data because: ${statusText}`);
  SiteCatalystAPI.addToSiteCatalystErrorTracking(firstTags.internalError, statusText);
}

/** For calls that the customer doesn't wait for: whoever made one says what becomes of it, and all else stays. */
export function reportQuietly(failure: CallFailure, callback: FailureCallback): void {
  logFailure(failure);
  callback(failure.message, failure);
}

/** Tells the customer of it, too, and frees the page. */
export async function reportFailure(failure: CallFailure, callback?: FailureCallback | ''): Promise<void> {
  noteFailure(failure);
  if (isGone(failure)) {
    showReleasePopup(commonTexts.nothingSent);
    if (callback) callback('', failure);
    return;
  }
  const isOnline = await session.scope.during(probeNetwork());
  unblockUI();
  if (!isOnline) showNetErrPopup();
  else if (!callback && failure.message) showAjaxErrorPopup('', failure.message);
  if (callback) callback(isOnline ? failure.message : '', failure);
}
