/*
 * Builds the analytics tags for open banking: shown() for a page that appears, pressed() for a
 * button on it. Both put `place` before the page's name, so a view and its taps report under the
 * same path.
 */
import { cta, pageView, siteOf } from '#lumora/builders';

const place = 'MobileApp|Lumora|Profile & Settings|Manage SGFinDex';

const flow = {
  ...siteOf(`${place}|`),
  pagecat: 'wesl account services',
  flow_name: 'Manage SGFinDex',
};

/**
 * `more` is spread last and so wins: `parties` reports its own flow_step_num, while its name and
 * action still end in 'Remove Third Party Data'.
 */
function shown(page: string, more: Parameters<typeof pageView>[1] = {}) {
  const name = `${place}|${page}`;
  return pageView(name, { ...flow, flow_step_num: page, action: name, ...more });
}

const pressed = (page: string, button: string) =>
  cta(`${place}|${page}`, [button, 'Button', 'Footer'], { site_name: 'Banking' });

const view = 'Consolidated Financial View';
const overlay = 'Proceed Overlay';
const errors = 'Error Scenarios';

export const pageTags = {
  view: shown(view),
  update: pressed(view, `${view}:Update`),
  link: pressed(view, `${view}:Link`),
  proceed: shown(overlay, { drawer_direction: 'Bottom' }),
  proceedContinue: pressed(overlay, `${overlay}:Continue`),
  proceedCancel: pressed(overlay, `${overlay}:Cancel`),
  parties: shown('Remove Third Party Data', { flow_step_num: 'Remove Third Party Data Access' }),
  noBank: shown(errors, {
    error_message: 'No Bank Linked',
    cust_error: 'Manage SGFinDex|No Bank Linked',
    error_type: 'TECHERR',
  }),
  linkNewBank: pressed(errors, 'No Bank Linked:Link new bank'),
  noBankCancel: pressed(errors, 'No Bank Linked:Cancel'),
};
