import { setGlobals } from '#base/page-globals';
import * as KTCoreApp from '../../boot/kt-core-app';
import { getAllLocalStorageKeys } from '../../boot/local-storage-keys';

declare global {
  interface Window {
    KTCoreApp: typeof KTCoreApp;
    getAllLocalStorageKeys: typeof getAllLocalStorageKeys;
  }
}

setGlobals({ KTCoreApp, getAllLocalStorageKeys });
if (!window.hasLostFile) void KTCoreApp.init();
