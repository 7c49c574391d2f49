import type { SiteCatalystData } from '#core/domains/meta-event';
import { click } from './discovery-tags';

/** A click on a button or a link of a page on which insurance is taken out. */
export const coverClick = (
  page: string,
  name: string,
  type: 'Button' | 'Link' = 'Button',
  action = `${name}|${type}|Footer`,
): SiteCatalystData => click(page, [name, type, 'Footer'], { action });
