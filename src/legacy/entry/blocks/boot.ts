import * as KTCoreApp from '../../boot/kt-core-app';
import { getAllLocalStorageKeys } from '../../boot/local-storage-keys';

Object.assign(window, { KTCoreApp, getAllLocalStorageKeys });
void KTCoreApp.init();
