/** The usual tags, for pages and providers alike. In a page, `withCountryCode` puts the market before a name. */
import type { SiteCatalystData, SiteCatalystOption } from '#core/domains/meta-event';
import type { Method } from './provider';

/** A tag as it stands, or a method that makes it from an event's payload. Where that answers none, none is sent. */
export type TagOf<Payload> =
  SiteCatalystData | Method<(payload: Payload, kvPayload: never) => SiteCatalystData | null | undefined>;

export const tagOption = (tag: TagOf<never>): SiteCatalystOption =>
  typeof tag === 'string' ? { methodName: tag } : tag;

type Fields = SiteCatalystData['overwriteData'];

/** What happens, such as ["transaction", "start", "Money Lock Initiated"]. */
type Happening = readonly [category: string, action: string, label: string];

const happening = (page: string, [eventCategory, eventAction, eventLabel]: Happening): Fields => ({
  pageEvent: `${page}_e:${eventCategory}-${eventAction}`,
  eventCategory,
  eventAction,
  eventLabel,
});

export const pageView = (pageName: string, more?: Fields): SiteCatalystData => ({
  overwriteData: { pageName, pageEvent: pageName, ...more },
});

/** The view of a page on which a road starts or is completed. */
export const milestone = (pageName: string, what: Happening, more?: Fields): SiteCatalystData =>
  pageView(pageName, { ...happening(pageName, what), ...more });

export const click = (evarPageName: string, label: string, more?: Fields): SiteCatalystData => ({
  overwriteData: { evarPageName, ...happening(evarPageName, ['interaction', 'click', label]), ...more },
});

/** A click on a call to action, such as ["Save", "Button", "Footer"]. */
export function cta(
  page: string,
  [name, type, position]: readonly [name: string, type: string, position: string],
  more?: Fields,
): SiteCatalystData {
  const action = [name, type, position].join('|');
  const fields = { cta_type: type, cta_position: position, cta_clicks: 'click', page_inter: action };
  return { ...click(page, name, { ...fields, ...more }), action };
}
