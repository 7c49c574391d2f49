import type { Answers } from '#stand-ins/bank/answer';
import help from '../../documents/help.json' with { type: 'json' };

/** The pages, and the market's content that stands on them. */
export const legacyHelp: Answers = {
  ways: [{ group: 'Help', label: 'Questions and answers', key: 'helppage', isLegacy: true, shows: 'Help' }],
  rules: { texts: { help }, legacy: { tAndCRuleKeys: { thirdPartyOptionVisible: 1 } } },
  visitors: {
    pages: {
      helppage: {
        action: 'QVJ/help/flow.action',
        transitions: [{ name: 'helpPage', view: 'kettro-help' }],
        step: () => ({ transID: 'helpPage' }),
      },
      privacyUtilities: {
        action: 'QVJ/privacy/flow.action',
        transitions: [{ name: 'privacyUtilities', view: 'kettro-privacyUtilities' }],
        step: () => ({ transID: 'privacyUtilities' }),
      },
    },
  },
};
