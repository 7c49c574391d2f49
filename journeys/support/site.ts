import { run } from '#tools/run';

/**
 * Journeys always walk through what the sources say now. The build runs by itself: under the test runner the
 * container would be compiled for unit tests.
 */
export async function setup(): Promise<void> {
  const { ok, output } = await run('tsx', ['tools/build.ts']);
  if (!ok) throw new Error(output);
}
