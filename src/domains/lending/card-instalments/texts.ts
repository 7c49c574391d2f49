import { forkJoin, map } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/instalments.en.json';

export type Content = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('instalments', content);

/** What each screen calls the figures of a plan, for a component that is being made. */
export const loadPlanLabels = () =>
  forkJoin({
    list: loadTexts('Plans').pipe(map(({ transDetails }) => transDetails)),
    review: loadTexts('Review').pipe(map(({ transDetails }) => transDetails)),
    result: loadTexts('EPPBooking_500'),
    multiple: loadTexts('eppbookinga_500'),
    booked: loadTexts('postEppSubscription'),
  });
