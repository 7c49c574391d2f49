import { settings } from '#base/settings';
import type { ServiceConfig } from '#core/calls/service-config';
import { environment } from './environment';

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
  return {
    contentServiceConfig: {
      staticContentURI: content[version],
      staticContentURIV2: content.v2,
      isBrowserMode,
    },
    ruleServiceConfig: { ruleServiceURI: rules[version], ruleServiceURIV2: rules.v2, isBrowserMode },
    apiServerUrl: apiServer || settings.serverBaseUrl.replace(/\/$/, ''),
    sessionServiceConfig: { keepalive: { customer: keepAlive }, timeout: { customer: sessionTimeout } },
    lumoraConfig: { domainCssUrl: `${environment.PUBLIC_PATH}styles/{DOMAIN_NAME}.css` },
  };
}
