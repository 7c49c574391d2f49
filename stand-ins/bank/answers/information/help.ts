import type { Answers } from '#stand-ins/bank/answer';
import { htmlPage } from '#stand-ins/bank/http';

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
