import type { Answers } from '#stand-ins/bank/answer';
import help from '../../documents/help.json' with { type: 'json' };

/** The pages, and the market's content that stands on them. */
export const legacyHelp: Answers = {
  ways: [{ group: 'Help', label: 'Questions and answers', key: 'helppage', isLegacy: true, shows: 'Help' }],
  rules: { texts: { help }, legacy: { tAndCRuleKeys: { thirdPartyOptionVisible: 1 } } },
  visitors: {
    forms: {
      'helppage/ktro_common_noForm': { '': () => ({}) },
      'privacyUtilities/ktro_common_noForm': { '': () => ({}) },
    },
    pages: {
      helppage: { action: 'QVJ/help/flow.action' },
      privacyUtilities: { action: 'QVJ/privacy/flow.action' },
    },
  },
};
