/*
 * Gathers functions of the neighbouring page modules into two exported tables, `record` and
 * `globals`, and adds `refreshRender`, which is written here. The declaration merges the members
 * of `common` and `util` into the shared interfaces. It takes each function's type from the
 * implementation by `typeof`, so a changed signature reaches the callers' types without an edit
 * here.
 */
import { pages } from '../../toolkit/pages';
import { browserFunc } from './address';
import { loadSplitMinCSS, loadSplitMinJS } from './bundles';
import { Sandbox } from './hub';
import { blockPage, unblockUI, unblockUIDeepPage } from './loader';
import { isNetworkAvailable, showAjaxErrorPopup, showNetErrPopup } from './network';
import { popUp } from './popup';
import { buttonPressed, getTarget, globalEventPreventDefault, globalEventStopPropagation } from './presses';
import { accountSummaryScroll } from './scroller';

declare module '../../record/added-later' {
  interface Common {
    isNetworkAvailable: typeof isNetworkAvailable;
    /** From the call of `loadSplitMinCSS` on. */
    loadPostSignonStyleDeffObj?: Promise<void>;
    loadSplitMinCSS: typeof loadSplitMinCSS;
    loadSplitMinJS: typeof loadSplitMinJS;
    showAjaxErrorPopup: typeof showAjaxErrorPopup;
    showNetErrPopup: typeof showNetErrPopup;
  }
  interface Util {
    accountSummaryScroll: typeof accountSummaryScroll;
    getTarget: typeof getTarget;
    globalEventPreventDefault: typeof globalEventPreventDefault;
    globalEventStopPropagation: typeof globalEventStopPropagation;
    refreshRender: typeof refreshRender;
  }
}

/** A page draws what it has when it is about to show. */
function refreshRender(): void {
  // Does nothing while no page is active. Otherwise the page gets its event again without being
  // left.
  if (pages.activePage) pages.trigger(pages.activePage.id, 'pagebeforeshow');
}

/**
 * A new member of `common` or `util` needs its entry here and its declaration above.
 */
export const record = {
  browserFunc,
  popUp,
  Sandbox,
  common: {
    isNetworkAvailable,
    loadSplitMinCSS,
    loadSplitMinJS,
    showAjaxErrorPopup,
    showNetErrPopup,
  },
  util: {
    accountSummaryScroll,
    getTarget,
    globalEventPreventDefault,
    globalEventStopPropagation,
    refreshRender,
  },
};

export const globals = {
  blockPage,
  buttonPressed,
  globalEventPreventDefault,
  unblockUI,
  unblockUIDeepPage,
};
