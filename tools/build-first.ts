import { type Outcome, run } from './run';

/** Brings the site of the journeys up to date, unless whoever started this has just done so. */
export async function buildFirst(): Promise<Outcome> {
  if (process.env['QUENLO_IS_BUILT']) return { ok: true, output: '' };
  process.env['QUENLO_TRIAL'] = 'true';
  const built = await run('tsx', ['tools/build.ts'], { isHeard: true });
  if (built.ok) process.env['QUENLO_IS_BUILT'] = 'true';
  return built;
}
