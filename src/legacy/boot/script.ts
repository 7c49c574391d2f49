/** The legacy page begins with this script: the record that its others read, and what loads them. */
import { setGlobals } from '#base/page-globals';
import { installContainerSwitch } from '../host/container-switch';
import { assignGlobalData } from '../record/assign-global-data';
import { createRecord } from '../record/create-record';
import { loadScript } from '../toolkit/scripts';
import * as KTCoreApp from './kt-core-app';
import { getAllLocalStorageKeys } from './local-storage-keys';

/**
 * Only tells the compiler of these names; setGlobals below puts them on the window.
 */
declare global {
  interface Window {
    KTCoreApp: typeof KTCoreApp;
    assignGlobalData: typeof assignGlobalData;
    containerSwitchDeclatedFunction: typeof installContainerSwitch;
    getAllLocalStorageKeys: typeof getAllLocalStorageKeys;
    loadScript: (url: string, successCB?: () => void, errorCB?: () => void) => void;
  }
}

createRecord(window);
// Must come before init, which calls assignGlobalData and the container switch by way of the
// window.
setGlobals({
  KTCoreApp,
  assignGlobalData,
  containerSwitchDeclatedFunction: installContainerSwitch,
  getAllLocalStorageKeys,
  // Turns the promise into callbacks. An error thrown by successCB doesn't lead to errorCB, as
  // both are handed to the same then.
  loadScript: (url: string, successCB = () => {}, errorCB = () => {}) =>
    void loadScript(url).then(successCB, errorCB),
});

// Where hasLostFile is set, the globals are there but nothing boots. Nobody waits for init, which
// catches what fails while booting.
if (!window.hasLostFile) void KTCoreApp.init();
