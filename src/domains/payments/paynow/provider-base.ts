import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';
import { cta, withCountryCode } from '#lumora/builders';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { PayNowApi, type Proxy } from './proxies';
import { PayNowRoad } from './road';
import { text } from './texts';

/** What linking a number has in common with all that is done to it later. */
export abstract class PayNowProvider extends LumoraProviderBase {
  protected readonly api = inject(PayNowApi);
  protected readonly road = inject(PayNowRoad);
  protected readonly text = this.texts(text);

  /** Sends a change to the chosen number, which is linked like this afterwards. */
  protected settle(
    request: Observable<ServiceReply | null>,
    { account, nickname }: Pick<Proxy, 'account' | 'nickname'>,
  ) {
    return this.send(request, {
      stepUp: 'ManagePayNow',
      ok: () => {
        this.road.set({ proxy: { ...this.road.need('proxy'), account, nickname }, isDone: true });
        return 'done';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  protected getPayNowBtnClickSiteCatalyst(page: string, button: string) {
    const dashboard = this.commonService.customerType === 'RETAILONLY' ? 'Retail' : 'QJV Deposit';
    const name = withCountryCode(`MobileApp|Lumora|${dashboard} Dashboard|${page}`);
    return cta(name, [button, 'Button', 'Footer'], { site_name: 'Banking', action: name });
  }
}
