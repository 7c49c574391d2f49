import { settings } from '#base/settings';

/** Where the container's pages and files lie on their server. */
export const publicPath = '/r47/';

/** Where the files lie that come with the app. */
export const assetBase = `${publicPath}assets/`;

/** Set by the container's entry page. */
const { SERVER_ENV_BASE_URL } = window;

/** The whole address of the bank's server, without a closing "/". */
export const serverAddress = (SERVER_ENV_BASE_URL || settings.serverBaseUrl || location.origin).replace(
  /\/$/,
  '',
);
