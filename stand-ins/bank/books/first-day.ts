/** When something ends that was there as the bank started: on its day, however late somebody asks. */
import { addDays, type Day, today } from '#base/days';

const firstDay = today();

export const fromFirstDay = (days: number): Day => addDays(firstDay, days);
