import type { installContainerSwitch } from '../host/container-switch';
import type { Downloaded } from '../record/slot';
import type { LegacyToolkit } from '../toolkit/toolkit';

/** What the page's earlier script blocks have left for the loader, and what the libraries bundle adds. */
export const page = window as typeof window & {
  readonly assignGlobalData: (downloaded: Downloaded, target: object) => void;
  readonly containerSwitchDeclatedFunction: typeof installContainerSwitch;
  readonly legacyToolkit: LegacyToolkit;
};
