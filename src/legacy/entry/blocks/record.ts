import { setGlobals } from '#base/page-globals';
import { assignGlobalData } from '../../record/assign-global-data';
import { createRecord } from '../../record/create-record';
import { loadScript } from '../../toolkit/scripts';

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
