/** What the device tells fraud detection. Requests carry the id of the session in which it was profiled. */
import { plugin, record } from '../core/plugin';
import { to } from '../core/receivers';

/** Profiles the device by itself. */
const profiler = plugin('TmxPlugin');
/** Leaves it to the page when a profile begins, and with which parameters. */
const pageProfiler = plugin('TmxPluginEmea');

const readSession = profiler('getSessionUUID');
/** The server's address comes without its scheme. */
const takeProfile = pageProfiler(
  'doProfile',
  (organisation: string, server: string, sessionId: string, certificateHash?: string | null) => [
    organisation,
    server,
    sessionId,
    certificateHash ?? '',
  ],
);
const saveMetrics = profiler('saveData', record<unknown>).tell();

export const globals = {
  getSessionUUID: readSession.legacy(to<string>('setTmxProfileResult')),
  getMasterSessionUUID: profiler('generateMasterSessionUUID').legacy(to<string>('setMasterSessionUUID')),
  saveTmxMetrics: saveMetrics,
  resetTMXCycle: profiler('resetTMXCycle').tell(),
  /** The phone calls it with the result of a profile. */
  publishTmxResult: to('setTmxProfileResult'),

  r47getSessionUUID: readSession.r47<string>(),
  r47saveTmxMetrics: saveMetrics,

  generateSessionUUID: pageProfiler('generateSessionUUID').legacy(to<string>('setSessionUUID')),
  generateMasterSessionUUID: pageProfiler('generateMasterSessionUUID').legacy(
    to<string>('setMasterSessionUUID'),
  ),
  doTMXConfigAndProfile: takeProfile.legacy(to<string>('callBackTMX')),
  r47TMXConfigAndProfile: takeProfile.r47<string>(),
};
