import { settings } from '#base/settings';

/** Set by the container's entry page. */
const { SERVER_ENV_BASE_URL = '' } = globalThis as { readonly SERVER_ENV_BASE_URL?: string };

const server = SERVER_ENV_BASE_URL || settings.serverBaseUrl || `${location.origin}/`;

export const environment = {
  production: true,
  PUBLIC_PATH_BUNDLE: '/r47/',
  PUBLIC_PATH: '/r47/',
  PUBLIC_PATH_SERVER: `${server}r47/`,
} as const;

/** Where the files lie that come with the app. */
export const assetBase = `${environment.PUBLIC_PATH_BUNDLE}assets/`;
