import type { TestProject } from 'vitest/node';
import { findBrowser } from '#tools/browser';
import { buildFirst } from '#tools/build-first';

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
  const [{ ok, output }, browserPath] = await Promise.all([buildFirst(), findBrowser()]);
  if (!ok) throw new Error(output);
  project.provide('browserPath', browserPath);
}
