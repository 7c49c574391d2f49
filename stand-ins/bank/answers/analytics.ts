import type { Answers } from '../answer';

/** Where the pages report from browsers. Nobody reads it: the reports are seen in the browser's requests. */
export const analytics: Answers = {
  documents: {
    '/tags/quenlo-stand-in/page': () => new Response(null, { status: 204 }),
    '/tags/quenlo-stand-in/action': () => new Response(null, { status: 204 }),
  },
};
