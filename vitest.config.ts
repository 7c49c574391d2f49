import { defineConfig } from 'vitest/config';
import { templates } from '#tools/templates';

export default defineConfig({
  plugins: [templates()],
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,stand-ins,tools}/**/*.test.ts'],
          environment: 'happy-dom',
          setupFiles: ['tools/testing/unit-setup.ts'],
          restoreMocks: true,
        },
      },
      {
        extends: true,
        test: {
          name: 'journeys',
          include: ['journeys/**/*.test.ts'],
          environment: 'node',
          globalSetup: ['journeys/support/site.ts'],
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
