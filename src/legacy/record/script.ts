/** A script of its own: most of what stands in it never changes, and browsers keep it. */
import { setGlobals } from '#base/page-globals';
import { assignGlobalData } from './assign-global-data';
import { createRecord } from './create-record';
import { loadScript } from '#legacy/toolkit/scripts';

declare global {
  interface Window {
    assignGlobalData: typeof assignGlobalData;
    loadScript: (url: string, successCB?: () => void, errorCB?: () => void) => void;
  }
}

createRecord(window);
setGlobals({
  assignGlobalData,
  loadScript: (url: string, successCB = () => {}, errorCB = () => {}) =>
    void loadScript(url).then(successCB, errorCB),
});
