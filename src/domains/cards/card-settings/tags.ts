import type { Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const above = 'MobileApp|R47|Cards|Manage Card';
const limits = 'MobileApp|Lumora|Manage Card|<Card name>';
const entry = (cta: string): Tag => ({
  evarPageName: limits,
  eVarPageName: limits,
  site_name: 'Banking',
  page_inter: `${cta}|Link|Middle`,
});

export const tags = addTags({
  cardSettings200: { pageName: `${above}|Card Settings` },
  quickPassError: {
    pageName: `${above}|Quick Pass|Error`,
    pagecat: 'error',
    flow_name: 'Quick Pass',
    flow_step_num: 'Error',
    drawer_direction: '',
    error_type: 'system',
  },
  LumoraPCLIEntrypointClickedInR47CardSetting: entry('Increase Credit Limit'),
  LumoraPCLDEntrypointClickedInR47CardSetting: entry('Decrease Credit Limit'),
});
