/*
 * Makes the analytics tags for the card settings. Fixed pages and links are registered through
 * addTags when the module loads, whereas switchClick builds its tag at the tap, as it depends on
 * the dashboard's name and the direction of the switch.
 */
import type { CardSwitch } from '#business/cards/records';
import type { Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const above = 'MobileApp|R47|Cards|Manage Card';
const limits = 'MobileApp|Lumora|Manage Card|<Card name>';
/**
 * The page name goes under two spellings that differ only in case.
 */
const entry = (cta: string): Tag => ({
  evarPageName: limits,
  eVarPageName: limits,
  site_name: 'Banking',
  page_inter: `${cta}|Link|Middle`,
});

/** The bank's reports know these switches only. */
const switchNames: Readonly<Partial<Record<CardSwitch, string>>> = {
  quickPass: 'Quick Pass',
  overseas: 'Overseas Usage',
};

/**
 * Gives undefined for a switch without a name above, so callers must check before reporting.
 * Turning overseas off gives 'Disable Overseas Usage' and, from it, 'Disable Overseas
 * Usage|Button|Footer'.
 */
export function switchClick(dashboardName: string, name: CardSwitch, isOn: boolean): Tag | undefined {
  if (!switchNames[name]) return undefined;
  const cta_name = `${isOn ? 'Enable' : 'Disable'} ${switchNames[name]}`;
  return {
    evarPageName: `MobileApp|Lumora|${dashboardName}|Manage Your Card`,
    site_name: 'Credit Card',
    cta_name,
    cta_type: 'Button',
    cta_position: 'Footer',
    cta_clicks: 'Click',
    page_inter: `${cta_name}|Button|Footer`,
  };
}

/**
 * The message of quickPassError is known only at the refusal, so whoever opens that page adds it.
 */
export const tags = addTags({
  cardSettings200: { pageName: `${above}|Card Settings` },
  createPin200Settings: { pageName: `${above}|Setup ATM Pin` },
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
