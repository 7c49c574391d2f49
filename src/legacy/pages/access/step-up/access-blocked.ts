import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { showMarkup } from '#legacy/toolkit/templates';
import { unblockUI } from '#legacy/runtime/page/loader';
import { clearMFAPages } from './router';

/** The end of a sign-on after too many wrong answers. */
export function blockAccess(): void {
  clearMFAPages();
  unblockUI();
  // The sign-on page, which shows again, may be drawn anew first.
  setTimeout(tell);
}

function tell(): void {
  const area = document.getElementById('accessBlockederrordiv');
  if (!area) return;
  showMarkup(area, safeMarkup(KT.getAccessBlockErrMsg(), 'content'));
  // The message comes in an area of its own.
  const own = area.querySelector('#accessBlockederrordiv');
  own?.replaceWith(...own.childNodes);
  area.classList.remove('displayNone');
}
