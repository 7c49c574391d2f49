import { assignGlobalData } from '../../record/assign-global-data';
import { createRecord } from '../../record/create-record';
import { loadScript } from '../../toolkit/scripts';

createRecord(window);
Object.assign(window, {
  assignGlobalData,
  loadScript: (url: string, successCB = () => {}, errorCB = () => {}) =>
    void loadScript(url).then(successCB, errorCB),
});
