/*
 * Builds the analytics tags of the order pages once, when the module loads, so they hold fixed
 * words and nothing of a particular order. Views and button presses share the same name prefix,
 * which ties a sheet to the details page beneath it.
 */
import { cta, pageView, siteOf, withCountryCode } from '#lumora/builders';

const area = 'MobileApp|Lumora|';
const detailsName = withCountryCode(`${area}Authorization Details`);
const declineName = `${detailsName}|Reason For Decline Overlay`;
const banking = { site_name: 'Banking' };

/** A page or a sheet, by its place below the area. */
const shown = (path: string, more: Readonly<Record<string, string>> = {}) => {
  const name = withCountryCode(`${area}${path}`);
  // The step is what follows the last bar: "Authorization Details|FAQ" gives "FAQ", and a path
  // without a bar stays whole. What a caller adds is spread last, so it wins over these values.
  return pageView(name, {
    ...siteOf(withCountryCode(area)),
    pagecat: 'wesl account services',
    flow_name: 'Authorization Corner',
    flow_step_num: path.replace(/^.*\|/, ''),
    action: name,
    ...more,
  });
};

const overDetails = (path: string, more?: Readonly<Record<string, string>>) =>
  shown(`Authorization Details|${path}`, { site_section3: `${detailsName}|`, ...more });

/**
 * The action stays the details page even for buttons of the decline sheet; only the first argument
 * tells the two apart.
 */
const pressed = (page: string, name: string) =>
  cta(page, [`Authorization Details:${name}`, 'Button', 'Footer'], { ...banking, action: detailsName });

const fromBelow = { drawer_direction: 'Bottom' };

export const pageTags = {
  pending: shown('Authorization Pending Approval'),
  history: shown('Authorization History'),
  details: shown('Authorization Details', {
    service_name: 'Authorization Corner:Fund Transfer',
    service_type: 'Authorization Corner:Fund Transfer:Financial',
    self_serv: 'start',
  }),
  reason: overDetails('Reason For Decline Overlay', fromBelow),
  questions: overDetails('FAQ'),
  help: overDetails('Overseas Telegraphic Transfer', fromBelow),
  approve: pressed(detailsName, 'Approve'),
  decline: pressed(detailsName, 'Decline'),
  declined: pressed(declineName, 'Reason For Decline Overlay:Decline'),
  cancelled: pressed(declineName, 'Reason For Decline Overlay:Cancel'),
};
