import type { Answers } from '#stand-ins/bank/answer';
import { htmlPage } from '#stand-ins/bank/http';

/** What this market offers of help, and the page where customers say what they think of the app. */
export const help: Answers = {
  ways: [
    { group: 'Help', label: 'Help and support', key: 'HELP', shows: 'Help and support', visitor: 'too' },
    { group: 'Help', label: 'Find an answer', key: 'FAQ', shows: 'Find an answer', visitor: 'too' },
    { group: 'Help', label: 'Get in touch', key: 'GETINTOUCH', shows: 'Get in touch', visitor: 'too' },
    { group: 'Help', label: 'Chat', key: 'HELP', shows: 'Before we chat', taps: ['Chat with us'] },
  ],
  rules: { functionsEligible: { talvaneChatWithUs: { talvaneChatTncEligible: true } } },
  documents: {
    '/public/feedback': () =>
      htmlPage(
        '<!doctype html><html lang="en"><title>Feedback</title><h1>Feedback</h1><p>Write to us at any branch.</p></html>',
      ),
  },
};
