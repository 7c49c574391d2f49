import { Injectable } from '@angular/core';
import { Lasts } from '#core/session/lasts';

/** Where the services are, and how long a session lasts. Start-up builds it and installs it once. */
export interface ServiceConfig {
  readonly contentServiceConfig: {
    /** Address in use. */
    readonly staticContentURI: string;
    readonly staticContentURIV2: string;
    /** The page runs in a browser, without the native shell. */
    readonly isBrowserMode: boolean;
  };
  readonly ruleServiceConfig: {
    /** Address in use. */
    readonly ruleServiceURI: string;
    readonly ruleServiceURIV2: string;
    readonly isBrowserMode: boolean;
  };
  /** Without a closing "/". */
  readonly apiServerUrl: string;
  readonly sessionServiceConfig: SessionServiceConfig;
  readonly lumoraConfig: LumoraConfig;
}

/** Milliseconds. */
interface SessionServiceConfig {
  readonly keepalive: { readonly customer: number };
  readonly timeout: { readonly customer: number };
}

interface LumoraConfig {
  /** Address of a domain's style sheet; "{DOMAIN_NAME}" stands for the domain. */
  readonly domainCssUrl: string;
}

@Injectable({ providedIn: 'root' })
export class ServiceConfigService {
  @Lasts('page') private installed?: ServiceConfig;

  get isInstalled(): boolean {
    return this.installed !== undefined;
  }

  /** Fails before start-up has installed it. */
  get config(): ServiceConfig {
    if (!this.installed) throw new Error('The service configuration is read before it is installed');
    return this.installed;
  }

  setServiceConfig(config: ServiceConfig): void {
    this.installed = config;
  }

  /** Without a closing "/": paths that begin with one are put behind it. */
  getApiServerUrl(): string {
    return this.config.apiServerUrl;
  }

  getSessionServiceConfig(): SessionServiceConfig {
    return this.config.sessionServiceConfig;
  }

  getLumoraConfig(): LumoraConfig {
    return this.config.lumoraConfig;
  }
}
