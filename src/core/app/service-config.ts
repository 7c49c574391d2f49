import { settings } from '#base/settings';
import type { ServiceConfig } from '#core/calls/service-config';
import { publicPath } from './addresses';

interface Start {
  /** "V2" selects the second addresses of the content and the rules. */
  readonly ruleVersion: string | null;
  /** "true" when the phone app hosts the pages. */
  readonly thick: string | null;
  /** Any text selects the second addresses too. */
  readonly developerMode: string | null;
  /** Empty: the page's own server. */
  readonly apiServer: string;
}

export function makeServiceConfig({ ruleVersion, thick, developerMode, apiServer }: Start): ServiceConfig {
  const { content, rules, keepAlive, sessionTimeout } = settings.services;
  const version = ruleVersion === 'V2' || developerMode ? 'v2' : 'v1';
  const isBrowserMode = thick !== 'true';
  const server = settings.serverBaseUrl.replace(/\/$/, '');
  return {
    contentServiceConfig: {
      staticContentURI: server + content[version],
      staticContentURIV2: server + content.v2,
      isBrowserMode,
    },
    ruleServiceConfig: {
      ruleServiceURI: server + rules[version],
      ruleServiceURIV2: server + rules.v2,
      isBrowserMode,
    },
    apiServerUrl: apiServer || server,
    sessionServiceConfig: { keepalive: { customer: keepAlive }, timeout: { customer: sessionTimeout } },
    lumoraConfig: { domainCssUrl: `${publicPath}styles/{DOMAIN_NAME}.css` },
  };
}
