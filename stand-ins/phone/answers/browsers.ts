/** Each site opens in a tab of its own, without the token: no partner here knows the customer. */
import type { Answers } from '#bridge/core/plugin';
import type { globals } from '#bridge/families/browsers';
import { accept } from '../accept';
import { showPage } from '../sheet';

const show = ({ title, url }: { readonly title: string; readonly url: string }) => showPage(title, url);

export const browsers: Answers<typeof globals> = {
  ...accept(
    'SSOChildBrowser.hidekeslview',
    'SSOChildBrowser.keslsessionext',
    'SSOChildBrowser.keslsignoff',
    'SSOChildBrowser.reloadSSOLink',
  ),
  'ChildBrowser.showWebPage': show,
  'ChildBrowser.openR47Child': show,
  'ChildBrowser.openR47ChildPcl': show,
  'SSOChildBrowser.showWebPage': show,
  'SSOChildBrowser.loadWebPage': show,
  'AppUtilsPlugin.external': (url) => showPage('Browser', url),
};
