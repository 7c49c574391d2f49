import type { Answers } from '../answer';

/** Where the pages report, and tell of offers that customers leave. Nobody reads it: the browser's requests show it. */
export const analytics: Answers = {
  services: { 'uvro/customerEventTriggering': () => ({}) },
  documents: {
    '/tags/quenlo-stand-in/page': () => new Response(null, { status: 204 }),
    '/tags/quenlo-stand-in/action': () => new Response(null, { status: 204 }),
  },
};
