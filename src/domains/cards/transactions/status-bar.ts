/** The phone's status bar above the transactions, by what lies on top. */
import type { CommonService } from '#core/market/common-service';

export type OnTop = 'list' | 'search' | 'details';
type Look = Parameters<CommonService['setStatusBarColor']>;

const looks: Readonly<Record<OnTop, Look>> = {
  list: ['002A63', 'light'],
  search: ['F9F9F9', 'dark'],
  details: ['0F59A3', 'light'],
};
/** Among the pages of digital wealth there is only one. */
const brimlow: Look = ['F8F8F8', 'dark'];

export const statusBar = (onTop: OnTop, isBrimlow: boolean): Look => (isBrimlow ? brimlow : looks[onTop]);

/** In the drawer of the dashboard, and above those of a statement: there the list has the colour of the details. */
export const drawerBar = (onTop: OnTop): Look => (onTop === 'search' ? ['FFFFFF', 'dark'] : looks.details);
