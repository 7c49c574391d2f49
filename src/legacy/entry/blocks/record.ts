import { loadScript } from '../../boot/load-script';
import { assignGlobalData } from '../../record/assign-global-data';
import { createRecord } from '../../record/create-record';

createRecord(window);
Object.assign(window, { assignGlobalData, loadScript });
