import { defineConfig } from 'vitest/config';
import { templates } from '#tools/templates';
import { LongestFirst } from '#tools/testing/longest-first';

/** Legacy pages keep their state in the page, and they and the phone meet in its globals. */
const page = 'src/{bridge,legacy}/**/*.test.ts';
const screens = 'src/{core,lumora,business,domains,app}/**/*.test.ts';
/** The app's services in front of the stand-in bank, which runs in the test's own process. */
const atTheBank = '{src,tools}/**/*.bank.test.ts';
const setupOfScreens = ['tools/testing/shared-page.ts', 'tools/testing/session.ts'];

export default defineConfig({
  plugins: [templates()],
  test: {
    environment: './tools/testing/environment.ts',
    globalSetup: ['tools/testing/dom-script.ts'],
    // Most files share a few threads: reading the same modules for each would take ten times as long.
    pool: 'threads',
    isolate: false,
    restoreMocks: true,
    sequence: { sequencer: LongestFirst },
    // A busy machine is no fault of the code's.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'plain',
          include: ['{src,stand-ins,tools}/**/*.test.ts'],
          exclude: [screens, page, atTheBank],
          setupFiles: ['tools/testing/shared-page.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'page',
          include: [page],
          isolate: true,
          setupFiles: ['tools/testing/page.ts'],
        },
      },
      {
        extends: true,
        // As in the build: the change detection cannot follow an await of the platform's own.
        oxc: { target: 'es2016' },
        test: {
          name: 'screens',
          include: [screens],
          exclude: [atTheBank],
          setupFiles: setupOfScreens,
        },
      },
      {
        extends: true,
        test: {
          name: 'bank',
          include: [atTheBank],
          setupFiles: setupOfScreens,
          environmentOptions: { hasBankBeside: true },
        },
      },
      {
        extends: true,
        test: {
          name: 'journeys',
          pool: 'forks',
          include: ['journeys/**/*.test.ts'],
          environment: 'node',
          // The app runs in the browser; here is only the bank, of which each journey starts its own.
          globalSetup: ['journeys/support/site.ts'],
          // A wait for one thing ends after ten seconds. A whole road may be long.
          testTimeout: 120_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
        },
      },
    ],
  },
});
