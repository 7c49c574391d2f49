import { defineConfig } from 'vitest/config';
import { templates } from '#tools/templates';
import { LongestFirst } from '#tools/testing/longest-first';
import { withTestBed } from '#tools/testing/with-test-bed';

const screens = 'src/{core,lumora,business,domains,app}/**/*.test.ts';
/** The app's services in front of the stand-in bank, which runs in the test's own process. */
const atTheBank = 'src/**/*.bank.test.ts';
const setupOfScreens = ['tools/testing/page.ts', 'tools/testing/session.ts'];

export default defineConfig({
  plugins: [templates()],
  test: {
    environment: './tools/testing/environment.ts',
    globalSetup: ['tools/testing/dom-script.ts'],
    // Each file has a thread of its own. A process for each would take half as long again.
    pool: 'threads',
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
          exclude: [screens],
          setupFiles: ['tools/testing/page.ts'],
        },
      },
      {
        extends: true,
        plugins: [withTestBed()],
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
        plugins: [withTestBed()],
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
          isolate: false,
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
