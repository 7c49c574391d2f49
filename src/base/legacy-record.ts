/**
 * What the newer generations may call on the legacy pages' global data record. Any member may be missing:
 * the container also runs without the legacy pages.
 */
export interface LegacyRecordFacade {
  isLumoraBinary?: boolean;
  readonly containerSwitch?: {
    /** Brings the container's host page to the front. */
    switchToContainerView(): void;
    /** Fills the container's header and menu with copies of the legacy ones. */
    initMenu(wrappers: { readonly header: Element; readonly nav: Element }): void;
  };
  /** Ends the legacy side of a container session. */
  clearSessionInR47?(): void;
  getR47Flow?(): {
    /** The container has arrived where the legacy pages, or the back button, sent it. */
    appLaunchedV2(): unknown;
    renderBlankView(): void;
    disableKTSessionTimeout(): void;
  };
  /** The legacy pages' message hub: each one reaches all who listen. */
  readonly Sandbox?: new () => { publish(name: string, data: unknown): void };
  readonly common?: { isNetworkAvailable?(): boolean };
  readonly sessionTimer?: { sessionTimeoutOpts(action: 'destroy'): void };
  readonly pnt?: {
    /** The container has paid, and has the customer's new balances. */
    pntAsAdaWithoutRefreshCall?(reply: unknown): void;
  };
  readonly globalNav?: { goToSignonPage(): void; HomeIconClick(): void };
}

/** The legacy record of this page, or nothing where only the container runs. */
export const legacyRecord = (): LegacyRecordFacade | undefined => window.KT;
