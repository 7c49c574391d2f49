/** What the device tells fraud detection: a session id, then a profile that the phone takes under it. */
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { isThick } from '../device/helper';
import { commonLogger } from '../log/log';

declare module '../../record/added-later' {
  interface Common {
    isTmxNewFlow(): boolean;
  }
}

/** Page globals that requests and others read. */
export const profilingGlobals: { tmxSessionid: string | null; tmxNewSessionId: string } = {
  /** Of the first profile since the page was loaded; null: none yet. */
  tmxSessionid: null,
  tmxNewSessionId: '',
};

type ProfilingGlobals = typeof profilingGlobals;

declare global {
  interface Window extends ProfilingGlobals {}
}

/** The phone brings a new session id: the device is profiled under it. */
export function setSessionUUID(id: string): void {
  if (window.tmxSessionid === null) window.tmxSessionid = id;
  else window.tmxNewSessionId = id;
  const { orgID = '', certHash } = KT.getTmxRules() ?? {};
  const server = KT.getTMXfpServerUrl()?.replace('https://', '') ?? '';
  try {
    bridge.doTMXConfigAndProfile?.(orgID, server, id, certHash);
  } catch (error) {
    commonLogger(`Error calling TMX Native function ${String(error)}`);
  }
}

/** Whether the installed app leaves it to the page when a profile begins. */
export function isTmxNewFlow(): boolean {
  if (!isThick()) return false;
  const version = window.localappVersion;
  if (version == null) return true;
  const { tmxAndroidSupportedVersion, tmxIosSupportedVersion } = KT.getTmxRules() ?? {};
  if (KT.getIsAndroid()) return digits(version) >= digits(tmxAndroidSupportedVersion);
  return KT.getIsIphone() && digits(version) >= digits(tmxIosSupportedVersion);
}

/** The bank counts versions so: 10.2.1 is 1021. */
const digits = (version = ''): number => Number.parseInt(version.replaceAll('.', ''), 10);
