import { pages } from '../../toolkit/pages';
import { browserFunc } from './address';
import { loadSplitMinCSS, loadSplitMinJS } from './bundles';
import { carousel } from './carousel';
import { Sandbox } from './hub';
import { storeAD3EPPdata } from './instalments';
import { blockPage, unblockUI, unblockUIDeepPage } from './loader';
import { isNetworkAvailable, showAjaxErrorPopup, showNetErrPopup } from './network';
import { popUp } from './popup';
import { buttonPressed, getTarget, globalEventPreventDefault, globalEventStopPropagation } from './presses';
import { accountSummaryScroll, createScroller, iScrollRemove } from './scroller';

declare module '../../record/added-later' {
  interface Common {
    commonIscrollKT: typeof createScroller;
    commonScrollAreaKT: typeof createScroller;
    commonScrollerKT: typeof createScroller;
    isNetworkAvailable: typeof isNetworkAvailable;
    /** From the call of `loadSplitMinCSS` on. */
    loadPostSignonStyleDeffObj?: Promise<void>;
    loadSplitMinCSS: typeof loadSplitMinCSS;
    loadSplitMinJS: typeof loadSplitMinJS;
    showAjaxErrorPopup: typeof showAjaxErrorPopup;
    showNetErrPopup: typeof showNetErrPopup;
  }
  interface CommonMethods {
    crdaScrollInit: typeof createScroller;
    storeAD3EPPdata: typeof storeAD3EPPdata;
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
  if (pages.activePage) pages.trigger(pages.activePage.id, 'pagebeforeshow');
}

export const record = {
  browserFunc,
  popUp,
  Sandbox,
  horizontalCarousel: carousel,
  horizontalTabCarousel: carousel,
  common: {
    commonIscrollKT: createScroller,
    commonScrollAreaKT: createScroller,
    commonScrollerKT: createScroller,
    isNetworkAvailable,
    loadSplitMinCSS,
    loadSplitMinJS,
    showAjaxErrorPopup,
    showNetErrPopup,
  },
  commonMethods: { crdaScrollInit: createScroller, storeAD3EPPdata },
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
  iScrollRemove,
  unblockUI,
  unblockUIDeepPage,
};
