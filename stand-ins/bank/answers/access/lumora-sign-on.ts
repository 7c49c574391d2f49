import type { Answers } from '#stand-ins/bank/answer';
import { sendCode, showHardwareToken, takeCode } from '#stand-ins/bank/code-entry';
import { publicPage } from '#stand-ins/bank/http';
import { screenStep } from '#stand-ins/bank/screen-flows';

/** The phone shows the channel by itself. */
const emptyScript = () => new Response('', { headers: { 'Content-Type': 'text/javascript' } });

/** Signing on in design-system pages, with the one-time code that other roads ask for, too. */
export const lumoraSignOn: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Sign on with a code',
      key: 'LUMORA_SIGNON',
      shows: 'Sign on',
      visitor: 'only',
    },
  ],
  rules: {
    files: {
      'prelogin/prelogin/BusinessRules': {
        preloginTalvaneRules: { widgetAPI: '/live-banking/api.js', widgetMin: '/live-banking/widget.js' },
      },
    },
    lumora: {
      loginCredentialRules: {
        loginUserID: { minlength: 4, maxlength: 20 },
        loginPassword: { minlength: 8, maxlength: 50 },
      },
    },
  },
  documents: {
    '/live-banking/api.js': emptyScript,
    '/live-banking/widget.js': emptyScript,
    '/public/services': publicPage('Online services', 'All that you can do here without signing on.'),
    '/public/app': publicPage('The Quenlo app', 'Your bank on your phone.'),
  },
  visitors: {
    services: {
      'mfaSignOn/disSmsOtp': screenStep(sendCode),
      'mfaSignOn/resendOTP': screenStep(sendCode),
      'mfaSignOn/submit': screenStep(takeCode),
      'mfaSmsHst/disSmsOtp': screenStep(sendCode),
      'mfaSmsHst/resendOTP': screenStep(sendCode),
      'mfaSmsHst/disHst': screenStep(showHardwareToken),
    },
  },
};
