/** A browser has no profiler. Sessions have ids all the same, since the bank's services ask for them. */
import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/profiling';
import { accept } from '../accept';

const masterSession = crypto.randomUUID();
let session = crypto.randomUUID();

export const profiling: Answers<typeof globals> = {
  ...accept('TmxPlugin.saveData'),
  'TmxPlugin.getSessionUUID': () => session,
  'TmxPlugin.generateMasterSessionUUID': () => masterSession,
  'TmxPlugin.resetTMXCycle': () => {
    session = crypto.randomUUID();
  },
  'TmxPluginEmea.generateSessionUUID': () => crypto.randomUUID(),
  'TmxPluginEmea.generateMasterSessionUUID': () => masterSession,
  'TmxPluginEmea.doProfile': () => 'success',
};
