/*
 * Gives one sample of four tabs, the second of them current.
 */
import { samplesOf } from '../../../samples/sample';
import { TabNav } from './tab-nav';

export const samples = samplesOf(TabNav, {
  Tabs: { navItemList: ['Performance', 'Fees', 'Risk', 'Holdings'], currentIndex: 1 },
});
