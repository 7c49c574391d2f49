/** The end of a sign-on after too many wrong answers. */
import { safeMarkup } from '#base/markup';
import { KT } from '../../record/record';
import { setClass } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import { unblockUI } from '../../runtime/page/loader';
import { clearMFAPages } from './router';

/** The message on its way to the sign-on page. */
const page = globalThis as { mfaAccessBlockMsg?: string | null; isAccessBlocked?: boolean };

export function blockAccess(): void {
  page.mfaAccessBlockMsg = KT.getAccessBlockErrMsg();
  page.isAccessBlocked = true;
  mfaAccessBlockCallback();
}

export function mfaAccessBlockCallback(): void {
  const area = document.getElementById('accessBlockederrordiv');
  if (area) {
    showMarkup(area, safeMarkup(page.mfaAccessBlockMsg ?? ''));
    // The message comes in an area of its own.
    const own = area.querySelector('#accessBlockederrordiv');
    own?.replaceWith(...own.childNodes);
  }
  setClass('#accessBlockederrordiv', 'displayNone', false);
  setClass('#signon-errordiv-border', 'signon-error-border-la', true);
  setClass('#pre-welcome-message', 'displayNone', true);
  clearMFAPages();
  Object.assign(page, { mfaAccessBlockMsg: null, isAccessBlocked: false });
  unblockUI();
}
