/** What the analytics hear of the transfer limits. */
import { click, withCountryCode } from '#lumora/builders';

/**
 * This has already passed through withCountryCode, so the names built on it below must not be
 * wrapped again.
 */
export const name = withCountryCode('MobileApp|Lumora|Daily Manage Transfer Limits');
export const editName = `${name}|Set New Transfer Limit`;
export const confirmName = `${name}|Confirm to Proceed Overlay`;

/**
 * The order counts: limitClick joins the three parts as they stand.
 */
type Control = readonly [name: string, type: 'Button' | 'Icon', position: 'Body' | 'Footer'];

/**
 * For a title T the chevron gives 'T:Chevron|Icon|Body' as page_inter. The label is the control's
 * name unless the caller passes another, as editTag does.
 */
function limitClick(page: string, control: Control, label = control[0]) {
  const [, cta_type, cta_position] = control;
  const page_inter = control.join('|');
  const fields = { cta_type, cta_position, cta_clicks: 'click', page_inter };
  return click(page, label, { ...fields, action: withCountryCode(page_inter) });
}

export const limitTag = (title: string) => limitClick(name, [`${title}:Chevron`, 'Icon', 'Body']);

/** The reports know the page in the singular, and its buttons in the plural. */
export const editTag = (button: string) =>
  limitClick(
    editName,
    [`Set New Transfer Limits:${button}`, 'Button', 'Footer'],
    `Set New Transfer Limit:${button}`,
  );

export const confirmTag = (button: string) =>
  limitClick(confirmName, [`Confirm To Proceed Overlay:${button}`, 'Button', 'Footer']);
