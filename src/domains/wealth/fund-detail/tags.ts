import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { actionVars, AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import type { FundRecord } from '../shared/fund-records';

const pages = {
  standard: 'MobileApp|R47|Investment|Mutual Fund|Details',
  krq: 'MobileApp|R47|KRQ|Investment|Mutual Fund|Details',
  moneyMarket: 'MobileApp|Lumora|MMF|Fund details drawer',
} as const;

const moneyMarketPage: Tag = {
  flow_name: 'Castavel',
  flow_step_num: 'Fund details drawer',
  flow_step: 'step3',
  service_type: 'Castavel Buy',
  service_name: 'MMF:Product:Financial',
  product_category: 'Retail',
};

const tap = (evarPageName: string, cta_name: string, cta_type = 'Button'): Tag => ({
  evarPageName,
  site_name: 'Investment',
  cta_name,
  cta_type,
  cta_position: 'Footer',
  cta_clicks: 'click',
  page_inter: `${cta_name}|${cta_type}|Footer`,
});

/** In the middle of the page of digital wealth. */
function krqTap({ fundName }: FundRecord, what: string): Tag {
  const pagename = `${pages.krq}|${fundName}`;
  return {
    linkTrackVars: `${actionVars},contextData.cust_type`,
    pagename,
    evarPageName: pagename,
    page_inter: `Mutual Fund:Fund Details:${what}`,
    cust_type: 'KRQ',
  };
}

/** Tells what the customer does with a fund. Digital wealth has pages of its own, and so has its money market. */
export function fundTags() {
  const analytics = inject(AnalyticsEngine);
  const common = inject(CommonService);
  const { data, queryParamMap } = inject(ActivatedRoute).snapshot;
  const isKrq = data['isKrq'] === true;
  const isMoneyMarket = queryParamMap.get('entryType') === 'coffrel';
  const page = isKrq ? pages.krq : pages.standard;
  const send = (tag: Tag) => analytics.triggerSiteCatalyst('ACTION', tag, String(tag['page_inter']));
  /** On the standard page, what has to do with documents is known by the page's name. */
  const sendByPage = (tag: Tag) => analytics.triggerSiteCatalyst('ACTION', tag);
  return {
    open({ fundName }: FundRecord): void {
      const pageName = isMoneyMarket ? common.withCountryCode(pages.moneyMarket, true) : page;
      analytics.openPage({ pageName, product_name: fundName, ...(isMoneyMarket && moneyMarketPage) });
    },
    openExposure: (view: string) =>
      analytics.triggerSiteCatalyst('PAGELOAD', { pageName: `${page}|Exposure|${view}` }),
    select(): void {
      send(tap(page, 'Details:Buy Fund'));
      if (!isMoneyMarket) return;
      // This one is known by another name for its page.
      const { evarPageName: eVarPageName, ...rest } = tap(
        common.withCountryCode(pages.moneyMarket),
        'Select fund',
      );
      send({ eVarPageName, ...rest });
    },
    compare: () => send(tap(page, 'Details:Compare')),
    openDocument: (fund: FundRecord, title: string) =>
      isKrq
        ? send(krqTap(fund, `${title}:Download Button Clicked`))
        : sendByPage(tap(page, `Details:Open ${title}`, 'Link')),
    /** Digital wealth counts who wants them by e-mail, ... */
    openMail(fund: FundRecord): void {
      if (isKrq) send(krqTap(fund, 'Send Documents to Email:Button Clicked'));
    },
    /** ... and the standard page who has them sent. */
    sendDocuments(): void {
      if (!isKrq) sendByPage(tap(page, 'Details:Send documents'));
    },
    failToSend: () => analytics.triggerSiteCatalyst('PAGELOAD', { pageName: `${page}|Error` }),
  };
}

/** Who buys without having found a fund by himself. */
export const selectedFundsPage = (name: 'Fund Selected For You' | 'Other Multi Asset Fund'): Tag => ({
  pageName: `MobileApp|R47|Investment|Mutual Fund|Buy|${name}`,
  site_section1: 'Investment',
  site_section2: 'Mutual Fund',
  site_section3: 'Buy',
  pagecat: 'product',
  self_serv_type: 'Buy',
  self_serv_type_detail: 'Menu',
});
