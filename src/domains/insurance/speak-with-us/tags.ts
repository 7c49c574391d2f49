import type { SiteCatalystData } from '#core/domains/meta-event';
import { click as bundleClick, view as bundleView } from '../shared/bundle-tags';
import { area, click, view } from '../shared/discovery-tags';
import { partnerClick, productPage } from '../shared/partner-tags';
import { coverClick } from '../shared/tags';

interface Tags {
  readonly talk: SiteCatalystData;
  readonly times: SiteCatalystData;
  readonly promised?: SiteCatalystData;
  readonly send?: SiteCatalystData;
  readonly cancel?: SiteCatalystData;
  readonly chooseTime?: SiteCatalystData;
  readonly keepTime?: SiteCatalystData;
}

const inGeneral: Tags = {
  talk: view('Speak With Us', 'Speak with us', {
    service_name: 'Investment:Discovery',
    service_type: 'Investment:Discovery-Speak with us:Non-Financial',
    self_serv: 'start',
  }),
  times: view('Speak with us|Preferred Time', 'Preferred Time', {
    site_section4: `${area}|Speak with us|`,
  }),
  cancel: click(`${area}|Speak with us`, ['Speak with us:Cancel', 'Button', 'Middle']),
  send: click(`${area}|Speak with us`, ['Speak with us:Send Contact Form', 'Button', 'Middle']),
};

function ofBundle(dashboardName: string): Tags {
  const advice = 'Get Insurance Advice';
  const time = 'Set Preferred Time';
  return {
    talk: bundleView(dashboardName, advice),
    times: bundleView(dashboardName, time, { drawer_direction: 'Bottom' }),
    promised: bundleView(dashboardName, 'Request Submitted With Contact Details'),
    chooseTime: bundleClick(dashboardName, time, `${time}:Select`, advice),
    keepTime: bundleClick(dashboardName, time, `${time}:Cancel`, advice),
  };
}

interface Texts {
  readonly Hdr_Talk: string;
  readonly Btn_Cancel: string;
  readonly Btn_Send: string;
}

/** Some products have pages of their own, which the talk belongs to. */
export function tagsOf(
  contentId: string | undefined,
  product: string,
  texts: Texts,
  dashboardName: string,
): Tags {
  if (contentId === 'BUNDLE') return ofBundle(dashboardName);
  const page = `${productPage(product)}|Speak with us-start`;
  if (contentId === 'HEALTHQUOTE') {
    const sent = 'submit|Button|Footer';
    return {
      ...inGeneral,
      cancel: partnerClick(page, ['cancel', 'Button', 'Footer']),
      send: partnerClick(page, ['submit', 'Link', 'Footer'], { page_inter: sent, action: sent }),
    };
  }
  if (contentId === 'INCOMEGUARD')
    return {
      ...inGeneral,
      cancel: partnerClick(page, [texts.Btn_Cancel, 'Button', 'Footer']),
      send: partnerClick(page, [texts.Btn_Send, 'Button', 'Footer']),
    };
  if (contentId === 'HEALTHPLAN')
    return {
      ...inGeneral,
      send: coverClick(`${productPage(product)}|${texts.Hdr_Talk}`, texts.Btn_Send),
    };
  return inGeneral;
}
