import type { Answers } from '../answer';
import { htmlPage } from '../http';

/** What this market offers of help, and the page where customers say what they think of the app. */
export const help: Answers = {
  rules: { functionsEligible: { talvaneChatWithUs: { talvaneChatTncEligible: true } } },
  documents: {
    '/public/feedback': () =>
      htmlPage(
        '<!doctype html><html lang="en"><title>Feedback</title><h1>Feedback</h1><p>Write to us at any branch.</p></html>',
      ),
  },
};
