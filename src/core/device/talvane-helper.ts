import { inject, Injectable } from '@angular/core';
import { from, map, type Observable } from 'rxjs';
import { settings } from '#base/settings';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';

/** What the market says of its live video channel. */
interface TalvaneRules {
  /** Addresses of the two scripts of the channel's widget. */
  readonly widgetAPI: string;
  readonly widgetMin: string;
  /** Key of the page that says why the channel is closed; missing while it is open. */
  readonly closedFor?: string;
}

const visitorRules = 'preloginTalvaneRules';

/** Opens the live video channel for visitors. */
@Injectable({ providedIn: 'root' })
export class TalvaneHelper {
  private readonly rules = inject(RuleService);
  private readonly common = inject(CommonService);
  private readonly bridge = inject(BridgeService);

  /** Empty while the channel is open, else the key of the page to show. */
  checkServiceStatus(): Observable<string> {
    return this.getTalvaneRules(visitorRules).pipe(map(({ closedFor = '' }) => closedFor));
  }

  getTalvaneRules(name: string): Observable<Partial<TalvaneRules>> {
    return this.rules.getRuleInfo('prelogin', 'prelogin', name, 'BusinessRules');
  }

  /** Runs the two scripts one after the other, and says of each whether it is there. */
  importTalvaneJs(widgetAPI: string, widgetMin: string): Observable<[boolean, boolean]> {
    return from(Promise.all([run(widgetAPI), run(widgetMin)]));
  }

  /** Fails where there is no phone to open it. */
  initPrelogin(): Observable<string> {
    const visitor = { countryCode: this.common.countryCode, locale: this.common.getCurrentLocale() };
    return this.bridge.openPreLoginTalvane(visitor).pipe(map(() => 'SUCCESS'));
  }
}

/** An address out of a document could name any site. */
function isTrusted({ origin, protocol, host }: URL): boolean {
  return origin === location.origin || (protocol === 'https:' && settings.liveBankingHosts.includes(host));
}

function run(address: string): Promise<boolean> {
  if (!address || !isTrusted(new URL(address, document.baseURI))) return Promise.resolve(false);
  const script = document.createElement('script');
  script.src = address;
  script.async = false;
  return new Promise((resolve) => {
    script.onload = () => resolve(true);
    script.onerror = () => resolve(false);
    document.head.append(script);
  });
}
