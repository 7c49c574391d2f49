/** The browser's page is the only web view here, and no native screen lies behind it. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/web-views';

const done = () => 'OK';

export const webViews: Answers<typeof globals & typeof members> = {
  'NativeFrameworkPlugin.getContainerVersion': () => '1.0.0',
  'NativeFrameworkPlugin.showScreenshotWithLoader': done,
  'NativeFrameworkPlugin.hideScreenshotWithLoader': done,
  'NativeFrameworkPlugin.globalWebView': done,
  'NativeFrameworkPlugin.openPCLIWebview': done,
  'NativeFrameworkPlugin.getNPSLogoutFlag': () => 'false',
};
