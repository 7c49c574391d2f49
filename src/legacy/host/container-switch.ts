import { type ContainerApp, onPageEvent, sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { settings } from '#base/settings';
import type { AddedLater } from '../record/added-later';
import { parseParams, type Query } from '../record/query';
import { loadScript } from '../toolkit/scripts';
import type { LegacyToolkit } from '../toolkit/toolkit';
import { containerScripts, includeStyleSheet, loadContainer } from './container-files';
import { addContainerClass, hostPage, openHostPage } from './host-page';

declare module '../record/added-later' {
  interface AddedLater {
    containerSwitch: JSContainerSwitch;
    /** The container is the main app, and shows from the start. */
    isLumoraBinary?: boolean;
  }
}

/** What the switch uses of the record. The optional members come with the legacy scripts. */
export interface SwitchRecord extends Partial<Pick<AddedLater, 'containerSwitch' | 'isLumoraBinary'>> {
  readonly getIsThin: () => string | undefined;
  readonly getR47RequestParams: () => string;
  readonly browserFunc?: { setHashValue(key: string): void };
  readonly getR47Flow?: () => { renderBlankView(): void };
  readonly globalNav?: Pick<AddedLater['globalNav'], 'removeAllNavMenuEvents'>;
}

/**
 * Puts the switch on the record. Runs before the legacy runtime is there; the container's own scripts come
 * last of all, through `loadContainerScripts`.
 */
export function installContainerSwitch(record: SwitchRecord, toolkit: LegacyToolkit): SwitchRecord {
  const containerSwitch = createContainerSwitch(record, toolkit, '/r47');
  const { switchToContainerView, redirectToContainerPage } = containerSwitch;

  if (containerSwitch.initialParams().get('ruleVer') === 'V2') {
    switchToContainerView();
    record.isLumoraBinary = true;
  }

  onPageEvent(document, 'container:lazyAppLoaded', (app) => void containerSwitch.renderApp(app));
  onPageEvent(document, 'container:r47Dashboard', switchToContainerView);
  onPageEvent(document, 'container:r47NativeMenu', switchToContainerView);
  onPageEvent(document, 'container:backNative', () => {
    record.getR47Flow?.().renderBlankView();
    screenOwner.giveTo('phone');
  });
  toolkit.elements.listen(document, 'click', '[data-container-path]', (element, event) => {
    event.preventDefault();
    redirectToContainerPage(element.dataset['containerPath'] ?? '');
  });

  // What fills the window would hide every other page.
  const host = document.getElementById(hostPage);
  host?.addEventListener('pagehide', () => host.classList.remove('displayPageCustom'));

  record.containerSwitch = containerSwitch;
  return record;
}

type JSContainerSwitch = ReturnType<typeof createContainerSwitch>;

function createContainerSwitch(record: SwitchRecord, { pages, elements }: LegacyToolkit, baseUrl: string) {
  let startParameters: Query | undefined;

  const isSwitchEnabled = () => record.getIsThin() !== 'true';

  const initialParams = () => (startParameters ??= parseParams(record.getR47RequestParams()));

  const getUrl = (path: string) => baseUrl + path;

  /** The map vendor's script; a deployment without maps has no address for it. */
  async function installGoogleMap(key: string, libs: readonly string[]): Promise<void> {
    const { address } = settings.mapScript;
    if (address) await loadScript(`${address}?key=${key}&libraries=${libs.join(',')}`);
  }

  function loadContainerScripts(): void {
    if (!isSwitchEnabled()) return;
    installGoogleMap(settings.mapScript.key, ['places']).catch(warn);
    loadContainer(getUrl).catch(goOnWithout);
  }

  let reportStart = (_hasCome: boolean) => {};
  /** From then on the container hears what it is told, unless it has not come. */
  const whenStarted = new Promise<boolean>((resolve) => (reportStart = resolve));

  let isMissing = false;

  /** Who has waited for the container gets the first of the legacy pages. Anybody else is on one of them. */
  function goOnWithout(error: unknown): void {
    warn(error);
    isMissing = true;
    reportStart(false);
    if (pages.activePage?.id === hostPage) window.startAnew?.(() => sendPageEvent(document, 'r47:backToKT'));
  }

  /** Starts the container's app. Without it the legacy pages go on alone. */
  async function renderApp(app: ContainerApp): Promise<void> {
    try {
      await app.bootstrap();
      reportStart(true);
    } catch (error) {
      warn(error);
    }
  }

  function switchToContainerView(): void {
    elements.setClass('.KT-SelectedRow', 'KT-SelectedRow', false);
    addContainerClass();
    pages.change(hostPage);
    unblock();
  }

  function redirectToContainerPage(route: string): void {
    if (!isSwitchEnabled()) return;
    openHostPage({ pages, elements });
    record.browserFunc?.setHashValue(route);
    if (isMissing) window.startAnew?.();
    unblock();
  }

  /** Fills the container's header and menu with copies of the legacy ones. */
  function initMenu(wrappers: { readonly header: Element; readonly nav: Element }): void {
    const template = elements.elementWithId('kettro-zorv-template', HTMLTemplateElement);
    const copies = (selector: string) =>
      [...(template?.content.querySelectorAll(selector) ?? [])].map((part) =>
        document.importNode(part, true),
      );
    wrappers.header.replaceChildren(...copies('.zorv-kt-header'));
    const menus = copies('#kettro-navigationMenu');
    wrappers.nav.replaceChildren(...menus);
    if (document.querySelector('#appBannerTarget:not(.displayNone)')) {
      pages.activePage?.classList.add('zorvbanner-mobile-trans');
    }
    record.globalNav?.removeAllNavMenuEvents(hostPage, menus);
  }

  return {
    containerScripts,
    isSwitchEnabled,
    initialParams,
    parseParams,
    getUrl,
    loadScript,
    includeStyleSheet,
    installGoogleMap,
    loadContainerScripts,
    whenStarted,
    renderApp,
    addContainerClass,
    switchToContainerView,
    redirectToContainerPage,
    initMenu,
  };
}

/** Where the container shows at once, the loader isn't there yet, and nothing is blocked. */
const unblock = () => window.unblockUI?.();

const warn = (error: unknown) => console.warn('The container is not complete.', error);
