/** The pages themselves, which load when the first of them shows. */
import '#legacy/runtime/digit-boxes/digit-boxes';
import '#legacy/runtime/steps/steps';
import { KT } from '#legacy/record/record';
import { bind } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { showMarkup } from '#legacy/toolkit/templates';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { browserFunc } from '#legacy/runtime/page/address';
import { unblockUI } from '#legacy/runtime/page/loader';
import { digipassViews } from './digipass/views';
import { dudivezoViews } from './dudivezo/views';
import { road } from './flow';
import { generateOtpHomeClick } from './menu';
import { leaveSetUp } from './set-up';
import { isAsked, type PageId } from './show';
import render from './templates/page.hbs';
import { errorMsgValidator, setValidatonParams } from './unlock-code';
import type { View } from './view';

/**
 * Typed by PageId, so a page id without a view in either set fails to compile.
 */
const views: Readonly<Record<PageId, () => View>> = { ...dudivezoViews, ...digipassViews };

const codeFields = '.digit-boxes > input';

/** What each page shows at present. */
const shown = road.keep(() => new Map<string, View>());

/** The page that waits while the bank asks for a proof of identity. It comes back as it was. */
const waiting = road.keep((): { behindProof?: HTMLElement } => ({}));

/**
 * Builds the view afresh at each showing and keeps it, so that press later finds the very actions
 * that were drawn. A page that comes back from a proof of identity is left untouched, with its
 * typed codes and its running steps.
 */
export function draw(page: HTMLElement): void {
  const isBack = page === waiting().behindProof;
  // Cleared after the comparison and whichever page shows, so the exemption holds for one return
  // only.
  waiting().behindProof = undefined;
  if (isBack) return;
  const view = views[page.id as PageId]();
  shown().set(page.id, view);
  const { codes, choices, isDone, codeLength, actions: [main] = [], hash, tag } = view;
  const length = codeLength ?? KT.getMinCharacterLength();
  showMarkup(page, render({ ...view, length, button: main?.id, isPlain: !codes && !choices && !isDone }));
  // A view with its own codeLength, such as 6, keeps that length; the rest take the market's
  // minimum and get the validator's settings.
  if (!codeLength) page.querySelectorAll<HTMLInputElement>(codeFields).forEach(setValidatonParams);
  if (hash) browserFunc.setHashValue(hash);
  SiteCatalystAPI.addToSiteCatalyst(tag);
  unblockUI();
  // Comes after unblockUI, since an open that holds the page for a call would otherwise be freed
  // again at once.
  view.open?.();
}

/**
 * When the page goes only because a proof is asked, it is remembered and nothing is cleaned up. In
 * every other case the set-up is left and the typed codes are wiped, so they don't linger in the
 * hidden page.
 */
function leave(page: HTMLElement): void {
  waiting().behindProof = isAsked() ? page : undefined;
  if (waiting().behindProof) return;
  leaveSetUp();
  for (const field of page.querySelectorAll<HTMLInputElement>(codeFields)) field.value = '';
}

function press({ id }: HTMLElement): void {
  const { choices = [], link, actions = [] } = shown().get(pages.activePage?.id ?? '') ?? {};
  // The link may be undefined, hence the optional id. A button whose id belongs to no action of
  // the view does nothing.
  [...choices, ...actions, link].find((action) => action?.id === id)?.go();
}

// Bound to the document with selectors, because draw replaces the markup inside the pages.
bind(document, {
  'pagehide .soft-token': leave,
  'tap .soft-token button': press,
  'tap [data-otp-home]': generateOtpHomeClick,
  [`focusout .soft-token ${codeFields}`]: errorMsgValidator,
  [`codecomplete .soft-token ${codeFields}`]: errorMsgValidator,
});

export * from './digipass/digipass';
export * from './dudivezo/authentication';
export * from './dudivezo/codes';
export * from './dudivezo/leave';
export * from './dudivezo/links';
export * from './dudivezo/registration';
export * from './dudivezo/removal';
export * from './dudivezo/renewal';
export * from './dudivezo/resync';
export * from './dudivezo/step-up';
export { setValidatonParams };
