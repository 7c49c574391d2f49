/** The usual tags, for pages and providers alike. `withCountryCode` puts the market before a name. */
import type { SiteCatalystData, SiteCatalystOption } from '#core/domains/meta-event';
import type { Method } from './provider';

/** A tag as it stands, or a method that makes it from an event's payload. Where that answers none, none is sent. */
export type TagOf<Payload> =
  SiteCatalystData | Method<(payload: Payload, kvPayload: never) => SiteCatalystData | null | undefined>;

export const tagOption = (tag: TagOf<never>): SiteCatalystOption =>
  typeof tag === 'string' ? { methodName: tag } : tag;

/** Further fields, or others in place of the row's. `action` is sent beside them. */
type Fields = SiteCatalystData['overwriteData'] & { readonly action?: string };

const tag = ({ action, ...overwriteData }: Fields): SiteCatalystData => ({
  overwriteData,
  ...(action && { action }),
});

/** Where a page stands, as in "MobileApp|Lumora|Payments|": a field for each section, with those around it. */
export function siteOf(path: string): Readonly<Record<string, string>> {
  const sections = path.match(/[^|]+\|?/g) ?? [];
  const fields = sections.map((_, depth): [string, string] => [
    `site_section${depth + 1}`,
    sections.slice(0, depth + 1).join(''),
  ]);
  return { site_name: 'Banking', ...Object.fromEntries<string>(fields) };
}

/** What happens, such as ["transaction", "start", "Money Lock Initiated"]. */
type Happening = readonly [category: string, action: string, label: string];

const happening = (page: string, [eventCategory, eventAction, eventLabel]: Happening): Fields => ({
  pageEvent: `${page}_e:${eventCategory}-${eventAction}`,
  eventCategory,
  eventAction,
  eventLabel,
});

export const pageView = (pageName: string, more?: Fields): SiteCatalystData =>
  tag({ pageName, pageEvent: pageName, ...more });

/** The view of a page on which a road starts or is completed. */
export const milestone = (pageName: string, what: Happening, more?: Fields): SiteCatalystData =>
  pageView(pageName, { ...happening(pageName, what), ...more });

/** For tags that the bank's reports know by a page or a call to action alone: they have none of an event's fields. */
export const withoutEvent = {
  pageEvent: undefined,
  eventCategory: undefined,
  eventAction: undefined,
  eventLabel: undefined,
} as const;

/** Something happens on a page that shows already. */
export const event = (evarPageName: string, what: Happening, more?: Fields): SiteCatalystData =>
  tag({ evarPageName, ...happening(evarPageName, what), ...more });

export const click = (page: string, label: string, more?: Fields): SiteCatalystData =>
  event(page, ['interaction', 'click', label], more);

/** A click on a call to action, such as ["Save", "Button", "Footer"]. */
export function cta(
  page: string,
  [name, type, position]: readonly [name: string, type: string, position: string],
  more?: Fields,
): SiteCatalystData {
  const action = [name, type, position].join('|');
  const fields = {
    cta_name: name,
    cta_type: type,
    cta_position: position,
    cta_clicks: 'click',
    page_inter: action,
  };
  return click(page, name, { ...fields, action, ...more });
}

type Group = Readonly<Record<string, string | undefined>>;

interface DataLayer {
  readonly pageCategory: string;
  /** Makes it the tag of an event. */
  readonly event?: Happening;
  /** Such as `productFamily` and `productType`. */
  readonly product?: Group;
  /** Such as `customerType` and `loginStatus`. */
  readonly user?: Group;
}

/** The newer form, whose names go like "post-login:lumora:cards:report lost". It has no action. */
export function dataLayer(
  pageName: string,
  { pageCategory, event: what, ...groups }: DataLayer,
  more?: SiteCatalystData['overwriteData'],
): SiteCatalystData {
  const [eventCategory, eventAction, eventLabel] = what ?? [];
  const page = { pageName, pageCategory, language: '{{language}}' };
  return { overwriteData: { page, ...groups, eventCategory, eventAction, eventLabel, ...more } };
}
