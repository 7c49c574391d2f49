import { showDay } from '#base/days';
import { joined } from '#base/text';
import type { NewsHeadline } from '../shared/stock-records';

/** "March 5, 2024", and the time where it is known. */
export const whenPublished = ({ date, time }: Pick<NewsHeadline, 'date' | 'time'>): string =>
  joined(' · ', date && showDay(date, 'MMMM D, YYYY'), time);
