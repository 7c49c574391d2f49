import { assignGlobalData } from '../record/assign-global-data';
import { createRecord } from '../record/create-record';
import { KT } from '../record/record';
import type { Downloaded } from '../record/slot';
import { addQuietNeighbours } from './neighbours';

/** Fills `KT` as a page load with these documents does. */
export function loadRecord(downloaded: Downloaded = {}, query = ''): void {
  history.replaceState(null, '', `/QVRWEB/ktcoreindex${query}`);
  createRecord(window);
  assignGlobalData(downloaded, KT);
  addQuietNeighbours();
}
