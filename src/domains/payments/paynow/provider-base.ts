import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { CallFailure } from '#core/calls/failure';
import { cta, withCountryCode, withoutEvent } from '#lumora/builders';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { PayNowApi } from './paynow-api';
import type { Proxy } from './proxies';
import { PayNowRoad } from './road';
import { errorText, text } from './texts';

/** What linking a number has in common with all that is done to it later. */
export abstract class PayNowProvider extends LumoraProviderBase {
  protected readonly api = inject(PayNowApi);
  protected readonly road = inject(PayNowRoad);
  protected readonly text = this.texts(text);
  private readonly errorText = this.texts(errorText);

  /** Sends a change to the chosen number, which is linked like this afterwards. */
  protected settle(request: Observable<unknown>, { account, nickname }: Pick<Proxy, 'account' | 'nickname'>) {
    return this.send(request, {
      stepUp: 'ManagePayNow',
      ok: () => {
        this.road.set({ proxy: { ...this.road.need('proxy'), account, nickname }, isDone: true });
        return 'done';
      },
      failed: (why) => ({ key: 'refused', args: { reason: this.reasonFor(why) } }) as const,
    });
  }

  /**
   * The market's rules name the text for a code, or none where the title says it all. Else it stands under the code
   * itself, or is the bank's.
   */
  private reasonFor({ status, customCode, customMessage }: CallFailure): string {
    // Where no server was reached, none has said why.
    if (status === null) return customMessage;
    const words: Readonly<Record<string, string | undefined>> = this.errorText;
    const codes = this.lumoraRules.payNowRule?.errorPageConfig?.errorCodes;
    const named = codes?.find(({ errorCode }) => errorCode === customCode);
    if (named) return words[named.errorMsg] ?? '';
    return words[customCode] ?? (customMessage || this.errorText.Txt_Failed);
  }

  protected getPayNowBtnClickSiteCatalyst(page: string, button: string) {
    const dashboard = this.commonService.customerType === 'RETAILONLY' ? 'Retail' : 'QJV Deposit';
    const name = withCountryCode(`MobileApp|Lumora|${dashboard} Dashboard|${page}`);
    return cta(name, [button, 'Button', 'Footer'], { ...withoutEvent, site_name: 'Banking', action: name });
  }
}
