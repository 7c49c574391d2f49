import { pages } from '../../toolkit/pages';
import { browserFunc } from './address';
import { Sandbox } from './hub';
import { storeAD3EPPdata } from './instalments';
import { blockPage, unblockUI, unblockUIDeepPage } from './loader';
import { isNetworkAvailable } from './network';
import { popUp } from './popup';

declare module '../../record/added-later' {
  interface Common {
    isNetworkAvailable: typeof isNetworkAvailable;
  }
  interface CommonMethods {
    storeAD3EPPdata: typeof storeAD3EPPdata;
  }
  interface Util {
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
  common: { isNetworkAvailable },
  commonMethods: { storeAD3EPPdata },
  util: { refreshRender },
};

export const globals = { blockPage, unblockUI, unblockUIDeepPage };
