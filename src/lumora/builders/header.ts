import type { Header } from '#core/domains/meta-event';
import { a11yHeaderText } from '../providers/a11y';

/** A title and the way out, for a page or for the step that opens it. The way out names itself to screen readers. */
export const header = (title: string, way: 'back' | 'close', spoken = title): Header => ({
  headerText: title,
  showBackArrow: way === 'back',
  a11yHeader: { headerText: a11yHeaderText(spoken) },
});
