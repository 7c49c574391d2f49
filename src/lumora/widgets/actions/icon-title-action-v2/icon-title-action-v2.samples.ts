/*
 * Shows the titled icon in two states, open with a coloured icon, and collapsed with the edge
 * under its title.
 */
import { samplesOf } from '../../../samples/sample';
import { IconTitleActionV2 } from './icon-title-action-v2';

export const samples = samplesOf(IconTitleActionV2, {
  Open: { iconName: 'c-add', iconColor: 'tap', iconTitle: 'Add a payee' },
  Collapsed: { iconName: 'c-history', iconTitle: 'Earlier payments', isCollapsed: true },
});
