import type { installContainerSwitch, SwitchRecord } from '../host/container-switch';
import { KT } from '../record/record';
import type { Downloaded } from '../record/slot';
import type { LegacyToolkit } from '../toolkit/toolkit';

/** What the page's earlier script blocks have left for the loader, and what the libraries bundle adds. */
export const page = window as typeof window & {
  readonly assignGlobalData: (downloaded: Downloaded, target: object) => void;
  readonly containerSwitchDeclatedFunction: typeof installContainerSwitch;
  readonly legacyToolkit: LegacyToolkit;
};

/** The global data record, with the container switch on it once that is installed. */
export const record: typeof KT & SwitchRecord = KT;
