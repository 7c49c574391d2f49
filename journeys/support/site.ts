import type { TestProject } from 'vitest/node';
import { findBrowser } from '#tools/browser';
import { run } from '#tools/run';

declare module 'vitest' {
  interface ProvidedContext {
    browserPath: string;
  }
}

/**
 * Journeys always walk through what the sources say now. The build runs by itself: under the test runner the
 * container would be compiled for unit tests.
 */
export async function setup(project: TestProject): Promise<void> {
  process.env['QUENLO_TRIAL'] = 'true';
  const [{ ok, output }, browserPath] = await Promise.all([run('tsx', ['tools/build.ts']), findBrowser()]);
  if (!ok) throw new Error(output);
  project.provide('browserPath', browserPath);
}
